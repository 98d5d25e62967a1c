#pragma once

#include "framework/core/BaseBehaviour.h"

class AnimationController;
class Label;
class Particles;
class ScrollView;
class Sprite;
class TextureWidget;
struct StateInfo;

/// A level on the map of its chapter.
class UiCareerLevelNode : public BaseBehaviour
{
public:
	void	Initialize(bool inUnlocked, int inIndex, int inLevelScore, int inCenteringIndex, bool inIsLastUnlocked);
	void	OnClick() override;										// tells what the level asks for
	void	OnUnlocked();											// its padlock has sprung open

	int chapterIndex = 1;

	DESCRIBE(UiCareerLevelNode, BASE(BaseBehaviour), stars, fillColor, defaultStarColor, activeColor, lockedColor, lockedState, activeState, starContainer,
		panelPlayerPicture, levelNumber, textBG, playerPicture, animator, scrollView, airFlowParticle, goldParticle, cashParticle)

protected:
	bool	HearsTouches() const override							{ return mIsUnlocked; }

private:
	void	InitStars();
	void	PlayRewards();
	void	ShowPlayerPicture();

	int currentIndex = 0;											// the level's number
	int levelScore = 0;
	bool mIsUnlocked = false;
	std::vector<Ref<Sprite>> stars;
	Color fillColor{0, 0, 0, 0}, defaultStarColor{0, 0, 0, 0};		// of won stars, and of the others
	Color activeColor{0, 0, 0, 0}, lockedColor{0, 0, 0, 0};			// behind the number
	Ref<SceneObject> lockedState, activeState, starContainer, panelPlayerPicture;
	Ref<Label> levelNumber;
	Ref<Sprite> textBG;
	Ref<TextureWidget> playerPicture;
	Ref<AnimationController> animator;								// triggers "active", "activate", "unlock"
	Ref<ScrollView> scrollView;
	Ref<Particles> airFlowParticle, goldParticle, cashParticle;
};

/// While a level's padlock springs open nothing else can be touched; then the level is offered.
class UiCareerLevelNodeAnimatorState : public BaseBehaviour
{
	DESCRIBE(UiCareerLevelNodeAnimatorState, BASE(BaseBehaviour))

protected:
	void	Created() override;
	void	Destroyed() override;

private:
	bool	IsUnlocking(const AnimationController& inAnimator, const StateInfo& inState) const;
	void	OnStateEnter(AnimationController& inAnimator, const StateInfo& inState, int inLayer);
	void	OnStateExit(AnimationController& inAnimator, const StateInfo& inState, int inLayer);
};
