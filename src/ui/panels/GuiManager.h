#pragma once

#include "framework/core/Singleton.h"
#include "framework/device/ConnectivityMonitor.h"
#include "ui/messages/PopupPanel.h"
#include "ui/messages/UiTransitionPanel.h"

class Label;
class PurchaseConfirmationPanel;
class Tween;
class UiFadeInOutTransition;

/// The hub of all screens of a scene: what they stand under, the message box, and the panel that covers them while
/// something loads.
class GuiManager : public Singleton<GuiManager>
{
public:
	using TextPriority = UiTransitionPanel::TextPriority;

	/// Each `ShowTransitionPanel` needs its `HideTransitionPanel`. Without a hub or panel they do nothing.
	static void		ShowTransitionPanel(const std::string& inTextKey, TextPriority inPriority = TextPriority::Overridable);
	static void		HideTransitionPanel();
	static void		HideTransitionPanel(float inDelay);				// game seconds
	static bool		IsTransitionPanelActive();
	static bool		pProcessing();									// something loads: back is off

	void			ShowFadingTransition(bool inAnimateIn, Callback<> inCallback = {});

	/// Goes when the network is back or the player has read it, and then makes the call. The game waits meanwhile. Only the start
	/// shows a box with these buttons.
	void			ShowNoInternetPopUp(Callback<> inOkayClicked = {}, bool inShowOk = false, bool inShowBtns = false);
	void			HideNoInternetPopup();
	static void		AllowNoInternetPopUp(bool inState);
	void			OnInternetStatusChanged(ConnectivityMonitor::Status inStatus);
	void			ShowApiInturrupted();

	static void		ShowConnectedToFBMessage();
	void			OnCollectFBReward();

	void			ShowPurchaseConfirmation(const std::string& inItemName, int inCost, Callback<> inOkCallback, Callback<> inCancelCallback = {}, int inYOffset = 0);
	void			CancelPurchaseConfirmation();

	/// Shows a copy of the label below the object until its tween has ended.
	void			ShowFeedbackLabel(Ref<SceneObject> inParent, Ref<Label> inFeedbackLabel, const std::string& inText);
	static void		PlayTweenArray(const std::vector<Ref<Tween>>& inTweens);

	Ref<PopupPanel>	Popup() const									{ return popupPanel; }

	Ref<SceneObject> _Root;											// of all screens
	Ref<SceneObject> _StatePanels, _OverlayPanels;					// new screens go below these
	Ref<SceneObject> _iPhoneXScaler;								// if set, takes in screens on tall phones
	Ref<PopupPanel> popupPanel;
	Ref<UiTransitionPanel> _TransitionPanel;
	Ref<UiFadeInOutTransition> _FadeInOutTransition;
	Ref<PurchaseConfirmationPanel> purchaseConfirmationPanel;
	Ref<GuiPanel> _EffectsPanel, _VideoRewardPopupPanel, _BuyLivesPanel;
	float _TransitionDeay = 0.8f;									// seconds that callers wait before they hide a transition

	DESCRIBE(GuiManager, BASE(BaseBehaviour), _Root, _StatePanels, _OverlayPanels, _iPhoneXScaler, popupPanel, _TransitionPanel, _FadeInOutTransition,
		purchaseConfirmationPanel, _EffectsPanel, _VideoRewardPopupPanel, _BuyLivesPanel, _TransitionDeay, METHOD(CancelPurchaseConfirmation))

protected:
	void			Created() override;
	void			Frame() override;
	void			Destroyed() override;

private:
	void			TakeAwayNoInternet();

	int mTransitionCallRefCount = 0;
	bool mShowingNoInternetPopup = false;
	Callback<> mOnNoInternetLeft;
};
