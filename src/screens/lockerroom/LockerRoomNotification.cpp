#include "screens/lockerroom/LockerRoomNotification.h"

#include "avatar/articles/CatalogueManager.h"
#include "platform/core/Service.h"
#include "platform/ui/Sprite.h"
#include "ui/panels/ScreenParts.h"

REGISTER(LockerRoomNotification)

OrderedMap<std::string, int>& LockerRoomNotification::newArticleDic()
{
	struct NewArticles { OrderedMap<std::string, int> mCounts; };
	return State<NewArticles>().mCounts;
}

void LockerRoomNotification::OnNewItemSave()
{
	if (newArticleDic().empty())
		newArticleDic() = CatalogueManager::GetNewItemCountForArticleType();
	ShowPart(_MainNotification, false);
	for (const auto& [id, dot] : _NotifiertypeData)
		ShowPart(dot, false);
	for (const auto& [id, dot] : _NotifiertypeData)					// several kinds may share one
		if (const auto found = newArticleDic().find(id); found != newArticleDic().end() && found->second != 0)
		{
			ShowPart(dot, true);
			ShowPart(_MainNotification, true);
		}
	newArticleDic().clear();
}
