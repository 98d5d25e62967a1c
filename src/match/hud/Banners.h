#pragma once

#include "ui/panels/GuiPanel.h"

class Anim3D;
class AnimationController;
class Label;
class ScenarioLogic;
class TDWidget;
class Text3D;

/// Counts up, before the bonus shot, how much it counts. Then the kicker may run up.
class InGameBonusShot : public BaseBehaviour
{
public:
	void	Show(int inMultiplier, ScenarioLogic& inScenario);
	void	Hide()													{ pObject().pActive(false); }

	DESCRIBE(InGameBonusShot, BASE(BaseBehaviour), mTextBonusShotMultiplier, mInitialEffect, mPermanentEffect, mAnimator)

private:
	static Routine CountUp(Ref<InGameBonusShot> inBanner, int inMultiplier, Ref<ScenarioLogic> inScenario);
	void	Trigger(const std::string& inText);

	Ref<Text3D> mTextBonusShotMultiplier;
	Ref<SceneObject> mInitialEffect, mPermanentEffect;
	Ref<AnimationController> mAnimator;								// triggers "animWithSound" and "animWithoutSound"
};

/// Tells that a round is complete, and what comes next.
class BonusPopUp : public GuiPanel
{
public:
	void	ShowRoundComplete();
	void	Show(bool inAnimate) override;
	void	Hide(bool inAnimate) override;
	void	OnContainerInAnimComplete();							// by the end of the container's animation
	void	OnBonusShot();											// only a bonus shot is announced by a sound

	Callback<> OnRoundBeginsShown;

	DESCRIBE(BonusPopUp, BASE(GuiPanel), _ObjectiveCompleted, _NextObjectives, _ObjectiveCompletedAnim, _ContainerAnim, _SecondTextAnim, _LevelCompletedText,
		_RoundCompletedText, _RoundsCompletedText, _BonusShotText, _NextRoundText, METHOD(OnContainerInAnimComplete), METHOD(OnBonusShot))

protected:
	void	OnShown() override										{ }

private:
	Ref<Label> _ObjectiveCompleted, _NextObjectives;
	Ref<Anim3D> _ObjectiveCompletedAnim, _ContainerAnim, _SecondTextAnim;
	std::string _LevelCompletedText = "goalsCompleted", _RoundCompletedText = "round_completed", _RoundsCompletedText = "rounds_completed",
		_BonusShotText = "bonusShot", _NextRoundText = "round_starts";	// keys

	bool mShowOnlyRoundBegins = false;
};

/// A player on show in a cutscene.
struct UiCutscenePlayerInfo
{
	Ref<SceneObject> _Parent;
	Ref<TDWidget> _Emoji;

	DESCRIBE(UiCutscenePlayerInfo, _Parent, _Emoji)
};

/// The chat of a cutscene. It is never shown for now.
class UiCutSceneChatBox : public GuiPanel
{
public:
	void	OnChatTabClicked();

	DESCRIBE(UiCutSceneChatBox, BASE(GuiPanel), _IsChatTabOpened, _ChatBoxAnimParent, _2Players, _4Players, METHOD(OnChatTabClicked))

protected:
	void	OnShown() override;

private:
	bool _IsChatTabOpened = true;
	Ref<Anim3D> _ChatBoxAnimParent;
	std::vector<UiCutscenePlayerInfo> _2Players, _4Players;
};
