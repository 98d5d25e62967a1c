#pragma once

#include "platform/physics/Balls.h"
#include "platform/physics/LooseBodies.h"

/// One physics step after the other: look where everything is, move what moves freely, note who meets whom, tell them.
class PhysicsWorld
{
public:
	static PhysicsWorld& Get();

	void Simulate();
	void Report();
	void ShowBodies();												// between their last two steps

	Surroundings mSurroundings;
	Vec3 mGravity{0.0f, -9.81f, 0.0f};

private:
	void FindPairs();

	LooseBodies mLoose;
	Balls mBalls{mSurroundings, mLoose};
	std::vector<::Report> mReports;									// of what are no balls
	std::vector<Body*> mLooseOnes;
	std::vector<uint32_t> mSpheres;									// numbers of the colliders that balls move
	std::vector<const Placed*> mOrder;								// from left to right
	std::vector<std::pair<const Placed*, const Placed*>> mFound;
};
