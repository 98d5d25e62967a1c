#pragma once

#include "avatar/articles/OutfitData.h"
#include "framework/assets/ResourceTypes.h"
#include "player/configuration/records/Rarity.h"
#include "ui/panels/TDUI.h"

class Label;
class Sprite;
class TextureWidget;

/// A kind of article and how large its icons are.
struct ArticleSizeInfo
{
	ArticleType _Type{};
	Vec2 _IconSize;													// units
	DESCRIBE(ArticleSizeInfo, AS_NAME(_Type), _IconSize)
};

/// The badge that says how rare something is.
struct RarityData
{
	struct ColorData
	{
		Rarity rarity{};
		Color baseColor;
		DESCRIBE(ColorData, AS_NAME(rarity), baseColor)
	};
	std::vector<ColorData> colorData;
	Ref<Label> label;
	Ref<Sprite> cardBase, mainBase;
	Ref<SceneObject> mainContainer;
	DESCRIBE(RarityData, colorData, label, cardBase, mainBase, mainContainer)
};

/// A cell of the locker room: an article or a whole outfit with its picture, and whether it is owned, worn, new. A tap goes to
/// the panel, and from there to the logic.
class ItemSlot : public TDUI
{
public:
	static Event<>&	OnCustomization();								// something was chosen in any slot

	void			SetItem(Ref<AbstractArticle> inArticleData, bool inIsPurchaseble);
	void			SetOutfit(const OutfitData& inOutfitData, bool inIsPurchaseble);
	void			UpdateUI();
	void			OnSelected();									// the figure likes it
	void			OnDeSelected(bool inEquippedState);
	void			UpdateBuyButtonStatus(bool)						{ UpdateUI(); }
	void			SetNewItemSprite(bool inEnable);
	void			UpdateSortName();								// owned ones first when slots are sorted by the names of their objects

	const std::optional<OutfitData>& outfit() const					{ return _outfit; }
	Ref<AbstractArticle> article() const							{ return _article; }
	int				cost() const									{ return _cost; }
	::CurrencyType	CurrencyType() const							{ return mCurrencyType; }
	bool			IsNew() const									{ return _isNew; }
	bool			IsSale() const									{ return _isSale; }
	bool			isOutfit() const								{ return _isOutfit; }
	bool			IsPurchasable() const							{ return _isPurchaseble; }
	bool			IsEquipped() const								{ return _isEquipped; }
	void			IsEquipped(bool inIsEquipped)					{ _isEquipped = inIsEquipped; }
	bool			Locked() const									{ return _locked; }			// not owned
	void			Locked(bool inLocked)							{ _locked = inLocked; UpdateUI(); }
	bool			IsOwned() const									{ return !_locked; }
	bool			IsPreviewed() const								{ return _locked && _isEquipped; }		// only tried on
	bool			LockedOut() const								{ return _locked && !_isPurchaseble; }

	/// What fits into the target of a picture's size, in its own proportions.
	static Vec3		GetNewSize(Vec2 inSize, Vec2 inTargetSize);
	std::string		ToString() const;

	int stadiumTierUnlock = 0;										// the arena in which it can be had
	bool _TextureLoaded = false;
	std::string keyID;

	DESCRIBE(ItemSlot, BASE(TDUI), iconTexture, _EquipedGroup, loadingCursor, arenaUnlockTier, rarityData, _LockedState, _ArenaLockGroup, _CostumeLockGroup, _SizeInfo,
		exclusiveCostumeLabel, _NewItemSprite)

protected:
	void			OnClick() override;
	void			OnLocalize() override;

private:
	void			SetArticleUI();
	void			SetOutfitUI();
	void			LoadArticleTexture();
	void			LoadIcon(const std::string& inPath);
	void			OnIconLoadEvent(ResourceEvent inEvent, const std::string& inPath, const Asset& inObject);
	void			SetBaseRarity();
	void			SetRarityData(Color inRarityColor, const std::string& inRarity);

	Ref<TextureWidget> iconTexture;
	Ref<SceneObject> _EquipedGroup, loadingCursor;
	Ref<Label> arenaUnlockTier;
	RarityData rarityData;
	Ref<SceneObject> _LockedState, _ArenaLockGroup, _CostumeLockGroup;
	std::vector<ArticleSizeInfo> _SizeInfo;
	Ref<Label> exclusiveCostumeLabel;
	Ref<SceneObject> _NewItemSprite;

	int _cost = 0;
	bool _locked = false, _isOutfit = false, _isNew = false, _isSale = false, _isEquipped = false, _isPurchaseble = false;
	std::string _name, mPicture;									// the picture's path
	::CurrencyType mCurrencyType{};
	Ref<AbstractArticle> _article;
	std::optional<OutfitData> _outfit;
};
