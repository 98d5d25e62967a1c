#include "career/chapters/UIStage.h"

#include "career/chapters/UIStageSelect.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/TarrowFSM.h"
#include "match/ChapterStageMap.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "modes/levels/LevelRoad.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Text.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "player/backend/GSUserData.h"
#include "player/configuration/CommonData.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UIStage)

static constexpr const char* cLastUnlocked = "CareerModeLastChapterUnlocked";
static constexpr float cUnlockDelay = 0.25f;						// seconds

/// Everybody begins in the first arena.
static int ArenaTier()												{ return std::max(UserData::mPlayer().arenaTier, 1); }

void UIStage::Init(const std::string& inStageName, const std::string& inPreviousStageName, int inChapterIndex, UIStageSelect& inUiStageSelect)
{
	mPreviousStageName = inPreviousStageName;
	mChapterIndex = inChapterIndex;
	mUIStageSelect = inUiStageSelect;
	const auto& chapters = ChapterStageMap::MapStadium;
	mLblStageName->pText(ChapterStageMap::CityName(inChapterIndex));
	if (mTexStage)
		ResourceManager::Load("stageselection/" + inStageName, {*this, [this](ResourceEvent inEvent, const std::string&, const Asset& inPicture) {
			if (inEvent == ResourceEvent::COMPLETE)
				mTexStage->pTexture(inPicture);
		}});
	SetCareerModeProgress();
	ShowPart(mUpArrow, inChapterIndex < std::ssize(chapters));
}

void UIStage::SetCareerModeProgress()
{
	mIsArenaLocked = LevelRoad::OpenChapters() < mChapterIndex;
	mContainerLocked->pActive(mIsArenaLocked);
	if (mIsArenaLocked)
		SetLockedData(CommonData::GetInt("maxCareerModeChaptersAllowed", 6) < mChapterIndex);
	else
		SetChapterProgress();
}

void UIStage::Tint(Color inColor)
{
	for (const Ref<Sprite>& sprite : {mBkg, mStageNameBg, mUpArrow})
		if (sprite)
			sprite->pColor(inColor);
}

void UIStage::SetLockedData(bool inIsComingSoon)
{
	const LocalPlayerData& player = UserData::mPlayer();
	const bool needsMedals = ArenaTier() < mChapterIndex;
	mContainerProgress->pActive(false);
	mContainerCompleted->pActive(false);
	ShowPart(mlblMoreToUnlock, !inIsComingSoon);
	ShowPart(mLblComingSoon, inIsComingSoon);
	ShowPart(mLblRequiredMedals, needsMedals && !inIsComingSoon);
	ShowPart(mMedalIcon, needsMedals && !inIsComingSoon);
	Tint(mLockedColor);
	const std::string finishFirst = Format(Localization::Text("completePreviousFirst"), mPreviousStageName, mLblStageName->pText());
	const bool needsBoth = needsMedals && std::ssize(player.careerModeProgress.careerLevelProgress.chapters) < mChapterIndex;
	if (const Ref<Label> message = lockedMessagePopup ? lockedMessagePopup->Below<Label>(true) : Ref<Label>())
		message->pText(inIsComingSoon ? Localization::Text("city_coming_soon") : needsBoth ? finishFirst + "\n" + Localization::Text("city_needs_medals")
			: needsMedals ? Localization::Text("city_needs_medals") : finishFirst);
	if (const Ref<Layout> row = mlblMoreToUnlock->pObject().pParent()->Get<Layout>())
		row->LayOutLater();
	if (!needsMedals)
		return mlblMoreToUnlock->pText(finishFirst);
	const auto& tiers = GSConfiguration::mCatalog().pvpMedals;
	const auto tier = tiers.find(mChapterIndex);
	if (mLblRequiredMedals)
		mLblRequiredMedals->pText(std::to_string(std::max((tier == tiers.end() ? 0 : tier->second.promoteMedals) - player.medals, 0)));
	mlblMoreToUnlock->pText(Localization::Text("more_to_unlock"));
}

void UIStage::SetChapterProgress()
{
	const int total = std::max(CareerModeUtility::GetNumberOfLevelsForChapter(mChapterIndex), 1), next = LevelRoad::FrontOf(mChapterIndex);
	const int completed = next > 0 ? next - 1 : total;				// skipped ones, too
	if (next > 0)
	{
		auto& stored = UserData::mPlayer().publicData;
		Value& last = stored[cLastUnlocked];
		if (last.IsNone())
			last = 0;
		if (mChapterIndex > 1 && last.AsWhole() < mChapterIndex)
		{
			last = mChapterIndex;
			GSUserData::SavePlayerData({{cLastUnlocked, mChapterIndex}}, {}, true);
			StartRoutine(PlayUnlock(cUnlockDelay));
		}
	}
	const std::string text = Format("{0}/{1}", completed, total);
	for (const Ref<Label>& label : {mLblStageProgress, mLblCompletedProgress})
		if (label)
			label->pText(text);
	mProgressOfStage->pFillAmount(static_cast<float>(completed) / static_cast<float>(total));
	Tint(mProgressColor);
	SetChapterCompleted(completed >= total);
}

void UIStage::SetChapterCompleted(bool inIsCompleted)
{
	if (inIsCompleted)
		Tint(mCompletedColor);
	mContainerProgress->pActive(!inIsCompleted);
	mContainerCompleted->pActive(inIsCompleted);
}

Routine UIStage::PlayUnlock(float inDelay)
{
	co_await Seconds{inDelay};
	if (!mStageUnlockAnimator)
		co_return;
	mStageUnlockAnimator->pObject().pActive(true);
	co_await Seconds{mStageUnlockAnimator->State().mLength};
	mStageUnlockAnimator->pObject().pActive(false);
}

void UIStage::OnChapterSelectButtonClicked()
{
	if (mIsArenaLocked)
		return;
	CareerModeMatch::SetCurrentChapter(mChapterIndex);
	TarrowFSM::pInstance()->ChangeState(States::CareerModeMap);
	mUIStageSelect->Hide(true);
}

void UIStage::EnableLockedMessage()
{
	if (mIsArenaLocked && lockedMessagePopup)
		lockedMessagePopup->Trigger("In");
}
