#pragma once

#include "framework/core/BaseBehaviour.h"

struct GameItem;
class Label;
class ProgressBar;
class TDWidget;

/// A ball in the inventory: from which arena on it can be had, and how far the player is on the way to its next level.
class BallInventoryTemplate : public BaseBehaviour
{
public:
	void InitItem(const GameItem& inItem);							// of a ball that isn't owned the progress stays as it is

	DESCRIBE(BallInventoryTemplate, BASE(BaseBehaviour), _BallItem, _ProgressValue, _ProgressBar)

private:
	Ref<TDWidget> _BallItem;
	Ref<Label> _ProgressValue;
	Ref<ProgressBar> _ProgressBar;
};

/// Marks the object on which the balls' data can be edited.
class BallsDataEditor : public Component
{
	DESCRIBE(BallsDataEditor)
};
