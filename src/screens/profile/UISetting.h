#pragma once

#include "economy/purchases/PurchaseSignals.h"
#include "ui/messages/GameSignals.h"
#include "ui/messages/PopupPanel.h"
#include "ui/panels/GuiPanel.h"

class Label;

/// Sound, music, vibration, language, and ways to reach us.
class UISetting : public GuiPanel
{
public:
	static void	Initialize();										// shows it; loads it the first time

	DESCRIBE(UISetting, BASE(GuiPanel), mSound, mMusic, mVibration, mVibrationBtn, mNotificationsBtn, mLblVersion, mCrossPromoContainer, mRestorePurchaseBtn,
		TAG(InjectSignal, mSigRestorePurchases), TAG(InjectSignal, mSigPurchaseRestored), TAG(InjectSignal, mSigShowGenericPopup),
		TAG(InjectSignal, mSigShowPlumvaneMoreGames), TAG(InjectSignal, mSigLanguageSelectionClosed), METHOD(OnCloseBtnClicked), METHOD(OnSoundBtnClicked),
		METHOD(OnMusicBtnClicked), METHOD(OnVibrationBtnClicked), METHOD(OnLanguageBtnClicked), METHOD(OnNotificationsBtnClicked),
		METHOD(OnTermsBtnClicked), METHOD(OnCreditsBtnClicked), METHOD(OnContactBtnClicked), METHOD(OnClickRestorePurchase))

protected:
	void		OnShown() override;
	void		OnHidden() override;
	void		Destroyed() override;

private:
	void		OnCloseBtnClicked()									{ Hide(true); }
	void		OnSoundBtnClicked();
	void		OnMusicBtnClicked();
	void		OnVibrationBtnClicked();
	void		OnLanguageBtnClicked();
	void		OnNotificationsBtnClicked();
	void		OnTermsBtnClicked();
	void		OnCreditsBtnClicked();
	void		OnContactBtnClicked();
	void		OnClickRestorePurchase()							{ mSigRestorePurchases->Dispatch(); }
	void		OnPurchaseRestored(bool inRestored);
	void		OnLanguageSelectionClosed()							{ CrossPromoContainer(true); }
	void		CrossPromoContainer(bool inEnable);					// other games of the publisher, unless they are switched off

	Ref<SceneObject> mSound, mMusic, mVibration;					// seen while each is on
	Ref<SceneObject> mVibrationBtn;									// a computer can't
	Ref<SceneObject> mNotificationsBtn;								// where there is something to be told of
	Ref<Label> mLblVersion;
	Ref<SceneObject> mCrossPromoContainer, mRestorePurchaseBtn;		// any may be absent
	int mOpenCount = 0;

	Ref<SigRestorePurchases> mSigRestorePurchases;
	Ref<SigPurchaseRestored> mSigPurchaseRestored;
	Ref<SigShowGenericPopup> mSigShowGenericPopup;
	Ref<SigShowPlumvaneMoreGames> mSigShowPlumvaneMoreGames;
	Ref<SigLanguageSelectionClosed> mSigLanguageSelectionClosed;
};
