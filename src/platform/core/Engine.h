#pragma once

#include <functional>

/// The places of a frame at which the other folders do their work, in this order.
enum class Phase
{
	Input,															// devices are read; answers of requests and services are delivered
	Step,															// once for each due physics step: components
	Simulate,														// ... the physics world moves
	Report,															// ... and tells who met whom
	Frame,															// components
	Animate,														// clips, controllers, tweens
	AfterFrame,														// components that follow what is already posed
	Particles,
	Layout,
	Draw,
	CleanUp															// destruction, then scene changes
};

/// The loop that everything runs in.
namespace Engine
{
	/// Work of a phase is done in the order of registration.
	void Do(Phase inPhase, std::function<void()> inWork);

	/// Plays until `Quit()`. `inPace` waits for the next frame's time.
	void Run(const std::function<void()>& inPace);
	void Quit();
	bool pQuitting();

	/// Runs frames at once. With a virtual clock each lasts as long as the target frame rate or `Time::pFixedFrame` says.
	void Advance(int inFrames = 1);

	/// Empties each service's state, registered work included.
	void Reset();
}
