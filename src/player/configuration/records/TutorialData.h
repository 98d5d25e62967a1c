#pragma once

#include "platform/core/Describe.h"

#include <string>

/// A step of a tutorial.
struct TutorialData
{
	std::string _id;
	std::string instructions;
	std::string nextTutorialName;									// the step that follows
	float time = 0.0f;												// seconds
	bool needToBlockInputAfterThisTut = false;
	bool isRepeatable = false;
	bool blocksInput = false;
	bool useBiggerWindow = false;
	bool showArrow = false, showMasking = false, showMiniWindow = false;
	bool skippable = false;
	bool blockHighlightClick = false;
	std::string arrowPos, miniWindowPosition, miniWindowScale;

	DESCRIBE(TutorialData, _id, instructions, nextTutorialName, time, needToBlockInputAfterThisTut, isRepeatable, blocksInput, useBiggerWindow, showArrow,
		showMasking, showMiniWindow, skippable, blockHighlightClick, arrowPos, miniWindowPosition, miniWindowScale)
};
