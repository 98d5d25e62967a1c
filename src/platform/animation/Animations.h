#pragma once

namespace Animations
{
	/// Registers clips, controllers and tweens with the frame, and the loaders of their assets. Call once after `Engine::Reset()`.
	void	Install();
}
