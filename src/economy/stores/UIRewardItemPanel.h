#pragma once

#include "economy/balls/UICard.h"
#include "player/configuration/records/Rewards.h"
#include "ui/panels/GuiPanel.h"

/// Shows won items as cards, with the way to the ball's next level.
class UIRewardItemPanel : public GuiPanel
{
public:
	/// Loads and shows a new one. With the picture of a bag, that opens first.
	static void	Init(const std::vector<Rewards::Item>& inItems, const std::string& inBag = {});

	void		HideMe();											// not in the first second, when the finger may still be down

	DESCRIBE(UIRewardItemPanel, BASE(GuiPanel), levelProgressBar, itemNameLabel, itemRarityLabel, levelStats, _Card, cardContainer, upgradeButton, _Bag, METHOD(HideMe))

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
	Ref<TextureWidget> _Bag;
	std::string currentItemRarity;									// name of the last item's; chooses the animation
};
