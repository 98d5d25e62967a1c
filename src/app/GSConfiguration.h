#pragma once

#include "app/GameItem.h"

/// The catalogue that comes with the game.
struct Catalog
{
	OrderedMap<std::string, GameItem> gameItems;

	DESCRIBE(Catalog, gameItems)
};

class GSConfiguration
{
public:
	static Catalog& mCatalog();
};
