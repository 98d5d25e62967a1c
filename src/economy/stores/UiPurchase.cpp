#include "economy/stores/UiPurchase.h"

#include "platform/core/Text.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Toggle.h"
#include "platform/ui/UiPanel.h"
#include "ui/messages/Notices.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(UiPurchase)

static constexpr Vec3 cFirstHeader{0.0f, 193.0f, 0.0f};				// its place on the screen

PurchaseCategory::PurchaseCategory(StorePurchaseCurrencyType inType, Ref<TDWidget> inHeader, Ref<Toggle> inToggle)
	: _Type(inType), _CategoryHeader(inHeader), _ToggleButton(inToggle), _Widget(inHeader->Get<Widget>())
{
	for (const Ref<Label>& label : {_CategoryHeader->_Label, _ToggleButton->Below<Label>()})
		if (label)
			label->GetOrAdd<LocalizedLabel>().pKey(ToLower(EnumName(inType)));
}

void UiPurchase::Started()
{
	for (size_t i = 0; i < std::min({_Headers.size(), _Toggles.size(), _Types.size()}); ++i)
	{
		mPurchaseCategory.emplace_back(_Types[i], _Headers[i], _Toggles[i]);
		_Toggles[i]->OnChange.Add(*this, &UiPurchase::OnTabButtonClicked);
	}
	_ScrollView->OnCoasting.Add(*this, &UiPurchase::HandleOnCoasting);
	_ScrollView->OnStopped.Add(*this, &UiPurchase::HandleOnStopped);
	HandleOnItemsPopulated();
	_ScrollView->ResetPosition();
}

void UiPurchase::TurnTo(CurrencyType inType)
{
	for (const PurchaseCategory& category : mPurchaseCategory)
		if (StorePurchaseCurrencyTypeExtensions::GetUserDataCurrencyTypeFor(category._Type) == inType)
		{
			category._ToggleButton->pValue(true);
			OnTabChange();											// also when it was on
		}
}

void UiPurchase::OnHidden()
{
	GuiPanel::OnHidden();
	OnClosed();
}

void UiPurchase::HandleOnItemsPopulated()
{
	for (const Ref<Grid>& grid : _Grids)
	{
		Vec3 position = grid->pTransform().pLocalPosition();
		grid->pTransform().pLocalPosition({0.0f, position.y, 0.0f});
	}
}

// Buying -------------------------------------------------------------------------------------------------------------

void UiPurchase::Say(const std::string& inTitle, const std::string& inMessage, bool inShowOk)
{
	GuiManager::Instance().popupPanel->ShowPanel({.title = inTitle, .message = inMessage, .onOkayClicked = CallbackTo<&UiPurchase::OnOkClick>(*this), .showOk = inShowOk}, true);
}

void UiPurchase::OnPurchaseItem(const TDMarkeItem& inItem)
{
	if (!CheckNetwork())
		return;
	Say("iap_purchase_title", _CheckingStore, false);
	mSigPurchase->Dispatch(inItem._ProductId, {*this, [this](bool inBought) {
		if (inBought)
			OnItemPurchased();
		else
			EndWaiting();
	}});
}

void UiPurchase::EndWaiting()
{
	PopupPanel& popup = *GuiManager::Instance().popupPanel;
	if (popup.isShown && !popup.btnOkay->pActive())
		popup.HidePanel(false);
}

void UiPurchase::HandleOnItemPurchaseStarted()						{ Say("iap_purchase_title", _PurchaseStart, false); }
void UiPurchase::OnItemPurchased()									{ Say("iap_purchase_title", _PurchaseSucessful, true); }
void UiPurchase::OnPurchaseFailed(int)								{ Say(_PurchaseFailed, _UnexpectedError, true); }
void UiPurchase::OnOkClick()										{ GuiManager::Instance().popupPanel->HidePanel(true); }

// Tabs ---------------------------------------------------------------------------------------------------------------

void UiPurchase::Frame()
{
	GuiPanel::Frame();
	if (!_ScrollView || !_ScrollView->pDragging())
		return;
	const Vec3 position = _ScrollView->pTransform().pLocalPosition();
	if (mLastDragPosition.y - position.y > 0.0f)
		_ScrollView->KeepWithinBounds(false);
	mLastDragPosition = position;
	CheckToggles();
}

/// The last category whose header has passed the middle of the screen is the one that the player looks at.
void UiPurchase::CheckToggles()
{
	for (size_t i = mPurchaseCategory.size(); i-- > 0;)
		if (mPurchaseCategory[i]._CategoryHeader->pTransform().pPosition().y > 0.0f)
		{
			mIsFollowing = true;
			if (!mPurchaseCategory[i]._ToggleButton->pValue())
				mPurchaseCategory[i]._ToggleButton->pValue(true);
			mIsFollowing = false;
			return;
		}
}

void UiPurchase::HandleOnCoasting()
{
	CheckToggles();
	_Blocker->pActive(true);
}

void UiPurchase::HandleOnStopped()
{
	CheckToggles();
	_Blocker->pActive(false);
}

void UiPurchase::OnTabButtonClicked(Toggle& inToggle)
{
	if (inToggle.pValue() && !mIsFollowing)
		OnTabChange();
}

void UiPurchase::OnTabChange()
{
	if (_ScrollView->pDragging())
		return;
	const auto chosen = std::find_if(mPurchaseCategory.begin(), mPurchaseCategory.end(), [](const PurchaseCategory& c) { return c._ToggleButton->pValue(); });
	if (chosen == mPurchaseCategory.end())
		return;
	ScrollTo(*_ScrollView, pObject(), chosen->_CategoryHeader->pObject(), cFirstHeader, std::exchange(mSpring, true) ? 8.0f : 80.0f);
	if (const Ref<Anim3D> anim = chosen->_CategoryHeader->Get<Anim3D>())
		anim->Play(anim->_DefaultAnim);
}
