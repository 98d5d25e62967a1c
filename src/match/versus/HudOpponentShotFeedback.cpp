#include "match/versus/HudOpponentShotFeedback.h"

#include "platform/animation/Tween.h"
#include "platform/core/Text.h"
#include "platform/ui/Label.h"
#include "ui/panels/ScreenParts.h"

REGISTER(HudOpponentShotFeedback)

static void Show(const Ref<Label>& inLabel, bool inShow)
{
	if (inLabel && inLabel->pObject().pParent())
		inLabel->pObject().pParent()->pActive(inShow);
}

void HudOpponentShotFeedback::Created()
{
	BaseBehaviour::Created();
	SetToDefault();
}

void HudOpponentShotFeedback::Reset(const Ref<SceneObject>& inBlock, const ShotFeedBackInfo& inInfo, const Ref<Label>& inScoreLabel)
{
	Show(inScoreLabel, false);
	Show(inInfo._MissLabel, false);
	ShowPart(inBlock, false);
	for (const Ref<Tween>& tween : inInfo._Tweeners)
		if (tween)
			tween->ResetToBeginning();
}

void HudOpponentShotFeedback::SetToDefault()
{
	mAnimPlayCount = 0;
	Reset(_2PlayersParent, _2PlayersShotFeedBack, _2PlayersShotFeedBack._ComboAndScoreLabel);
	Reset(_4PlayersParent, _4PlayersShotFeedBack, _4PlayersShotFeedBack._TotalScoreLabel);
}

void HudOpponentShotFeedback::OnShotComplete(int inScore, int inMultiplier, bool inIsFourPlayersMode, int inTotalScore)
{
	const bool missed = inScore <= 0;
	ShowPart(_2PlayersParent, !inIsFourPlayersMode);
	ShowPart(_4PlayersParent, inIsFourPlayersMode);
	if (inIsFourPlayersMode)
	{
		const ShotFeedBackInfo& info = _4PlayersShotFeedBack;
		Show(info._MissLabel, missed);
		Show(info._TotalScoreLabel, !missed);
		if (!missed)
			return WriteText(info._TotalScoreLabel, std::to_string(inTotalScore));
		for (const Ref<Tween>& tween : info._Tweeners)
			tween->PlayForward();
		return;
	}
	const ShotFeedBackInfo& info = _2PlayersShotFeedBack;
	Show(info._MissLabel, missed);
	Show(info._ComboAndScoreLabel, !missed);
	if (!missed)
	{
		const bool combined = inMultiplier > 1;
		if (info._TotalScoreLabel)
			info._TotalScoreLabel->pObject().pActive(combined);
		WriteText(info._ComboAndScoreLabel, combined ? Format("{0}x{1}", inMultiplier, inScore / inMultiplier) : std::to_string(inScore));
		if (combined)
			WriteText(info._TotalScoreLabel, std::to_string(inScore));
	}
	for (const Ref<Tween>& tween : info._Tweeners)
	{
		tween->PlayForward();
		++mAnimPlayCount;
	}
}

void HudOpponentShotFeedback::On2PlayersAnimDone()
{
	if (--mAnimPlayCount == 0)
		Reset(_2PlayersParent, _2PlayersShotFeedBack, _2PlayersShotFeedBack._ComboAndScoreLabel);
}

void HudOpponentShotFeedback::On4PlayersMissAnimDone()				{ Show(_4PlayersShotFeedBack._TotalScoreLabel, true); }
