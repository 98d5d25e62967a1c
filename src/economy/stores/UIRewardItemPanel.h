#pragma once

#include "economy/balls/UICard.h"
#include "player/configuration/records/Rewards.h"
#include "ui/panels/GuiPanel.h"

/// Shows won items as cards, one after the other, with the way to the ball's next level.
class UIRewardItemPanel : public GuiPanel
{
public:
	/// Loads and shows a new one. With the picture of a bag, that opens first.
	static void	Init(const std::vector<Rewards::Item>& inItems, const std::string& inBag = {});

	void		HideMe();											// not in the first second, when the finger may still be down; while cards come it only shows them all

	DESCRIBE(UIRewardItemPanel, BASE(GuiPanel), levelProgressBar, itemNameLabel, itemRarityLabel, levelStats, _Card, cardContainer, upgradeButton, _Bag, METHOD(HideMe))

private:
	struct Won { Rewards::Item mReward; const GameItem* mItem; Ref<UICard> mCard; };

	void		Fill(const std::vector<Rewards::Item>& inItems);
	Routine		Deal(float inDelay);
	void		ShowNext();
	Ref<UICard>	AddCard(const Rewards::Item& inReward, const GameItem& inItem);

	Ref<ProgressBar> levelProgressBar;
	Ref<Label> itemNameLabel, itemRarityLabel, levelStats;			// of the last item
	Ref<UICard> _Card;												// the template
	Ref<SceneObject> cardContainer, upgradeButton;
	Ref<TextureWidget> _Bag;
	std::string currentItemRarity;									// name of the last item's; chooses the animation
	std::vector<Won> mWon;
	size_t mShown = 0;												// of them
};
