#include "economy/bags/TDItemsHistoryManager.h"

#include "framework/log/TDDebug.h"
#include "framework/util/JsonExtensions.h"
#include "platform/core/Service.h"
#include "platform/data/Preferences.h"

REGISTER(TDItemsHistoryManager)

using Info = ItemHistory::ItemHistoryInfo;

namespace
{
	struct Manager { Ref<TDItemsHistoryManager> mInstance; };

	/// Empty without the manager.
	std::vector<Info>& History()
	{
		static std::vector<Info> sNone;
		const Ref<TDItemsHistoryManager> manager = State<Manager>().mInstance;
		return manager ? manager->_ItemsHistory._History : sNone;
	}

	std::vector<Info>::iterator Find(const std::string& inItemId)
	{
		return std::find_if(History().begin(), History().end(), [&](const Info& info) { return info._Id == inItemId; });
	}
}

void TDItemsHistoryManager::Created()
{
	State<Manager>().mInstance = *this;
	Init();
}

void TDItemsHistoryManager::Init()
{
	const std::string stored = Preferences::Text(_ItemsHistoryKey);
	if (stored.empty())
		return;
	if (auto history = FromJson<ItemHistory>(stored))
		_ItemsHistory = std::move(*history);
	else
		TDDebug::LogError("Failed to deserialize items history with exception :" + stored);
}

void TDItemsHistoryManager::Save()
{
	if (const Ref<TDItemsHistoryManager> manager = State<Manager>().mInstance)
		Preferences::SetText(_ItemsHistoryKey, ToJson(manager->_ItemsHistory));
}

void TDItemsHistoryManager::AddItem(const std::string& inTypeID, const std::string& inItemId, int inQuantity)
{
	if (inTypeID.empty())
		return TDDebug::LogError("Can't add item to history of type id which is null/empty string!");
	if (inItemId.empty())
		return TDDebug::LogError("Can't add item to history of item id which is null/empty string!");
	if (!State<Manager>().mInstance)
		return;
	if (const auto info = Find(inItemId); info != History().end())
		info->_Quantity += inQuantity;
	else
		History().push_back({inTypeID, inItemId, inQuantity});
	Save();
}

int TDItemsHistoryManager::GetCountForItem(const std::string& inItemId)
{
	const auto info = Find(inItemId);
	return info == History().end() ? 0 : info->_Quantity;
}

int TDItemsHistoryManager::GetCountForType(const std::string& inTypeId)
{
	int count = 0;
	for (const Info& info : GetAllItemsForType(inTypeId))
		count += info._Quantity;
	return count;
}

std::vector<Info> TDItemsHistoryManager::GetAllItemsForType(const std::string& inTypeId)
{
	std::vector<Info> items;
	std::copy_if(History().begin(), History().end(), std::back_inserter(items), [&](const Info& info) { return info._TypeId == inTypeId; });
	return items;
}

void TDItemsHistoryManager::RemoveItem(const std::string& inItemId)
{
	if (inItemId.empty() || !State<Manager>().mInstance)
		return;
	const auto info = Find(inItemId);
	if (info == History().end())
		return TDDebug::LogError("Can't remove item which isn't added to history " + inItemId);
	History().erase(info);
	Save();
}

void TDItemsHistoryManager::RemoveAllForType(const std::string& inTypeId)
{
	if (inTypeId.empty() || !State<Manager>().mInstance)
		return;
	std::erase_if(History(), [&](const Info& info) { return info._TypeId == inTypeId; });
	Save();
}
