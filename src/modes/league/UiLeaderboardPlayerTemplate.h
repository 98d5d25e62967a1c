#pragma once

#include "framework/assets/ResourceTypes.h"
#include "modes/league/LeagueData.h"
#include "services/accounts/AccountManager.h"

class Label;
class PlayerCardButton;
class TextureWidget;
class Widget;

/// A row of the league screen: a bot, the player, or a friend.
class UiLeaderboardPlayerTemplate : public BaseBehaviour
{
public:
	void SetupTemplate(Color inBgSpriteColor, const std::string& inPlayerFlagCode, const std::string& inPlayerLeagueRank, const std::string& inPlayerTrophies);	// the player
	void SetupTemplate(const LeagueBotData& inBot);
	void SetupFacebookTemplate(const std::string& inRank, const std::string& inTrophies);		// the player among friends
	void SetupFriendsTemplate(const LeaderboardUserScore& inFriend, int inRank);
	void SetupFakeFacebookProfile();								// a place for somebody who is still to be invited
	void UpdateTrophiesAdded(int inAdded, float inTime);			// shown so many seconds
	void ShowRank(int inRank);										// while the player climbs
	void ResetColor();
	void HandleUserPicReceived(ResourceEvent inEvent, const std::string& inAddress, const Asset& inPicture);

	DESCRIBE(UiLeaderboardPlayerTemplate, BASE(BaseBehaviour), _BgSprite, _PlayerName, _PlayerRank, _PlayerTrophies, _PlayerTrophiesAddition, _PlayerFlagTexture,
		_InviteButton, _Card)

private:
	void Fill(const std::string& inName, const std::string& inRank, const std::string& inTrophies, bool inInvites = false);
	void ShowCardOf(const std::string& inBot);
	void ShowFlag(const std::string& inCode);
	void ShowPhoto(const std::string& inAddress);

	Ref<Widget> _BgSprite;
	Ref<Label> _PlayerName, _PlayerRank, _PlayerTrophies, _PlayerTrophiesAddition;
	Ref<TextureWidget> _PlayerFlagTexture;							// or a photo
	Ref<SceneObject> _InviteButton;
	Ref<PlayerCardButton> _Card;									// of a bot

	std::string mPicture;											// that was asked for last
	CallHandle mHideAddition;
};

/// A tab of the league screen, and what it opens.
class UILeaderBoardTabGroup : public BaseBehaviour
{
public:
	void Show(bool inActive);

	DESCRIBE(UILeaderBoardTabGroup, BASE(BaseBehaviour), containerContainer, activeState, inActiveState)

private:
	Ref<SceneObject> containerContainer, activeState, inActiveState;
};
