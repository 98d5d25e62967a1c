#pragma once

/// The power-up of the level mode.
class StrikoraPowerUpManager
{
public:
	static bool IsFireBallActive()									{ return false; }
	static void OnScenarioStart()									{ }
};
