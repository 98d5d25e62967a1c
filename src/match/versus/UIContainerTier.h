#pragma once

#include "economy/balls/UICard.h"

class Grid;

/// An arena of the stadium screen: what it takes to get there, and the items that it unlocks.
class UIContainerTier : public BaseBehaviour
{
public:
	void PopulateMe(const std::string& inArenaName, int inRequiredTrophies, int inArenaIndex /* of `Stage` */);
	void AddCard(const std::string& inAssetId, UICard::CardName inType, const std::string& inId, bool inIsRotatingItem);		// to look at only
	void EndAddingGameItems();

	Ref<SceneObject>	pLockedIndicator() const					{ return mLockedIndicator; }
	Ref<TextureWidget>	pArenaTexture() const						{ return mArenaTexture; }

	DESCRIBE(UIContainerTier, BASE(BaseBehaviour), mLblTrophyRequired, mLblArenaName, mLblTierIndex, _Prize, mArenaIcon, mGameItemContainer, _Card, mArenaTexture, mLockedIndicator)

private:
	Ref<Label> mLblTrophyRequired, mLblArenaName, mLblTierIndex, _Prize;	// the prize of a won match
	Ref<TextureWidget> mArenaIcon, mArenaTexture;
	Ref<Grid> mGameItemContainer;
	Ref<UICard> _Card;												// the template
	Ref<SceneObject> mLockedIndicator;
};
