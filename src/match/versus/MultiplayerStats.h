#pragma once

#include "framework/assets/ResourceTypes.h"

class Texture;

/// What an avatar wears: ids of articles.
struct MultiplayerUserData
{
	std::string _SkinId, _HairId, _ShirtId, _ShortsId, _SocksId, _ShoesId;
	DESCRIBE(MultiplayerUserData, _SkinId, _HairId, _ShirtId, _ShortsId, _SocksId, _ShoesId)
};

/// How a player presents himself to his opponents.
class MultiplayerStats : public Tracked
{
public:
	MultiplayerStats() = default;
	MultiplayerStats(std::string_view inJson, AssetOf<Texture> inDefaultProfileIcon);

	/// Fetches the picture; the default shows when there is no address, and when it can't be had.
	void SetProfileIcon(const std::string& inURL, AssetOf<Texture> inDefaultProfileIcon);
	const AssetOf<Texture>& GetProfileIcon() const					{ return mProfileIcon; }

	std::string _PlayerId, _PlayerName;
	std::string _IconUrl;
	std::string _Country;											// its flag icon
	int _TotalMatchesPlayed = 0, _TotalMatchesWon = 0, _TotalMatchesTied = 0;
	int _WinningStreak = 0;
	int _CurrentLevel = 0;
	int _Crowns = 0;
	MultiplayerUserData _UserCustomization;
	OrderedMap<std::string, std::vector<int>> _PrevMatchesScores;

	DESCRIBE(MultiplayerStats, _PlayerId, _PlayerName, _IconUrl, _Country, _TotalMatchesPlayed, _TotalMatchesWon, _TotalMatchesTied, _WinningStreak, _CurrentLevel,
		_Crowns, _UserCustomization, _PrevMatchesScores)

private:
	AssetOf<Texture> mProfileIcon;
};
