/*
 * Runs a physics step in a fixed order, on which its shared lists and pointers depend. Simulate()
 * has the surroundings look first, since this look may add or erase entries that are pointed at
 * afterwards. It then parts the free bodies into balls and loose ones, moves the loose ones,
 * compares triggers with whoever may be in them, and moves the balls last. What FindPairs() finds
 * is only noted in mReports; Report() hands it out later.
 */
#include "platform/physics/PhysicsWorld.h"

#include "platform/core/Service.h"
#include "platform/core/Time.h"

PhysicsWorld& PhysicsWorld::Get()
{
	return State<PhysicsWorld>();
}

namespace
{
	struct Free
	{
		Body* mBody;
		Placed* mShape = nullptr;									// the first solid one, else the first
		int mSolids = 0;

		// With mSolids at 1 mShape is surely set, so it can be read here. A solid whose box has no
		// size is a sphere.
		bool IsBall() const											{ return mBody->pSwept() || mSolids == 0 || (mSolids == 1 && mShape->mShape.mBox.mHalf == Vec3{}); }
	};
}

void PhysicsWorld::Simulate()
{
	std::vector<Free> free;
	for (Body* body : mSurroundings.pBodies())
		if (body->pRuns())
		{
			body->BeginStep();
			if (body->pFree())
				free.push_back({body});
		}
	mSurroundings.BeginStep();

	for (Placed& placed : mSurroundings.pAll())
		if (placed.mBody && placed.mBody->pFree())
			for (Free& one : free)
				if (one.mBody == placed.mBody)
				{
					// For a trigger followed by two solids, the trigger is taken first, the first
					// solid replaces it while mSolids is still 0, and the second only raises the
					// count.
					if (!one.mShape || (one.mSolids == 0 && !placed.mTrigger))
						one.mShape = &placed;
					one.mSolids += !placed.mTrigger;
				}

	mLooseOnes.clear();
	mSpheres.clear();
	for (const Free& one : free)
		if (!one.IsBall())
			mLooseOnes.push_back(one.mBody);
		else if (one.mShape)
			mSpheres.push_back(one.mShape->mNumber);
	mLoose.Step(mSurroundings, mLooseOnes, mGravity, mReports);
	FindPairs();
	// All balls announce their move before one of them steps, so that the first already meets the
	// last where it is bound to be.
	for (const Free& one : free)
		if (one.IsBall() && one.mShape)
			mSurroundings.Expect(*one.mShape, one.mBody->pVelocity() * Time::cPhysicsStep);
	for (const Free& one : free)
		if (one.IsBall())
			mBalls.Step(*one.mBody, one.mShape, mGravity);
	mSurroundings.CalmDown();
}

/// Triggers and whoever is in them, except balls: these notice for themselves what they pass.
void PhysicsWorld::FindPairs()
{
	const auto isSphere = [&](uint32_t inNumber) { return std::find(mSpheres.begin(), mSpheres.end(), inNumber) != mSpheres.end(); };
	bool anyBody = false;
	mOrder.clear();
	for (const Placed& placed : mSurroundings.pAll())
		if (!placed.mReach.IsEmpty() && !isSphere(placed.mNumber))
		{
			mOrder.push_back(&placed);
			anyBody |= placed.mBody != nullptr;
		}

	Insides& insides = mSurroundings.pInsides();
	mFound.clear();
	if (anyBody)
	{
		// Sorted by their left ends, reaches of 0 to 2, 1 to 3 and 5 to 6 need one comparison for
		// the first: the third begins beyond 2 and ends the inner loop.
		std::sort(mOrder.begin(), mOrder.end(), [](const Placed* a, const Placed* b) { return a->mReach.mMin.x < b->mReach.mMin.x; });
		for (size_t i = 0; i < mOrder.size(); ++i)
			for (size_t j = i + 1; j < mOrder.size() && mOrder[j]->mReach.mMin.x <= mOrder[i]->mReach.mMax.x; ++j)
			{
				const Placed& one = *mOrder[i];
				const Placed& other = *mOrder[j];
				if ((one.mTrigger || other.mTrigger) && (one.mBody || other.mBody) && mSurroundings.CanMeet(one, other) && Overlap(one.mReach, other.mReach) &&
					Overlap(one, other))
					mFound.emplace_back(&one, &other);
			}
	}

	const auto find = [&](uint32_t inNumber) -> Ref<Collider> {
		for (const Placed& placed : mSurroundings.pAll())
			if (placed.mNumber == inNumber)
				return placed.mCollider;
		return {};
	};
	// A copy, as Leave() is called on the original during the walk.
	const std::vector<Insides::Pair> before = insides.pAll();
	for (const Insides::Pair& pair : before)
	{
		const bool isStill = std::any_of(mFound.begin(), mFound.end(), [&](const auto& f) { return pair.Has(f.first->mNumber) && pair.Has(f.second->mNumber); });
		if (!isStill && !isSphere(pair.mLower) && !isSphere(pair.mHigher) && insides.Leave(pair.mLower, pair.mHigher))
			mReports.push_back({Meeting::Left, find(pair.mLower), find(pair.mHigher)});
	}
	for (const auto& [one, other] : mFound)
		if (insides.Enter(one->mNumber, other->mNumber))
			mReports.push_back({Meeting::Entered, one->mCollider, other->mCollider});
}

void PhysicsWorld::Report()
{
	// Taken out of the member first, so that reports noted while components are being called can't
	// disturb this walk.
	const std::vector<::Report> reports = std::exchange(mReports, {});
	for (const ::Report& report : reports)
		if (report.mOne && report.mOther && report.mOne->pRuns() && report.mOther->pRuns())
			Tell(report);
	mBalls.Report();
}

void PhysicsWorld::ShowBodies()
{
	for (Body* body : mSurroundings.pBodies())
		if (body->pRuns())
			body->Show();
}
