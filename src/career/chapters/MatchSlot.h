#pragma once

#include "framework/core/BaseBehaviour.h"
#include "match/MatchData.h"

class Anim3D;
class Label;
class Sprite;
class Tween;

/// A match in one of the career's lists: its number, its kind, and whether it can be played.
class MatchSlot : public BaseBehaviour
{
public:
	Event<bool, int> OnMatchSlotPressed;							// whether it is open, and its index

	void		InitWithData(int inIndex);
	void		UpdateUI();
	void		UpdateUI(Stage inStage);							// only for a match of that stage
	void		SetCurrentLevelStanding(bool inShowEffects);		// it is the next one to play
	void		UnlockMatch()										{ UpdateUI(); }
	void		Reset();
	void		OnAnimDone(const std::string&)						{ }

	int			GetMatchIndex() const								{ return m_index; }			// over all stages, from 0
	Stage		GetStage() const									{ return mStage; }
	MatchInfo	Info() const;										// what the player has reached in it
	bool		Locked() const;

	Ref<Tween> introAnim;

	DESCRIBE(MatchSlot, BASE(BaseBehaviour), _BallPopSFXName, ballsParent, _TimerEnabledSpriteName, _ShootEnabledSpriteName, _IconSprite, _IconBulb, _UnlockAnim,
		_DisabledColor, _EnabledColor, _BronzeColor, _SilverColor, _GoldenColor, matchNumber, introAnim, METHOD(OnAnimDone))

protected:
	void		Created() override;

private:
	void		HandleButtonPress(SceneObject& inButton);

	std::string _BallPopSFXName = "Skin Change";
	Ref<SceneObject> ballsParent;									// the marks of earned balls
	std::string _TimerEnabledSpriteName, _ShootEnabledSpriteName;
	Ref<Sprite> _IconSprite, _IconBulb;
	Ref<Anim3D> _UnlockAnim;
	Color _DisabledColor{0, 0, 0, 0}, _EnabledColor{0, 0, 0, 0}, _BronzeColor{0, 0, 0, 0}, _SilverColor{0, 0, 0, 0}, _GoldenColor{0, 0, 0, 0};
	Ref<Label> matchNumber;

	int m_index = 0;
	Stage mStage{};
	bool mCurrentLevelStanding = false;
};
