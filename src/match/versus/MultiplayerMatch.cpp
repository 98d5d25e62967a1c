#include "match/versus/MultiplayerMatch.h"

#include "framework/core/TarrowFSM.h"
#include "framework/sound/AudioController.h"
#include "match/StageManager.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/scene/Scenes.h"
#include "presentation/sound/AudioGameplayController.h"

static constexpr int cVoiceChance = 40;								// percent

void MultiplayerMatch::SetScenariosAndStage(std::vector<AssetOf<ScenarioData>> inScenarios, int inStage)
{
	mScenarios = std::move(inScenarios);
	mMatchGenerated._Stage = inStage;
}

const MultiplayerMatchData& MultiplayerMatch::GenerateRandomMatchData(int inStageId)
{
	return mMatchGenerated = {inStageId, {}};
}

AssetOf<MatchData> MultiplayerMatch::GetMatchDataToSetup() const
{
	const auto match = std::make_shared<MatchData>();
	match->stage = static_cast<Stage>(mMatchGenerated._Stage);
	const std::string stage = EnumName(match->stage);
	match->stageModel = ToLower(stage) + "/" + stage;
	match->id = -1;
	match->type = mMatchType;
	if (TarrowFSM::pCurrentStateName() == States::ChallengeMode)
		match->scenarios = mScenarios;
	StageManager::currentStage(match->stage);
	const AssetOf<MatchData> asset = Asset("match against another", AssetKind::Data, match);
	StageManager::SetCustomMatchData(asset);

	AudioController::PlaySFX("Whistle", "SFX", {.mVolume = 0.7f, .mDelay = 1.0f});
	if (const auto sound = Scenes::First<AudioGameplayController>())
	{
		sound->StopBackgroundMusic();
		if (Random::Whole(0, 100) < cVoiceChance)
			sound->PlayGetReady();
	}
	return asset;
}
