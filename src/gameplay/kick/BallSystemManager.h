#pragma once

#include "platform/scene/Component.h"
#include "player/configuration/records/GameItem.h"

class FlickInterpreter;
class KickHandler;

/// Gives the kick the speed, curve and accuracy of the equipped ball, and knows which balls there are.
class BallSystemManager : public Component
{
public:
	static const GameItem*	GetDataFor(const std::string& inId);	// none when the catalogue doesn't hold it
	static const GameItem*	GetEquippedBall();
	static const GameItem*	pCurrentBall()							{ return GetEquippedBall(); }
	static int				pCurrentBallLevel();					// index of its level, 0 for a ball that isn't owned
	static const GameItem::ItemLevel* LevelOf(const GameItem* inBall);		// at that index, or its last level; none without levels
	static const std::vector<const GameItem*>& pBalls();			// all of the catalogue, listed at the first use

	static float			GetMaxSpeedStat();
	static float			GetMaxCurveStat();
	static float			GetMaxAccuracy();

	void					UpdateBallStats(const GameItem& inBall);

	// How values of 0 to 1 act on a kick.
	static float			RangeForSpeed(float inValue)			{ return inValue * 26.0f + 8.0f; }		// metres: the shortest kick at full speed
	static float			CurlForCurve(float inValue)				{ return inValue * 1.5f + 0.3f; }
	static void				SetRange(KickHandler& outKick, float inMetres);

protected:
	void					Created() override;

private:
	void					OnPlayerInitialized();
	void					UseEquippedBall();
	void					Use(const GameItem::ItemLevel& inValues);

	Ref<KickHandler> mKickHandler;
	Ref<FlickInterpreter> mFlickInterpreter;

	DESCRIBE(BallSystemManager)
};
