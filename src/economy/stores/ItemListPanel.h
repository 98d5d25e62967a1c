#pragma once

#include "framework/core/BaseBehaviour.h"
#include "gameplay/targets/CollectibleData.h"
#include "platform/core/Event.h"

class Label;
class Sprite;
class Table;
class TarrowFSM;

/// Something that the player has won.
struct ItemListData
{
	std::string idString;											// equipment: ids of articles with "/" between them; a vault: its number
	int quantity = 0;
	ItemListType itemType{};
	std::string extraName;											// a mark on the slot, or none
	bool isLocked = false;
	bool isNew = false;												// currency: still to be given

	DESCRIBE(ItemListData, idString, quantity, AS_NAME(itemType), extraName, isLocked, isNew)
};

/// Shows an item, and gives it to the player as it appears.
class ItemListSlot : public BaseBehaviour
{
public:
	static Event<ItemListSlot&>& OnEquipmentRewardDisplayed();
	static Event<ItemListSlot&>& OnVaultRewardDisplayed();
	static Event<>&	OnRewardClicked();

	void	SetData(const ItemListData& inData);
	void	UpdateUI();												// each call gives the item once more

	DESCRIBE(ItemListSlot, BASE(BaseBehaviour), quantityLabel, typeLabel, typeSprite, extraWins, fsm, _EquipmentSprite, _HardCurrencyIcon, _SoftCurrencyIcon)

protected:
	void	Enabled() override										{ Announce(); }

private:
	void	Announce();
	Routine	AnnounceNextFrame();
	void	HandleOnClick(SceneObject&);
	void	GiveEquipment();
	void	GiveCurrency();

	Ref<Label> quantityLabel, typeLabel;
	Ref<Sprite> typeSprite;
	Ref<SceneObject> extraWins;										// the marks, by name
	Ref<TarrowFSM> fsm;
	std::string _EquipmentSprite = "lockerRoomIconOutfits", _HardCurrencyIcon = "CoinIcon 1", _SoftCurrencyIcon = "CashIcon";
	std::optional<ItemListData> _data;
	bool mIsIconMoved = false, mListens = false;
};

/// A list of what the player has won.
class ItemListPanel : public BaseBehaviour
{
public:
	void	SetDataList(const std::vector<ItemListData>& inDataList);
	void	Close();

	DESCRIBE(ItemListPanel, BASE(BaseBehaviour), grid, slot, METHOD(Close))

protected:
	void	Disabled() override										{ Close(); }

private:
	Ref<Table> grid;
	Ref<ItemListSlot> slot;											// the template
};
