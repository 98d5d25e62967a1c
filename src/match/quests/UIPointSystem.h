#pragma once

#include "ui/panels/GuiPanel.h"

class Label;
class ProgressBar;

/// The points that a match asks for, and how many there are.
class UIPointSystem : public GuiPanel
{
public:
	using GuiPanel::Init;
	void	Init(int inTargetScore);
	void	DeInit()												{ Hide(false); }
	void	OnScoreUpdated(int inScore, int inTargetScore);
	void	OnQuitButtonClicked();

	DESCRIBE(UIPointSystem, BASE(GuiPanel), mLblScore, mLblHeader, mProgressBar, mParticleEffect, METHOD(OnQuitButtonClicked))

protected:
	void	Frame() override;

private:
	Ref<Label> mLblScore, mLblHeader;
	Ref<ProgressBar> mProgressBar;
	Ref<SceneObject> mParticleEffect;								// while the bar is full
	float mProgressBarValue = 0.0f;									// to which the bar moves
};
