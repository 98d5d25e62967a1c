#include "career/chapters/MapItemSlot.h"

#include "match/StageManager.h"
#include "platform/core/Text.h"
#include "ui/panels/TDWidget.h"

REGISTER(MapItemSlot)

static constexpr int cBalls = 3;									// for each match

void MapItemSlot::UpdateSlot()
{
	if (!mStageData)
		return;
	_MapButton->SetText(mStageData->_DisplayName);
	_BallsWidget->SetText(Format("{0}/{1}", StageManager::GetBallsEarnedInStage(mStageData->stage), cBalls * StageManager::GetNumberOfMatchesInStage(static_cast<int>(mStageData->stage))));
}
