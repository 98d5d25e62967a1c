#pragma once

#include "match/versus/MultiplayerBotProfileData.h"
#include "platform/data/Asset.h"
#include "player/profile/PlayerData.h"

class MultiplayerData;
struct MultiplayerScoreCard;

/// Those whom the player meets in matches, in the league and in rankings. Nobody of them is really there: who somebody is follows
/// from his name alone, so he is the same wherever and whenever he is met. Only his matches against the player are stored, and
/// count on top.
namespace OtherPlayers
{
	/// A face of "portraits.json": a picture of the bundle "avatars", and what it shows, by the names of the assets.
	struct Portrait
	{
		std::string picture;
		std::string skin, hair, shirt;
		bool isWoman = false;

		DESCRIBE(Portrait, picture, skin, hair, shirt, isWoman)
	};

	/// Reads what they are made of. The callback comes at once when all of it is there, and also when something is missing.
	void		Load(Callback<> inThen);
	AssetOf<MultiplayerData> pSettings();							// none before

	PlayerData	CardOf(const std::string& inName);					// `lastUploadId` is the path of his picture
	Portrait	PortraitOf(const std::string& inName);
	MultiplayerBotDifficulty StrengthOf(const std::string& inName);
	std::string	CountryOf(const std::string& inName, const std::vector<std::string>& inCountries);

	/// Somebody of this strength who has come as far as the arena, counted from 0, or whoever is next to it. Empty when there is nobody.
	std::string	ChooseRival(MultiplayerBotDifficulty inStrength, int inArena);
	void		CountMatch(const std::string& inName, const MultiplayerScoreCard& inHis, const MultiplayerScoreCard& inPlayers, int inArena);
}
