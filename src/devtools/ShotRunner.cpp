#include "devtools/ShotRunner.h"

#include "app/flow/HomeLogic.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "devtools/ScenarioList.h"
#include "framework/assets/ResourceManager.h"
#include "gameplay/defenders/Defender.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "gameplay/targets/Collectible.h"
#include "gameplay/targets/CurrentRound.h"
#include "gameplay/targets/TargetBoard.h"
#include "match/StageManager.h"
#include "platform/core/Engine.h"
#include "platform/core/Random.h"
#include "platform/core/Screen.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/data/Bundle.h"
#include "platform/physics/Contact.h"
#include "platform/scene/Scenes.h"

REGISTER(ShotWatcher)

static constexpr int cFramesPerBeat = 6;							// 0.1 s: five physics steps, so each shot finds the same rhythm
static constexpr float cHalfMouth = 3.66f;							// metres
static constexpr int cFramesAfter = 60;								// the verdict: what the balls still meet
static constexpr int cFramesToWait = 600;							// for a scene, a run-up or a verdict

// Watching -----------------------------------------------------------------------------------------------------------

void ShotWatcher::Created()
{
	ScenarioLogic::OnKick().Add(*this, &ShotWatcher::HandleOnKick);
	ScenarioLogic::OnGoal().Add(*this, &ShotWatcher::HandleOnGoal);
	ScenarioLogic::OnMiss().Add(*this, &ShotWatcher::HandleOnMiss);
	Collectible::OnCollected().Add(*this, &ShotWatcher::HandleOnCollected);
}

void ShotWatcher::Begin()
{
	mResult = {};
	mKicked = mHasVerdict = false;
}

void ShotWatcher::HandleOnKick()
{
	mKicked = true;
	mKickTime = Time::pPhysics();
	mLast = pTransform().pPosition();
	mFlight = {mLast};
	mOthers.clear();
	for (const Ref<Body>& body : Scenes::All<Body>())
		if (body->pObject().pTag() == "Ball" && &body->pObject() != &pObject())
			mOthers.emplace_back(body, body->pPosition());
}

void ShotWatcher::Decide(const char* inVerdict, int inZone)
{
	mHasVerdict = true;
	mResult.verdict = inVerdict;
	mResult.zone = inZone;
	mResult.time = Time::pPhysics() - mKickTime;
}

void ShotWatcher::HandleOnGoal(ScenarioLogic&, float inMultiplier, Vec2, int inZone)
{
	Decide("goal", inZone);
	mResult.multiplier = inMultiplier;
}

void ShotWatcher::HandleOnMiss(ScenarioLogic&)					{ Decide("miss", 0); }

void ShotWatcher::HandleOnCollected(CollectibleType inType, CollectibleSubType inSubType)
{
	mResult.hit = mResult.hit || inType != CollectibleType::CollectableColor || inSubType == CurrentRound::ColorAfter(0);
}

/// Where a ball has just crossed the plane of the goal line.
static std::optional<Vec3> Crossing(Vec3 inLast, Vec3 inNow)
{
	return inLast.z < 0.0f && inNow.z >= 0.0f ? std::optional(Blend(inLast, inNow, -inLast.z / (inNow.z - inLast.z))) : std::nullopt;
}

/// The largest distance of a flight from the straight way between its ends, seen from above.
static float BendOf(const std::vector<Vec3>& inFlight)
{
	const Vec3 right = Vec3::Up().Cross(inFlight.back() - inFlight.front()).Normalised();
	float bend = 0.0f;
	for (const Vec3 place : inFlight)
		if (const float aside = right.Dot(place - inFlight.front()); std::abs(aside) > std::abs(bend))
			bend = aside;
	return bend;
}

void ShotWatcher::Step()
{
	const Vec3 now = pTransform().pPosition();
	if (mKicked && !mResult.x)
	{
		mFlight.push_back(now);
		if (const auto crossing = Crossing(mLast, now))
		{
			mResult.x = crossing->x;
			mResult.y = crossing->y;
			mResult.bend = BendOf(mFlight);
		}
	}
	mLast = now;
	for (auto& [ball, last] : mOthers)
		if (ball)
		{
			const Vec3 place = ball->pPosition();
			if (const auto crossing = Crossing(last, place); crossing && std::abs(crossing->x) < cHalfMouth)
				mResult.others.push_back(crossing->XY());
			last = place;
		}
}

void ShotWatcher::Touch(const SceneObject& inObject)
{
	const char* what = inObject.Above<Defender>() ? "wall" : inObject.pTag() == "Ice" ? "ice" : inObject.Above<GoalieController>() ? "keeper"
					 : inObject.pName().ends_with("_Post") ? "post" : inObject.pTag() == "Net" ? "net"
					 : inObject.Above<TargetBoard>() ? "board" : nullptr;
	if (const Ref<Collectible> item = inObject.Above<Collectible>())
		what = item->pData()._CollectibleType == CollectibleType::CollectableRing ? "ring" : "target";
	if (mKicked && what && (mResult.touched.empty() || mResult.touched.back() != what))
		mResult.touched.emplace_back(what);
}

void ShotWatcher::ContactBegan(const Contact& inContact)		{ if (inContact.mCollider) Touch(inContact.mCollider->pObject()); }
void ShotWatcher::TriggerEntered(Collider& inOther, Collider&)	{ Touch(inOther.pObject()); }

// Playing ------------------------------------------------------------------------------------------------------------

template <class Test>
static void AdvanceUntil(Test inTest, const char* inWhat)
{
	for (int frame = 0; !inTest(); ++frame)
	{
		if (frame == cFramesToWait)
			throw std::runtime_error(std::string("waited in vain for ") + inWhat);
		Engine::Advance();
	}
}

ShotRunner::ShotRunner(Stage inStage)
{
	AdvanceUntil([] { return static_cast<bool>(Scenes::First<ScenarioList>(true)); }, "the scene");
	if (const auto game = Scenes::First<HomeLogic>())				// its levels would begin in the next frame
		game->pObject().pActive(false);
	mList = Scenes::First<ScenarioList>(true);
	const std::string stage = EnumName(inStage), bundle = ToLower(stage);
	ResourceManager::Load(bundle, {}, ResourceType::AssetBundle);
	AdvanceUntil([&] { return Bundle::Opened(bundle) != nullptr; }, "the stadium");
	mList->_Stage = Assets::Find(bundle + "/" + stage, AssetKind::Template);
	StageManager::currentStage(inStage);
	mList->pObject().pActive(true);
	AdvanceUntil([] { return AvatarManager::pCurrentPlayer() && AvatarManager::pCurrentPlayer()->ballRigidbody; }, "the kicker");
	mWatcher = AvatarManager::pCurrentPlayer()->ballRigidbody->pObject().Add<ShotWatcher>();
}

std::vector<std::string> ShotRunner::Scenarios() const
{
	std::vector<std::string> names;
	for (const auto& scenario : mList->_Scenarios)
		names.push_back(scenario.pName());
	return names;
}

void ShotRunner::UsePowers(std::vector<std::string> inPowers)
{
	mList->mPowers = std::move(inPowers);
}

ScriptedTouch ShotRunner::ReadFinger(const std::string& inFinger)
{
	ScriptedTouch finger;
	for (const std::string& sample : Split(inFinger, " "))
	{
		if (sample.empty())
			continue;
		const std::vector<std::string> parts = Split(sample, ":");
		const auto number = [&](size_t inPart) { return inPart < parts.size() ? ParseNumber(parts[inPart]) : std::nullopt; };
		if (parts.size() != 3 || !number(0) || !number(1) || !number(2) || *number(0) < 0.0 || (!finger.mPath.empty() && static_cast<float>(*number(0)) < finger.mPath.back().mSeconds))
			throw std::invalid_argument("expected seconds:x:y with rising seconds, got \"" + sample + "\"");
		finger.mPath.push_back({static_cast<float>(*number(0)), Screen::At({static_cast<float>(*number(1)), static_cast<float>(*number(2))})});
	}
	return finger;
}

ShotResult ShotRunner::Play(const std::string& inLine)
{
	const std::string line(Trim(inLine)), name = line.substr(0, line.find(' '));
	const std::vector<std::string> names = Scenarios();
	const auto scenario = std::ranges::find(names, name);
	if (scenario == names.end())
		throw std::invalid_argument("expected the name of a scenario, got \"" + name + "\"");
	const std::string finger = line.substr(name.size());
	ReadFinger(finger);												// a wrong one is told before anything moves
	Shoot([&] { mList->Play(static_cast<int>(scenario - names.begin())); }, [&] { return finger; }, 0);
	if (mWatcher->mHasVerdict)
		Engine::Advance(cFramesAfter);
	return mWatcher->mResult;
}

void ShotRunner::Choose(const AssetOf<ScenarioData>& inScenario, const CareerModeRoundData& inRound)
{
	mScenario = inScenario;
	mRound = inRound;
}

ShotResult ShotRunner::Shoot(const std::string& inFinger)
{
	return Shoot([&] { return inFinger; }, 0);
}

ShotResult ShotRunner::Shoot(const std::function<std::string()>& inFinger, int inFrames)
{
	ScenarioLogic::SkipNextApproach();
	return Shoot([&] { mList->Play(mScenario, mRound); }, inFinger, inFrames);
}

ShotResult ShotRunner::Shoot(const std::function<void()>& inSetUp, const std::function<std::string()>& inFinger, int inFrames)
{
	while (Time::pFrame() % cFramesPerBeat != 0)
		Engine::Advance();
	Random::Seed(mSeed);
	mWatcher->Begin();
	inSetUp();
	const Ref<ScenarioLogic> logic = Scenes::First<ScenarioLogic>();
	AdvanceUntil([&] { return logic->AcceptingSwipes(); }, "the run-up");
	Engine::Advance(inFrames);
	const ScriptedTouch finger = ReadFinger(inFinger());
	if (!finger.mPath.empty())
		Input::Script({finger});
	AdvanceUntil([] { return !Input::pScriptRuns(); }, "the finger");
	for (int frame = 0; frame < cFramesPerBeat && !logic->Kicked(); ++frame)		// the kick follows the release at once or never
		Engine::Advance();
	if (logic->Kicked())
		AdvanceUntil([&] { return mWatcher->mHasVerdict; }, "a verdict");
	return mWatcher->mResult;
}
