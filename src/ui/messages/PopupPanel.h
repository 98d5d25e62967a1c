#pragma once

#include "framework/ioc/Signal.h"
#include "ui/messages/PopupData.h"
#include "ui/panels/GuiPanel.h"

class Button;
class Label;
class Sprite;
class TextInput;

/// Shows (true) or hides (false) the publisher's button with other games.
class SigShowPlumvaneMoreGames : public Signal<bool> { };

/// The game's one message box: `GuiManager::Instance().popupPanel->ShowPanel("no_net_desc", CallbackTo<&Store::Retry>(*this), true)`.
///
/// The short forms take keys and show the message in the next frame; of several in one frame the last one wins.
/// A message takes the place of the one on show, unless somebody waits for the player's answer to that: then it waits, too.
/// A callback runs before the box hides, and may ask for the next message.
class PopupPanel : public GuiPanel
{
public:
	using GuiPanel::Show;

	// In the next frame.
	void			ShowPanel(const std::string& inMessage, const std::string& inOkayText, Callback<> inOnOkayClicked, const std::string& inCancelText,
						Callback<> inOnCancelClicked, bool inShowCancel, bool inUseInput, bool inShowOk, Callback<> inOnCloseClicked = {},
						bool inClose = false, const std::string& inTitle = {});
	void			ShowPanel(const std::string& inMessage, bool inShowCancel);
	void			ShowPanel(const std::string& inMessage, Callback<> inOnOkayClicked, bool inShowCancel);
	void			ShowPanel(const std::string& inMessage, const std::string& inOkayText, bool inShowCancel);
	void			ShowPanel(const std::string& inMessage, const std::string& inOkayText, Callback<> inOnOkayClicked, bool inShowCancel);
	void			ShowPanel(const std::string& inMessage, Callback<> inOnOkayClicked, Callback<> inOnCancelClicked);
	void			ShowPanel(const std::string& inMessage, const std::string& inOkayText, Callback<> inOnOkayClicked, Callback<> inOnCancelClicked,
						const std::string& inCancelText);
	void			ShowInfoPanel(const std::string& inMessage);	// without buttons: only code takes it away

	// At once.
	void			ShowPanel(const PopupData& inData, bool inLocalize);
	void			ShowPopupWithCollectButton(const PopupData& inData, bool inLocalize);
	void			ShowPopupOnlyText(const PopupData& inData);
	void			SetPopupText(const std::string& inText);		// a key

	void			CheckForPopup();								// each frame, by the hub
	void			HidePanel(bool inAnimate);
	bool			pWantsAnswer() const;							// there is something to press, now or next

	// By the buttons.
	void			OkayPanel()										{ Answer(OnOkayClicked); }
	void			CancelPanel()									{ Answer(OnCancelClicked); }
	void			ClosePanel()									{ Answer(OnCloseClicked); }

	Event<>			OnOkayClicked, OnCancelClicked, OnCloseClicked;

	Ref<Label> _Title, lblInfo, lblOkayText, lblCancleText, lblCollectText, lblRewardAmount, lblInput;
	Ref<SceneObject> _Head;											// with the title; there is none without one
	Ref<SceneObject> btnOkay, btnCancel, btnCollect, _CloseBtn;
	Ref<SceneObject> posOkaySingle, posOkayDouble;					// where the okay button stands, alone and beside cancel
	Ref<Sprite> rewardSprite, _OkaySprite, _CancelSprite;
	Ref<Button> _OkayButtonUI, _CancelButtonUI;
	Ref<TextInput> input;
	std::string _SubState;
	std::string defaultMessage = "default_popup_txt", defaultOkayText = "ok", defaultCancelText = "cancel";

	DESCRIBE(PopupPanel, BASE(GuiPanel), _Title, lblInfo, lblOkayText, lblCancleText, lblCollectText, lblRewardAmount, lblInput, _Head, btnOkay, btnCancel, btnCollect,
		_CloseBtn, posOkaySingle, posOkayDouble, rewardSprite, _OkaySprite, _CancelSprite, _OkayButtonUI, _CancelButtonUI, input, _SubState, defaultMessage,
		defaultOkayText, defaultCancelText, TAG(InjectSignal, mSigShowPlumvaneMoreGames), METHOD(OkayPanel), METHOD(CancelPanel), METHOD(ClosePanel),
		METHOD(HidePanel))

protected:
	void			Created() override;
	void			OnShown() override;
	bool			HearsTouches() const override;					// not at first: the finger meant what was there before

private:
	struct Notice
	{
		PopupData mData;
		bool mIsLocalized = true, mIsCollected = false;				// with keys; with the collect button alone

		bool operator==(const Notice&) const = default;
	};

	void			ShowMoreGames(bool inShow);
	void			ShowInTurn(Notice inNotice);
	void			ShowNow(const Notice& inNotice);
	void			Answer(const Event<>& inEvent);

	Notice mOnShow;
	std::vector<Notice> mWaiting;
	bool mIsAnswered = false;
	double mHearsFrom = 0.0;										// real seconds
	PopupData _popupData;											// for the next frame
	bool _showPopup = false;
	Ref<SigShowPlumvaneMoreGames> mSigShowPlumvaneMoreGames;
};
