#pragma once

#include "platform/core/Value.h"

#include <cstdint>

/// The game's time. Counts from the program's start, or from the last reset.
struct Time
{
	static float	pStep();										// this frame, scaled; 0.02 while physics steps run
	static float	pRealStep();									// this frame, unscaled
	static float	pGame();										// since start, scaled
	static double	pGameExact();
	static double	pReal();										// since start, unscaled, as of this frame
	static float	pScene();										// scaled, since the scene was loaded
	static float	pPhysics();										// length of all physics steps so far
	static constexpr float cPhysicsStep = 0.02f;

	static float	pScale();										// counts from the next frame on; changes how often steps run, never their length
	static void		pScale(float inScale);
	static int64_t	pFrame();
	static float	pFixedFrame();									// above 0: game seconds per drawn frame, whatever the real time
	static void		pFixedFrame(float inSeconds);
	static int		pFrameRate();									// target, 60 by default
	static void		pFrameRate(int inRate);

	// For the engine's loop.
	static void		BeginFrame();
	static bool		BeginPhysicsStep();								// false when no further step is due in this frame
	static void		EndPhysicsSteps();
	static void		SceneLoaded();
	static float	pStepFraction();								// how far the frame stands between the last two physics steps, 0 to 1
};

/// The world's time. Tests replace it by a virtual one, which then drives frames, waits and dates alike.
struct Clock
{
	static Date		pUtc();
	static Date		pLocal();										// the same moment as a clock on the wall shows it
	static int		pZoneMinutes();									// local minus UTC
	static double	pSinceStart();									// real seconds, now, but for those left out
	static void		LeaveOut(double inSeconds);						// the program has stood still for so long

	static void		UseVirtual(Date inStart);						// stands still but for `AdvanceVirtual`
	static void		AdvanceVirtual(double inSeconds);
	static bool		pIsVirtual();
};
