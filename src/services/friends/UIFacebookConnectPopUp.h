#pragma once

#include "framework/assets/ResourceTypes.h"
#include "ui/messages/GameSignals.h"
#include "ui/panels/GuiPanel.h"

/// Offers the players of certain levels to connect to the social network.
class UIFacebookConnectPopUp : public GuiPanel
{
public:
	static void		ShowPopup(Callback<bool> inCallback);			// told whether the login went well
	static void		Initialize(int inLevel);						// shows it when that level is one of them
	static bool		CanShow(int inLevel);

	void			OnFacebookConnect();
	void			OnNotNow()										{ Hide(true); }

	DESCRIBE(UIFacebookConnectPopUp, BASE(GuiPanel), TAG(InjectSignal, mSigShowGenericPopup), METHOD(OnFacebookConnect), METHOD(OnNotNow))

private:
	static void		Open();
	void			OnFBLogin(bool inSuccess);

	Ref<SigShowGenericPopup> mSigShowGenericPopup;
};
