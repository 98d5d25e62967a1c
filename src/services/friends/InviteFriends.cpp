#include "services/friends/InviteFriends.h"

#include "framework/core/ObjectUtilities.h"
#include "framework/device/GameDataConfig.h"
#include "platform/core/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Names.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/TextInput.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/Toggle.h"
#include "platform/ui/UiPanel.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "services/friends/UIProfilePictureBase.h"

#include <algorithm>

REGISTER(InviteFriendItem)
REGISTER(InviteFriends)

// A row --------------------------------------------------------------------------------------------------------------

void InviteFriendItem::Init(const FacebookManager::User* inUser, bool inIsChecked, Ref<Toggle> inSelectAll, const Callback<const FacebookManager::User&, bool>& inOnChecked)
{
	if (inSelectAll)
		mSelectAllCheckbox = inSelectAll;
	if (inOnChecked)
	{
		OnChecked.Clear();
		OnChecked.Add(inOnChecked);
	}
	CheckBox->pValue(inIsChecked);
	pObject().pActive(inUser != nullptr);
	if (!inUser)
		return;
	mFacebookUser = *inUser;
	friendName->pText(Names::AsWritten(inUser->FirstName));
	if (friendPicture)
		friendPicture->PictureURL(inUser->UrlToPicture);
}

void InviteFriendItem::Reset()
{
	if (mSelectAllCheckbox)
		CheckBox->pValue(mSelectAllCheckbox->pValue());
	if (const Ref<TextureWidget> picture = friendPicture ? friendPicture->Get<TextureWidget>() : Ref<TextureWidget>())
		picture->pTexture({});
}

void InviteFriendItem::OnItemChecked(bool inIsChecked)				{ OnChecked(mFacebookUser, inIsChecked); }

// The list -----------------------------------------------------------------------------------------------------------

void InviteFriends::Started()
{
	InviteAllBtn->mClicks.Add(*this, &InviteFriends::OnClickInviteAll);
	SelectAllBtn->OnChange.Add(*this, [this](Toggle&) { OnClickSelectAll(); });
	if (_Search)
		_Search->OnChange.Add(*this, [this](TextInput&) { OnSearchTextChange(); });
	if (FacebookManager::pIsLoggedIn())
		OnFBLogin(true);
	Update();
}

void InviteFriends::Update()
{
	NoInviteesMessage->pObject().pActive(FacebookManager::Instance().InvitableFriends().empty());
	InviteAllBtn->pEnabled(!mSelectedFriends.empty());
}

void InviteFriends::OnFBLogin(bool inStatus)
{
	if (inStatus)
		ShowFriends();
}

void InviteFriends::ShowFriends()
{
	for (const FacebookManager::User& user : FacebookManager::Instance().InvitableFriends())
	{
		const Ref<InviteFriendItem> row = Utilities::Instantiate<InviteFriendItem>(InviteTemplate, user.ID, GiftsGrid->pObject());
		row->pObject().pActive(true);
		row->Init(&user, SelectAllBtn->pValue(), SelectAllBtn);
		row->pCheckBox()->OnChange.Add(*this, &InviteFriends::OnFriendSelectStateChange);
		mAllFriends.push_back(row);
	}
	GiftsGrid->LayOutNow();
	if (_ScrollView)
		_ScrollView->ResetPosition();
}

void InviteFriends::OnSearchTextChange()
{
	const std::string wanted = ToLower(Trim(_Search->pText()));
	const auto has = [&](const std::string& inName) { return ToLower(inName).find(wanted) != std::string::npos; };
	for (const Ref<InviteFriendItem>& row : mAllFriends)
		row->pObject().pActive(has(row->pUser().FirstName) || has(row->pUser().LastName));
	GiftsGrid->LayOutNow();
	if (_ScrollView)
		_ScrollView->ResetPosition();
}

// Choosing -----------------------------------------------------------------------------------------------------------

void InviteFriends::Select(Ref<InviteFriendItem> inRow, bool inSelected)
{
	std::erase(mSelectedFriends, inRow);
	if (inSelected)
		mSelectedFriends.push_back(inRow);
}

void InviteFriends::OnClickSelectAll()
{
	for (const Ref<InviteFriendItem>& row : mAllFriends)
	{
		row->pCheckBox()->pValue(SelectAllBtn->pValue());
		Select(row, SelectAllBtn->pValue());
	}
	Update();
}

void InviteFriends::OnFriendSelectStateChange(Toggle& inToggle)
{
	if (const Ref<InviteFriendItem> row = inToggle.Above<InviteFriendItem>())
		Select(row, inToggle.pValue());
	Update();
}

// Inviting -----------------------------------------------------------------------------------------------------------

int InviteFriends::Reward(int inInvited)
{
	return std::min(inInvited * GameDataConfig::GetInt("InviteFriendReward", 100), GameDataConfig::GetInt("InviteFriendMaxReward", 250));
}

void InviteFriends::OnClickInviteAll()
{
	std::vector<FacebookManager::User> friends;
	for (const Ref<InviteFriendItem>& row : mSelectedFriends)
		friends.push_back(row->pUser());
	FacebookManager& network = FacebookManager::Instance();
	network.OnInviteFriend.AddOnce(*this, &InviteFriends::OnInviteFriendsEvent);
	network.InviteFriends(friends);
}

void InviteFriends::OnInviteFriendsEvent(bool inSuccess, int inCount)
{
	constexpr float cLayoutDelay = 0.25f;
	FacebookManager& network = FacebookManager::Instance();
	network.OnInviteFriend.Remove(*this, &InviteFriends::OnInviteFriendsEvent);
	if (!inSuccess)
		return;
	PlayerIOManager::UserData().AddCurrency(CurrencyType::SoftCurrency, Reward(inCount));
	for (const Ref<InviteFriendItem>& row : std::exchange(mSelectedFriends, {}))
	{
		std::erase_if(network.InvitableFriends(), [&](const FacebookManager::User& user) { return user.ID == row->pUser().ID; });
		std::erase(mAllFriends, row);
		row->pObject().DestroyNow();
	}
	Update();
	CallLater(cLayoutDelay, {*this, [this] { GiftsGrid->LayOutNow(); }});
}

void InviteFriends::OnHidden()
{
	if (isShown)
		pObject().Destroy();
}
