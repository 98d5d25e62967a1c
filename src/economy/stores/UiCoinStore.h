#pragma once

#include "economy/stores/UIIAPBase.h"
#include "services/adverts/AdLogic.h"

class TDWidget;

/// Coins or lives of the level mode: a pack for money, and a smaller one for watching a video. Lives by video are for those who
/// have none left; each kind of video rests for a while when it was used up.
class UiCoinStore : public UIIAPBase
{
public:
	/// Opens it over the current screen; loads it the first time. Empty-handed players find a video here in any case.
	static void		Open(bool inLivePack);

	/// Ids of the items that are sold for money and for a video.
	void			InitStore(const std::string& inPurchaseItemId, const std::string& inVideoAdItem, bool inIsLivePack);
	void			OnAdWatchClicked();
	void			OnPurchaseComplete(bool inSuccessful) override;

	DESCRIBE(UiCoinStore, BASE(UIIAPBase), adButton, adRewardAmount, nextAdIn, AdBtnDisabledState, AdBtnJustDisabledState, AdBtnEnabledState, _ItemIcon,
		_VideoAdItemIcon, _IAPRewardQuantity, _Title, _PurchaseGroup, TAG(InjectSignal, mSigSendCustomEventPlumvane), METHOD(OnAdWatchClicked))

protected:
	void			OnShown() override;
	void			Frame() override;

private:
	int64_t&		ResetTimer() const;								// when videos come back, in seconds of the universal time; 0: they are there
	void			OnClaimReward(AdState inState);
	void			RestIfUsedUp();
	void			ShowLives();									// that the player has
	void			UnlockAdButton();
	void			UpdateAdButton();

	Ref<Button> adButton;
	Ref<Label> adRewardAmount, nextAdIn;
	Ref<SceneObject> AdBtnDisabledState;							// videos rest
	Ref<SceneObject> AdBtnJustDisabledState;						// the player still has lives
	Ref<SceneObject> AdBtnEnabledState;
	Ref<TDWidget> _ItemIcon, _VideoAdItemIcon;
	Ref<Label> _IAPRewardQuantity, _Title;
	Ref<SceneObject> _PurchaseGroup;								// what is sold for money; hidden where nothing can be bought

	std::optional<MarketItemData> mMarketItem, videoAdMarketItem;
	bool isLivePack = false;
	Ref<SigSendCustomEventPlumvane> mSigSendCustomEventPlumvane;
};
