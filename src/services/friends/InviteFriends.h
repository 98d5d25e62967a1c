#pragma once

#include "services/friends/FacebookManager.h"
#include "ui/panels/GuiPanel.h"

class Button;
class Grid;
class Label;
class ScrollView;
class TextInput;
class Toggle;
class UIProfilePicture2D;

/// A friend who can be invited, with a box to tick.
class InviteFriendItem : public Component
{
public:
	void	Init(const FacebookManager::User* inUser, bool inIsChecked, Ref<Toggle> inSelectAll, const Callback<const FacebookManager::User&, bool>& inOnChecked = {});
	void	Reset();												// ticked as the list's own box
	void	OnItemChecked(bool inIsChecked);

	const FacebookManager::User& pUser() const						{ return mFacebookUser; }
	Ref<Toggle> pCheckBox() const									{ return CheckBox; }

	Event<const FacebookManager::User&, bool> OnChecked;

	DESCRIBE(InviteFriendItem, friendName, friendPicture, CheckBox)

private:
	Ref<Label> friendName;
	Ref<UIProfilePicture2D> friendPicture;
	Ref<Toggle> CheckBox, mSelectAllCheckbox;						// the latter may be absent
	FacebookManager::User mFacebookUser;
};

/// Friends to invite, with a search and a box for all of them. Coins are paid for each.
class InviteFriends : public GuiPanel
{
public:
	void	ShowFriends();
	void	OnClickInviteAll();										// all that are ticked
	void	OnClickSelectAll();
	void	OnSearchTextChange();
	void	OnSelectClose()											{ Hide(true); }
	void	OnSendGiftsClosed()										{ pObject().pActive(true); }

	static int Reward(int inInvited);								// coins

	DESCRIBE(InviteFriends, BASE(GuiPanel), InviteAllBtn, SelectAllBtn, GiftsGrid, InviteTemplate, NoInviteesMessage, _ScrollView, _Search, METHOD(OnClickInviteAll),
		METHOD(OnClickSelectAll), METHOD(OnSearchTextChange), METHOD(OnSelectClose), METHOD(OnSendGiftsClosed))

protected:
	void	Started() override;
	void	OnHidden() override;

private:
	void	OnFBLogin(bool inStatus);
	void	OnFriendSelectStateChange(Toggle& inToggle);
	void	Select(Ref<InviteFriendItem> inRow, bool inSelected);
	void	OnInviteFriendsEvent(bool inSuccess, int inCount);
	void	Update();												// what can be clicked and what is said

	Ref<Button> InviteAllBtn;
	Ref<Toggle> SelectAllBtn;
	Ref<Grid> GiftsGrid;
	Ref<SceneObject> InviteTemplate;
	Ref<Label> NoInviteesMessage;
	Ref<ScrollView> _ScrollView;
	Ref<TextInput> _Search;
	std::vector<Ref<InviteFriendItem>> mSelectedFriends, mAllFriends;
};
