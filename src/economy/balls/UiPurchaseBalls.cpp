#include "economy/balls/UiPurchaseBalls.h"

#include "avatar/figure/Mannequin.h"
#include "economy/balls/UiBallsMenuItem.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/TarrowFSM.h"
#include "framework/util/Utilities.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Spring.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/Toggle.h"
#include "platform/ui/UiPanel.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(UiPurchaseBalls)

static void PlayDefault(const Component& inPart)
{
	if (const Ref<Anim3D> anim = inPart.Get<Anim3D>())
		anim->Play(anim->_DefaultAnim);
}

UiPurchaseBalls::BallGroup::BallGroup(std::string inType, Ref<TDWidget> inCategoryHeader, Ref<Toggle> inToggle)
	: _Type(std::move(inType)), _CategoryHeader(inCategoryHeader), _ToggleButton(inToggle), _Widget(inCategoryHeader->Get<Widget>()), _TDWidget(inToggle->Get<TDWidget>())
{
	const std::string name = Localization::Text(ToLower(_Type));
	_CategoryHeader->SetText(name);
	if (!_TDWidget)
		return;
	_TDWidget->SetText(name);
	if (_TDWidget->_Sprite)
		if (const Ref<SceneObject> parent = _TDWidget->_Sprite->pObject().pParent())
			_CountLabel = parent->Get<Label>();
	if (const Ref<SceneObject> tip = _TDWidget->pObject().Child("NewBall-notification - Disabled"))
		_ToolTip = tip->Get<TDWidget>();
}

void UiPurchaseBalls::BallGroup::SetActiveAndNotificationText()
{
	ShowPart(_CountLabel, _Count > 0);
	WriteText(_CountLabel, std::to_string(_Count));
}

void UiPurchaseBalls::BallGroup::SetToolTip(bool inActive)			{ ShowPart(_ToolTip, inActive); }

void UiPurchaseBalls::BallGroup::Reset()
{
	if (!_CountLabel)
		return;
	ShowPart(_CountLabel, false);
	_Count = 0;
}

void UiPurchaseBalls::SetDirty(bool inStatus, std::optional<ArticleType> inType)
{
	const Ref<Mannequin> figure = Mannequin::HasInstance() ? Mannequin::Instance() : Ref<Mannequin>();
	if (!figure || !inType)
		return;
	switch (*inType)
	{
	case ArticleType::Skin:			figure->pSkinDirty = inStatus; break;
	case ArticleType::Hair:			figure->pHairDirty = inStatus; break;
	case ArticleType::Shirt:		figure->pShirtDirty = inStatus; break;
	case ArticleType::Shorts:		figure->pShortsDirty = inStatus; break;
	case ArticleType::Socks:		figure->pSocksDirty = inStatus; break;
	case ArticleType::Shoes:		figure->pShoesDirty = inStatus; break;
	case ArticleType::Ball:			figure->pBallDirty = inStatus; break;
	case ArticleType::Face:			figure->pFaceDirty = inStatus; break;
	case ArticleType::Eyewear:		figure->pEyewearDirty = inStatus; break;
	case ArticleType::FacialHair:	figure->pFacialHairDirty = inStatus; break;
	case ArticleType::CostumeBundle: break;
	}
}

void UiPurchaseBalls::Started()
{
	if (_BackButton)
		_BackButton->mClicks.Add(*this, &UiPurchaseBalls::OnBack);
	_ScrollView->OnCoasting.Add(*this, &UiPurchaseBalls::HandleOnCoasting);
	_ScrollView->OnStopped.Add(*this, &UiPurchaseBalls::HandleOnStopped);
}

void UiPurchaseBalls::OnBack()
{
	SetDirty(true, ArticleType::Ball);
	if (Mannequin::HasInstance())
		Mannequin::Instance().RestoreOldParts();
	Hide(true);
}

void UiPurchaseBalls::HandleOnCoasting()
{
	CheckToggleStatus();
	ShowPart(_Blocker, true);
}

void UiPurchaseBalls::HandleOnStopped()								{ ShowPart(_Blocker, false); }

void UiPurchaseBalls::ShowBallsUi(const std::string& inDefaultTab)
{
	Show(true);
	PopulateBallItems(inDefaultTab);
	if (const Ref<TarrowFSM> machine = TarrowFSM::pInstance())
		machine->OnStateChange.AddOnce(*this, &UiPurchaseBalls::HandleOnStateChange);
}

void UiPurchaseBalls::HandleOnStateChange()							{ Hide(true); }

/// Those of the last time go first.
void UiPurchaseBalls::PopulateBallItems(const std::string&)
{
	DestroyChildren(_ParentTable->pObject());
	const auto& items = GSConfiguration::mCatalog().gameItems;
	const std::string inUse = UserData::pInstance() ? UserData::pInstance()->GetCustomizationName(UserData::BALL_KEY).AsText() : "";
	for (const auto& [id, entry] : UserData::mPlayer().inventory)
		if (const auto item = items.find(id); item != items.end() && item->second.type == GameItem::ItemType::Ball)
		{
			const Ref<UiBallsMenuItem> ball = Utilities::Instantiate<UiBallsMenuItem>(Ref(_BallMenuTemplate->pObject()), id, _ParentTable->pObject());
			ball->InitBallData(item->second);
			id == inUse ? ball->SetInUseStatus() : ball->SetOwnedStatus();
		}
	if (_SubToggleGrid)
		_SubToggleGrid->LayOutLater();
	ShowPart(_ParentTable, true);
	_ParentTable->LayOutLater();
}

void UiPurchaseBalls::OnShown()
{
	GuiPanel::OnShown();
	if (_BagBanner && pObject().pActiveInTree())
		StartRoutine(ShowBanner());
}

Routine UiPurchaseBalls::ShowBanner()
{
	co_await Seconds{_BagBannerDelay};
	_BagBanner->pActive(true);
	if (const Ref<Anim3D> anim = _BagBanner->Get<Anim3D>())
		anim->Play(anim->_DefaultAnim);
}

void UiPurchaseBalls::Frame()
{
	GuiPanel::Frame();
	if (_ScrollView->pDragging())
		CheckToggleStatus();
}

/// The last group whose header has passed the middle of the screen is the one that the player looks at.
void UiPurchaseBalls::CheckToggleStatus()
{
	for (size_t i = mBallGroups.size(); i-- > 0;)
		if (mBallGroups[i]._CategoryHeader->pTransform().pPosition().y > 0.0f)
		{
			if (!mBallGroups[i]._ToggleButton->pValue())
				mBallGroups[i]._ToggleButton->pValue(true);
			return;
		}
}

void UiPurchaseBalls::OnTabChange()
{
	if (_ScrollView->pDragging())
		return;
	for (size_t i = 0; i < mBallGroups.size(); ++i)
	{
		const BallGroup& group = mBallGroups[i];
		if (!group._ToggleButton->pValue())
		{
			if (group._TDWidget && group._TDWidget->_Sprite)
				PlayDefault(*group._TDWidget->_Sprite);
			continue;
		}
		mTabIndex = static_cast<int>(i);
		if (group._TDWidget && group._TDWidget->_Sprite)
			if (const Ref<Anim3D> anim = group._TDWidget->_Sprite->Get<Anim3D>())
				anim->Play("Active");
		PlayDefault(*group._CategoryHeader);
		const float header = group._CategoryHeader->pTransform().pLocalPosition().y;
		Spring::Begin(_ScrollView->pObject(), {_ScrollView->pTransform().pLocalPosition().x, -header - static_cast<float>(group._Widget->pHeight()), 0.0f},
			std::exchange(mFirstSpring, false) ? 80.0f : 8.0f);
	}
}

void UiPurchaseBalls::OnTabButtonClicked()
{
	if (mTabIndex >= 0 && mTabIndex < std::ssize(mBallGroups))
		PlayDefault(*mBallGroups[static_cast<size_t>(mTabIndex)]._CategoryHeader);
}

void UiPurchaseBalls::OnGrandParentTableRepositioned()				{ _ScrollView->ResetPosition(); }

void UiPurchaseBalls::Destroyed()
{
	GuiPanel::Destroyed();
	if (constexpr const char* path = "purchaseballs/Panel-PurchaseBalls"; ResourceManager::IsAssetLoaded(path))
		ResourceManager::Unload(path);
}
