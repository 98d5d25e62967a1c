#pragma once

#include "economy/balls/UICard.h"
#include "platform/ui/Widget.h"
#include "player/configuration/records/CurrencyType.h"
#include "player/configuration/records/RotatingDeal.h"
#include "player/configuration/records/StoreType.h"
#include "player/configuration/records/VirtualGood.h"
#include "ui/messages/GameSignals.h"
#include "ui/panels/GuiPanel.h"

class Grid;
class ParticleFlow;
class ScrollView;
enum class MainScreenType;

/// The store of the main menu: one page with the deals of the day, bags, gems, coins and energy.
///
/// It makes a card for each product of the catalogue, and sells what the player presses. The card tells him how it went.
class UIStore : public GuiSingleton<UIStore>
{
public:
	static constexpr const char* InAppPurchasedKey = "InAppPurchased";		// above 0 in the profile's small values: has paid real money

	struct PurchaseCategory
	{
		PurchaseCategory(CurrencyType inType, Ref<SceneObject> inHeader) : _Type(inType), _CategoryHeader(inHeader), _Widget(inHeader->Get<Widget>()) { }

		CurrencyType _Type;
		Ref<SceneObject> _CategoryHeader;
		Ref<Widget> _Widget;
	};

	/// Bags by price; those for real money come last.
	struct GachaVirtualGoodComparer
	{
		static int Compare(const VirtualGood& a, const VirtualGood& b);		// -1: a stands before b, else 1
	};

	static void	Open(StoreType inStoreType);						// loads the screen the first time

	void		LoadStoreWithType(StoreType inStoreType);			// shows it with this section at the top
	void		Initialize();
	void		OnTabChange(StoreType inStoreType);
	void		OnTab(int inStoreType)								{ OnTabChange(static_cast<StoreType>(inStoreType)); }		// the buttons'
	void		OnClose();

	void		ShowCurrencyAnimation(const std::string& inCardId);	// what was bought flies into the purse
	void		OnOfferPurchase(const std::string& inId, bool inIsPurchased);
	void		OnOfferExpired(const std::string& inId);
	void		TableReposition();
	void		OnAdsPurchase(bool inShowAds);
	void		RepositionGold();
	const std::vector<std::string>& pActiveOfferList() const		{ return mActiveOfferList; }

	Ref<UICard>	InstantiateCard(const std::string& inAssetId, std::optional<int> inNoOfItem, std::optional<int> inCardLevel, std::optional<int> inProgressValue,
					Grid& inGrid, UICard::CardName inCardName, const std::string& inId, bool inIsRotatingItem, bool inDiscount = false);
	/// What the card counts; -1 when the product gives nothing that counts.
	static int	GetCardCount(const VirtualGood& inGood, int& outVipPoint);
	void		SetOfferDiscount(const TDSpecialOffer& inOffer, Ref<UICard> inCard);
	void		UpdateOfferSpringPos(SceneObject& inParent);

	DESCRIBE(UIStore, BASE(GuiPanel), _Card, _ParentTable, _GoldTable, _EnergyTable, _CashTable, _SubTable, _GachaTable, _DealsGrid, _DealsTable, _TransformOffer, _TimerText,
		_LabelAds, _SpecialOfferTransform, _GachaTransform, _GoldTransform, _CashTransform, _EnergyTransform, _RotatingDeals, _NoDeals, _Vip, _OfferButtonTransform, _ScrollView, _CashParticle,
		_GoldPartilce, mStoreLastPos, mStoreLastPosIphoneX, TAG(InjectSignal, mSigPurchase), METHOD(OnTab), METHOD(OnClose), METHOD(TableReposition))

protected:
	void		Started() override;
	void		Frame() override;

private:
	// Sections
	void		PopulateGacha();
	void		PopulateHardCurrency();
	void		PopulateSoftCurrency();
	void		PopulateEnergy();
	void		AddProduct(const VirtualGood& inGood, const std::string& inIcon, std::optional<int> inCount, Grid& inGrid, const char* inCoin);
	void		PopulateOffer();
	void		Reposition();
	void		OnTableReposition();
	Vec3		PlaceOnScreen(const SceneObject& inPart) const		{ return pTransform().ToLocal(inPart.pTransform().pPosition()); }

	void		HandleOnScreenChanged(MainScreenType inType);

	// Deals
	void		SetTime();
	void		OnDealsRecieved(int64_t inTime, const std::vector<RotatingDeal>& inDeals);
	void		ShowDeals();
	void		TakeDeals();
	void		ShowBalls();											// deals and bags that are of use
	void		PopuplateDeals();
	void		SetCardDetails();
	void		OnFacebookLinkedWithGamesparks();

	// Buying
	void		Buy(UICard& inCard);
	void		BuyForMoney(UICard& inCard, const VirtualGood& inGood);
	void		Burst(bool inIsGold, Vec3 inPlace);				// else cash
	float		BurstTime() const;

	Ref<UICard> _Card;												// the template
	Ref<Table> _ParentTable, _DealsTable;
	Ref<Grid> _GoldTable, _EnergyTable, _CashTable, _SubTable, _GachaTable, _DealsGrid;
	Ref<Label> _TimerText, _LabelAds;
	Ref<SceneObject> _TransformOffer, _SpecialOfferTransform, _GachaTransform, _GoldTransform, _CashTransform, _EnergyTransform, _RotatingDeals;	// headers of the sections
	Ref<SceneObject> _NoDeals;										// says so when there are none
	Ref<SceneObject> _Vip, _OfferButtonTransform;
	Ref<ScrollView> _ScrollView;
	Ref<ParticleFlow> _CashParticle, _GoldPartilce;
	Vec3 mStoreLastPos, mStoreLastPosIphoneX;						// where the header of the chosen section stands, on ordinary and on tall screens
	Ref<SigPurchase> mSigPurchase;

	std::vector<RotatingDeal> mRotatingDeals;
	std::vector<Ref<UICard>> mDealCards;							// one for each deal
	bool mIsDealPopulated = false;
	bool pauseRotatingDealsTimer = false;							// the time is up, new deals are on their way
	bool mIsOfferDisabledAfterPurchased = false;
	bool mBoolRepositionRequired = false;
	StoreType mCurrentStoreType = StoreType::NONE;
	OrderedMap<std::string, Ref<UICard>> mIdCardDictionary;			// by the product's id
	std::vector<std::string> mActiveOfferList;
	std::string mActiveStarterPackOffer, mActiveActualStarterPackOffer;		// the player's own offer, with and without an arena to unlock
};
