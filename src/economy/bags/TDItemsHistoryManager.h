#pragma once

#include "economy/bags/ItemHistory.h"
#include "platform/scene/Component.h"

/// Remembers what the player has been given, until he has seen it. Kept among the preferences, apart from the profile.
class TDItemsHistoryManager : public Component
{
public:
	static constexpr const char* _ItemsHistoryKey = "IHK";

	// Kinds
	static constexpr const char* _BallsID = "IH_BallCards";
	static constexpr const char* _AvatarItemsID = "IH_AvatarItems";
	static constexpr const char* _BoostersID = "IH_Boosters";
	static constexpr const char* _GoldID = "IH_Gold";
	static constexpr const char* _CashID = "IH_Cash";
	static constexpr const char* _EnergyID = "IH_Energy";

	/// More of an item that is known already goes to its entry, whatever the kind.
	static void		AddItem(const std::string& inTypeID, const std::string& inItemId, int inQuantity);
	static int		GetCountForItem(const std::string& inItemId);
	static int		GetCountForType(const std::string& inTypeId);
	static std::vector<ItemHistory::ItemHistoryInfo> GetAllItemsForType(const std::string& inTypeId);
	static void		RemoveItem(const std::string& inItemId);
	static void		RemoveAllForType(const std::string& inTypeId);
	static void		Save();

	ItemHistory _ItemsHistory;

	DESCRIBE(TDItemsHistoryManager)

protected:
	void			Created() override;

private:
	void			Init();
};
