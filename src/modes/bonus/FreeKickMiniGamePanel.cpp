#include "modes/bonus/FreeKickMiniGamePanel.h"

#include "framework/device/GameDataConfig.h"
#include "framework/util/Utilities.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "player/profile/UserData.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/TDWidget.h"

REGISTER(FreeKickMiniGamePanel)

using enum FreeKickState;

static FreeKickManager& Manager()									{ return *FreeKickManager::pInstance(); }

void FreeKickMiniGamePanel::Created()
{
	GuiPanel::Created();
	FreeKickManager::OnFreeKickStateChange().Add(*this, &FreeKickMiniGamePanel::HandleOnStateChange);
}

void FreeKickMiniGamePanel::Bind(const Ref<TDWidget>& inWidget, Event<>& inEvent)
{
	if (const Ref<Button> button = inWidget ? inWidget->Get<Button>() : Ref<Button>())
		button->mClicks.Add(*this, [&inEvent] { inEvent(); });
}

void FreeKickMiniGamePanel::Started()
{
	Bind(_PlayBtn, OnPlayFreeKickClicked);
	Bind(_PayPlayBtn, OnPayAndPlayClicked);
	Bind(_CloseBtn, OnCloseClicked);
	Bind(_CollectRewardsBtn, OnCollectClicked);
	Bind(_FinalCollectBtn, OnFinalCollectClicked);
	Bind(_ContinueBtn, OnContinueClicked);
	Bind(_WatchAdBtn, OnWatchAdClicked);
	Bind(_PayAndContinueBtn, OnPayAndContinueClicked);
	Bind(_CollectConsolationBtn, OnCollectConsolationClicked);
	Bind(_RetryBtn, OnRestart);
	Bind(_MissedCloseBtn, OnMissedClose);
}

void FreeKickMiniGamePanel::HandleOnStateChange(FreeKickState inState)
{
	if (!FreeKickManager::pIsMiniGame())
		return;
	const bool isStart = inState == READY || inState == READY_TO_PLAY;
	if (inState == PRE_WON)
	{
		ProgressObjectsStatus(true, true);
		return WinObjectStatus(true);
	}
	if (inState == PRE_MISS)
		return WinObjectStatus(false);
	ShowPart(_BoxObject, isStart || inState == MISSED || inState == COMPLETED);
	ShowPart(_ReadyToPlayObject, inState == READY_TO_PLAY);
	ShowPart(_ReadyObject, inState == READY);
	ShowPart(_DetailObject, isStart);
	ShowPart(_CloseBtn, isStart);
	ShowPart(_WatchAdBtn, inState == MISSED);
	ShowPart(_Hud, inState == NONE || inState == WON || inState == MISSED);
	ShowPart(_CollectRewardsBtn, Manager().pRewardIndex() > 0 && inState != MISSED);
	MissedFirstShot(false);
	if (inState != WON)
		ProgressObjectsStatus(false, false);
	const bool isEnd = inState == COMPLETED || (inState == MISSED && Manager().pRewardIndex() == 0);
	CompletedObjectStatus(isEnd);
	LoseObjectStatus(inState == MISSED && !isEnd);
	if (const Ref<LocalizedLabel> text = _WatchAdBtn ? _WatchAdBtn->Below<LocalizedLabel>(true) : Ref<LocalizedLabel>())
		text->pKey(isEnd ? "tryAgain" : "continue");
	for (const Ref<TDWidget>& way : {_CloseBtn, _FinalCollectBtn, _CollectConsolationBtn})		// there is one
		if (way && way->pObject().pActiveInTree())
			_BackButton = way->Get<Button>();
	if (_BoxObject)
		for (const Ref<Layout>& rows : _BoxObject->AllBelow<Layout>())
			rows->LayOutLater();
	WinObjectStatus(inState == WON);								// last: it goes on to the next kick by itself
}

void FreeKickMiniGamePanel::ShowPrize(bool inShow, const Ref<TDWidget>& inCash, const Ref<TDWidget>& inGold, const Ref<TDWidget>& inCommonBag, const Ref<TDWidget>& inPremiumBag)
{
	const MiniGamePrize prize = Manager().GetTotalPrize();
	for (const auto& [part, won] : {std::pair{inCash, prize.cash}, {inGold, prize.gold}, {inCommonBag, prize.commonBag}, {inPremiumBag, prize.premiumBag}})
	{
		ShowPart(part, inShow && won > 0);
		WriteText(part, Utilities::GetNumInUSFormat(won));
	}
}

void FreeKickMiniGamePanel::SetDetailText(const std::string& inText)	{ WriteText(_PlayBtn, inText); }
void FreeKickMiniGamePanel::SetRetryPrice(int inGems)					{ WriteText(_RetryBtn, std::to_string(inGems)); }

const std::string& FreeKickMiniGamePanel::SpriteOf(const MiniGameStageData& inReward) const
{
	if (inReward.Type == CurrencyType::Bag)
		return inReward.IsCommonBag() ? _CommonBagSprite : _PremiumBagSprite;
	return inReward.Type == CurrencyType::HardCurrency ? _GoldSprite : _CashSprite;
}

// After a kick -------------------------------------------------------------------------------------------------------

void FreeKickMiniGamePanel::WinObjectStatus(bool inStatus)
{
	if (!_WinObject)
		return;
	const FreeKickState state = Manager().pFreeKickState();
	const auto& reward = Manager().pCurrentStageData();
	ShowPart(_TapToPlay, state == WON);
	ShowPart(_WinAmount, state == PRE_WON);
	if (inStatus && reward && _WinAmount)
	{
		_WinAmount->SetSprite(SpriteOf(*reward));
		_WinAmount->SetText(Localization::Text("youWin") + (reward->Type == CurrencyType::Bag ? "" : " " + Utilities::GetNumInUSFormat(reward->Reward)));
	}
	if (_RoundNumber)
	{
		const bool isMiss = state == PRE_MISS && reward && (reward->IsJoker() || reward->Reward == 0);
		_RoundNumber->SetText(isMiss ? Localization::Text("miss") : Format(Localization::Text("freekick_round"), Manager().pRewardIndex() + 1));
		if (_RoundNumber->_Label)
			_RoundNumber->_Label->pColor(isMiss ? Color::FromHex(0xFF5A4A) : Color());
		ShowPart(_RoundNumber, state == NONE || state == WON || state == PRE_MISS);
	}
	if (state == WON)
		OnContinueClicked();
}

void FreeKickMiniGamePanel::LoseObjectStatus(bool inStatus)
{
	ShowPart(_LoseObject, inStatus);
	if (const MiniGameContinueCost* cost = inStatus ? Manager().GetContinueCost() : nullptr; cost && _PayAndContinueBtn)
	{
		_PayAndContinueBtn->SetText(std::to_string(cost->Cost));
		_PayAndContinueBtn->SetSprite(cost->Type == CurrencyType::HardCurrency ? _GoldSprite : _CashSprite);
		ShowPart(_PayAndContinueContinueLabel, true);
		ShowPart(_PayAndContinueFreeLabel, false);
	}
	if (inStatus && _CollectConsolationBtn && !Manager().pRewardsCollects.empty())
	{
		_CollectConsolationBtn->SetText(Localization::Text("collect") + " " + std::to_string(Manager().GetConsolationPrize()));
		_CollectConsolationBtn->SetSprite(SpriteOf(Manager().pRewardsCollects.front()));
	}
	ShowPrize(inStatus, _MissedCashReward, _MissedGoldReward, _MissedCommonBagReward, _MissedPremiumBagReward);
}

// The progress -------------------------------------------------------------------------------------------------------

void FreeKickMiniGamePanel::ProgressObjectsStatus(bool inStatus, bool inSetMilestone)
{
	if (!_ProgressObject)
		return;
	const bool isThere = _ProgressObject->pTransform().pLocalScale().x > 0.0f;		// else it would flash up to go away
	_ProgressObject->Play(inStatus ? "Show" : isThere && Manager().pRewardIndex() > 0 ? "Hide" : "Reset");
	if (inStatus && inSetMilestone)
		SetMilestone();
}

void FreeKickMiniGamePanel::SetMilestone()
{
	const int won = Manager().pRewardIndex();
	for (int i = 0; i < std::ssize(_WinningMilestones); ++i)
	{
		const MiniGameMilestoneData& milestone = _WinningMilestones[static_cast<size_t>(i)];
		ShowPart(milestone._ContainerBag, i >= won && Manager().ContainsBagForShot(i));
		ShowPart(milestone._Completed, i < won);
		ShowPart(milestone._TakingShot, i == won);
		ShowPart(milestone._UnAttempted, i > won);
		ShowPart(milestone._WinningAmount, i < won);
		if (i + 1 != won || !milestone._WinningAmount || i >= std::ssize(Manager().pRewardsCollects))
			continue;
		const MiniGameStageData& reward = Manager().pRewardsCollects[static_cast<size_t>(i)];
		milestone._WinningAmount->PlayAnim("Winnings");
		milestone._WinningAmount->SetSprite(SpriteOf(reward));
		milestone._WinningAmount->SetText(reward.Reward >= 1000 ? Format("{0}k", reward.Reward / 1000.0) : std::to_string(reward.Reward));
	}
	const MiniGamePrize prize = Manager().GetTotalPrize();
	WriteText(_TotalCashReward, Utilities::GetNumInUSFormat(prize.cash));
	WriteText(_TotalGoldReward, std::to_string(prize.gold));
	WriteText(_TotalCommonBagReward, std::to_string(prize.commonBag));
	WriteText(_TotalPremiumBagReward, std::to_string(prize.premiumBag));
}

void FreeKickMiniGamePanel::ResetWinnings()
{
	if (_ProgressObject)
		_ProgressObject->Play("Reset");
	SetMilestone();
}

// The end ------------------------------------------------------------------------------------------------------------

void FreeKickMiniGamePanel::CompletedObjectStatus(bool inStatus)
{
	ShowPart(_CompletedObject, inStatus);
	if (const Ref<Anim3D> moves = _CompletedObject ? _CompletedObject->Below<Anim3D>() : Ref<Anim3D>())
		moves->Play(inStatus ? "Show" : "Hide");
	FreeKickManager& manager = Manager();
	if (!inStatus || manager.GetStageLength() <= 0)
		return;

	const int consolation = GameDataConfig::GetInt("ConsolationPrize", 0);
	if (manager.pRewardIndex() == 0 && manager.pRewardsCollects.empty() && consolation > 0)
	{
		if (!manager.pPlayerQuitting())								// who quits collects all prizes himself
			UserData::pInstance()->AddCurrency(CurrencyType::SoftCurrency, consolation);
		manager.pRewardsCollects.push_back({.Reward = consolation, .Type = CurrencyType::SoftCurrency});
	}
	const bool stagesRemain = manager.pRewardIndex() < manager.GetStageLength(), isWon = manager.pPlayerQuitting() || !stagesRemain;
	ShowPart(_CompletedRewardsParent, isWon);
	ShowPart(_FinalCollectBtn, isWon);
	ShowPrize(isWon, _CompletedWonCash, _CompletedWonGold, _CompletedWonCommonBag, _CompletedWonPremiumBag);

	for (const Ref<TDWidget>& part : {_CloseBtn, _RetryBtn, _CompletedMissed})
		ShowPart(part, !isWon);
	WriteText(_CompletedMissed, std::to_string(manager.GetConsolationPrize()));
	if (_CompletedMissed && _CompletedMissed->_Label)
		_CompletedMissed->_Label->pObject().pParent()->pActive(manager.GetConsolationPrize() > 0);
	if (_CompletedMissed && !manager.pRewardsCollects.empty())
		_CompletedMissed->SetSprite(SpriteOf(manager.pRewardsCollects.front()));
}
