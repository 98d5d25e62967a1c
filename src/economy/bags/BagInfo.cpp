#include "economy/bags/BagInfo.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/util/TextExtensions.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/TextureWidget.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "ui/panels/TDWidget.h"

REGISTER(BagInfo)

void BagInfo::SetBagData(const std::string& inGachaId)
{
	const auto& bags = GSConfiguration::mCatalog().gacha;
	const auto bag = bags.find(inGachaId);
	if (bag == bags.end())
		return TDDebug::LogError("The catalogue has no bag \"" + inGachaId + "\"");
	ResourceManager::Load(bag->second.imageAssetId, CallbackTo<&BagInfo::HandleOnTextureLoaded>(*this));
	SetGurantees(bag->second);
	SetCashAndCardByTier(bag->second);
}

void BagInfo::HandleOnTextureLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inObject)
{
	if (inEvent == ResourceEvent::ERROR)
		TDDebug::LogError("Failed to load bag texture at path: " + inPath);
	else if (inEvent == ResourceEvent::COMPLETE)
		bagTexture->pTexture(inObject);
}

void BagInfo::SetGurantees(const Gacha& inBag)
{
	const auto show = [tier = UserData::mPlayer().arenaTier, &inBag](TDWidget& ioWidget, Rarity inRarity) {
		const int count = inBag.GetMinCardsBasedOnRarity(inRarity, tier);
		if (count != 0)
			ioWidget._Label->pText(std::to_string(count));
		ioWidget.pObject().pActive(count != 0);
		return count != 0;
	};
	const bool hasEpic = show(*epicCardWidget, Rarity::Epic);
	const bool hasRare = show(*rareCardWidget, Rarity::Rare);
	guaranteedItemsGroup->pActive(hasEpic || hasRare);
	mainTable->LayOutLater();
	guaranteedItemsTable->LayOutLater();
}

void BagInfo::SetCashAndCardByTier(const Gacha& inBag)
{
	const float step = static_cast<float>(std::max(UserData::mPlayer().arenaTier - 1, 0));
	const auto text = [step](double inMultiplier, int inBase) {
		return Korvath::ToUSNumber(static_cast<int>(std::floor(step * static_cast<float>(inMultiplier) + static_cast<float>(inBase))));
	};
	if (inBag.softCurrency.size() < 2)
		cashLabel->pText("");
	else
	{
		const int lowest = inBag.softCurrency[0], highest = inBag.softCurrency[1];
		cashLabel->pText(text(inBag.scMultiplier, lowest) + (lowest == highest ? "" : " - " + text(inBag.scMultiplier, highest)));
	}
	cardsLabel->pText(text(inBag.cardMultiplier, inBag.totalCards));
}
