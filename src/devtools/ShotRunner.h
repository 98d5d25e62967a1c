#pragma once

#include "gameplay/scenario/ScenarioData.h"
#include "gameplay/targets/CareerModeRoundData.h"
#include "match/MatchData.h"
#include "platform/core/Describe.h"
#include "platform/input/Input.h"
#include "platform/scene/Component.h"

#include <optional>
#include <string>
#include <vector>

class Body;
class ScenarioList;
class ScenarioLogic;

/// What became of one shot.
struct ShotResult
{
	std::string verdict = "none";									// "goal", "miss"; "none": there was no kick
	int zone = 0;													// 1 inner, 2 middle, 3 outer
	float multiplier = 0.0f;										// of a goal's score
	std::optional<float> x, y;										// where the ball crossed the plane of the goal line
	std::optional<float> time;										// game seconds from the impact to the verdict
	float bend = 0.0f;												// metres that the flight leaves the straight way to there, to the right
	std::vector<Vec2> others;										// where more balls crossed it, those between the posts
	bool hit = false;												// what the round asks for, other than the goal
	std::vector<std::string> touched;								// "wall", "ice", "keeper", "post", "net", "target", "ring", "board", in order

	DESCRIBE(ShotResult, verdict, zone, multiplier, x, y, time, bend, others, hit, touched)
};

/// Sits on the ball and notes what it meets.
class ShotWatcher : public Component
{
public:
	void Begin();
	ShotResult mResult;
	bool mHasVerdict = false;
	DESCRIBE(ShotWatcher)

protected:
	void Created() override;
	void Step() override;
	void ContactBegan(const Contact& inContact) override;
	void TriggerEntered(Collider& inOther, Collider& inOwn) override;

private:
	void HandleOnKick();
	void HandleOnGoal(ScenarioLogic& inScenario, float inMultiplier, Vec2 inPlace, int inZone);
	void HandleOnMiss(ScenarioLogic& inScenario);
	void HandleOnCollected(CollectibleType inType, CollectibleSubType inSubType);
	void Decide(const char* inVerdict, int inZone);
	void Touch(const SceneObject& inObject);

	bool mKicked = false;
	float mKickTime = 0.0f;
	Vec3 mLast;
	std::vector<Vec3> mFlight;										// up to the line, one place for each physics step
	std::vector<std::pair<Ref<Body>, Vec3>> mOthers;				// with their last places
};

/// Plays shots without a window, as fast as it goes. Needs a running headless engine with the game in it.
class ShotRunner
{
public:
	explicit ShotRunner(Stage inStage = Stage::National);

	std::vector<std::string> Scenarios() const;

	/// Every shot begins with these powers, not with its scenario's.
	void UsePowers(std::vector<std::string> inPowers);

	/// What is left to chance, such as the keeper's steps before the kick. The same number brings the same.
	void UseChance(uint64_t inSeed)									{ mSeed = inSeed; }

	/// "SCENARIO t:x:y t:x:y ...": seconds since swipes opened, and places as parts of the view. Throws with what was expected.
	ShotResult Play(const std::string& inLine);

	// The same for a free kick that isn't on the list: as part of a round, and the finger alone.
	void Choose(const AssetOf<ScenarioData>& inScenario, const CareerModeRoundData& inRound);
	ShotResult Shoot(const std::string& inFinger);
	/// The player looks on for so many frames, and then swipes as it fits what he sees.
	ShotResult Shoot(const std::function<std::string()>& inFinger, int inFrames);

	static ScriptedTouch ReadFinger(const std::string& inFinger);

private:
	ShotResult Shoot(const std::function<void()>& inSetUp, const std::function<std::string()>& inFinger, int inFrames);

	Ref<ScenarioList> mList;
	Ref<ShotWatcher> mWatcher;
	AssetOf<ScenarioData> mScenario;								// that was chosen
	CareerModeRoundData mRound;
	uint64_t mSeed = 1;
};
