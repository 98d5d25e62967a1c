#pragma once

/// Has the configuration fetched anew whenever the player returns to the game.
class GameConfigUpdater
{
public:
	static void	RegistorPauseEvent();								// once is enough

private:
	static void	OnAppPauseEvent(bool inPaused);
	static void	OnUpdated(bool inSuccess);
};
