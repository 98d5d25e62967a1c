#pragma once

/// What the game brings into a started engine.
namespace Game
{
	void Start();													// layers, texts, and the first scene
	void SetUpLayers();												// alone, for tools that read the game's content
}
