#include "modes/league/UiLeaderboardPlayerTemplate.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/util/TextExtensions.h"
#include "platform/render/Texture.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Names.h"
#include "platform/ui/TextureWidget.h"
#include "ui/messages/PlayerCardButton.h"

REGISTER(UiLeaderboardPlayerTemplate)
REGISTER(UILeaderBoardTabGroup)

static constexpr Color cPlainRow{0.9f, 1.0f, 1.0f, 1.0f};

void UiLeaderboardPlayerTemplate::Fill(const std::string& inName, const std::string& inRank, const std::string& inTrophies, bool inInvites)
{
	_PlayerName->pText(Names::AsWritten(inName));
	_PlayerRank->pText(inRank);
	_PlayerTrophies->pText(inTrophies);
	if (_PlayerTrophiesAddition)
		_PlayerTrophiesAddition->pObject().pActive(false);
	if (_InviteButton)
		_InviteButton->pActive(inInvites);
}

void UiLeaderboardPlayerTemplate::ShowCardOf(const std::string& inBot)
{
	if (_Card)
		_Card->SetPlayer(inBot);
}

void UiLeaderboardPlayerTemplate::SetupTemplate(Color inBgSpriteColor, const std::string& inPlayerFlagCode, const std::string& inPlayerLeagueRank, const std::string& inPlayerTrophies)
{
	Fill(Localization::Text("you"), inPlayerLeagueRank, inPlayerTrophies);
	ShowCardOf("");
	_BgSprite->pColor(inBgSpriteColor);
	ShowFlag(inPlayerFlagCode);
}

void UiLeaderboardPlayerTemplate::SetupTemplate(const LeagueBotData& inBot)
{
	Fill(inBot._BotName, std::to_string(inBot._BotRank), Korvath::ToUSNumber(inBot._BotTrophies));
	ShowCardOf(inBot._BotName);
	_BgSprite->pColor({});
	ShowFlag(inBot._BotFlagCode);
}

void UiLeaderboardPlayerTemplate::SetupFacebookTemplate(const std::string& inRank, const std::string& inTrophies)
{
	const std::string name = AccountManager::GetUserDisplayName();
	Fill(name.empty() ? Localization::Text("you") : name, inRank, inTrophies);
	ShowPhoto(AccountManager::GetUserPhotoUrl());
}

void UiLeaderboardPlayerTemplate::SetupFriendsTemplate(const LeaderboardUserScore& inFriend, int inRank)
{
	Fill(inFriend.userName, std::to_string(inRank), Korvath::ToUSNumber(inFriend.score));
	ShowPhoto(inFriend.photoUrl);
}

void UiLeaderboardPlayerTemplate::SetupFakeFacebookProfile()
{
	Fill("", "", "", true);
}

void UiLeaderboardPlayerTemplate::UpdateTrophiesAdded(int inAdded, float inTime)
{
	if (!_PlayerTrophiesAddition)
		return;
	_PlayerTrophiesAddition->pText("+" + std::to_string(inAdded));
	_PlayerTrophiesAddition->pObject().pActive(true);
	mHideAddition.Stop();
	mHideAddition = CallLater(inTime, {*this, [this] { _PlayerTrophiesAddition->pObject().pActive(false); }});
}

void UiLeaderboardPlayerTemplate::ShowRank(int inRank)				{ _PlayerRank->pText(std::to_string(inRank)); }
void UiLeaderboardPlayerTemplate::ResetColor()						{ _BgSprite->pColor(cPlainRow); }

// Pictures -----------------------------------------------------------------------------------------------------------

/// The row may have changed to somebody else before the answer.
void UiLeaderboardPlayerTemplate::ShowFlag(const std::string& inCode)
{
	mPicture = inCode.empty() ? std::string() : "flagicons/" + inCode;
	_PlayerFlagTexture->pTexture({});
	if (mPicture.empty())
		return;
	ResourceManager::Load(mPicture, {*this, [this](ResourceEvent inEvent, const std::string& inPath, const Asset& inFlag) {
		if (inEvent == ResourceEvent::ERROR)
			TDDebug::LogException("Couldn't load texture for " + inPath);
		else if (inEvent == ResourceEvent::COMPLETE && inPath == mPicture)
			_PlayerFlagTexture->pTexture(inFlag);
	}});
}

void UiLeaderboardPlayerTemplate::ShowPhoto(const std::string& inAddress)
{
	mPicture = inAddress;
	_PlayerFlagTexture->pTexture({});
	if (!inAddress.empty())
		ResourceManager::LoadURL(inAddress, CallbackTo<&UiLeaderboardPlayerTemplate::HandleUserPicReceived>(*this));
}

void UiLeaderboardPlayerTemplate::HandleUserPicReceived(ResourceEvent inEvent, const std::string& inAddress, const Asset& inPicture)
{
	if (inEvent == ResourceEvent::ERROR)
		TDDebug::LogError("Couldn't load user facebook picture from URL  " + inAddress + " !");
	else if (inEvent == ResourceEvent::COMPLETE && inAddress == mPicture)
		_PlayerFlagTexture->pTexture(inPicture);
}

void UILeaderBoardTabGroup::Show(bool inActive)
{
	containerContainer->pActive(inActive);
	activeState->pActive(inActive);
	inActiveState->pActive(!inActive);
}
