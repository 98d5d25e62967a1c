#pragma once

#include "framework/core/BaseBehaviour.h"
#include "player/backend/GSPurchasing.h"
#include "player/configuration/records/Offer.h"
#include "player/configuration/records/Rarity.h"
#include "player/configuration/records/RotatingDeal.h"
#include "player/configuration/records/VirtualGood.h"
#include "services/adverts/GSAds.h"

class AnimationController;
class Button;
class GuiPanel;
class Label;
class ProgressBar;
class Sprite;
class Table;
class TDWidget;
class TextureWidget;
class Widget;
enum class AdState;
struct GameItem;

/// The one card of the store, the inventory and the rewards. It shows a ball, a product, a bag or a deal.
///
/// Copy the template, `Init` it with its kind, then fill it by `SetItemsInCard`, again whenever the content changes.
class UICard : public BaseBehaviour
{
public:
	enum class CardName
	{
		DAILYLOGIN, TODAYSREWARD, SPINNER, GACHA, VIP, OFFER, CURRENCY, BALLCOLLECTION, TIERSPENDER, BALLLOADOUT, STOREGACHA, STOREDEALS, PLAYERPROFILE,
		LOCKEDBALLS, None
	};

	/// How the cards of a kind look.
	struct CardData
	{
		CardName _Name{};
		bool _DailyLogin = false, _NoOfCard = false, _ShowCoinIcon = false;
		bool _DisableCollider = false;								// can't be clicked
		bool _ShowOnlyInfo = false;									// without the button "use"
		bool _CardLevelBadge = false, _CardProgress = false, _ShowShine = false, _ShowPurchaseButton = false, _ShowCardName = false;
		float _ScaleValue = 1.0f;
		float _Offset = 0.0f;										// units by which the background shrinks (only info) or grows (loadout)

		DESCRIBE(CardData, AS_NAME(_Name), _DailyLogin, _NoOfCard, _ShowCoinIcon, _DisableCollider, _ShowOnlyInfo, _CardLevelBadge, _CardProgress, _ShowShine,
			_ShowPurchaseButton, _ShowCardName, _ScaleValue, _Offset)
	};
	struct CardColorData
	{
		Rarity _Rarity{};
		Color _BaseGradientTop, _BaseGradientBottom, _BadgeColor, _Golw;

		DESCRIBE(CardColorData, AS_NAME(_Rarity), _BaseGradientTop, _BaseGradientBottom, _BadgeColor, _Golw)
	};
	/// Colours of one bag, in place of those of its rarity.
	struct CardGachaColorData
	{
		std::string _Id;
		Color _BaseGradientTop, _BaseGradientBottom;

		DESCRIBE(CardGachaColorData, _Id, _BaseGradientTop, _BaseGradientBottom)
	};

	void		Init(CardName inName);								// nothing for a kind without a record
	/// The asset is a game item's id, or the path of a picture.
	void		SetItemsInCard(const std::string& inAssetName, std::optional<int> inNoOfItem, std::optional<int> inCardLevel, std::optional<float> inProgressValue,
					const std::string& inId, bool inIsTemplateClickable, const std::string& inProgressText, const std::string& inUnlockTierNumber);

	const CardData&		pCurrentCardData() const					{ return mCurrentCardData; }
	const std::string&	pCardId() const								{ return mCardId; }
	void				pIsDeal(bool inIsDeal)						{ mIsDeal = inIsDeal; }
	const std::optional<TDSpecialOffer>& pSpecialOffer() const		{ return _TDSpecialOffer; }		// applied last

	// Parts of its look
	void		SetCardNameData(const std::string& inCardId);
	void		SetCardColor(Rarity inRarity);
	void		SetBallPrimaryType(const std::string& inId);
	void		SetBallAbility(const std::string& inItem);
	void		SetLoadoutBallAbility(const std::string& inItem);
	void		SetSpriteCoin(const std::string& inCoinName, bool inIsGold);
	void		SetNewItemSprite(bool inIsNew);
	void		ShowTick(bool inShow);
	void		ShowWorn(bool inIsWorn);							// else it can be used
	void		ShowDailyLoginGlow(bool inShow, bool inIsPopulatedCard);
	void		ShowCardClickGlow(bool inShow);
	void		PlayInAnimation(bool inIsInToTick);
	void		PlayOutAnimation()									{ Animate("CardOut"); }
	void		UpgradeDone()										{ Animate("GlowOff"); }
	void		Animate(const std::string& inTrigger);				// nothing without a controller
	void		HideControlsNotUsedForChallengeReward();
	void		UpdateItemQuantity(int inQuantity);
	void		UpdateItemLevel(int inLevelNumber);

	// Against the ball that is to take this one's place in the loadout, see `UIInventory`.
	void		SetLoadoutStats();
	void		SetCardStats();
	void		SetSelectedItemStats();

	// Better prices and more for the price
	void		SetDiscountedOffer(const std::optional<TDSpecialOffer>& inOffer);
	void		SetBallDiscountedOffer(const std::optional<TDSpecialOffer>& inOffer);
	void		SetBagDiscountedOffer(const std::optional<TDSpecialOffer>& inOffer);
	void		EnableCashPackDiscount(const std::string& inFlagText);

	// Clicks
	void		OnInfoClick();
	void		OnUseClicked();
	void		OnCardClicked();
	void		OnPurchaseClick()									{ }		// who made the card sells it: `UIStore::Buy`
	void		UnRegisterOnDealPurchase();

	// What came of a purchase, a video or a survey. Tells the player, and analytics.
	static void	ThankForPurchase();
	void		HandlePurchaseResult(const std::string& inProductID, const GSPurchasing::PurchaseResponse& inResponse);
	void		OnDealSuccessfullyPurchased(const std::string& inSlotId, int inNewAmount);
	void		OnCurrencyPurchase(bool inSucess);					// of the game without adverts
	void		VideoAdStateHandler(AdState inState);
	void		HandleSurveyFailed();
	void		OnCollectingReward()								{ }

	Event<UICard&> OnUseClick, OnLoadoutItemSelected, OnCardClick;

	static bool	Has(const VirtualGood& inGood, VirtualGood::VGoodTags inTag);
	/// Whether it is a bag with something for the player: cards of balls at their top level bring nothing.
	static bool	IsBagOfUse(const VirtualGood& inGood);
	/// The cheapest bag in which there are cards of a ball, as the player reads it.
	static std::string BagWith(const std::string& inItem);
	/// What the analytics engine proposes for an item or product.
	static std::optional<TDSpecialOffer> SpecialOfferFor(const std::string& inId);

	// Of all cards
	static Event<>&	OnDealPurchased();
	static Ref<UICard>& mPreviousCard();							// whose info was opened last
	static bool&	_IsLoadoutMode();								// the player chooses a ball to be replaced
	static std::vector<RotatingDeal>& mDeals();						// on show in the store

	std::vector<CardData> _CardData;
	std::vector<CardColorData> _CardColorData;
	std::vector<CardGachaColorData> _CardGachaColorData;

	Ref<AnimationController> _Animator;
	Ref<SceneObject> _ContainerDailyLogin, _ContainerTick, _ContainerInfoUse;
	Ref<Widget> _SpriteCurrentDayGlow, _SpriteUpgradeGlow, _WidgetShine, _WidgetBackground, _DisabledSprite, _NewItemSprite, _StasWidget;
	Ref<Label> _LblBallName, _LabelNoOfCards, _LabelCardLevel, _LabelProgressValue, _labelDailyLoginSet, takeSurveyLable, _UnlockTierNumber;
	Ref<Sprite> _SpriteCoin, _SpriteGold, _SpriteLevelBadge, _SpriteUpgradeArrow, _SpriteBaseTop, _ProgressColor, _StatsBase;
	Ref<TextureWidget> _TextureAssetImage, _CardTypeTexture;
	Ref<Table> _BagContents;
	Ref<TextureWidget> _BagItem;									// template: a ball, with a label for the number of its cards
	Ref<Widget> _SpriteInfoBase;
	Ref<ProgressBar> _SliderCardLevelProgress, curveStatBar, accuracyStatBar, speedStatBar;
	Ref<SceneObject> _CardCenter;
	Ref<Button> _ButtonPurchase, _InfoButton, _UseButton, _CardClick;
	Ref<TDWidget> _PurchaseButton, _BallAbility, _SwapBallAbility, _DiscountBadge, _BagDiscountBadge, _BallDiscountBadge, _BallName;
	Ref<Label> _CurveDiff, _SpeedDiff, _AccuracyDiff, curveValue, speedValue, accuracyValue;
	Ref<Label> _ActualPrice, _DiscountedPrice, _PriceBeforeDiscount;
	Ref<Table> _PurchaseCoinTable, _NoOfCoinTable;
	Ref<SceneObject> _PurchaseOfferObject;
	Color _UpgradedProgressBarColor{0.0f, 0.0f, 0.0f, 0.0f}, _DefaultProgressBarColor{0.0f, 0.0f, 0.0f, 0.0f};
	CardName _CardName{};
	Rarity _Rarity{};
	float ballCardLoadoutScale = 0.82f;

	DESCRIBE(UICard, BASE(BaseBehaviour), _CardData, _CardColorData, _CardGachaColorData, _Animator, _ContainerDailyLogin, _ContainerTick, _ContainerInfoUse,
		_SpriteCurrentDayGlow, _SpriteUpgradeGlow, _WidgetShine, _WidgetBackground, _DisabledSprite, _NewItemSprite, _StasWidget, _LblBallName, _LabelNoOfCards,
		_LabelCardLevel, _LabelProgressValue, _labelDailyLoginSet, takeSurveyLable, _UnlockTierNumber, _SpriteCoin, _SpriteGold, _SpriteLevelBadge, _SpriteUpgradeArrow,
		_SpriteBaseTop, _ProgressColor, _StatsBase, _TextureAssetImage, _CardTypeTexture, _BagContents, _BagItem, _SpriteInfoBase, _SliderCardLevelProgress, curveStatBar, accuracyStatBar,
		speedStatBar, _CardCenter, _ButtonPurchase, _InfoButton, _UseButton, _CardClick, _PurchaseButton, _BallAbility, _SwapBallAbility, _DiscountBadge,
		_BagDiscountBadge, _BallDiscountBadge, _BallName, _CurveDiff, _SpeedDiff, _AccuracyDiff, curveValue, speedValue, accuracyValue, _ActualPrice, _DiscountedPrice,
		_PriceBeforeDiscount, _PurchaseCoinTable, _NoOfCoinTable, _PurchaseOfferObject, _UpgradedProgressBarColor, _DefaultProgressBarColor, AS_NAME(_CardName),
		AS_NAME(_Rarity), ballCardLoadoutScale)

protected:
	void		Created() override;
	void		Destroyed() override;
	void		OnLocalize() override;

private:
	bool		Is(std::initializer_list<CardName> inKinds) const	{ return std::find(inKinds.begin(), inKinds.end(), mCurrentCardData._Name) != inKinds.end(); }
	const GameItem* Item() const;									// of the catalogue, or none; so the next
	const VirtualGood* Good() const;
	const CardColorData* ColorsOf(Rarity inRarity) const;

	Rarity		GetRarityWIthAssetId(const std::string& inAssetName) const;
	void		SetProgress(std::optional<float> inValue, const std::string& inText);
	void		SetPurchaseButton();
	void		ShowPrice(int inPrice, Currencies inCurrency);
	void		OfferBag(bool inIsOfUse);
	void		ShowContents(const Rewards& inBag);
	void		ShowCount(int inCount);
	void		ShowInfo(bool inShow);
	void		ShowUpgradeGlow(bool inCanUpgrade);
	void		ShowAbility(const Ref<TDWidget>& inIcon, const std::string& inItem);
	void		ResizeBackground(float inUnits);
	void		BeginStats();
	Routine		ScaleAfterAnimation();
	void		ApplyOffer(const std::optional<TDSpecialOffer>& inOffer, const Ref<TDWidget>& inBadge, const char* inSign, bool inCoversCount);
	void		HandleOnDealPrice(const std::string& inCardId, int inNewAmount);

	void		BecomeNoAdsCard();
	void		OnAdsPurchased(bool inShowAds);
	void		OnPlayerDataChanged();
	void		ShowMessage(const std::string& inMessage, const std::string& inTitle = {});
	void		OnPopupPanelDisabled(GuiPanel& inPopup);
	void		OnWatchAds(const GSAds::AdsData& inReward, bool inIsHardCurrency, bool inHasErrors);

	CardData mCurrentCardData{CardName::None};
	std::optional<TDSpecialOffer> _TDSpecialOffer;
	std::string mCardId;
	bool _isInfoShown = false;
	bool mIsHardCurrency = false;									// gives gems
	bool mIsDeal = false, mIsNoAds = false, mIsFree = false;
	int mTotalItemPurchased = 0;
	float actualCardPrice = 0.0f;
	std::vector<int> mBackgroundHeights;							// as the template has them
};
