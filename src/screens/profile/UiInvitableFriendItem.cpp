#include "screens/profile/UiInvitableFriendItem.h"

#include "framework/assets/ResourceManager.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Names.h"
#include "platform/ui/TextureWidget.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UiInvitableFriendItem)

void UiInvitableFriendItem::Init(std::optional<FacebookManager::User> inFbUser, Ref<Grid>, int inId)
{
	pObject().pName(std::to_string(inId));
	SetContainerState(inFbUser.has_value());
	mFacebookUser = std::move(inFbUser);
	if (!mFacebookUser)
		return;
	friendName->pText(Names::AsWritten(mFacebookUser->FirstName));
	ResourceManager::LoadURL(mFacebookUser->UrlToPicture, {*this, [this](ResourceEvent inEvent, const std::string&, const Asset& inPicture) {
		if (inEvent == ResourceEvent::COMPLETE && inPicture && inPicture.As<Texture>())
			friendPicture->pTexture(inPicture);
	}});
	ShowButton(true);
}

void UiInvitableFriendItem::SetContainerState(bool inStatus)
{
	ShowPart(_Container, inStatus);
	ShowPart(_GapWidget, !inStatus);
}

void UiInvitableFriendItem::ShowButton(bool inShow)
{
	if (!_InviteBtn)
		return;
	_InviteBtn->pActive(inShow);
	Vec3 place = _InviteBtn->pTransform().pLocalPosition();
	place.y = 0.0f;
	_InviteBtn->pTransform().pLocalPosition(place);
}

void UiInvitableFriendItem::OnClickInvite()
{
	if (!mFacebookUser)
		return;
	FacebookManager::Instance().OnInviteFriend.AddOnce(*this, &UiInvitableFriendItem::OnInviteFriend);
	FacebookManager::Instance().InviteFriends({*mFacebookUser});
}

void UiInvitableFriendItem::OnInviteFriend(bool inSuccess, int)
{
	FacebookManager& network = FacebookManager::Instance();
	network.OnInviteFriend.Remove(*this, &UiInvitableFriendItem::OnInviteFriend);
	PopupData message;
	message.title = Localization::Text("fb_invite_sent_title");
	message.message = Localization::Text(inSuccess ? "invite_friends_success" : "invite_friends_failed");
	message.okayText = Localization::Text("ok");
	message.showOk = true;
	if (const Ref<PopupPanel> popup = GuiManager::Instance().popupPanel)
		popup->ShowPanel(message, false);
	if (!inSuccess || !mFacebookUser)
		return;
	std::erase_if(network.InvitableFriends(), [&](const FacebookManager::User& u) { return u.ID == mFacebookUser->ID; });
	OnInviteComplete();
}

void UiInvitableFriendItem::Reset()
{
	friendPicture->pTexture({});
	mFacebookUser.reset();
	SetContainerState(false);
	ShowButton(false);
}
