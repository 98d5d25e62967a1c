#pragma once

#include "framework/core/BaseBehaviour.h"

class Label;
class Tween;

/// Shows in the HUD what the opponent's last shot has brought.
class HudOpponentShotFeedback : public BaseBehaviour
{
public:
	/// Each label stands in an object of its own, which is shown and hidden.
	struct ShotFeedBackInfo
	{
		Ref<Label> _ComboAndScoreLabel, _TotalScoreLabel, _MissLabel;
		std::vector<Ref<Tween>> _Tweeners;

		DESCRIBE(ShotFeedBackInfo, _ComboAndScoreLabel, _TotalScoreLabel, _MissLabel, _Tweeners)
	};

	/// A score of 0 is a miss.
	void	OnShotComplete(int inScore, int inMultiplier, bool inIsFourPlayersMode, int inTotalScore);
	void	SetToDefault();											// shows nothing

	// By the ends of the animations.
	void	On2PlayersAnimDone();
	void	On4PlayersMissAnimDone();

	DESCRIBE(HudOpponentShotFeedback, BASE(BaseBehaviour), _2PlayersParent, _4PlayersParent, _2PlayersShotFeedBack, _4PlayersShotFeedBack, METHOD(On2PlayersAnimDone),
		METHOD(On4PlayersMissAnimDone))

protected:
	void	Created() override;

private:
	static void Reset(const Ref<SceneObject>& inBlock, const ShotFeedBackInfo& inInfo, const Ref<Label>& inScoreLabel);

	Ref<SceneObject> _2PlayersParent, _4PlayersParent;
	ShotFeedBackInfo _2PlayersShotFeedBack, _4PlayersShotFeedBack;
	int mAnimPlayCount = 0;											// two-player animations that still run
};
