#pragma once

#include "framework/core/Singleton.h"

/// Holds the game's time still as long as anybody wants it to. Nobody else stops time, and who slows it down does so here.
class PauseManager : public Singleton<PauseManager>
{
public:
	static void	Pause();
	static void	Unpause();											// each `Pause` needs one
	static void	Resume();											// whoever has paused

	static int	PauseCallCount();
	static void	PauseCallCount(int inCount);						// 0 lets time go on as it went before the first pause

	/// How fast time goes when nobody holds it. Written during a pause, it counts from its end on.
	static float pTimeScale();
	static void	pTimeScale(float inScale, const void* inBy = nullptr);
	static bool	IsTimeScaleBy(const void* inBy);					// nobody has written it since

	DESCRIBE(PauseManager, BASE(BaseBehaviour))

protected:
	void		Created() override;
	void		Destroyed() override;								// with the scene; time never stays still

private:
	int pauseCallCount = 0;
	float mScale = 1.0f;											// during a pause: of the time behind it
};
