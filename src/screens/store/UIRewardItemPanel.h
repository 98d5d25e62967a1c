#pragma once

#include "app/configuration/records/Rewards.h"
#include "screens/balls/UICard.h"
#include "ui/panels/GuiPanel.h"

/// Shows won items as cards, with the way to the ball's next level.
class UIRewardItemPanel : public GuiPanel
{
public:
	static void	Init(const std::vector<Rewards::Item>& inItems);	// loads and shows a new one

	void		HideMe();											// not in the first second, when the finger may still be down

	DESCRIBE(UIRewardItemPanel, BASE(GuiPanel), levelProgressBar, itemNameLabel, itemRarityLabel, levelStats, _Card, cardContainer, upgradeButton, METHOD(HideMe))

protected:
	void		OnShown() override;

private:
	void		Fill(const std::vector<Rewards::Item>& inItems);
	void		ShowItem(const Rewards::Item& inReward, const GameItem& inItem);
	void		AddCard(const Rewards::Item& inReward, const GameItem& inItem, const struct BallProgress& inProgress);

	Ref<ProgressBar> levelProgressBar;
	Ref<Label> itemNameLabel, itemRarityLabel, levelStats;			// of the last item
	Ref<UICard> _Card;												// the template
	Ref<SceneObject> cardContainer, upgradeButton;
	std::string currentItemRarity;									// name of the last item's; chooses the animation
};
