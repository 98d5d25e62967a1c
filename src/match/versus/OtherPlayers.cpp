#include "match/versus/OtherPlayers.h"

#include "avatar/articles/Hair.h"
#include "avatar/articles/Skin.h"
#include "avatar/figure/Mannequin.h"
#include "framework/assets/ResourceManager.h"
#include "framework/util/JsonExtensions.h"
#include "match/versus/ArenaStakes.h"
#include "match/versus/MultiplayerBot.h"
#include "match/versus/MultiplayerData.h"
#include "platform/core/Service.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/BallLevelHelper.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerCard.h"
#include "player/profile/UserData.h"

#include <algorithm>

using namespace OtherPlayers;

namespace
{
	constexpr int cStrengths = static_cast<int>(MultiplayerBotDifficulty::Godlike) + 1;
	constexpr int cKicks = 5;										// of each side in a match

	struct Sources
	{
		AssetOf<MultiplayerData> mSettings;
		std::vector<std::string> mNames, mWomen, mCountries;
		std::vector<Portrait> mPortraits;

		bool pIsComplete() const									{ return mSettings && !mNames.empty() && !mCountries.empty() && !mPortraits.empty(); }
	};

	/// What is drawn for somebody. Each has a chance of its own, so that one more country changes nobody's face.
	enum class Trait { Strength, Country, Portrait, Record, Ball };

	RandomGenerator ChanceOf(const std::string& inName, Trait inTrait)
	{
		uint64_t seed = static_cast<uint64_t>(inTrait) + 1;
		for (const char letter : inName)
			seed = seed * 257 + static_cast<unsigned char>(letter);
		return RandomGenerator(seed);
	}

	template <class T>
	T Pick(const std::vector<T>& inFrom, const std::string& inName, Trait inTrait)
	{
		return inFrom.empty() ? T() : inFrom[static_cast<size_t>(ChanceOf(inName, inTrait).Whole(0, static_cast<int>(inFrom.size())))];
	}

	MultiplayerBotProfileData RangesOf(MultiplayerBotDifficulty inStrength)
	{
		const MultiplayerData* settings = State<Sources>().mSettings.Get();
		if (!settings || settings->_Tier.empty())
			return {};
		const auto& profiles = settings->_Tier.front()._BotProfileData;
		const auto found = std::ranges::find(profiles, inStrength, &MultiplayerBotProfileData::_BotType);
		return found == profiles.end() ? MultiplayerBotProfileData() : *found;
	}

	/// The highest arena that so many medals open, counted from 1.
	int ArenaFor(int inMedals)
	{
		int highest = 1;
		for (const auto& [arena, medals] : GSConfiguration::mCatalog().pvpMedals)
			if (inMedals >= medals.promoteMedals)
				highest = std::max(highest, arena);
		return highest;
	}

	/// Matches, and what comes of them.
	void DrawRecord(PlayerData& outPlayer, MultiplayerBotDifficulty inStrength)
	{
		const MultiplayerBotProfileData ranges = RangesOf(inStrength);
		RandomGenerator chance = ChanceOf(outPlayer.displayName, Trait::Record);
		const int victories = chance.Whole(ranges._WinPercentageRange._Min, ranges._WinPercentageRange._Max);		// in a hundred matches
		const float patience = chance.Value();						// most people have played little
		outPlayer.totalMatches = static_cast<int>(Blend(static_cast<float>(ranges._MatchesPlayedRange._Min), static_cast<float>(ranges._MatchesPlayedRange._Max), patience * patience * patience));
		outPlayer.totalMatchesWon = outPlayer.totalMatches * victories / 100;
		outPlayer.totalShots = outPlayer.totalMatches * chance.Whole(cKicks, 2 * cKicks);		// in levels, too
		outPlayer.totalGoals = outPlayer.totalShots * (45 + victories / 2) / 100;
		outPlayer.totalGoalsBlocked = outPlayer.totalMatches * cKicks * chance.Whole(20, 40) / 100;

		int most = 0;												// medals that there are
		for (const auto& [arena, stakes] : GSConfiguration::mCatalog().pvpBettings)
			most += stakes.maxMedals;
		const int won = outPlayer.totalMatchesWon * ArenaStakes::MedalsFor(0, MultiplayerMatchResult::Won);
		outPlayer.medals = std::min(won, most) * chance.Whole(50, 100) / 100;
	}

	void DrawBall(PlayerData& outPlayer, MultiplayerBotDifficulty inStrength)
	{
		std::vector<const GameItem*> balls;							// the common ones first
		for (const auto& [id, item] : GSConfiguration::mCatalog().gameItems)
			if (item.type == GameItem::ItemType::Ball)
				balls.push_back(&item);
		if (balls.size() < 2)
			return;
		RandomGenerator chance = ChanceOf(outPlayer.displayName, Trait::Ball);
		const int strength = static_cast<int>(inStrength);
		outPlayer.totalBallsUnlocked = std::min(chance.Whole(strength + 2, 2 * strength + 4), static_cast<int>(balls.size()));
		const GameItem& favourite = *balls[static_cast<size_t>(chance.Whole(1, outPlayer.totalBallsUnlocked))];		// everybody has the first one
		const int first = BallLevelHelper::GetAdjustedBallLevelFromGameItemId(favourite._id, 1, true);		// rare ones begin higher
		const int level = std::min(std::max(chance.Whole(1, strength + 2), first), static_cast<int>(favourite.levels.size()));
		outPlayer.publicData[LocalPlayerData::FAVORITE_BALL_KEY] = favourite._id;
		outPlayer.publicData[LocalPlayerData::FAVORITE_BALL_LEVEL_KEY] = level;
		outPlayer.stats = PlayerCard::StatsOf(favourite._id, level);
	}

	/// By his face or his name: he may have chosen one of theirs.
	bool IsLikePlayer(const std::string& inName)
	{
		if (inName == SwazzleManager::Instance().userData.PlayerName)
			return true;
		const Ref<Hair> hair = Mannequin::Instance().hair();
		const Ref<Skin> skin = Mannequin::Instance().skin();
		const Portrait portrait = PortraitOf(inName);
		return hair && skin && hair->ID == portrait.hair && skin->maleAssetPath == "skin/" + portrait.skin + "_head";
	}
}

void OtherPlayers::Load(Callback<> inThen)
{
	if (State<Sources>().pIsComplete())
		return inThen();
	const auto missing = std::make_shared<int>(5);
	const auto take = [missing, inThen] {
		if (--*missing == 0)
			inThen();
	};
	ResourceManager::Load("configassets/MultiplayerData", ResourceCallback::Free([take](ResourceEvent inEvent, const std::string&, const Asset& inSettings) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		State<Sources>().mSettings = inSettings;
		take();
	}));
	ResourceManager::Load("portraits.json", ResourceCallback::Free([take](ResourceEvent inEvent, const std::string&, const Asset& inText) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		if (const TextAsset* text = inText ? inText.As<TextAsset>() : nullptr)
			State<Sources>().mPortraits = FromJson<std::vector<Portrait>>(text->mText).value_or(std::vector<Portrait>());
		take();
	}), ResourceType::Text);
	for (const auto& [file, list, place] : {std::tuple{"bot_names.json", "arrayValues", &Sources::mNames}, {"bot_names.json", "women", &Sources::mWomen}, {"flags.json", "arrayValues", &Sources::mCountries}})
		BotNames::ReadList(file, list, Callback<const std::vector<std::string>&>::Free([take, place](const std::vector<std::string>& inEntries) {
			State<Sources>().*place = inEntries;
			take();
		}));
}

AssetOf<MultiplayerData> OtherPlayers::pSettings()					{ return State<Sources>().mSettings; }

// Who they are -------------------------------------------------------------------------------------------------------

MultiplayerBotDifficulty OtherPlayers::StrengthOf(const std::string& inName)
{
	return static_cast<MultiplayerBotDifficulty>(ChanceOf(inName, Trait::Strength).Whole(0, cStrengths));
}

std::string OtherPlayers::CountryOf(const std::string& inName, const std::vector<std::string>& inCountries)
{
	return Pick(inCountries, inName, Trait::Country);
}

Portrait OtherPlayers::PortraitOf(const std::string& inName)
{
	const Sources& sources = State<Sources>();
	const bool isWoman = std::ranges::find(sources.mWomen, inName) != sources.mWomen.end();
	std::vector<Portrait> fitting = sources.mPortraits;
	std::erase_if(fitting, [&](const Portrait& p) { return p.isWoman != isWoman; });
	return Pick(fitting, inName, Trait::Portrait);
}

PlayerData OtherPlayers::CardOf(const std::string& inName)
{
	const Portrait portrait = PortraitOf(inName);
	PlayerData player;
	player.playerId = player.displayName = inName;
	player.countryCode = CountryOf(inName, State<Sources>().mCountries);
	player.lastUploadId = "avatars/" + portrait.picture;
	player.isMale = !portrait.isWoman;
	DrawRecord(player, StrengthOf(inName));
	DrawBall(player, StrengthOf(inName));
	player.arenaTier = ArenaFor(player.medals);

	const auto& known = UserData::pInstance()->MetPlayers;
	if (const auto found = known.find(inName); found != known.end())
	{
		const MetPlayer& met = found->second;
		player.totalMatches += met.matches;
		player.totalMatchesWon += met.won;
		player.totalShots += met.shots;
		player.totalGoals += met.goals;
		player.totalGoalsBlocked += met.blocked;
		player.medals = std::max(player.medals + met.medals, 0);
		player.arenaTier = std::max(player.arenaTier, ArenaFor(player.medals));
	}
	player.maxTierReached = player.arenaTier;
	player.level = PlayerCard::LevelFor(PlayerCard::ExperienceFor(player.totalGoals, player.totalMatchesWon)).value_or(1);
	return player;
}

// In matches ---------------------------------------------------------------------------------------------------------

std::string OtherPlayers::ChooseRival(MultiplayerBotDifficulty inStrength, int inArena)
{
	std::vector<std::string> nearest;
	std::tuple least{true, 0, 0, 0};
	for (const std::string& name : State<Sources>().mNames)
	{
		const int above = CardOf(name).arenaTier - 1 - inArena;
		const std::tuple distance{IsLikePlayer(name), std::abs(static_cast<int>(StrengthOf(name)) - static_cast<int>(inStrength)), std::max(-above, 0), std::max(above, 0)};
		if (nearest.empty() || distance < least)
		{
			nearest.clear();
			least = distance;
		}
		if (distance == least)
			nearest.push_back(name);
	}
	return nearest.empty() ? "" : Random::AnyOf(nearest);
}

void OtherPlayers::CountMatch(const std::string& inName, const MultiplayerScoreCard& inHis, const MultiplayerScoreCard& inPlayers, int inArena)
{
	using enum MultiplayerMatchResult;
	const MultiplayerMatchResult result = inPlayers._MatchStatus == Won ? Lost : inPlayers._MatchStatus == Lost ? Won : Tie;
	MetPlayer& met = UserData::pInstance()->MetPlayers[inName];
	++met.matches;
	met.won += result == Won;
	met.shots += inHis._AttemptedShots;
	met.goals += inHis._GoalsScored;
	met.blocked += inPlayers._AttemptedShots - inPlayers._GoalsScored;
	met.medals += std::max(ArenaStakes::MedalsFor(inArena, result), -CardOf(inName).medals);
}
