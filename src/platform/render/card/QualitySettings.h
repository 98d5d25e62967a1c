#pragma once

/// What a quality level means for the drawing.
struct QualitySettings
{
	int mLevel = 3;
	bool mIsChosen = false;											// by the player or a developer
	bool mSunShadows = true;
	int mShadowPixels = 2048;										// size of the sun's shadow map
	bool mEffects = false;											// ambient occlusion, bloom, smoothing of edges
	float mCoarseBelow = 0.2f;										// figures that fill less of the picture's height have fewer triangles
	bool mBlendsSizes = true;										// between a texture's mip maps
	int mSharpness = 1;												// most samples of a texture along slanted surfaces; dear in software
	int mSamples = 1;												// for each pixel, with effects only
};
