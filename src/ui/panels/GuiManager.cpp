#include "ui/panels/GuiManager.h"

#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "platform/animation/Tween.h"
#include "platform/data/Preferences.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "player/configuration/CommonData.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "ui/messages/Notices.h"
#include "ui/messages/PurchaseConfirmationPanel.h"
#include "ui/messages/UiFadeInOutTransition.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/messages/UiTransitionPanel.h"
#include "ui/panels/PauseManager.h"

REGISTER(GuiManager)

namespace
{
	constexpr const char* cStartScene = "Startup";
	constexpr const char* cNoInternet = "NO INTERNET CONNECTION!";

	struct Permission { bool mCanShowNoInternetPopup = true; };

	Ref<UiTransitionPanel> Transition()
	{
		return GuiManager::HasInstance() ? GuiManager::Instance()._TransitionPanel : Ref<UiTransitionPanel>();
	}
}

void GuiManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
	for (const Ref<GuiPanel>& panel : Scenes::All<GuiPanel>())
		panel->Init();
	if (popupPanel)
		popupPanel->Init();
}

void GuiManager::Frame()
{
	if (popupPanel)
		popupPanel->CheckForPopup();
}

void GuiManager::ShowTransitionPanel(const std::string& inTextKey, TextPriority inPriority)
{
	const Ref<UiTransitionPanel> panel = Transition();
	if (!panel)
		return;
	if (!panel->isShown)
		Instance().mTransitionCallRefCount = 0;						// a room that was left has hidden it, with all who waited there
	panel->ShowTransition(inTextKey, inPriority);
	++Instance().mTransitionCallRefCount;
}

void GuiManager::HideTransitionPanel()
{
	const Ref<UiTransitionPanel> panel = Transition();
	if (!panel)
		return;
	int& count = Instance().mTransitionCallRefCount;
	count = std::max(count - 1, 0);
	if (count == 0 && !panel->pTellsMore())							// the game waits until that has been read
		panel->Hide(true);
}

void GuiManager::HideTransitionPanel(float inDelay)
{
	if (Transition())
		Instance().CallLater(inDelay, Callback<>(Instance(), [] { HideTransitionPanel(); }));
}

bool GuiManager::IsTransitionPanelActive()
{
	const Ref<UiTransitionPanel> panel = Transition();
	return panel && panel->pObject().pActiveInTree();
}

bool GuiManager::pProcessing()
{
	const Ref<UiTransitionScreen> screen = UiTransitionScreen::Instance();
	return (IsTransitionPanelActive() && !Transition()->pTellsMore()) || (screen && screen->isShown);
}

void GuiManager::ShowFadingTransition(bool inAnimateIn, Callback<> inCallback)
{
	if (_FadeInOutTransition)
		_FadeInOutTransition->AnimateBackground(inAnimateIn, std::move(inCallback));
	else
		inCallback();												// who waits for the fade goes on without it
}

void GuiManager::AllowNoInternetPopUp(bool inState)
{
	State<Permission>().mCanShowNoInternetPopup = inState;
}

void GuiManager::ShowNoInternetPopUp(Callback<> inOkayClicked, bool inShowOk, bool inShowBtns)
{
	if (!State<Permission>().mCanShowNoInternetPopup)
		return;
	if (Scenes::pCurrent() != cStartScene)
	{
		if (!_TransitionPanel)
			return;
		mOnNoInternetLeft = std::move(inOkayClicked);
		_TransitionPanel->ShowTransition("dialog_photon_connection_retry_inprogress_message", TextPriority::Overridable, "no_internet",
			mOnNoInternetLeft ? "no_net_leave" : "no_net_desc");
		TDUI::SetExclusive(*_TransitionPanel);						// its button takes the back key
		if (std::exchange(mShowingNoInternetPopup, true))
			return;
		PauseManager::Pause();
		return ConnectivityMonitor::AddListener(CallbackTo<&GuiManager::OnInternetStatusChanged>(*this));
	}
	mShowingNoInternetPopup = true;
	PopupData data;
	data.showOk = inShowOk;
	data.title = cNoInternet;
	data.message = "Please check your network connection and try again! ";
	data.onOkayClicked = std::move(inOkayClicked);
	if (popupPanel)
		popupPanel->ShowPanel(data, inShowBtns);
}

void GuiManager::TakeAwayNoInternet()
{
	ConnectivityMonitor::RemoveListener(CallbackTo<&GuiManager::OnInternetStatusChanged>(*this));
	if (Scenes::pCurrent() != cStartScene)
	{
		if (_TransitionPanel)
			_TransitionPanel->Hide(true);
		if (mShowingNoInternetPopup)
			PauseManager::Unpause();
	}
	else if (popupPanel && mShowingNoInternetPopup && popupPanel->_Title && popupPanel->_Title->pText() == cNoInternet)
		popupPanel->Hide(true);										// a question that has taken its place stays
	mShowingNoInternetPopup = false;
	std::exchange(mOnNoInternetLeft, {})();
}

void GuiManager::HideNoInternetPopup()
{
	TakeAwayNoInternet();
}

void GuiManager::OnInternetStatusChanged(ConnectivityMonitor::Status inStatus)
{
	if (inStatus != ConnectivityMonitor::Status::Online || !ConnectivityMonitor::pIsInternetAvailable())
		return;														// it tells so already
	TDDebug::Log("GuiManager: Internet state changed " + EnumName(inStatus));
	TakeAwayNoInternet();
}

void GuiManager::Destroyed()
{
	ConnectivityMonitor::RemoveListener(CallbackTo<&GuiManager::OnInternetStatusChanged>(*this));
}

void GuiManager::ShowApiInturrupted()
{
	ShowNotice("ApiInterruptedMsg", "ApiInterrupted");
}

/// The first time it pays. Several screens hear of a login, and each of them tells.
void GuiManager::ShowConnectedToFBMessage()
{
	const Ref<PopupPanel> popup = HasInstance() ? Instance().popupPanel : Ref<PopupPanel>();
	if (!popup || (popup->isShown && popup->_Title && popup->_Title->pText() == Localization::Text("fb_connect")))
		return;
	PopupData data;
	data.message = "fb_conn_success";
	data.title = "fb_connect";
	data.showOk = true;
	auto& publicData = UserData::mPlayer().publicData;
	if (!publicData.contains("FB_Linked"))
	{
		publicData["FB_Linked"] = true;
		const int gems = CommonData::GetInt("fb_connect_reward", 25);
		PlayerIOManager::UserData().AddCurrency(CurrencyType::HardCurrency, gems);
		data.rewardSprite = "gem";
		data.rewardAmount = std::to_string(gems);
		data.okayText = "collect";
		data.onOkayClicked = CallbackTo<&GuiManager::OnCollectFBReward>(Instance());
	}
	popup->ShowPanel(data, true);
	Preferences::SetWhole("FB_Linked", 0);
}

void GuiManager::OnCollectFBReward()
{
	PlayerIOManager::UserData().UpdateCurrencyWithAnimation(1.0f);
}

void GuiManager::ShowPurchaseConfirmation(const std::string& inItemName, int inCost, Callback<> inOkCallback, Callback<> inCancelCallback, int inYOffset)
{
	if (purchaseConfirmationPanel)
		purchaseConfirmationPanel->ShowPanel(inItemName, inCost, std::move(inOkCallback), std::move(inCancelCallback), inYOffset);
}

void GuiManager::CancelPurchaseConfirmation()
{
	if (purchaseConfirmationPanel && purchaseConfirmationPanel->isShown)
		purchaseConfirmationPanel->Cancel();
}

void GuiManager::ShowFeedbackLabel(Ref<SceneObject> inParent, Ref<Label> inFeedbackLabel, const std::string& inText)
{
	if (!inParent || !inFeedbackLabel)
		return;
	SceneObject& copy = SceneObject::Copy(inFeedbackLabel->pObject(), inParent);
	copy.Get<Label>()->pText(inText);
	copy.pActive(true);
	const Ref<Tween> tween = copy.Get<Tween>();
	if (!tween)
		return copy.Destroy(1.0f);
	tween->OnFinishedOnce.Add(*tween, [&copy] {
		copy.pActive(false);
		copy.Destroy();
	});
}

void GuiManager::PlayTweenArray(const std::vector<Ref<Tween>>& inTweens)
{
	for (const Ref<Tween>& tween : inTweens)
		if (tween)
		{
			tween->ResetToBeginning();
			tween->pEnabled(true);
		}
}
