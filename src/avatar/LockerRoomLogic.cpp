#include "avatar/LockerRoomLogic.h"

#include "platform/core/Service.h"

AssetOf<ArticleCatalogue>& LockerRoomLogic::mArticleCat()
{
	return State<AssetOf<ArticleCatalogue>>();
}
