/*
 * Spreads one level number over the separate settings in the shared QualitySettings. Choose sets
 * the level through pLevel and then marks it as chosen; pLevel by itself neither reads nor changes
 * that mark.
 */
#include "platform/render/Quality.h"

#include "platform/core/Service.h"
#include "platform/render/card/QualitySettings.h"

#include <algorithm>

const std::vector<std::string>& Quality::pNames()
{
	static const std::vector<std::string> names{"Fastest", "Fast", "Simple", "Good", "Beautiful", "Fantastic"};
	return names;
}

int Quality::pLevel()
{
	return State<QualitySettings>().mLevel;
}

void Quality::Choose(int inLevel)
{
	pLevel(inLevel);
	State<QualitySettings>().mIsChosen = true;
}

bool Quality::pIsChosen()
{
	return State<QualitySettings>().mIsChosen;
}

void Quality::pLevel(int inLevel, bool inExpensiveChanges)
{
	QualitySettings& settings = State<QualitySettings>();
	// Levels beyond the names go to the nearest end: 9 becomes 5, -1 becomes 0.
	settings.mLevel = std::clamp(inLevel, 0, static_cast<int>(pNames().size()) - 1);
	settings.mSunShadows = settings.mLevel >= 2;
	settings.mShadowPixels = settings.mLevel >= 3 ? 2048 : 1024;
	settings.mEffects = settings.mLevel >= 4;
	settings.mCoarseBelow = settings.mEffects ? 0.1f : settings.mLevel > 0 ? 0.2f : 0.4f;
	settings.mBlendsSizes = settings.mSunShadows;
	settings.mSharpness = settings.mEffects ? 16 : 1;
	// Going from 5 to 2 without expensive changes thus keeps four samples.
	if (inExpensiveChanges)
		settings.mSamples = settings.mLevel >= 5 ? 4 : 1;
}
