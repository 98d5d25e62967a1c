#pragma once

#include "framework/assets/ResourceTypes.h"
#include "ui/messages/GameSignals.h"
#include "ui/panels/GuiPanel.h"

class Anim3D;
class Label;
class TDWidget;

/// Ways to more lives for the career: all of them for gold, without limit for money, one each day for a video.
class LivesRefillPanel : public GuiSingleton<LivesRefillPanel>
{
public:
	static void	ShowEnergyPanel();									// loads it
	static void	HideEnergyPanel();

	// Buttons
	void		OnRefillFullLiveClick();
	void		OnUnlimitedLivesClick()								{ BuyUnlimited(_UnlimitedHeartsProductId); }
	void		OnUnlimitedLivesIIClick()							{ BuyUnlimited(Get24HoursProductID()); }
	void		OnFreeLiveClick();
	void		OnAskFriendsClick();
	void		OnCloseButtonClick()								{ Hide(true); }
	void		OnBack();

	// News of the energy
	void		OnEnergyUpdate(int inCurrentLives, int inMaxLives);
	void		HandleUnlimitedEnergyCountdown(int64_t inCountdownTime);		// seconds
	void		HandleOnRefillingEnergy(int inNextLiveCountdown);				// seconds

	// Answers of the store
	void		HandleOnItemPurchaseStarted(const std::string& inProductId);
	void		OnItemPurchased(const std::string& inProductId);
	void		OnItemPurchaseCancel(const std::string& inProductId)	{ OnPurchaseFailed(inProductId); }
	void		OnPurchaseFailed(const std::string& inProductId);

	DESCRIBE(LivesRefillPanel, BASE(GuiPanel), _FullLivesLabel, _RefillingTimerLabel, _CurrentLivesLabel, _UnlimitedLivesLabel, _UnlimitedIILivesLabel, _FullLivesCostLabel,
		_UnlimitedLivesCostLabel, _UnlimitedLivesIICostLabel, _UnlimitedTimeIIReamining, _EnergyAvailable, _WatchAd, _WatchAdShiner, _UnlimitedBtnShiner,
		_UnlimitedIIBtnShiner, _UnlimitedSprite, _UnlimitedBuyBtn, _UnlimitedIIBuyBtn, _UnlimitedIIBuyBtnAnim, _FullLivesBtn, _StoreGroup, _UnlimitedHeartsProductId,
		_DefaultRefillingTimerTxt, _UnlimitedText, _CheckingStore, _PurchaseStart, _PurchaseSucessful, _PurchaseFailed,
		TAG(InjectSignal, mSigPurchase), METHOD(OnRefillFullLiveClick), METHOD(OnUnlimitedLivesClick), METHOD(OnUnlimitedLivesIIClick), METHOD(OnFreeLiveClick),
		METHOD(OnAskFriendsClick), METHOD(OnCloseButtonClick), METHOD(OnBack))

protected:
	void		Started() override;
	void		Frame() override;
	void		OnShown() override;

private:
	static std::string Get24HoursProductID();
	void		CheckVideoAdButtonStatus();
	void		BuyUnlimited(const std::string& inProductId);
	void		Say(const std::string& inMessage, bool inShowOk);
	int			FullRefillCost() const;								// hard currency
	void		OnTweenOutCompleteEvent();

	// Any of these may be absent.
	Ref<Label> _FullLivesLabel, _RefillingTimerLabel, _CurrentLivesLabel, _UnlimitedLivesLabel, _UnlimitedIILivesLabel, _FullLivesCostLabel, _UnlimitedLivesCostLabel,
		_UnlimitedLivesIICostLabel, _UnlimitedTimeIIReamining, _EnergyAvailable;
	Ref<TDWidget> _WatchAd, _FullLivesBtn, _UnlimitedBuyBtn, _UnlimitedIIBuyBtn;
	Ref<Widget> _WatchAdShiner, _UnlimitedBtnShiner, _UnlimitedIIBtnShiner, _UnlimitedSprite;
	Ref<Anim3D> _UnlimitedIIBuyBtnAnim;
	Ref<SceneObject> _StoreGroup;									// what is sold for money

	std::string _UnlimitedHeartsProductId = "hearts_unlimited";
	std::string _DefaultRefillingTimerTxt = "refillsIn", _UnlimitedText = "unlimited", _CheckingStore = "connecting", _PurchaseStart = "purchase_inprogress",
		_PurchaseSucessful = "purchase_success", _PurchaseFailed = "purchase_failed";
	Ref<SigPurchase> mSigPurchase;
};
