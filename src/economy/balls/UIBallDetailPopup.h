#pragma once

#include "economy/balls/UICard.h"
#include "player/configuration/records/RotatingDeal.h"
#include "ui/panels/GuiPanel.h"

class Grid;
class Particles;

/// One ball in detail: statistics, cards and power, and a button that upgrades it, or buys a card of it from the day's deals.
///
/// Each `ShowUi` opens a new one. Who opens it says by `_CardType` what for.
class UIBallDetailPopup : public GuiPanel
{
public:
	/// A statistic: now, after the next upgrade, and at the ball's last level.
	struct StatRow
	{
		Ref<Label> _Value, _Updated;
		Ref<ProgressBar> _Current, _UpdatedProgress, _MaxStat, _MaxBase;

		DESCRIBE(StatRow, _Value, _Updated, _Current, _UpdatedProgress, _MaxStat, _MaxBase)
	};

	static UICard::CardName& _CardType();							// of the card that opens the next one
	static void	ShowUi(UICard& inCard, int inForBallLevel = 0);		// with the player's own cards and level
	static void	ShowUi(const std::string& inBallId, int inForBallLevel);		// of somebody else

	static Event<UICard&>& OnUpgradeClicked();						// done
	static Event<const std::string&, int>& OnDealPurchasedFromPopup();		// the ball, and what the next card costs
	static Event<>&	OnShowPopUp();
	static Event<>&	OnClosePopUp();

	static Rarity GetRarityWIthAssetId(const std::string& inId);
	void		OnClickUpgrade();
	void		OnClickEquip();
	void		OnClose();
	void		OnRematchStarted()									{ Hide(true); }
	void		HandlePurchaseResult(const GSPurchasing::PurchaseResponse& inResponse);
	bool		CanShowButtons(const std::string& inId) const;

	DESCRIBE(UIBallDetailPopup, BASE(GuiPanel), _BallTexture, _BallName, _Base, _BadgeSprite, _Glow, _CardColorData, _Curve, _Speed, _Accuracy, _ItemLevel, _BallProgressBar,
		_BallProgressText, _ProgressColor, _LevelProgress, xpContainer, xpLabel, _UpgradeButton, _PurchaseText, _ButtonDisable, _EquipButton, _ActualPriceBeforeDiscount,
		_ContainerExtraBall, containerUpgradeText, nextUpgradeField, _ContainerNextUpgrade, _UnlockDescriptionWidget, abilityType, _AbilityDescription, _AbilityUnlockWidget,
		_BallAbilitySprite, _Abilities, _Grid, METHOD(OnClickUpgrade), METHOD(OnClickEquip), METHOD(OnClose))

protected:
	void		OnShown() override;

private:
	static constexpr float mMaxStats = 100.0f;

	static void	Load(const std::function<void(UIBallDetailPopup&)>& inFill);
	void		GetballItemById(bool inIsForOtherPlayer, int inForBallLevel);
	void		SetBallPopupGenericDetail();
	void		SetBallPopupData();									// of a ball that the player owns
	void		SetBallDataForLevel(int inLevel);
	void		ShowStats(int inLevel);
	void		ShowIncreases(int inLevel, bool inCanUpgrade);
	void		ShowAbility(int inLevel);
	void		SetNextUpgradeInfo(float inAccuracy, float inSpeed, float inCurve);
	void		SetDealPurchaseValue();
	int			PriceOf(const RotatingDeal& inDeal) const;			// with the special offer, if there is one
	void		ShowReadyForUpgrade();
	void		HandlePanelHidden(GuiPanel&);

	void		Upgrade();
	void		OnCardUpgraded(const std::string& inItemId);
	Routine		Refresh();
	void		RecordUpgradeEvent() const;
	void		BuyDeal(const std::string& inSlotId, const RotatingDeal& inDeal);
	void		OnDealSuccessfullyPurchased(bool inIsDone, const std::string& inSlotId, int inNewAmount);

	Ref<TextureWidget> _BallTexture;
	Ref<Label> _BallName;
	Ref<Sprite> _Base, _BadgeSprite, _Glow;
	std::vector<UICard::CardColorData> _CardColorData;
	StatRow _Curve, _Speed, _Accuracy;
	Ref<Label> _ItemLevel, _BallProgressText, xpLabel, _PurchaseText, _ActualPriceBeforeDiscount, nextUpgradeField, abilityType, _AbilityDescription;
	Ref<ProgressBar> _BallProgressBar;
	Ref<Widget> _ProgressColor;										// of the cards, while they don't suffice
	Ref<SceneObject> _LevelProgress, xpContainer, _ButtonDisable, _EquipButton, containerUpgradeText, _ContainerNextUpgrade;
	Ref<TDWidget> _UpgradeButton, _ContainerExtraBall, _UnlockDescriptionWidget, _AbilityUnlockWidget;
	Ref<Sprite> _BallAbilitySprite;
	std::vector<Ref<Particles>> _Abilities;							// each named after its power
	Ref<Grid> _Grid;

	std::string mCardId;
	Ref<UICard> mCurrentCard;										// from which it was opened, or none
	UICard::CardName mCardType{};
	const GameItem* mBallItem = nullptr;							// of the catalogue
	int mReqCardValue = 0;											// cards for the next level
	int mUpgradeValue = 0;											// coins for it
	bool mIsItemUpgradable = false;
};

/// Marks balls that can be chosen in the editor.
class UIBallSelectEditor : public Component
{
	DESCRIBE(UIBallSelectEditor)
};
