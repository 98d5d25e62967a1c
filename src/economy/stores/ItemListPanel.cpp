#include "economy/stores/ItemListPanel.h"

#include "avatar/articles/AbstractArticle.h"
#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/CatalogueManager.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "platform/core/Service.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/UiListener.h"
#include "player/profile/Data.h"
#include "player/profile/PersistentData.h"
#include "player/profile/UserData.h"
#include "ui/panels/ScreenParts.h"

REGISTER(ItemListPanel)
REGISTER(ItemListSlot)

namespace
{
	struct Slots
	{
		Event<ItemListSlot&> OnEquipmentRewardDisplayed, OnVaultRewardDisplayed;
		Event<> OnRewardClicked;
	};
}

Event<ItemListSlot&>& ItemListSlot::OnEquipmentRewardDisplayed()	{ return State<Slots>().OnEquipmentRewardDisplayed; }
Event<ItemListSlot&>& ItemListSlot::OnVaultRewardDisplayed()		{ return State<Slots>().OnVaultRewardDisplayed; }
Event<>&		ItemListSlot::OnRewardClicked()						{ return State<Slots>().OnRewardClicked; }

void ItemListPanel::SetDataList(const std::vector<ItemListData>& inDataList)
{
	slot->pObject().pActive(false);
	for (const ItemListData& data : inDataList)
	{
		const Ref<ItemListSlot> item = Utilities::Instantiate<ItemListSlot>(Ref(slot->pObject()), "Item_" + data.idString, grid->pObject());
		item->pObject().pActive(true);
		item->SetData(data);
	}
	if (!inDataList.empty())
		grid->LayOutLater();
}

void ItemListPanel::Close()
{
	if (grid)
		DestroyChildren(grid->pObject());
}

void ItemListSlot::SetData(const ItemListData& inData)
{
	_data = inData;
	Announce();
	UpdateUI();
}

/// Equipment can be touched. It and vaults tell that they are on show.
void ItemListSlot::Announce()
{
	if (!_data || (_data->itemType != ItemListType::EQUIPMENT && _data->itemType != ItemListType::VIDEO))
		return;
	if (_data->itemType == ItemListType::EQUIPMENT && !std::exchange(mListens, true))
	{
		UiListener::Of(*this).OnClick.Add(*this, &ItemListSlot::HandleOnClick);
		if (typeSprite && &typeSprite->pObject() != &pObject())
			UiListener::Of(*typeSprite).OnClick.Add(*this, &ItemListSlot::HandleOnClick);
	}
	if (pObject().pActiveInTree())
		StartRoutine(AnnounceNextFrame());
}

Routine ItemListSlot::AnnounceNextFrame()
{
	co_await NextFrame{};
	(_data->itemType == ItemListType::VIDEO ? OnVaultRewardDisplayed() : OnEquipmentRewardDisplayed())(*this);
}

void ItemListSlot::HandleOnClick(SceneObject&)						{ OnRewardClicked()(); }

void ItemListSlot::UpdateUI()
{
	if (!_data)
		return;
	WriteText(quantityLabel, std::to_string(_data->quantity));
	if (_data->itemType == ItemListType::VIDEO)
	{
		if (!ParseWhole(_data->idString))
			TDDebug::LogError("A vault needs a number, not \"" + _data->idString + "\"");
		WriteText(quantityLabel, "");
		if (typeSprite && !std::exchange(mIsIconMoved, true))
			typeSprite->pTransform().pLocalPosition(typeSprite->pTransform().pLocalPosition() + Vec3{25.0f, 0.0f, 0.0f});
	}
	else if (_data->itemType == ItemListType::EQUIPMENT)
		GiveEquipment();
	if (typeSprite && (_data->itemType == ItemListType::VIDEO || _data->itemType == ItemListType::EQUIPMENT))
		typeSprite->pTransform().pLocalScale(Vec3::One() * (_data->itemType == ItemListType::VIDEO ? 0.8f : 0.7f));
	if (_data->isNew)
		GiveCurrency();
	if (extraWins && !_data->extraName.empty())
		ShowPart(extraWins->Child(_data->extraName), true);
}

void ItemListSlot::GiveEquipment()
{
	const std::vector<std::string> ids = Split(_data->idString, "/");
	WriteText(quantityLabel, std::to_string(ids.size()));
	for (const std::string& id : ids)
	{
		const Ref<AbstractArticle> article = CatalogueManager::GetArticleByID(id);
		if (!article)
		{
			TDDebug::LogError("couldn't find the Equipment reward named : " + _data->idString, TDDebug::Mask::None, TDDebug::Priority::High);
			continue;
		}
		UserData::pInstance()->AddToOwnedItems(id, 1);
		Data::Persistent()._Articles.push_back({EnumName(article->slot()), id});
		if (typeSprite)
			typeSprite->pName(_EquipmentSprite);
	}
}

void ItemListSlot::GiveCurrency()
{
	const bool isCoins = _data->itemType == ItemListType::CROWNS;
	if (!isCoins && _data->itemType != ItemListType::CASH)
		return;
	if (typeSprite)
		typeSprite->pName(isCoins ? _SoftCurrencyIcon : _HardCurrencyIcon);
	UserData& profile = *UserData::pInstance();
	profile.AddCurrency(isCoins ? CurrencyType::SoftCurrency : CurrencyType::HardCurrency, _data->quantity);
	if (isCoins)
		profile.TotalSCWinningsMisc += _data->quantity;
}
