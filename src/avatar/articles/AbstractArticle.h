#pragma once

#include "platform/core/Ref.h"
#include "player/configuration/records/ArticleType.h"
#include "player/configuration/records/GameItem.h"

#include <memory>
#include <optional>

/// Something that the player can wear or kick. The kinds derive from it; the `ArticleCatalogue` keeps them, and everybody
/// else holds a `Ref`.
class AbstractArticle : public Tracked
{
public:
	enum class Gender { Generic, Male, Female };					// generic: for both

	AbstractArticle() = default;
	explicit AbstractArticle(std::string inName) : name(std::move(inName)) { }
	explicit AbstractArticle(const GameItem& inItem) : gameItem(inItem) { }		// the kinds take what they need from it

	template <class T>
	static std::unique_ptr<T> Create(const std::string& inItemName)	{ return std::make_unique<T>(inItemName); }

	virtual ArticleType	slot() const = 0;
	virtual void		Load() = 0;									// its asset, onto what it is bound to
	virtual void		Unload() = 0;
	virtual void		Apply() = 0;								// puts it on the player's figure
	virtual void		Remove() = 0;

	Gender gender{};
	std::string ID;
	std::string name;												// as the player reads it
	std::string maleAssetPath, femaleAssetPath;
	std::string previewImgId;										// path of the picture
	int stadiumTierUnlock = 0;
	GameItem::Slot itemSlot{};
	GameItem::Subcategory subCategory = GameItem::Subcategory::None;		// costumes have no other
	GameItem::ItemType itemType{};
	std::optional<GameItem> gameItem;								// from which the article was made
	bool isShippedWithApp = false;
	bool locked = false;
	bool isLoaded = false;
	bool defaultItem = false;										// the default of its type is the first with this mark
	std::string description;
	std::string rarity = "Common";									// "Common", "Rare", "Premium" ...
	Rarity itemRarity{};
};
