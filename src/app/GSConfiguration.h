#pragma once

#include "app/CommonData.h"
#include "app/GameItem.h"
#include "platform/core/Callback.h"

/// A language that the game offers, by its code.
struct SupportedLanguages
{
	std::string language;											// display name
	DESCRIBE(SupportedLanguages, language)
};

/// The catalogue that comes with the game.
struct Catalog
{
	OrderedMap<std::string, GameItem> gameItems;
	OrderedMap<std::string, SupportedLanguages> supportedLanguages;
	std::optional<OrderedMap<std::string, CommonData>> common;		// none until it has arrived
	int64_t serverResetTime = 0;									// seconds of `ServerTimeManager`

	DESCRIBE(Catalog, gameItems, supportedLanguages, common, serverResetTime)
};

class GSConfiguration
{
public:
	static Catalog& mCatalog();
	static bool pIsReady()											{ return mCatalog().common.has_value(); }
	static void GetServerTime(const Callback<int64_t>&)				{ }		// nobody answers
};
