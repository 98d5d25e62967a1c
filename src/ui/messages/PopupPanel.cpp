#include "ui/messages/PopupPanel.h"

#include "framework/log/TDDebug.h"
#include "platform/ui/Button.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextInput.h"
#include "ui/panels/ScreenParts.h"

REGISTER(PopupPanel)

namespace
{
	/// A text of the table; its authors write ";" for the comma, which separates the table's columns.
	std::string Message(const std::string& inKey)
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
	if (!std::exchange(_showPopup, false))
		return;
	const PopupData data = _popupData;
	ShowPanel(data, true);
}

void PopupPanel::Fill(const PopupData& inData, bool inLocalize)
{
	++mMessage;
	ShowPart(_Head, !inData.title.empty());
	ShowPart(rewardSprite, !inData.rewardSprite.empty());
	ShowPart(lblRewardAmount, !inData.rewardAmount.empty());
	if (rewardSprite && !inData.rewardSprite.empty())
		rewardSprite->pName(inData.rewardSprite);
	WriteText(lblRewardAmount, inData.rewardAmount);
	TDDebug::Log("Showing Popup");
	WriteText(_Title, inLocalize && !inData.title.empty() ? Localization::Text(inData.title) : inData.title);
	OnOkayClicked.Clear();
	OnCancelClicked.Clear();
	OnCloseClicked.Clear();
	OnOkayClicked.Add(inData.onOkayClicked);
	OnCancelClicked.Add(inData.onCancelClicked);
	OnCloseClicked.Add(inData.OnCloseClicked);
	WriteText(lblInfo, inData.message.empty() ? defaultMessage : inLocalize ? Message(inData.message) : inData.message);
}

void PopupPanel::ShowPanel(const PopupData& inData, bool inLocalize)
{
	if (pObject().pActive())
		Hide(false);
	Fill(inData, inLocalize);
	WriteText(lblOkayText, TextOf(inData.okayText, defaultOkayText, inLocalize));
	WriteText(lblCancleText, TextOf(inData.cancelText, defaultCancelText, true));

	ShowPart(btnOkay, inData.showOk);
	ShowPart(btnCollect, false);
	ShowPart(btnCancel, inData.showCancel);
	ShowPart(_CloseBtn, inData._ShowClose);
	Paint(btnOkay, inData.isLeaving ? ButtonLook::Ends : ButtonLook::GoesOn);
	Paint(btnCancel, inData.isLeaving ? ButtonLook::GoesOn : ButtonLook::GoesAside);
	if (const Ref<SceneObject> place = inData.showCancel ? posOkayDouble : posOkaySingle; place && btnOkay)
		btnOkay->pTransform().pLocalPosition(place->pTransform().pLocalPosition());

	if (inData.useInput)
	{
		WriteText(lblInfo, {});
		WriteText(lblInput, inData.message.empty() ? std::string() : Message(inData.message));
	}
	const Ref<SceneObject> back = inData.showCancel && btnCancel ? btnCancel : inData.showOk && !inData.showCancel ? btnOkay : Ref<SceneObject>();
	if (back)
		_BackButton = back->Get<Button>();
	if (input)
		input->pObject().pActive(inData.useInput);
	Show(true);
}

void PopupPanel::ShowPopupWithCollectButton(const PopupData& inData, bool inLocalize)
{
	if (pObject().pActive())
		Hide(true);
	Fill(inData, inLocalize);
	WriteText(lblCollectText, TextOf(inData.collectText, "collect", inLocalize));
	ShowPart(btnOkay, false);
	ShowPart(btnCancel, false);
	ShowPart(_CloseBtn, false);
	ShowPart(btnCollect, true);
	if (btnCollect)
		_BackButton = btnCollect->Get<Button>();
	Show(true);
}

void PopupPanel::ShowPopupOnlyText(const PopupData& inData)
{
	WriteText(_Title, Localization::Text(inData.title));
	WriteText(lblInfo, Localization::Text(inData.message));
	ShowPart(btnCancel, false);
	ShowPart(_CloseBtn, false);
	ShowPart(btnOkay, false);
	Show(true);
}

void PopupPanel::SetPopupText(const std::string& inText)
{
	WriteText(lblInfo, Message(inText));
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
	const int answered = mMessage;
	inEvent();
	if (mMessage == answered)										// else the box shows the next message already
		HidePanel(true);
}

void PopupPanel::OnShown()
{
	GuiPanel::OnShown();
	ShowMoreGames(false);
}
