#pragma once

#include "framework/core/BaseBehaviour.h"
#include "services/friends/FacebookManager.h"

class Grid;
class Label;
class Sprite;
class TextureWidget;

/// One friend who doesn't play the game yet, with a button that invites him.
class UiInvitableFriendItem : public BaseBehaviour
{
public:
	void	Init(std::optional<FacebookManager::User> inFbUser, Ref<Grid> inFriendsPanel, int inId);		// without a user a gap
	void	SetContainerState(bool inStatus);
	void	OnClickInvite();
	void	Reset();

	Event<>	OnInviteComplete;

	DESCRIBE(UiInvitableFriendItem, BASE(BaseBehaviour), friendName, friendPicture, _Flag, _InviteBtn, _Container, _GapWidget, METHOD(OnClickInvite))

private:
	void	ShowButton(bool inShow);
	void	OnInviteFriend(bool inSuccess, int inCount);

	Ref<Label> friendName;
	Ref<TextureWidget> friendPicture;
	Ref<Sprite> _Flag;
	Ref<SceneObject> _InviteBtn, _Container, _GapWidget;
	std::optional<FacebookManager::User> mFacebookUser;
};
