#include "ui/messages/PopupPanel.h"

#include "framework/log/TDDebug.h"
#include "platform/core/Time.h"
#include "platform/ui/Button.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextInput.h"
#include "ui/panels/ScreenParts.h"

REGISTER(PopupPanel)

static constexpr double cReadingTime = 0.3;							// seconds in which nobody has read anything yet

namespace
{
	/// A text of the table; its authors write ";" for the comma, which separates the table's columns.
	std::string MessageOf(const std::string& inKey)
	{
		std::string text = Localization::Text(inKey);
		std::ranges::replace(text, ';', ',');
		return text;
	}

	std::string TextOf(const std::string& inText, const std::string& inStandard, bool inLocalize)
	{
		if (inText.empty())
			return Localization::Text(inStandard);
		return inLocalize ? Localization::Text(inText) : inText;
	}

	bool HasButton(const PopupData& inData)							{ return inData.showOk || inData.showCancel || inData._ShowClose; }

	/// Whether a button does anything but close the box.
	bool IsAwaited(const PopupData& inData)
	{
		return (inData.showOk && inData.onOkayClicked) || (inData.showCancel && inData.onCancelClicked) || (inData._ShowClose && inData.OnCloseClicked);
	}

	/// A question of a screen that is gone.
	bool IsOutdated(const PopupData& inData)						{ return inData.showCancel && (inData.onOkayClicked.pExpired() || inData.onCancelClicked.pExpired()); }
}

void PopupPanel::Created()
{
	GuiPanel::Created();
	if (const Ref<Button> collect = btnCollect ? btnCollect->Get<Button>() : Ref<Button>())
		collect->mClicks.Add(*this, &PopupPanel::OkayPanel);
}

void PopupPanel::ShowMoreGames(bool inShow)
{
	if (mSigShowPlumvaneMoreGames)
		mSigShowPlumvaneMoreGames->Dispatch(inShow);
}

void PopupPanel::ShowPanel(const std::string& inMessage, const std::string& inOkayText, Callback<> inOnOkayClicked, const std::string& inCancelText,
	Callback<> inOnCancelClicked, bool inShowCancel, bool inUseInput, bool inShowOk, Callback<> inOnCloseClicked, bool inClose, const std::string& inTitle)
{
	TDDebug::Log("Showing Popup");
	_popupData = {};
	_popupData.title = inTitle;
	_popupData.message = inMessage;
	_popupData.okayText = inOkayText;
	_popupData.onOkayClicked = std::move(inOnOkayClicked);
	_popupData.cancelText = inCancelText;
	_popupData.onCancelClicked = std::move(inOnCancelClicked);
	_popupData.showCancel = inShowCancel;
	_popupData.useInput = inUseInput;
	_popupData.showOk = inShowOk;
	_popupData.OnCloseClicked = std::move(inOnCloseClicked);
	_popupData._ShowClose = inClose;
	_showPopup = true;
	ShowMoreGames(false);
}

void PopupPanel::ShowPanel(const std::string& inMessage, bool inShowCancel)
{
	ShowPanel(inMessage, defaultOkayText, {}, defaultCancelText, {}, inShowCancel, false, true);
}

void PopupPanel::ShowPanel(const std::string& inMessage, Callback<> inOnOkayClicked, bool inShowCancel)
{
	ShowPanel(inMessage, defaultOkayText, std::move(inOnOkayClicked), defaultCancelText, {}, inShowCancel, false, true);
}

void PopupPanel::ShowPanel(const std::string& inMessage, const std::string& inOkayText, bool inShowCancel)
{
	ShowPanel(inMessage, inOkayText, {}, defaultCancelText, {}, inShowCancel, false, true);
}

void PopupPanel::ShowPanel(const std::string& inMessage, const std::string& inOkayText, Callback<> inOnOkayClicked, bool inShowCancel)
{
	ShowPanel(inMessage, inOkayText, std::move(inOnOkayClicked), defaultCancelText, {}, inShowCancel, false, true);
}

void PopupPanel::ShowPanel(const std::string& inMessage, Callback<> inOnOkayClicked, Callback<> inOnCancelClicked)
{
	ShowPanel(inMessage, defaultOkayText, std::move(inOnOkayClicked), defaultCancelText, std::move(inOnCancelClicked), true, false, true);
}

void PopupPanel::ShowPanel(const std::string& inMessage, const std::string& inOkayText, Callback<> inOnOkayClicked, Callback<> inOnCancelClicked,
	const std::string& inCancelText)
{
	ShowPanel(inMessage, inOkayText, std::move(inOnOkayClicked), inCancelText, std::move(inOnCancelClicked), true, false, true);
}

void PopupPanel::ShowInfoPanel(const std::string& inMessage)
{
	ShowPanel(inMessage, defaultOkayText, {}, defaultCancelText, {}, false, false, false);
}

void PopupPanel::CheckForPopup()
{
	if (std::exchange(_showPopup, false))
		ShowInTurn({_popupData});
	std::erase_if(mWaiting, [](const Notice& n) { return IsOutdated(n.mData); });
	if (isShown || mWaiting.empty())
		return;
	const Notice next = std::move(mWaiting.front());
	mWaiting.erase(mWaiting.begin());
	ShowNow(next);
}

void PopupPanel::ShowPanel(const PopupData& inData, bool inLocalize)	{ ShowInTurn({inData, inLocalize}); }

void PopupPanel::ShowPopupWithCollectButton(const PopupData& inData, bool inLocalize)
{
	Notice notice{inData, inLocalize, true};
	notice.mData.showOk = true;										// the button answers for it
	notice.mData.showCancel = notice.mData._ShowClose = false;
	ShowInTurn(std::move(notice));
}

void PopupPanel::ShowInTurn(Notice inNotice)
{
	if (!isShown || mIsAnswered || !IsAwaited(mOnShow.mData))
		ShowNow(inNotice);
	else if (HasButton(inNotice.mData) && inNotice != mOnShow && std::ranges::find(mWaiting, inNotice) == mWaiting.end())
		mWaiting.push_back(std::move(inNotice));
}

void PopupPanel::ShowNow(const Notice& inNotice)
{
	const auto& [data, isLocalized, isCollected] = inNotice;
	if (pObject().pActive())
		Hide(isCollected);
	mOnShow = inNotice;
	mIsAnswered = false;
	mHearsFrom = Time::pReal() + cReadingTime;
	TDDebug::Log("Showing Popup");

	ShowPart(_Head, !data.title.empty());
	WriteText(_Title, isLocalized && !data.title.empty() ? Localization::Text(data.title) : data.title);
	const std::string message = data.message.empty() ? defaultMessage : isLocalized ? MessageOf(data.message) : data.message;
	WriteText(lblInfo, data.useInput ? std::string() : message);
	if (data.useInput)
		WriteText(lblInput, data.message.empty() ? std::string() : MessageOf(data.message));
	if (input)
	{
		input->pObject().pActive(data.useInput);
		input->pText({});
	}
	ShowPart(rewardSprite, !data.rewardSprite.empty());
	if (rewardSprite && !data.rewardSprite.empty())
		rewardSprite->pName(data.rewardSprite);
	ShowPart(lblRewardAmount, !data.rewardAmount.empty());
	WriteText(lblRewardAmount, data.rewardAmount);

	for (const auto& [event, callback] : {std::pair{&OnOkayClicked, &data.onOkayClicked}, {&OnCancelClicked, &data.onCancelClicked}, {&OnCloseClicked, &data.OnCloseClicked}})
	{
		event->Clear();
		event->Add(*callback);
	}
	WriteText(lblOkayText, TextOf(data.okayText, defaultOkayText, isLocalized));
	WriteText(lblCancleText, TextOf(data.cancelText, defaultCancelText, true));
	WriteText(lblCollectText, TextOf(data.collectText, "collect", isLocalized));
	ShowPart(btnOkay, data.showOk && !isCollected);
	ShowPart(btnCollect, isCollected);
	ShowPart(btnCancel, data.showCancel);
	ShowPart(_CloseBtn, data._ShowClose);
	Paint(btnOkay, data.isLeaving ? ButtonLook::Ends : ButtonLook::GoesOn);
	Paint(btnCancel, data.isLeaving ? ButtonLook::GoesOn : ButtonLook::GoesAside);
	if (const Ref<SceneObject> place = data.showCancel ? posOkayDouble : posOkaySingle; place && btnOkay)
		btnOkay->pTransform().pLocalPosition(place->pTransform().pLocalPosition());
	if (const Ref<SceneObject> back = isCollected ? btnCollect : data.showCancel ? btnCancel : data.showOk ? btnOkay : Ref<SceneObject>())
		_BackButton = back->Get<Button>();
	Show(true);
}

bool PopupPanel::pWantsAnswer() const								{ return _showPopup || !mWaiting.empty() || (isShown && HasButton(mOnShow.mData)); }
bool PopupPanel::HearsTouches() const								{ return GuiPanel::HearsTouches() && Time::pReal() >= mHearsFrom; }

void PopupPanel::ShowPopupOnlyText(const PopupData& inData)
{
	mOnShow = {};
	ShowPart(_Head, !inData.title.empty());
	WriteText(_Title, Localization::Text(inData.title));
	WriteText(lblInfo, Localization::Text(inData.message));
	for (const Ref<SceneObject>& button : {btnOkay, btnCancel, btnCollect, _CloseBtn})
		ShowPart(button, false);
	ShowPart(rewardSprite, false);
	ShowPart(lblRewardAmount, false);
	ShowPart(input, false);
	Show(true);
}

void PopupPanel::SetPopupText(const std::string& inText)
{
	WriteText(lblInfo, MessageOf(inText));
}

void PopupPanel::HidePanel(bool inAnimate)
{
	Hide(inAnimate);
	OnOkayClicked.Clear();
	OnCancelClicked.Clear();
	OnCloseClicked.Clear();
	ShowMoreGames(true);
}

void PopupPanel::Answer(const Event<>& inEvent)
{
	mIsAnswered = true;
	inEvent();
	if (mIsAnswered)												// else the box shows the next message already
		HidePanel(true);
}

void PopupPanel::OnShown()
{
	GuiPanel::OnShown();
	ShowMoreGames(false);
}
