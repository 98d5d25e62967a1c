#include "match/quests/UIPointSystem.h"

#include "framework/core/TarrowFSM.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ProgressBar.h"

REGISTER(UIPointSystem)

void UIPointSystem::Init(int inTargetScore)
{
	Show(true);
	if (mLblHeader)
		mLblHeader->pText(Format(Localization::Text("points_to_win"), inTargetScore));
	if (mProgressBar)
		mProgressBar->pValue(0.0f);
	OnScoreUpdated(0, inTargetScore);
}

void UIPointSystem::OnScoreUpdated(int inScore, int inTargetScore)
{
	if (mLblScore)
		mLblScore->pText(Format("{0}/{1}", inScore, inTargetScore));
	mProgressBarValue = inTargetScore > 0 ? Clamp01(static_cast<float>(inScore) / static_cast<float>(inTargetScore)) : 1.0f;
	if (mParticleEffect)
		mParticleEffect->pActive(mProgressBarValue == 1.0f);
	if (mLblHeader && mProgressBarValue == 1.0f)
		mLblHeader->pText(Localization::Text("youWin"));
}

void UIPointSystem::Frame()
{
	GuiPanel::Frame();
	if (mProgressBar)
		mProgressBar->pValue(Blend(mProgressBar->pValue(), mProgressBarValue, 2.0f * Time::pStep()));
}

void UIPointSystem::OnQuitButtonClicked()
{
	if (const Ref<TarrowFSM> machine = TarrowFSM::pInstance())
		machine->ChangeState(States::MainMenu);
}
