#include "match/StageManager.h"

#include "framework/assets/XmlFile.h"
#include "gameplay/scenario/Occasion.h"
#include "match/MatchStateData.h"
#include "match/quests/QuestManager.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/data/Bundle.h"
#include "platform/data/Json.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/PostVraskUserData.h"
#include "player/profile/UserData.h"

#include <algorithm>
#include <numeric>

REGISTER(StageManager)

namespace
{
	constexpr int cBallsPerMatch = 3;

	struct Stages
	{
		Ref<StageManager> mInstance;

		OrderedMap<int, StageManager::Matches> mMatches;			// by stage
		StageManager::Matches mAllMatches;							// of all stages, once they are there
		StageManager::Match mVraskMatch, mCustomMatch;
		RandomVrask mVraskData;
		std::vector<PostVraskUserData> mPostVraskUserData;
		std::unique_ptr<MatchStateData> mMatchState;

		Stage mUnlockedStage = Stage::Street;
		StageManager::Mode mMode{};
		int mMatch = 0, mRound = 0, mSagaRound = 0, mScenarioCount = 0;
		bool mReduceEnergyForRound = false;

		std::vector<MatchInfo> mProgress;
		std::vector<Value> mOldBalls;
		std::vector<uint8_t> mNewBalls;
		std::optional<StageDatabase> mDatabase;
		std::vector<std::string> mUnlockedGates;

		std::vector<Callback<bool>> mOnLoaded;						// all who wait
		int mStagesToCome = 0, mTotalMatches = 0;
		bool mIsLoaded = false, mAsksForDatabase = false;
	};

	Stages& Now()													{ return State<Stages>(); }

	void Fail(const std::string& inText)							{ TDDebug::LogError(inText, TDDebug::Mask::None, TDDebug::Priority::High); }

	template <class List>
	auto At(const List& inList, int inIndex)
	{
		return inIndex >= 0 && inIndex < std::ssize(inList) ? inList[static_cast<size_t>(inIndex)] : typename List::value_type();
	}

	int CountBalls(const std::vector<MatchInfo>& inProgress, int inFrom, int inCount)
	{
		int balls = 0;
		for (int i = std::max(inFrom, 0); i < std::min(inFrom + inCount, static_cast<int>(inProgress.size())); ++i)
			balls += inProgress[static_cast<size_t>(i)].CountBalls();
		return balls;
	}
}

void StageManager::Created()
{
	BaseBehaviour::Created();
	Now().mInstance = *this;
	Occasion::Now().mHasStages = true;
}

// Reading the stages -------------------------------------------------------------------------------------------------

void StageManager::LoadStage(Callback<bool> inCallback)
{
	Stages& now = Now();
	if (now.mIsLoaded)
	{
		if (const Ref<QuestManager> quests = QuestManager::Instance(); quests && !quests->pIsQuestDataReady())
			quests->HandleOnLevelReady();							// the scene has come again, with a new one
		inCallback(true);
	}
	else
	{
		now.mOnLoaded.push_back(std::move(inCallback));
		const Ref<StageManager> self = now.mInstance;
		const bool isLoading = now.mStagesToCome > 0;
		if (!isLoading)
			now.mStagesToCome = self->_NumStages - static_cast<int>(now.mMatches.size());
		for (int i = 0; i < self->_NumStages && !isLoading; ++i)
			if (!now.mMatches.contains(i))
				ResourceManager::Load("stage" + std::to_string(i + 1), {*self, [self, i](ResourceEvent inEvent, const std::string& inPath, const Asset& inBundle) {
					self->HandleStageLoaded(inEvent, inPath, inBundle, i);
				}}, ResourceType::AssetBundle);
	}
	if (!std::exchange(now.mAsksForDatabase, true))
		LoadXml<StageDatabase>(*now.mInstance, "stage_unlock_data.xml", [](StageDatabase inData) { Now().mDatabase = std::move(inData); }, "StageDataBase");
}

void StageManager::HandleStageLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inBundle, int inStage)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	Stages& now = Now();
	Matches matches;
	if (const auto* bundle = inBundle ? inBundle.As<Bundle>() : nullptr)
		for (const Asset& asset : bundle->All(AssetKind::Data))
			if (Match match = asset; match.Get())
				matches.push_back(match);
	if (inEvent == ResourceEvent::ERROR || matches.empty())
		Fail("Failed to load stage data at path " + inPath);		// a later call tries again
	else
	{
		std::sort(matches.begin(), matches.end(), [](const Match& a, const Match& b) { return a->id < b->id; });
		now.mMatches[inStage] = std::move(matches);
		ResourceManager::ReleaseBundleData(inPath);
	}
	if (--now.mStagesToCome > 0)
		return;
	now.mIsLoaded = std::ssize(now.mMatches) == _NumStages;
	if (now.mIsLoaded)
	{
		now.mTotalMatches = GetMatchesTillStage(_NumStages);
		TDDebug::Log("Loaded all stages. Total Matches : " + std::to_string(now.mTotalMatches));
		if (QuestManager::Instance())
			QuestManager::Instance()->HandleOnLevelReady();
	}
	for (const Callback<bool>& waiting : std::exchange(now.mOnLoaded, {}))
		waiting(now.mIsLoaded);
}

// What is being played -----------------------------------------------------------------------------------------------

Ref<StageManager> StageManager::Instance()							{ return Now().mInstance; }

MatchStateData& StageManager::matchStateData()
{
	if (!Now().mMatchState)
		Now().mMatchState = std::make_unique<MatchStateData>();
	return *Now().mMatchState;
}

void		StageManager::matchStateData(std::unique_ptr<MatchStateData> inState) { Now().mMatchState = std::move(inState); }
MatchType	StageManager::CurrentMatchType()						{ return Occasion::Now().mType; }
void		StageManager::CurrentMatchType(MatchType inType)		{ Occasion::Now().mType = inType; }
Stage		StageManager::currentStage()							{ return Occasion::Now().mStage; }
void		StageManager::currentStage(Stage inStage)				{ Occasion::Now().mStage = inStage; }
int			StageManager::currentMatch()							{ return Now().mMatch; }
void		StageManager::currentMatch(int inIndex)					{ Now().mMatch = inIndex; }
int			StageManager::pCurrentRound()							{ return Now().mRound; }
int			StageManager::pCurrentSagaRound()						{ return Now().mSagaRound; }
void		StageManager::pCurrentSagaRound(int inRound)			{ Now().mSagaRound = inRound; }
int&		StageManager::pCurrentScenarioCount()					{ return Now().mScenarioCount; }
StageManager::Mode StageManager::pCurrentMode()						{ return Now().mMode; }
bool		StageManager::shouldIntroduceStage()					{ return Occasion::Now().mShouldIntroduceStage; }
void		StageManager::shouldIntroduceStage(bool inIntroduce)	{ Occasion::Now().mShouldIntroduceStage = inIntroduce; }
Stage&		StageManager::pCurrentUnlockedStage()					{ return Now().mUnlockedStage; }
bool&		StageManager::pReduceEnergyForRound()					{ return Now().mReduceEnergyForRound; }

void StageManager::pCurrentRound(int inRound)
{
	Now().mRound = inRound;
	Now().mScenarioCount = 0;
}

void StageManager::pCurrentMode(Mode inMode)
{
	Now().mMode = inMode;
	TDDebug::Log("Mode set to " + EnumName(inMode), TDDebug::Mask::Gameplay);
}

void				StageManager::SetVraskMatchData(Match inMatch)	{ Now().mVraskMatch = std::move(inMatch); }
StageManager::Match	StageManager::GetVraskMatchData()				{ return Now().mVraskMatch; }
RandomVrask&		StageManager::vraskData()						{ return Now().mVraskData; }
std::vector<PostVraskUserData>& StageManager::postVraskUserData()	{ return Now().mPostVraskUserData; }
void				StageManager::SetCustomMatchData(Match inMatch)	{ Now().mCustomMatch = std::move(inMatch); }
StageManager::Match	StageManager::GetCustomMatchData()				{ return Now().mCustomMatch; }

// Matches and free kicks ---------------------------------------------------------------------------------------------

const StageManager::Matches& StageManager::GetMatches()
{
	return GetMatches(CurrentMatchType() == MatchType::Career && currentStage() != Stage::FTUE ? Stage::Career : currentStage());
}

const StageManager::Matches& StageManager::GetMatches(Stage inStage)
{
	static const Matches none;
	Stages& now = Now();
	if (inStage != Stage::Career)
	{
		const auto found = now.mMatches.find(static_cast<int>(inStage));
		if (found != now.mMatches.end())
			return found->second;
		Fail("Given key " + std::to_string(static_cast<int>(inStage)) + " is not present in the dictionary");
		return none;
	}
	if (!now.mIsLoaded)
		return none;
	if (now.mAllMatches.empty())
		for (int i = 0; i < now.mInstance->_NumStages; ++i)
			now.mAllMatches.insert(now.mAllMatches.end(), now.mMatches[i].begin(), now.mMatches[i].end());
	return now.mAllMatches;
}

StageManager::Match StageManager::GetMatch()						{ return GetMatch(currentMatch()); }
StageManager::Match StageManager::GetMatch(Stage, int inMatch)		{ return GetMatch(inMatch); }

StageManager::Match StageManager::GetMatch(int inMatch)
{
	if (CurrentMatchType() == MatchType::Career)
		return At(GetMatches(), inMatch);
	return IsCustomMatch(CurrentMatchType()) ? Now().mCustomMatch : Now().mVraskMatch;
}

StageManager::Match StageManager::GetMatch(MatchType inType)
{
	if (inType == MatchType::Career)
		return GetMatch();
	const MatchType current = CurrentMatchType();
	const bool isCustom = inType == MatchType::RealTimeMultiplayer || inType == MatchType::FREEKICK || inType == MatchType::FTUE
						  || current == MatchType::NewCareerMode || current == MatchType::TurnBasedMultiplayer;
	return isCustom ? Now().mCustomMatch : Now().mVraskMatch;
}

AssetOf<ScenarioData> StageManager::GetScenarioData()
{
	const Match match = GetMatch();
	const MatchType type = CurrentMatchType();
	if (!match || type == MatchType::TurnbasedTargetShooting)
		return {};
	const int scenario = matchStateData().currentScenario();
	if (type != MatchType::Career)
		return At(match->scenarios, scenario);
	if (!match->_QuestData || match->_QuestData->_RoundData.empty())
		return {};
	const auto& rounds = match->_QuestData->_RoundData;
	const bool hasRound = pCurrentRound() >= 0 && pCurrentRound() < std::ssize(rounds);
	const AssetOf<ScenarioData> data = hasRound ? At(rounds[static_cast<size_t>(pCurrentRound())].pScenariosData, scenario) : AssetOf<ScenarioData>();
	if (!data)
		TDDebug::LogException(Format("TotalRounds :{0} : Round# :{1} : CurrentScenario#: {2}", rounds.size(), pCurrentRound(), scenario));
	return data;
}

AssetOf<ScenarioData> StageManager::GetScenarioData(int inMatchID, int inScenarioID)
{
	TDDebug::Log(Format("{0} - {1}", inMatchID, inScenarioID));
	TDDebug::Log(EnumName(currentStage()));
	const auto& matches = GetMatches();
	const auto fail = [&](const char* inWhat) {
		TDDebug::LogException(Format("{0}Match ID : {1} Scenario ID : {2}", inWhat, inMatchID, inScenarioID));
	};
	if (inMatchID < 0 || inMatchID >= static_cast<int>(matches.size()))
	{
		fail("There is no such match. ");
		return {};
	}
	const MatchData& match = *matches[static_cast<size_t>(inMatchID)].Get();
	const bool hasRounds = match._QuestData && !match._QuestData->_RoundData.empty();
	const AssetOf<ScenarioData> found = At(hasRounds ? match._QuestData->_RoundData.front()._Scenarios : match.scenarios, inScenarioID);
	if (!found)
		fail("The first round has no such scenario. ");
	return found;
}

AssetOf<ScenarioData> StageManager::GetClimaxShot()
{
	const auto& shots = Now().mInstance->_ClimaxScenarioData;
	return shots.empty() ? AssetOf<ScenarioData>() : Random::AnyOf(shots);
}

int StageManager::GetMatchesTillStage(int inStage)
{
	int count = 0;
	if (inStage != static_cast<int>(Stage::Career))
		for (const auto& [stage, matches] : Now().mMatches)
			count += stage <= inStage ? static_cast<int>(matches.size()) : 0;
	return count;
}

int StageManager::GetNumberOfMatchesInStage(int inStage)
{
	const auto found = Now().mMatches.find(inStage);
	if (found != Now().mMatches.end())
		return static_cast<int>(found->second.size());
	Fail("No data exists for Given stage : " + std::to_string(inStage));
	return 0;
}

Stage StageManager::GetStageByIndex(int inMatch, MatchType)
{
	const int stages = Now().mInstance ? Now().mInstance->_NumStages : 0;
	for (int stage = 0; stage < stages; ++stage)
		if (inMatch >= GetMatchesTillStage(stage - 1) && inMatch < GetMatchesTillStage(stage))
			return static_cast<Stage>(stage);
	return Stage::Street;
}

std::optional<CampaignLevel> StageManager::GetLivesForAllRounds(int inMatchID)
{
	if (std::ssize(GetMatches()) <= inMatchID)
		return CampaignLevel();
	const CampaignLevel* level = QuestManager::Instance() ? QuestManager::Instance()->GetXMLQuestData(inMatchID + 1) : nullptr;
	return level ? std::optional(*level) : std::nullopt;
}

int StageManager::GetLivesForCurrentRound(int)
{
	const RoundData* round = QuestManager::Instance() ? QuestManager::Instance()->GetRoundData() : nullptr;
	return round ? round->_EnergyData() : 0;
}

int						StageManager::pTotalMatches()				{ return Now().mTotalMatches; }
int						StageManager::pNumberOfStages()				{ return static_cast<int>(Now().mMatches.size()); }
const StageDatabase*	StageManager::Database()					{ return Now().mDatabase ? &*Now().mDatabase : nullptr; }

// Progress -----------------------------------------------------------------------------------------------------------

const std::vector<MatchInfo>& StageManager::CurrentStageMatchInfo()	{ return Now().mProgress; }
void	StageManager::CurrentStageMatchInfo(std::vector<MatchInfo> inProgress) { Now().mProgress = std::move(inProgress); }
MatchInfo StageManager::GetProgress(int inMatch)
{
	if (inMatch >= 0 && inMatch < std::ssize(Now().mProgress))
		return Now().mProgress[static_cast<size_t>(inMatch)];
	MatchInfo info;
	info.matchBalls.assign(cBallsPerMatch, Value(false));
	return info;
}

void	StageManager::OnFacebookLogin()								{ CurrentStageMatchInfo(PlayerIOManager::UserData().pCareerProgress()); }
int		StageManager::GetBallsEarned()								{ return CountBalls(PlayerIOManager::UserData().pCareerProgress(), 0, static_cast<int>(PlayerIOManager::UserData().pCareerProgress().size())); }

int StageManager::GetBallsEarnedInStage(Stage inStage)
{
	return inStage == Stage::Street ? CountBalls(PlayerIOManager::UserData().pCareerProgress(), 0, GetMatchesTillStage(static_cast<int>(Stage::Street))) : GetEarnedBallsForStage(inStage);
}

int StageManager::GetEarnedBallsForStage(Stage inStage)
{
	const int stage = static_cast<int>(inStage);
	return CountBalls(PlayerIOManager::UserData().pCareerProgress(), GetMatchesTillStage(stage - 1), GetNumberOfMatchesInStage(stage));
}

void StageManager::GetCarreerProgress(int& outTotal, int& outEarned)
{
	outEarned = GetBallsEarned();
	outTotal = pTotalMatches() * cBallsPerMatch;
}

bool StageManager::IsStageCompleted(Stage inStage)
{
	return inStage != Stage::International && GetNumberOfMatchesInStage(static_cast<int>(inStage)) == std::ssize(PlayerIOManager::UserData().pCareerProgress());
}

bool StageManager::IsStagePassed(Stage inStage)						{ return std::ssize(PlayerIOManager::UserData().pCareerProgress()) >= GetMatchesTillStage(static_cast<int>(inStage)); }

const std::vector<Value>* StageManager::GetMatchBalls(Stage, int inMatchId)
{
	const auto& progress = PlayerIOManager::UserData().pCareerProgress();
	return inMatchId >= 0 && inMatchId < std::ssize(progress) ? &progress[static_cast<size_t>(inMatchId)].matchBalls : nullptr;
}

uint32_t	StageManager::GetMatchHighScore(int inMatchId)			{ return At(PlayerIOManager::UserData().pCareerProgress(), inMatchId).highScore; }

int StageManager::GetMatchBallHighScoreTarget()
{
	const Match match = At(GetMatches(), currentMatch());
	return match ? match->GetMaxScore() : 0;
}

/// The later a match comes, the better the score that its balls ask for.
float StageManager::GetMatchBallHighScorePercent()
{
	constexpr float cAtFirst = 0.6f, cMore = 0.065f;
	constexpr int cMatches = 20;									// until it gets harder
	return cAtFirst + cMore * static_cast<float>(currentMatch() / cMatches);
}

void StageManager::UpdateOldMatchBalls()
{
	const std::vector<Value>* stored = GetMatchBalls(currentStage(), currentMatch());
	Now().mOldBalls = stored && !stored->empty() ? *stored : std::vector<Value>(cBallsPerMatch, Value(false));
}

std::vector<Value>&		StageManager::oldMatchBalls()				{ return Now().mOldBalls; }
std::vector<uint8_t>&	StageManager::newMatchBalls()				{ return Now().mNewBalls; }

bool StageManager::UnlockAllMatches()								{ return Now().mInstance && Now().mInstance->_unlockAllMatches; }
void StageManager::UnlockAllMatches(bool inUnlock)
{
	if (Now().mInstance)
		Now().mInstance->_unlockAllMatches = inUnlock;
}
const std::vector<std::string>& StageManager::UnlockedStageGates()	{ return Now().mUnlockedGates; }

bool StageManager::IsGateUnlocked(std::string_view inStage)
{
	return std::ranges::find(Now().mUnlockedGates, inStage) != Now().mUnlockedGates.end();
}

void StageManager::UnlockGate(const std::string& inStage)
{
	if (!IsGateUnlocked(inStage))
		Now().mUnlockedGates.push_back(inStage);
}

void StageManager::LoadSavedGates()
{
	Now().mUnlockedGates.clear();
	const std::string gates = UserData::GetString("Gates", "");
	if (!gates.empty())
		Now().mUnlockedGates = Json::Read<std::vector<std::string>>(gates).value_or(std::vector<std::string>());
}
