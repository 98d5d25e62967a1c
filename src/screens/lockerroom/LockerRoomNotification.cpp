#include "screens/lockerroom/LockerRoomNotification.h"

#include "avatar/articles/CatalogueManager.h"
#include "platform/core/Service.h"
#include "platform/ui/Sprite.h"

REGISTER(LockerRoomNotification)

OrderedMap<std::string, int>& LockerRoomNotification::newArticleDic()
{
	struct NewArticles { OrderedMap<std::string, int> mCounts; };
	return State<NewArticles>().mCounts;
}

static void ShowDot(Ref<Sprite> inDot, bool inShow)
{
	if (inDot)
		inDot->pObject().pActive(inShow);
}

void LockerRoomNotification::OnNewItemSave()
{
	if (newArticleDic().empty())
		newArticleDic() = CatalogueManager::GetNewItemCountForArticleType();
	ShowDot(_MainNotification, false);
	for (const auto& [id, dot] : _NotifiertypeData)
		ShowDot(dot, false);
	for (const auto& [id, dot] : _NotifiertypeData)					// several kinds may share one
		if (const auto found = newArticleDic().find(id); found != newArticleDic().end() && found->second != 0)
		{
			ShowDot(dot, true);
			ShowDot(_MainNotification, true);
		}
	newArticleDic().clear();
}
