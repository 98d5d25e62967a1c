#include "modes/league/UiLeaderboard.h"

#include "framework/log/TDDebug.h"
#include "framework/util/TextExtensions.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "modes/levels/LevelMessages.h"
#include "platform/core/Time.h"
#include "platform/data/Preferences.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "player/levels/SwazzleManager.h"
#include "services/adverts/AdLogic.h"
#include "ui/messages/PopupPanel.h"

REGISTER(UiLeaderboard)

static constexpr float cClimbTime = 0.5f;							// seconds

static SwazzleUserData& Profile()									{ return SwazzleManager::Instance().userData; }

void UiLeaderboard::Created()
{
	GuiPanel::Created();
	mCloseButton = _BackButton;
	for (const Ref<UiLeaderboardPlayerTemplate>& row : _LeaderboardTemplates)
		mRowPlaces.push_back(row->pTransform().pLocalPosition());
	ScenarioLogic::OnAcceptingSwipes().Add(*this, &UiLeaderboard::KeepSwipesOff);
}

void UiLeaderboard::OnShown()
{
	mAllowSwipe = false;
	if (const Ref<ScenarioLogic> scenario = Scenes::First<ScenarioLogic>())
		scenario->AcceptingSwipes(false);
	isPromoted = mCanMultiply = false;
	if (_PromotedEffects)
		_PromotedEffects->pActive(false);
	if (_AdParticleCoin)
		_AdParticleCoin->pActive(false);
	TakeScoreOfAccount();
	Populate();
	GuiPanel::OnShown();
	mSigShowPlumvaneMoreGames->Dispatch(false);

	if (_IsMainMenu)
		OnGlobalClick();
	if (const int won = static_cast<int>(Preferences::Whole(NEW_TROPHIES)); won != 0 && !_IsMainMenu)
	{
		Preferences::Delete(NEW_TROPHIES);							// counted once
		UpdateTrophyAddition(won);
	}
	else if (_IsMainMenu && Profile().trophies > 0)
	{
		CalculateNewPlayerRank(Profile().trophies);
		Populate();
	}
}

/// The live pitch behind the screen opens and closes swipes by itself.
void UiLeaderboard::KeepSwipesOff(bool inAccepting)
{
	const Ref<ScenarioLogic> scenario = Scenes::First<ScenarioLogic>();
	if (inAccepting && !mAllowSwipe && scenario)
		scenario->AcceptingSwipes(false);
}

void UiLeaderboard::OnHidden()
{
	mAutoHide.Stop();
	mCanMultiply = false;
	if (std::exchange(mAllowSwipe, true))							// it wasn't on show
		return;
	if (const Ref<ScenarioLogic> scenario = Scenes::First<ScenarioLogic>(); scenario && _IsMainMenu)
		scenario->AcceptingSwipes(true);
	mSigOnLeaderboardHidden->Dispatch();
}

void UiLeaderboard::OnCloseClicked()
{
	if (!isPromoted && !mCanMultiply)
		Hide(true);
}

/// Of another device, perhaps. Trophies that the account hasn't heard of yet stay.
void UiLeaderboard::TakeScoreOfAccount()
{
	const auto& score = mPVLeaderboardUserModel->_LeaderboardUserScore;
	if (!AccountManager::HasLoggedIn() || !score || score->score <= Profile().trophies)
		return;
	Profile().trophies = score->score;
	if (const LeaderBoardLeagueData* league = pLeagues().ForTrophies(score->score))
	{
		Profile().playerLeague = league->leagueName;
		Profile().playerLeagueId = league->leagueId;
	}
}

// The climb ----------------------------------------------------------------------------------------------------------

void UiLeaderboard::UpdateTrophyAddition(int inTrophies)
{
	Profile().SetTrophies(inTrophies);
	using Stored = Callback<const AccountManager::Score&>;
	AccountManager::UpdateUserScore("fb1", Profile().trophies, Stored::Free([model = mPVLeaderboardUserModel](const AccountManager::Score& inScore) {
		if (inScore && model)
			model->_LeaderboardUserScore = inScore;					// friends see it
	}));
	if (const LeaderBoardLeagueData* league = pLeagues().Find(Profile().playerLeagueId))
		leagueBots.PlayOn(*league);
	CheckForPromotion();
	mAutoHide.Stop();
	StartRoutine(Climb(inTrophies));
}

/// All others stand in their new places at once, so that only the player's row is seen to move.
Routine UiLeaderboard::Climb(int inTrophies)
{
	co_await RealSeconds{flipAnimationDelay};
	const Vec3 from = _PlayerTemplate->pTransform().pLocalPosition();
	const int rank = Profile().playerLeagueRank;
	FillPopup();
	_PlayerTemplate->UpdateTrophiesAdded(inTrophies, timeToDisableTrophyAdded);
	_PlayerTemplate->pObject().pSiblingIndex(static_cast<int>(_LeaderboardTemplates.size()) - 1);		// before the others
	const Vec3 to = _PlayerTemplate->pTransform().pLocalPosition();
	for (float part = 0.0f; part < 1.0f && rank != oldRank; part += Time::pRealStep() / cClimbTime)
	{
		const float way = part * part * (3.0f - 2.0f * part);
		_PlayerTemplate->pTransform().pLocalPosition(Blend(from, to, way));
		_PlayerTemplate->ShowRank(static_cast<int>(Blend(static_cast<float>(oldRank), static_cast<float>(rank), way)));
		co_await NextFrame{};
	}
	_PlayerTemplate->pTransform().pLocalPosition(to);
	_PlayerTemplate->ShowRank(rank);
	ShowPromotion();
}

void UiLeaderboard::CheckForPromotion()
{
	const LeaderBoardLeagueData* league = pLeagues().Find(Profile().playerLeagueId);
	isPromoted = league && pLeagues().Find(league->leagueId + 1) && Profile().trophies >= league->leagueTrophiesRequiredToPass;
	CalculateNewPlayerRank(Profile().trophies);
}

int UiLeaderboard::CalculateNewPlayerRank(int inTrophies)
{
	oldRank = Profile().playerLeagueRank;
	const int bots = static_cast<int>(leagueBots.leagueBotsData.size());
	int index = leagueBots.IndexFor(inTrophies).value_or(bots);
	if (index >= oldRank)											// overtaken: his old place is among those above him
		--index;
	if (index < 0 || index >= bots)
		return LeagueBots::cPlaces + 1;
	Profile().UpdatePlayerRank(index + 1);
	leagueBots.ShiftBotsRank(oldRank, index);
	leagueBots.Store(Profile().playerLeague);
	return index + 1;
}

/// The rows still show the league that the player has just left, from its top.
void UiLeaderboard::Promote()
{
	isPromoted = false;
	mCanMultiply = true;
	const LeaderBoardLeagueData& next = *pLeagues().Find(Profile().playerLeagueId + 1);
	Profile().playerLeague = next.leagueName;
	Profile().playerLeagueId = next.leagueId;
	if (!Preferences::Has(next.leagueName))
	{
		leagueBots = LeagueBots::GenerateRandomBotData(next, mAvailableDummyNames->DummyNames.arrayValues, leagueBots.leagueBotsData);
		leagueBots.Store(next.leagueName);
		Profile().playerLeagueRank = LeagueBots::cPlaces;
		CalculateNewPlayerRank(Profile().trophies);
	}
	SwazzleManager::GiveRewardCurrency(rewardVal);					// and saves: it is his, whatever happens to the screen
	TDDebug::Log("player promoted");
}

// The reward ---------------------------------------------------------------------------------------------------------

void UiLeaderboard::OnWatchAdClicked()
{
	ShowAdvertTaken(true);
	if (AdLogic::CanShowRewardedAds())
	{
		mSigSendCustomEventPlumvane->Dispatch("REWARD_PROMOTED");
		AdLogic::ShowRewardAds(VideoRewardTypes::Strikora_LevelCompleteReward, CallbackTo<&UiLeaderboard::OnClaimReward>(*this));
	}
	else
		mSigShowGenericPopup->Dispatch({.mMessage = "no_ads_available", .mOnOkay = CallbackTo<&UiLeaderboard::AutoHide>(*this), .mTitle = "no_ads"});
}

void UiLeaderboard::OnClaimReward(AdState inState)
{
	if (inState == AdState::AdFailedToLoad || inState == AdState::AdFailedToDisplay)
		LevelMessages::ShowNoAds();
	if (inState != AdState::AdRewardValid || !std::exchange(mCanMultiply, false))
		return;
	if (_AdParticleCoin)
		_AdParticleCoin->pActive(true);
	rewardLabel->pText(Korvath::ToUSNumber(rewardVal * adRewardMultiplier));
	SwazzleManager::GiveRewardCurrency(rewardVal * (adRewardMultiplier - 1));		// the rest has been paid
	continueButton->pObject().pActive(false);
	mAutoHide = CallLater(timeToAutoHidePostAd, CallbackTo<&UiLeaderboard::AutoHide>(*this));
}
