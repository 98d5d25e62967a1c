#pragma once

#include "economy/ArticleCatalogue.h"

/// The locker room, in which the player changes clothes.
class LockerRoomLogic
{
public:
	/// The live catalogue; none until the start has filled it.
	static AssetOf<ArticleCatalogue>& mArticleCat();
};
