#pragma once

#include "ui/panels/GuiPanel.h"

/// Offers to connect the game to the social network, for a reward.
class FacebookConnectPanel : public GuiPanel
{
public:
	/// Nothing while one is on show, or once the player is logged in. Without a network on this device the answer is no.
	static void		Show(const Callback<>& inYes, const Callback<>& inNo);
	static bool		pIsShown();

	void			OnFacebookPressed();
	void			OnClose();

	Event<>			OnConnectToFacebookYes, OnConnectToFacebookNo;

	DESCRIBE(FacebookConnectPanel, BASE(GuiPanel), FacebookButton, BagTexture, METHOD(OnFacebookPressed), METHOD(OnClose))

protected:
	void			Created() override;
	void			Started() override;
	void			OnAnimOutComplete() override;

private:
	using GuiPanel::Show;
	void			OnFBLogin(bool inSuccess);
	void			OnOutTweenDone();

	Ref<SceneObject> FacebookButton;
	Ref<SceneObject> BagTexture;									// the reward
};
