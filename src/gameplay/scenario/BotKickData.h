#pragma once

#include "platform/core/Describe.h"

#include <algorithm>
#include <vector>

/// Shots that a bot takes in one free kick.
struct BotKickData
{
	struct ShotData
	{
		Vec3 _IdleShotPosition;										// aimed at, in the world
		Vec3 mCurlData;												// x: sideways

		/// Within what a ball can do.
		Vec3 pCurlData()
		{
			constexpr float cMostCurl = 1.8f;
			mCurlData.x = std::clamp(mCurlData.x, -cMostCurl, cMostCurl);
			return mCurlData;
		}
		DESCRIBE(ShotData, _IdleShotPosition, mCurlData)
	};

	std::vector<ShotData> _SuccessfullShotsData, _FailureShotsData;

	DESCRIBE(BotKickData, _SuccessfullShotsData, _FailureShotsData)
};
