#include "screens/UserNotifyManager.h"

#include "app/GSConfiguration.h"

int UserNotifyManager::PriorityOf(const std::string& inPopup)
{
	const auto& priorities = GSConfiguration::mCatalog().popupPriorityData;
	const auto entry = priorities.find(inPopup);
	return entry == priorities.end() ? 0 : entry->second.priority;
}
