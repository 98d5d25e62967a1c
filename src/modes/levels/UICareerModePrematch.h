#pragma once

#include "modes/levels/CareerModeLevel.h"
#include "modes/levels/UICareerModeRound.h"
#include "player/backend/GSCareerModeMatch.h"
#include "ui/panels/GuiPanel.h"

/// Presents a career level: what it asks for, what it costs, and the best result so far.
class UICareerModePrematch : public GuiPanel
{
public:
	struct StarContainers
	{
		Ref<Sprite> _Star, _StarGlow;								// filled as far as it was won; the glow is for a full one
		DESCRIBE(StarContainers, _Star, _StarGlow)
	};

	/// The chosen level, with its best score.
	static void	Initialize(int inScore);

	void		OnPlayButtonClicked();
	void		OnCloseButtonClicked()								{ Hide(true); }

	DESCRIBE(UICareerModePrematch, BASE(GuiPanel), mLblLevelBadge, mLblEnergyCost, mLblHighestScore, mLvlObjectiveDescription, mSingleRound, mMultipleRoundParent,
		mMultipleRoundPrefab, mStars, METHOD(OnPlayButtonClicked), METHOD(OnCloseButtonClicked))

private:
	void		Fill(int inScore);
	void		ShowInstructionIfRequired();
	void		OnResult(const GSCareerModeMatch::CareerModeMatchStartResponse& inResponse);

	Ref<Label> mLblLevelBadge, mLblEnergyCost, mLblHighestScore, mLvlObjectiveDescription;
	Ref<UICareerModeRound> mSingleRound;
	Ref<Grid> mMultipleRoundParent;
	Ref<UICareerModeRound> mMultipleRoundPrefab;
	std::vector<StarContainers> mStars;
	int mCost = 0;													// energy
};
