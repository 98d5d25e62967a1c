#pragma once

#include "platform/scene/Component.h"

class ScrollView;

/// Sounds when the scroll view of its object is dragged.
class TDScrollViewDragSound : public Component
{
protected:
	void Started() override;
	void Destroyed() override;

private:
	void OnPlayDragStartSound();

	std::string _DragSound = "Whoosh_Level_Objective";
	Ref<ScrollView> mScrollView;

	DESCRIBE(TDScrollViewDragSound, _DragSound)
};
