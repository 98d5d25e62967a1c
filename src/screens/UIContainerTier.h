#pragma once

#include "screens/UICard.h"

class TextureWidget;

/// An arena of the stadium screen: what it takes to get there, and the items that it unlocks.
class UIContainerTier : public BaseBehaviour
{
public:
	void PopulateMe(const std::string& inArenaName, int inRequiredTrophies, int inArenaIndex)		{ pObject().pActive(true); }
	void AddCard(const std::string& inAssetId, UICard::CardName inType, const std::string& inId, bool inIsRotatingItem)		{ }
	void EndAddingGameItems()										{ }

	Ref<SceneObject>	pLockedIndicator() const					{ return mLockedIndicator; }
	Ref<TextureWidget>	pArenaTexture() const						{ return mArenaTexture; }

	DESCRIBE(UIContainerTier, BASE(BaseBehaviour), mArenaTexture, mLockedIndicator)

private:
	Ref<TextureWidget> mArenaTexture;
	Ref<SceneObject> mLockedIndicator;
};
