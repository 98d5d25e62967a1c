#include "player/profile/PreviousPlayerData.h"

#include "framework/util/StringArrayPlayerPrefs.h"
#include "platform/data/Preferences.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

static std::string ListKey()
{
	return PreviousPlayerData::NewItem + UserData::mPlayer().buddyCode;
}

PreviousPlayerData::PreviousPlayerData(int inSoftCurrency, int inHardCurrency, int inVipPoints, const Inventory& inItems, int inEnergy)
	: mSoftCurrency(inSoftCurrency), mHardCurrency(inHardCurrency), mVipPoints(inVipPoints), mEnergyCurrent(inEnergy)
{
	for (const auto& [id, entry] : inItems)
		mInventoryItems[id] = entry.owned;
}

void PreviousPlayerData::UpdateData(int inSoftCurrency, int inHardCurrency, int inVipPoints, const Inventory& inItems, int inEnergy)
{
	mSoftCurrency = inSoftCurrency;
	mHardCurrency = inHardCurrency;
	mVipPoints = inVipPoints;

	std::vector<std::string> marked;
	for (const auto& [id, entry] : inItems)
	{
		if (!mInventoryItems.contains(id))
			marked.push_back(id);
		mInventoryItems[id] = entry.owned;
	}
	if (!marked.empty())
	{
		const std::vector<std::string> earlier = GetNewItems();
		marked.insert(marked.end(), earlier.begin(), earlier.end());
		StringArrayPlayerPrefs::SetStringArray(ListKey(), marked);
	}
	mEnergyCurrent = inEnergy;
	OnPreviousPlayerDataUpdated();
}

void PreviousPlayerData::AddItem(const std::string& inId, int inCount)
{
	const bool known = mInventoryItems.contains(inId);
	mInventoryItems[inId] = inCount;
	if (known)
		return;
	std::vector<std::string> marked = GetNewItems();
	marked.push_back(inId);
	StringArrayPlayerPrefs::SetStringArray(ListKey(), marked);
}

std::vector<std::string> PreviousPlayerData::GetNewItems()
{
	return StringArrayPlayerPrefs::GetStringArray(ListKey());
}

void PreviousPlayerData::RemoveItemFromFromPref(const std::string& inId)
{
	std::vector<std::string> marked = GetNewItems();
	if (std::erase(marked, inId) == 0)
		return;
	StringArrayPlayerPrefs::SetStringArray(ListKey(), marked);
	if (const PreviousPlayerData* snapshot = UserData::pPreviousPlayerData())
		snapshot->OnNewItemRemovedFromPref();
}
