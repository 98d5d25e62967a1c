#include "devtools/KickRunner.h"

#include "gameplay/scenario/ScenarioScoreRecord.h"
#include "gameplay/targets/Collectible.h"
#include "gameplay/targets/CurrentRound.h"
#include "platform/core/Engine.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"

#include <numbers>

static constexpr float cBallRadius = 0.11f, cLowest = 0.05f;		// metres
static constexpr float cMostBend = 0.25f;							// of a swipe, in parts of the view's width
static constexpr Vec2 cAcross{4.4f, 3.2f};							// metres: half the width and the height that is tried out, the mouth and what lies beside
static constexpr Vec2 cAround{1.7f, 1.3f};							// metres to each side of what must be hit
static constexpr float cSwipe = 0.2f;								// seconds
static constexpr int cPoints = 8;									// of a swipe, after the first
static constexpr int cGlance = 6;									// frames in which he sees where something moves to
static constexpr float cAhead = 8.0f;								// glances from there until the ball arrives
static constexpr int cMoments = 7, cMomentsOfBoards = 40;			// in which he may shoot, a glance apart: things move, boards slowly

std::string Aim::Finger(Vec3 inBall) const
{
	const Camera& eye = *Camera::pMain();
	const Vec2 from = eye.WorldToViewport(inBall).XY(), to = eye.WorldToViewport({mPlace.x, std::max(mPlace.y, cLowest), 0.0f}).XY();
	std::string finger;
	for (int i = 0; i <= cPoints; ++i)
	{
		const float part = static_cast<float>(i) / cPoints;
		const Vec2 place = from + (to - from) * part;
		finger += Format("{0}{1:0.000}:{2:0.0000}:{3:0.0000}", i == 0 ? "" : " ", cSwipe * part, place.x + mBend * 4.0f * part * (1.0f - part), place.y);
	}
	return finger;
}

/// What this kick has to hit, or nothing.
static Ref<Collectible> Target()
{
	for (const Ref<Collectible>& item : Scenes::All<Collectible>())
		if (item->pData()._CollectibleType != CollectibleType::CollectableColor || item->pData()._CollectibleSubType == CurrentRound::ColorAfter(0))
			return item;
	return {};
}

KickRunner::KickRunner(ShotRunner& inShots, const AssetOf<ScenarioData>& inKick, const CareerModeRoundData& inRound, int inTries, Wants inWants)
	: mShots(inShots), mKick(inKick), mRound(inRound), mWants(inWants)
{
	RandomGenerator chance(1);										// the same ones in each run
	const bool atTarget = mRound._CollectibleType != CollectibleType::NONE;
	mSpread = static_cast<size_t>(inTries);
	mMoments = mKick->_AddMovingObstacle ? cMomentsOfBoards : cMoments;
	const Vec2 from = atTarget ? cAround * -1.0f : Vec2{-cAcross.x, cLowest}, to = atTarget ? cAround : cAcross;
	for (int i = 0; i < inTries; ++i)
	{
		const Vec2 place{chance.Between(from.x, to.x), chance.Between(from.y, to.y)};
		mTries.push_back(Shoot({place, i % 2 == 0 ? 0.0f : chance.Between(-cMostBend, cMostBend)}, cGlance * chance.Whole(0, mMoments)));
	}
}

/// A target is aimed at where it will be.
std::string KickRunner::Choose(Aim inAim) const
{
	if (const Ref<Collectible> target = mRound._CollectibleType != CollectibleType::NONE ? Target() : nullptr)
	{
		const Vec3 before = target->pTransform().pPosition();
		Engine::Advance(cGlance);
		const Vec3 now = target->pTransform().pPosition(), then = now + (now - before) * cAhead, from = mKick->playerPosition;
		const float beyond = then.z / (from.z - then.z);			// part of the way that is left behind it
		inAim.mPlace += Vec2{then.x + (then.x - from.x) * beyond, then.y};
	}
	return inAim.Finger(mKick->playerPosition + Vec3{0.0f, cBallRadius, 0.0f});
}

KickRunner::Try KickRunner::Judge(const ShotResult& inShot) const
{
	const bool isGoal = inShot.verdict == "goal";
	return {{}, {}, isGoal ? ScenarioScoreRecord::ZoneValue(inShot.zone).mPoints : 0, mRound._CollectibleType == CollectibleType::NONE ? isGoal : inShot.hit};
}

KickRunner::Try KickRunner::Shoot(const Aim& inAim, int inFrames)
{
	mShots.Choose(mKick, mRound);
	mShots.UseChance(++mShot);
	std::string finger;
	Try shot = Judge(mShots.Shoot([&] { return finger = Choose(inAim); }, inFrames));
	shot.mAim = inAim;
	shot.mFinger = finger;
	return shot;
}

bool KickRunner::Succeeds(const std::string& inFinger)
{
	mShots.Choose(mKick, mRound);
	mShots.UseChance(1);
	return Judge(mShots.Shoot(inFinger)).mSucceeds;
}

float KickRunner::Worth(const Try& inTry) const
{
	return !inTry.mSucceeds ? 0.0f : mWants == Wants::Goal ? 1.0f : static_cast<float>(inTry.mPoints) / static_cast<float>(ScenarioScoreRecord::ZoneValue(3).mPoints);
}

/// Places around which much went in, each of another kind.
std::vector<Aim> KickRunner::Promising(float inScatter, bool inOnlyStraight) const
{
	constexpr float cFewest = 0.5f, cLikeBend = 0.07f, cDoubt = 1.5f, cHope = 0.3f;
	constexpr size_t cWays = 4;
	const float reach = std::max(inScatter, cFewest);				// else a single lucky shot would count
	const auto likeness = [&](const Aim& a, const Aim& b) {
		const Vec2 beside = (a.mPlace - b.mPlace) / reach;
		const float bend = (a.mBend - b.mBend) / cLikeBend;
		return std::exp(-0.5f * (beside.Dot(beside) + bend * bend));
	};
	std::vector<std::pair<float, Aim>> ways;						// with the share that went in around them
	for (const Try& candidate : mTries)
	{
		if (!candidate.mSucceeds || (inOnlyStraight && candidate.mAim.mBend != 0.0f))
			continue;
		float all = cDoubt, good = cHope;
		for (const Try& other : mTries)
			if (!inOnlyStraight || other.mAim.mBend == 0.0f)
			{
				const float weight = likeness(other.mAim, candidate.mAim);
				all += weight;
				good += weight * Worth(other);
			}
		ways.emplace_back(good / all, candidate.mAim);
	}
	std::ranges::sort(ways, std::greater(), &std::pair<float, Aim>::first);
	std::vector<Aim> best;
	for (const auto& [share, aim] : ways)
		if (best.size() < cWays && std::ranges::none_of(best, [&](const Aim& b) { return likeness(aim, b) > 0.6f; }))
			best.push_back(aim);
	return best;
}

Aim KickRunner::BestAim(float inScatter, bool inOnlyStraight)
{
	for (const int shots : {10, 10, 10, 10, 30})					// for each way; each time he knows better which are worth it
		for (const Aim& aim : Promising(inScatter, inOnlyStraight))
			std::ranges::move(Shots(aim, inScatter, shots), std::back_inserter(mTries));
	const std::vector<Aim> ways = Promising(inScatter, inOnlyStraight);
	return ways.empty() ? Aim{{0.0f, mRound._CollectibleType == CollectibleType::NONE ? 1.0f : 0.0f}} : ways.front();
}

std::vector<KickRunner::Try> KickRunner::Shots(const Aim& inAim, float inScatter, int inShots)
{
	std::vector<Try> shots;
	const auto part = [&](double inStep) { return static_cast<float>(std::fmod(0.5 + static_cast<double>(mTries.size() + shots.size()) * inStep, 1.0)); };
	while (std::ssize(shots) < inShots)
	{
		const float far = inScatter * std::sqrt(-2.0f * std::log(1.0f - part(0.8191725134))), angle = 2.0f * std::numbers::pi_v<float> * part(0.6710436067);
		const int moment = static_cast<int>(static_cast<float>(mMoments) * part(0.5497004779));
		shots.push_back(Shoot({inAim.mPlace + Vec2{std::cos(angle), std::sin(angle)} * far, inAim.mBend}, cGlance * moment));
	}
	return shots;
}

float KickRunner::Share(const Aim& inAim, float inScatter, int inShots)
{
	return static_cast<float>(std::ranges::count_if(Shots(inAim, inScatter, inShots), &Try::mSucceeds)) / static_cast<float>(std::max(inShots, 1));
}

float KickRunner::Chance(const Shooter& inShooter, int inShots)
{
	constexpr float cWorks = 0.3f;									// below that he comes to bend more and more
	const float best = Share(BestAim(inShooter.mScatter), inShooter.mScatter, inShots);
	if (inShooter.mStraight <= 0.0f)
		return best;
	const float straight = Share(BestAim(inShooter.mScatter, true), inShooter.mScatter, inShots);
	return Blend(best, straight, inShooter.mStraight * std::min(straight / cWorks, 1.0f));
}
