#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/core/BaseBehaviour.h"
#include "player/configuration/records/VirtualGood.h"
#include "player/profile/TDStoreData.h"
#include "services/adverts/AdLogic.h"

class Anim3D;
class Label;
class PurchasePopUp;
class Sprite;
class Table;
class TextureWidget;
class Widget;

/// The sign of a currency.
struct CurrencyItemReference
{
	StorePurchaseCurrencyType _Type{};
	std::string _IconName;											// sprite

	static std::string IconOf(const std::vector<CurrencyItemReference>& inList, StorePurchaseCurrencyType inType);

	DESCRIBE(CurrencyItemReference, AS_NAME(_Type), _IconName)
};

/// An item on the currency store's shelves. Those that are paid with a video give their reward here; all others are the matter
/// of who listens.
class UiPurchaseItem : public BaseBehaviour
{
public:
	void SetupItem(const TDMarkeItem& inItem, const Callback<const TDMarkeItem&>& = {})		{ mPurchaseInfo = inItem; }
	void SetupItem(const VirtualGood& inItem, const Callback<const VirtualGood&>& inCallback);
	void SetupPopUp();
	void OnClickingBuy();

	Event<const VirtualGood&> OnClickCallback;

	DESCRIBE(UiPurchaseItem, BASE(BaseBehaviour), _IconTexture, _Price, _Value, _Name, _ExtraOffer, _OfferValue, _IconAnim, _ItemReference, _PurchasePopUp, _BuyCurrency,
		_Table, _FreeItemsHighlighter, _FreeItemColor, mPurchaseInfo, METHOD(SetupPopUp), METHOD(OnClickingBuy))

protected:
	void Started() override;
	void Frame() override;

private:
	void ShowRealPrice();
	void OnIconLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inObject);
	void HandleOnAdvert(AdState inState);
	std::optional<VideoRewardTypes> VideoType() const;				// none: no video pays for this

	Ref<TextureWidget> _IconTexture;
	Ref<Label> _Price, _Value, _Name, _ExtraOffer, _OfferValue;
	Ref<Anim3D> _IconAnim;
	std::vector<CurrencyItemReference> _ItemReference;
	Ref<PurchasePopUp> _PurchasePopUp;
	Ref<Sprite> _BuyCurrency;
	Ref<Table> _Table;
	Ref<Widget> _FreeItemsHighlighter;
	Color _FreeItemColor{0.0f, 1.0f, 0.0f, 1.0f};

	TDMarkeItem mPurchaseInfo;										// lies in the layout
	std::optional<VirtualGood> mVirtualGood;
	bool mPays = true;												// as its button shows
};
