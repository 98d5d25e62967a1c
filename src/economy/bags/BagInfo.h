#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/core/BaseBehaviour.h"

struct Gacha;
class Label;
class Layout;
class TDWidget;
class TextureWidget;

/// Tells the player what a reward bag holds, in his arena: cards that are certain, money, and the number of cards.
class BagInfo : public BaseBehaviour
{
public:
	void SetBagData(const std::string& inGachaId);					// an id of the catalogue; nothing changes for an unknown one

	DESCRIBE(BagInfo, BASE(BaseBehaviour), bagTexture, guaranteedItemsGroup, rareCardWidget, epicCardWidget, cashLabel, cardsLabel, guaranteedItemsTable, mainTable)

private:
	void HandleOnTextureLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inObject);
	void SetGurantees(const Gacha& inBag);
	void SetCashAndCardByTier(const Gacha& inBag);

	Ref<TextureWidget> bagTexture;
	Ref<SceneObject> guaranteedItemsGroup;
	Ref<TDWidget> rareCardWidget, epicCardWidget;
	Ref<Label> cashLabel, cardsLabel;
	Ref<Layout> guaranteedItemsTable, mainTable;
};
