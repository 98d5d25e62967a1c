#include "career/chapters/UICareerPostMatch.h"

#include "career/chapters/UIStageSelect.h"
#include "career/map/CareerMapLogic.h"
#include "framework/core/TarrowFSM.h"
#include "framework/util/TimeUtilities.h"
#include "modes/levels/CareerModeContinue.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "platform/core/Log.h"
#include "platform/core/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "player/reports/TDAnalyticEventsData.h"
#include "services/adverts/AdLogic.h"
#include "ui/messages/UiLoadingCursor.h"

REGISTER(UICareerModePostMatchFail)
REGISTER(UICareerPostMatch)
REGISTER(UICareerModeInGameRound)

void UICareerModePostMatchFail::Initialize(AssetOf<CareerModeLevel> inLevel, const UICareerModeRound::Progress& inObjectiveProgress, CareerModeMatch& inCareerModeMatch, UICareerPostMatch& inUICareerPostMatch)
{
	Log::Info("Last panel :" + (lastPanel() ? lastPanel()->pObject().pName() : std::string()));
	mCurrentCareerModeLevel = std::move(inLevel);
	mObjectiveProgress = inObjectiveProgress;
	mCareerModeMatch = inCareerModeMatch;
	mUICareerPostMatch = inUICareerPostMatch;
	mCurrentRound = CareerModeMatch::mCurrentRound() - 1;
	Fill();
	if (CareerModeUtility::_WatchVideoUsedCount() >= CareerModeUtility::pMaxWatchVideoPerMatchAllowed())
		mBtnWatchVideo->pEnabled(false);
}

bool UICareerModePostMatchFail::IsShotBased() const
{
	return mCurrentCareerModeLevel->_Rounds.at(static_cast<size_t>(mCurrentRound))._MatchType == CareerModeRoundData::MatchType::ShotBased;
}

void UICareerModePostMatchFail::Fill()
{
	Show(true);
	mLevelBadge->pText(std::to_string(CareerModeMatch::mCurrentLevel()));
	mContinueGoldCost->pText(std::to_string(CareerModeUtility::pCareerMatchContinueCost()));
	ShowOffers(IsShotBased());
	mBtnRestartRound->pActive(mCurrentRound > 0);
	mRoundLevelButtonParent->LayOutLater();
	mRestartRoundEnergyCost->pText(std::to_string(CareerModeContinue::RestartCost(*mCareerModeMatch, mCurrentRound + 1)));
	mRestartLevelEnergyCost->pText(std::to_string(CareerModeContinue::RestartCost(*mCareerModeMatch, 1)));
	CareerModeRoundHelper::SetRoundData(mSingleRound, mMultipleRoundPrefab, mMultipleRoundParent, mCurrentCareerModeLevel->_Rounds, mCurrentRound, mObjectiveProgress);
}

void UICareerModePostMatchFail::ShowOffers(bool inIsShotBased)
{
	if (inIsShotBased)
	{
		mContinueExtraTimeOrShot->pText(Format("+{0} {1}", CareerModeUtility::pCareerMatchContinueExtraShotWithHC(), Localization::Text("kicks")));
		continueAdWatch->pText(Format("+{0} {1}", CareerModeUtility::pCareerMatchContinueExtraShotWithAd(), Localization::Text("free_kick")));
		return;
	}
	const std::string time = TimeUtilities::GetTimerStringShort(int64_t{CareerModeUtility::pCareerMatchContinueExtraTimeWithHC()});
	mContinueExtraTimeOrShot->pText("+" + Replace(Replace(time, "m", "min"), "s", "sec"));
	continueAdWatch->pText(Format("+{0} sec", CareerModeUtility::pCareerMatchContinueExtraTimeWithAd()));
}

// Going on -----------------------------------------------------------------------------------------------------------

void UICareerModePostMatchFail::Leave()								{ mUICareerPostMatch->Hide(true); }

void UICareerModePostMatchFail::Restart(int inRound)
{
	CareerModeContinue{mCareerModeMatch, inRound}.Ask(CareerModeContinue::RestartCost(*mCareerModeMatch, inRound), 0, CallbackTo<&UICareerModePostMatchFail::Leave>(*this));
}

void UICareerModePostMatchFail::OnRestartRoundClicked()				{ Restart(CareerModeMatch::mCurrentRound()); }
void UICareerModePostMatchFail::OnRestartLevelClicked()				{ Restart(1); }

CareerModeContinue UICareerModePostMatchFail::Extension(int inShots, int inSeconds) const
{
	return {mCareerModeMatch, CareerModeMatch::mCurrentRound(), true, IsShotBased() ? inShots : inSeconds};
}

void UICareerModePostMatchFail::OnExtraTimeOrShotClicked()
{
	Extension(CareerModeUtility::pCareerMatchContinueExtraShotWithHC(), CareerModeUtility::pCareerMatchContinueExtraTimeWithHC())
		.Ask(0, CareerModeUtility::pCareerMatchContinueCost(), CallbackTo<&UICareerModePostMatchFail::Leave>(*this));
}

void UICareerModePostMatchFail::OnVideoButtonClicked()
{
	++CareerModeUtility::_WatchVideoUsedCount();
	UiLoadingCursor::Show(true);
	TDAnalyticEventsData::pInstance()._TriggerLocation = TDAnalyticEventsData::CAREER_MODE_EXTRAKICK;
	AdLogic::ShowRewardAds(VideoRewardTypes::ExtraKickOrTimeAsPerRound, CallbackTo<&UICareerModePostMatchFail::HandleOnVideo>(*this));
}

void UICareerModePostMatchFail::HandleOnVideo(AdState inState)
{
	UiLoadingCursor::Show(false);
	if (inState == AdState::AdFailedToLoad || inState == AdState::AdFailedToDisplay)
		mSigShowGenericPopup->Dispatch({"no_ads_available"});
	else if (inState == AdState::AdRewardValid)
	{
		Extension(CareerModeUtility::pCareerMatchContinueExtraShotWithAd(), CareerModeUtility::pCareerMatchContinueExtraTimeWithAd()).GoOn();
		Leave();
	}
}

void UICareerModePostMatchFail::OnCloseButtonClicked()				{ mUICareerPostMatch->HideAndGoToLevelSelection(); }

// Leaving ------------------------------------------------------------------------------------------------------------

void UICareerPostMatch::HideAndGoToLevelSelection()
{
	Hide(true);
	TarrowFSM::pInstance()->ChangeState(States::CareerModeMap);
}

void UICareerPostMatch::HideAndGoToMainScreen()
{
	Hide(true);
	CareerMapLogic::Leave();
	UIStageSelect::Initialize();
}
