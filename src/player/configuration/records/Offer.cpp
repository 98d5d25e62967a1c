#include "player/configuration/records/Offer.h"

#include "player/configuration/GSConfiguration.h"
#include "player/reports/TDAnalyticsManager.h"

#include <algorithm>

const VirtualGood& Offer::GetVirtualGood(const Catalog& inCatalog) const	{ return inCatalog.virtualGoods.at(_id); }

void Offer::EnableOfferStatus(const Callback<>&)
{
	for (const auto& [id, good] : GSConfiguration::mCatalog().virtualGoods)
		if (std::ranges::find(good.tags, VirtualGood::VGoodTags::catOffers) != good.tags.end())
			TDAnalyticsManager::GetSpecialOffersFromAnalyticsEngine(id, good.androidProductId);
}
