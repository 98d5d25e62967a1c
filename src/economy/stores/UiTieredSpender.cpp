#include "economy/stores/UiTieredSpender.h"

#include "economy/stores/UIStore.h"
#include "framework/util/TimeUtilities.h"
#include "framework/util/Utilities.h"
#include "platform/core/Service.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ProgressBar.h"
#include "platform/ui/Sprite.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ServerTime.h"
#include "ui/panels/MenuStrip.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(UiTieredSpender)
REGISTER(UiTieredSpenderItem)
REGISTER(UiTieredInfoPopup)

static const std::optional<TieredSpender>& Spending()				{ return GSConfiguration::mCatalog().tieredSpender; }

// Rules --------------------------------------------------------------------------------------------------------------

std::optional<size_t> UiTieredSpender::CurrentTier(const TieredSpender& inEvent)
{
	const auto tier = std::ranges::find_if(inEvent.tiers, [&](const TieredSpender::Tier& t) { return inEvent.playerValue < t.triggerValue; });
	return tier == inEvent.tiers.end() ? std::nullopt : std::optional(static_cast<size_t>(tier - inEvent.tiers.begin()));
}

std::vector<UiTieredSpender::Segment> UiTieredSpender::SegmentsOf(const TieredSpender& inEvent, int inWidth, int inGap)
{
	std::vector<Segment> segments;
	if (inEvent.tiers.empty() || inEvent.tiers.back().triggerValue <= 0)
		return segments;
	const std::optional<size_t> current = CurrentTier(inEvent);
	const int room = inWidth - inGap * (static_cast<int>(inEvent.tiers.size()) - 1);
	int64_t last = 0;
	for (size_t i = 0; i < inEvent.tiers.size(); ++i)
	{
		const int64_t goal = inEvent.tiers[i].triggerValue, way = std::max<int64_t>(goal - last, 1);
		const float fill = !current || i < *current ? 1.0f : i > *current ? 0.0f : static_cast<float>(inEvent.playerValue - last) / static_cast<float>(way);
		segments.push_back({static_cast<int>(room * (goal - last) / inEvent.tiers.back().triggerValue), fill});
		last = goal;
	}
	return segments;
}

// The screen ---------------------------------------------------------------------------------------------------------

const TieredSpender::Tier* UiTieredSpender::GetCurrentTier() const
{
	const std::optional<size_t> tier = Spending() ? CurrentTier(*Spending()) : std::nullopt;
	return tier ? &Spending()->tiers[*tier] : nullptr;
}

void UiTieredSpender::OnShown()
{
	GuiPanel::OnShown();
	if (!Spending() || Spending()->tiers.empty())
		return;
	BuildTiers(*Spending());
	StartRoutine(BuildBar());
	StartRoutine(CountDown());
	WriteText(_FinalTierValue, std::to_string(Spending()->tiers.back().triggerValue));
	WriteText(_GoldSpent_Required, std::to_string(Spending()->playerValue));
	ListenToOthers(true);
}

void UiTieredSpender::OnHidden()
{
	GuiPanel::OnHidden();
	ListenToOthers(false);
	DestroyChildren(_ItemTable->pObject());
	for (const Ref<Widget>& segment : mProgressBarData._BarWidgets)
		if (segment)
			segment->pObject().DestroyNow();
	mProgressBarData._BarWidgets.clear();
	mBarActiveIndex = -1;
	UiTieredSpenderItem::_TierSelected() = false;
	StopRoutines();
	ShowPart(mProgressBarData._FinalTierWidget._NextTierValue, false);
}

void UiTieredSpender::CloseBtnClicked()
{
	ListenToOthers(false);
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->Show(true);
	Hide(true);
}

/// It makes room for the store and the main menu.
void UiTieredSpender::ListenToOthers(bool inListen)
{
	const auto listen = [this, inListen](const Ref<GuiPanel>& inScreen) {
		if (!inScreen)
			return;
		if (inListen)
			inScreen->OnShow.AddOnce(*this, &UiTieredSpender::HandleOnOtherScreen);
		else
			inScreen->OnShow.Remove(*this, &UiTieredSpender::HandleOnOtherScreen);
	};
	listen(UIStore::Instance());
	listen(MenuStrip::Instance());
}

void UiTieredSpender::HandleOnOtherScreen()
{
	ListenToOthers(false);
	Hide(true);
}

void UiTieredSpender::BuildTiers(const TieredSpender& inEvent)
{
	for (size_t i = 0; i < inEvent.tiers.size(); ++i)
	{
		const Ref<UiTieredSpenderItem> row = Utilities::Instantiate<UiTieredSpenderItem>(Ref(_TierItem->pObject()), "TierItem_" + std::to_string(i), _ItemTable->pObject());
		row->pObject().pActive(true);
		row->Init(inEvent.tiers[i]);
		if (row->_MoreBtn && _InfoPopUp)
			row->_MoreBtn->mClicks.Add(*this, [this, tier = inEvent.tiers[i]] { _InfoPopUp->Init(tier); });
	}
	_ItemTable->LayOutLater();
}

Routine UiTieredSpender::BuildBar()
{
	co_await Seconds{0.1f};
	if (!Spending())
		co_return;
	const TieredSpender& event = *Spending();
	ProgressBarData& bar = mProgressBarData;
	const std::vector<Segment> segments = SegmentsOf(event, bar._BarLengthWidget->pWidth(), static_cast<int>(2.0f * bar._Table->pPadding().x));
	const std::optional<size_t> current = CurrentTier(event);
	mBarActiveIndex = current ? static_cast<int>(*current) : -1;
	if (current)
		WriteText(bar._NextTierValue, std::to_string(event.tiers[*current].triggerValue - event.playerValue));
	for (size_t i = 0; i < segments.size(); ++i)
	{
		const bool isFirst = i == 0, isLast = !isFirst && i + 1 == segments.size();
		const Ref<Widget> segment = Utilities::Instantiate<Widget>(Ref((isFirst || isLast ? bar._StartEndWidget : bar._MidWidget)->pObject()),
			isFirst ? "StartWidget" : isLast ? "EndWidget" : "MidWidget", bar._Table->pObject());
		segment->pObject().pActive(true);
		for (const Ref<Widget>& part : segment->AllBelow<Widget>(true))
		{
			if (isLast && part->Get<Sprite>())
				part->pFlip(Flip::Horizontally);
			part->pWidth(segments[i].mWidth);
		}
		if (const Ref<ProgressBar> fill = segment->Below<ProgressBar>(true))
			fill->pValue(segments[i].mFill);
		bar._BarWidgets.push_back(segment);
	}
	bar._Table->LayOutNow();
	BuildDividers();
}

void UiTieredSpender::BuildDividers()
{
	const TieredSpender& event = *Spending();
	ProgressBarData& bar = mProgressBarData;
	for (size_t i = 0; i + 1 < bar._BarWidgets.size(); ++i)
	{
		const Ref<TDWidget> divider = Utilities::Instantiate<TDWidget>(Ref(bar._ProgressDividerWidgetTemplate->pObject()), "Divider_" + std::to_string(i), bar._BarWidgets[i]->pObject());
		divider->pTransform().pLocalPosition({static_cast<float>(bar._BarWidgets[i]->pWidth() / 2), 0.0f, 0.0f});
		divider->pObject().pActive(true);
		WriteText(divider->_Label, std::to_string(event.tiers[i].triggerValue));
		const bool isNext = static_cast<int>(i) == mBarActiveIndex;
		if (isNext && divider->_Label)
			divider->_Label->pColor(Color());
		ShowPart(divider->_Sprite, isNext);
	}
	const int64_t last = event.tiers.back().triggerValue;
	WriteText(bar._FinalTierWidget._GoalValue, std::to_string(last));
	if (mBarActiveIndex + 1 != std::ssize(event.tiers))
		return;
	ShowPart(bar._FinalTierWidget._NextTierValue, true);
	WriteText(bar._FinalTierWidget._NextTierValue, std::to_string(last - event.playerValue));
}

Routine UiTieredSpender::CountDown()
{
	for (mTimeRemaining = Spending()->expires - ServerTime::pEpochTime();; --mTimeRemaining)
	{
		WriteText(_TimeRemaining, TimeUtilities::GetTimerString(std::max<int64_t>(mTimeRemaining, 0)));
		if (mTimeRemaining <= 0)
			break;
		co_await Seconds{1.0f};
	}
}

// A tier -------------------------------------------------------------------------------------------------------------

bool& UiTieredSpenderItem::_TierSelected()
{
	struct Rows { bool _TierSelected = false; };
	return State<Rows>()._TierSelected;
}

bool UiTieredSpenderItem::IsReached() const							{ return Spending() && Spending()->playerValue >= mTier.triggerValue; }

void UiTieredSpenderItem::Init(const TieredSpender::Tier& inTier)
{
	mTier = inTier;
	ShowPart(_CheckGroup, IsReached());
	WriteText(_TierGoal, std::to_string(mTier.triggerValue));
	if (!_TierSelected() && !IsReached())
	{
		_TierSelected() = true;
		if (_CurrentTier)
			_CurrentTier->pColor(_CurrentTierColor);
	}
	SetupPrize();
}

void UiTieredSpenderItem::SetupPrize()
{
	const Rewards& rewards = mTier.rewards;
	if (rewards.currencies)
		for (const auto& [currency, amount] : *rewards.currencies)
			InstantiateCard(currency == Currencies::hardCurrency ? "storeicons/GoldPack1" : "storeicons/CashStack", amount, 5, {});
	if (rewards.items)
		for (const Rewards::Item& item : *rewards.items)
			InstantiateCard(item.id, item.qty, {}, {});
	if (rewards.energy)
		InstantiateCard("storeicons/10Energies", *rewards.energy, 5, {});
	_PrizeTable->LayOutNow();
}

void UiTieredSpenderItem::InstantiateCard(const std::string& inAssetId, std::optional<int> inNoOfItem, std::optional<int> inCardLevel, std::optional<int> inProgressValue)
{
	const Ref<UICard> card = Utilities::Instantiate<UICard>(Ref(_Card->pObject()), "TierCard_" + inAssetId, _PrizeTable->pObject());
	card->pObject().pActive(true);
	card->Init(UICard::CardName::TIERSPENDER);
	card->SetItemsInCard(inAssetId, inNoOfItem, inCardLevel, inProgressValue ? std::optional(static_cast<float>(*inProgressValue)) : std::nullopt, "", true, "", "");
	card->ShowTick(IsReached());
}

// All prizes of a tier -----------------------------------------------------------------------------------------------

void UiTieredInfoPopup::Init(const TieredSpender::Tier& inTier)
{
	DestroyChildren(_Table->pObject());
	const auto add = [this](const std::string& inName, int inAmount) {
		const Ref<SceneObject> row = Utilities::AddChild(_Table->pObject(), _TierRewardsTemplate);
		row->pActive(true);
		WriteText(row->Below<Label>(), std::to_string(inAmount) + " " + Localization::Text(inName));
	};
	const Rewards& rewards = inTier.rewards;
	const auto& items = GSConfiguration::mCatalog().gameItems;
	if (rewards.items)
		for (const Rewards::Item& item : *rewards.items)
			add(items.contains(item.id) ? items.at(item.id).displayName : item.id, item.qty);
	if (rewards.currencies)
		for (const auto& [currency, amount] : *rewards.currencies)
			add(ToLower(EnumName(currency)), amount);
	if (rewards.energy)
		add("energy", *rewards.energy);
	if (rewards.unboundedEnergy)
		add("energy", *rewards.unboundedEnergy);
	Show(true);
}

void UiTieredInfoPopup::OnShown()
{
	GuiPanel::OnShown();
	_Table->LayOutLater();
}
