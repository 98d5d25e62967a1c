#pragma once

/// The leaderboards of events. There are none yet.
class EventLeaderboard
{
public:
	static void ShowLeaderboards()									{ }
};
