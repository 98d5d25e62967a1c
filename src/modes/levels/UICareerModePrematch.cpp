#include "modes/levels/UICareerModePrematch.h"

#include "economy/energy/UiQuickBuyEnergy.h"
#include "framework/util/TextExtensions.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "modes/levels/LevelRoad.h"
#include "platform/core/Log.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "player/energy/EnergyManager.h"
#include "player/energy/EnergySystem.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "ui/messages/Notices.h"
#include "ui/panels/OpenScreen.h"

REGISTER(UICareerModePrematch)

static constexpr int cLastInstruction = 7;							// level

namespace
{
	struct PrematchScreen { AssetOf<CareerModeLevel> mCurrentCareerModeLevel; };

	AssetOf<CareerModeLevel>& mCurrentCareerModeLevel()				{ return State<PrematchScreen>().mCurrentCareerModeLevel; }

	const char* InstructionFor(Objective::ObjectiveType inType)
	{
		switch (inType)
		{
			case Objective::ObjectiveType::Goals:			return "goal_description";
			case Objective::ObjectiveType::Score:			return "Score_description";
			case Objective::ObjectiveType::Collectibles:	return "collectibles_description";
			default:										return "collectshield_description";
		}
	}
}

void UICareerModePrematch::Initialize(int inScore)
{
	UiLoadingCursor::Show(true);
	mCurrentCareerModeLevel() = {};
	const std::string level = Format("chapter{0}/level{1}", CareerModeMatch::mCurrentChapter(), CareerModeMatch::mCurrentLevel());
	ResourceManager::Load(level, ResourceCallback::Free([inScore](ResourceEvent inEvent, const std::string& inPath, const Asset& inLevel) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		UiLoadingCursor::Show(false);
		mCurrentCareerModeLevel() = inLevel;
		if (!mCurrentCareerModeLevel().Get())
		{
			Log::Error("There is no level " + inPath);
			return TellOfMissingFile(Callback<>::Free([inScore] { Initialize(inScore); }), true);
		}
		OpenScreen<UICareerModePrematch>("careermodeui/Panel- Career pre match", GuiManager::Instance()._Root, [inScore](UICareerModePrematch& inScreen) {
			inScreen._DestroyOnHide = true;
			inScreen.Show(true);
			inScreen.Fill(inScore);
		});
	}));
}

/// Who lacks the energy for his next level has it for nothing, as from the first screen.
static int EnergyFor(const CareerModeLevel& inLevel)
{
	return LevelRoad::Next() == LevelRoad::Played() && !EnergyManager::GetInstance()->HasEnergy(inLevel._EnergyCost) ? 0 : inLevel._EnergyCost;
}

void UICareerModePrematch::Fill(int inScore)
{
	const CareerModeLevel& level = *mCurrentCareerModeLevel().Get();
	mCost = EnergyFor(level);
	mLblLevelBadge->pText(std::to_string(CareerModeMatch::mCurrentLevel()));
	mLblEnergyCost->pText(std::to_string(mCost));
	mLblEnergyCost->pObject().pParent()->pActive(mCost > 0 && !EnergyManager::GetInstance()->pIsUnlimitedEnergyOn());
	mLblHighestScore->pObject().pActive(inScore > 0);
	mLblHighestScore->pText(Korvath::ToUSNumber(inScore));
	const float won = CareerModeUtility::GetStarForLevelWithScore(CareerModeMatch::mCurrentChapter(), CareerModeMatch::mCurrentLevel(), inScore);
	for (size_t i = 0; i < mStars.size(); ++i)
	{
		const float part = won - static_cast<float>(i);
		mStars[i]._Star->pFillAmount(part);
		mStars[i]._StarGlow->pObject().pActive(part >= 1.0f);
	}
	CareerModeRoundHelper::SetRoundData(mSingleRound, mMultipleRoundPrefab, mMultipleRoundParent, level._Rounds, -1, {});
	ShowInstructionIfRequired();
}

void UICareerModePrematch::ShowInstructionIfRequired()
{
	const int chapter = CareerModeMatch::mCurrentChapter(), level = CareerModeMatch::mCurrentLevel();
	if (chapter != 1 || level > cLastInstruction || !mLvlObjectiveDescription)
		return;
	const std::vector<CareerModeRoundData>& rounds = mCurrentCareerModeLevel()->_Rounds;
	if (rounds.size() != 1 || rounds.front()._Objectives.size() != 1)
		return Log::Error(Format("Career mode instruction expect only 1 objective with only 1 round for chapter {0} and level {1}", chapter, level));
	const Objective& objective = rounds.front()._Objectives.front();
	mLvlObjectiveDescription->pText(Format(Localization::Text(InstructionFor(objective._Objective)), objective._TargetNumber));
}

void UICareerModePrematch::OnPlayButtonClicked()
{
	if (!EnergyManager::GetInstance()->HasEnergy(mCost))
		return UiQuickBuyEnergy::ShowQuickBuyEnergy();
	UiLoadingCursor::Show(true);
	CareerModeUtility::_WatchVideoUsedCount() = 0;
	GSCareerModeMatch::StartCareerGame(mCost, CareerModeMatch::mCurrentChapter(), CareerModeMatch::mCurrentLevel(), CallbackTo<&UICareerModePrematch::OnResult>(*this));
}

void UICareerModePrematch::OnResult(const GSCareerModeMatch::CareerModeMatchStartResponse& inResponse)
{
	UiLoadingCursor::Show(false);
	if (!inResponse.error.empty())
		return GuiManager::Instance().popupPanel->ShowPanel(inResponse.error, false);
	Hide(true);
	UserData::mPlayer().lastEnergyCreditedTime = inResponse.lastEnergyCreditedTime;
	EnergySystem::Instance().SetNewEnergy(inResponse.energyBalance);
	CareerModeMatch::PlayFromMap();
}
