#pragma once

#include "services/friends/FacebookManager.h"

class Label;

/// The button that connects the game to the social network, with what the player gets for it. Gone once he is connected.
class FacebookConnectButtonHandler : public Component
{
public:
	void	OnFBLoginClick();

	DESCRIBE(FacebookConnectButtonHandler, mFacebookConnectBtn, mRewardLabel, METHOD(OnFBLoginClick))

protected:
	void	Enabled() override										{ UpdateFacebookButtonState(); }
	void	Started() override;

private:
	void	UpdateFacebookButtonState();
	void	LoginResult(bool inResult);
	void	OnFBUserDataFetched(std::optional<FacebookManager::User> inUser);
	void	OnUserDataChanged(bool inSuccess);

	Ref<SceneObject> mFacebookConnectBtn;
	Ref<Label> mRewardLabel;
};
