#include "framework/sound/TDScrollViewDragSound.h"

#include "framework/sound/AudioController.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/UiPanel.h"

REGISTER(TDScrollViewDragSound)

void TDScrollViewDragSound::Started()
{
	if ((mScrollView = Get<ScrollView>()))
		mScrollView->OnDragStarted.Add(*this, &TDScrollViewDragSound::OnPlayDragStartSound);
}

void TDScrollViewDragSound::Destroyed()
{
	if (mScrollView)
		mScrollView->OnDragStarted.Remove(*this, &TDScrollViewDragSound::OnPlayDragStartSound);
}

void TDScrollViewDragSound::OnPlayDragStartSound()
{
	AudioController::PlaySFX(_DragSound);
}
