#pragma once

#include "framework/core/BaseBehaviour.h"
#include "player/levels/SwazzleData.h"
#include "player/reports/AdState.h"
#include "ui/messages/GameSignals.h"

class AnimationController;
class Button;
class Label;
class TextureWidget;

/// The tab that a card stands in.
class IInventoryRefreshable
{
public:
	virtual ~IInventoryRefreshable() = default;
	virtual void Refresh() = 0;										// all its cards
};

/// A ball or a costume: bought with coins or a video, then worn.
class UIBallGearCard : public BaseBehaviour
{
public:
	enum class CardType { Ball, Gear };

	struct Look
	{
		bool mIsUnlocked = false, mIsEquipped = false, mCanUnlockWithVideoAd = false;
	};
	void	Init(CardType inCardType, const std::string& inId, const std::string& inName /* key */, int inPrice, const Look& inLook, IInventoryRefreshable& inInventory);
	void	ShowPicture(const std::string& inPath);
	void	Refresh(const Look& inLook);
	void	SetCostume(const StrikoraCostumeData& inCostume)		{ mCostumeData = inCostume; }

	void	OnPurchaseBtnClicked();
	void	OnAdBtnClicked();
	void	OnEquipBtnClicked();

	std::string _Id;												// a ball's id or a costume's name
	Ref<SceneObject> _NotificationIcon;								// new to the player

	DESCRIBE(UIBallGearCard, BASE(BaseBehaviour), mLblCardName, mLblUnlockPrice, mTexCardIcon, mBtnPurchase, mBtnEquip, mBtnAd, mAnimator, _NotificationIcon,
		TAG(InjectSignal, mSigShowGenericPopup), TAG(InjectSignal, mSigShowNoNetworkMessage), TAG(InjectSignal, mSigSendCustomEventPlumvane),
		METHOD(OnPurchaseBtnClicked), METHOD(OnAdBtnClicked), METHOD(OnEquipBtnClicked))

private:
	void	OnClaimReward(AdState inState);
	void	Tell(const char* inOutcome, const char* inPurchaseType) const;

	CardType mCardType = CardType::Ball;
	Ref<Label> mLblCardName, mLblUnlockPrice;
	Ref<TextureWidget> mTexCardIcon;
	Ref<Button> mBtnPurchase, mBtnEquip, mBtnAd;
	Ref<AnimationController> mAnimator;								// shows which of the buttons is there
	Ref<SigShowGenericPopup> mSigShowGenericPopup;
	Ref<SigShowNoNetworkMessage> mSigShowNoNetworkMessage;
	Ref<SigSendCustomEventPlumvane> mSigSendCustomEventPlumvane;
	IInventoryRefreshable* mInventoryParent = nullptr;				// above it
	StrikoraCostumeData mCostumeData;
	std::string mPicture;											// its path
	int mCardPrice = 0;
};
