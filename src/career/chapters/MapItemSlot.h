#pragma once

#include "framework/core/BaseBehaviour.h"
#include "match/MatchData.h"

class TDWidget;
class TextureWidget;

/// A stage in a list: its name, and how many of its balls have been earned.
class MapItemSlot : public BaseBehaviour
{
public:
	void SetItemSlot(StageData inStageData)							{ mStageData = std::move(inStageData); }
	void UpdateSlot();

	DESCRIBE(MapItemSlot, BASE(BaseBehaviour), _MapSlot, _MapButton, _BallsWidget, METHOD(UpdateSlot))

private:
	Ref<TextureWidget> _MapSlot;
	Ref<TDWidget> _MapButton, _BallsWidget;
	std::optional<StageData> mStageData;
};
