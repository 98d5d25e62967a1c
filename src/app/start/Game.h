#pragma once

/// What the game brings into a started engine.
namespace Game
{
	/// Layers and which of them meet, bundles, and the first scene.
	void Start();
}
