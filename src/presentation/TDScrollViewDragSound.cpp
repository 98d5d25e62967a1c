#include "presentation/TDScrollViewDragSound.h"

#include "platform/ui/ScrollView.h"
#include "platform/ui/UiPanel.h"
#include "presentation/AudioController.h"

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
