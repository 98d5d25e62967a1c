#pragma once

/// Settings and counters that are stored beside the profile.
struct PersistentData
{
	bool hardGoalies = false;										// for developers: the keeper plays at its scene's difficulty
};

class Data
{
public:
	static PersistentData& Persistent();
};
