#pragma once

#include "platform/core/Event.h"
#include "player/configuration/Catalog.h"
#include "player/configuration/CatalogDataSet.h"

/// Holds the catalogue. It is made from the tables that come with the game: nobody answers the fetches yet.
class GSConfiguration
{
public:
	using DataSet = CatalogDataSet;

	static Catalog&	mCatalog();										// empty until a table has come
	static bool		pIsReady();										// a table has come
	static const auto& pVirtualGoods()								{ return mCatalog().virtualGoods; }

	/// Replaces one table by what a JSON text holds. Sets that don't come with the game are passed over. False for a text that can't be read.
	static bool		InjectOfflineCalalog(DataSet inSet, std::string_view inJson);
	/// Makes a new catalogue of several tables. It takes the place of the old one when all are read.
	static void		InjectOfflineCalalog(const OrderedMap<DataSet, std::string>& inJsonBySet);

	static const GameItem*		FindItem(const std::string& inId);	// none when there is no such item
	static const GameItem*		GetItem(const std::string& inId);	// the same, with an error line
	static GameItem::ItemType	GetGameItemType(const std::string& inId);

	// Unix seconds at which the leaderboards begin anew.
	static int64_t	pDailyLBReset();
	static int64_t	pWeeklyLBReset();

	/// At once when there is a catalogue, and then only this once. Otherwise when it has been fetched.
	static void		AddConfigLoadedListener(const Callback<const Catalog&>& inCallback);
	static void		RemoveConfigLoadedListener(const Callback<const Catalog&>& inCallback);
	static void		AddConfigUpdatedListener(const Callback<const Catalog&, DataSet>& inCallback);
	static void		RemoveConfigUpdatedListener(const Callback<const Catalog&, DataSet>& inCallback);
	static void		TriggerConfigUpdate(DataSet inSet);
	static Event<const Catalog&>&			OnConfigLoaded();
	static Event<const Catalog&, DataSet>&	OnConfigUpdated();

	// Fetches from the backend. Nothing is sent, and nobody answers.
	static void		UpdateConfig(const Callback<bool>&)				{ }
	static void		GetServerTime(const Callback<int64_t>&)			{ }
};
