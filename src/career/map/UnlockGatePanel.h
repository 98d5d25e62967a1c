#pragma once

#include "framework/assets/ResourceTypes.h"
#include "player/configuration/records/MatchTypes.h"
#include "ui/panels/GuiPanel.h"

class Label;
class Sprite;
class TextureWidget;

/// Tells what opens the gate of a stage: balls to collect and levels to win, each with a tick or a cross.
class UnlockGatePanel : public GuiPanel
{
public:
	Event<>		OnUnlockGate;
	Event<bool>	OnSkipUnlockGate;

	void		InitGatePanel(Stage inStage);
	void		UpdateUI();

	// By the buttons
	void		OnUnlockedGate();
	void		OnSkipGate();										// for gems, without the balls

	DESCRIBE(UnlockGatePanel, BASE(GuiPanel), _TitleLabel, _CostLabel, _TitleText, _BallsToCollect, _MoreBallsHintTxt, _LevelsToComplete, _SkipButton,
		_ContinueButton, _CityMaps, _BallTickSprite, _LevelTickSprite, _BallCrossSprite, _LevelCrossSprite, _CelebrationParticles, METHOD(OnUnlockedGate),
		METHOD(OnSkipGate))

private:
	void		SetDefault(bool inS);
	void		OnCityTextureLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inPicture);

	Ref<Label> _TitleLabel, _CostLabel;
	std::string _TitleText = "city_unlocked";						// key
	Ref<Label> _BallsToCollect;
	Ref<SceneObject> _MoreBallsHintTxt;
	Ref<Label> _LevelsToComplete;
	Ref<SceneObject> _SkipButton, _ContinueButton;
	std::vector<Ref<TextureWidget>> _CityMaps;
	Ref<Sprite> _BallTickSprite, _LevelTickSprite, _BallCrossSprite, _LevelCrossSprite;
	Ref<SceneObject> _CelebrationParticles;
	Stage gateState{};
};
