#include "check_content/Checks.h"

#include "check_content/Table.h"
#include "platform/core/Text.h"
#include "platform/render/Mesh.h"
#include "platform/ui/Font.h"

#include <fmt/format.h>

#include <set>

namespace
{
	// Without them the game logs an error at each use.
	constexpr const char* cCommonKeys[] = {"GameFactCount", "MotivationFactCount", "FirstRewardItem", "frequency", "max_interstitials_per_day", "max_interstitials_per_session",
										   "max_survey_per_day", "lose_pvp_matches_to_show_interstitials", "win_pvp_matches_to_show_interstitials", "video_reward_hc_per_day",
										   "video_reward_mystery_per_day", "video_reward_sc_per_day", "rotatingDealsRefresh", "interstitial_status", "show_ads_on_lose", "show_ads_on_win"};
}

void CheckTables(const SourceTree& inSources, Faults& outFaults)
{
	Table common(inSources, "offline/common.json", outFaults);
	for (const char* key : cCommonKeys)
		common.Part(*common, key);
	for (size_t i = 0; i < (*common).Size(); ++i)
		if (const Source& id = common.Part((*common)[i], "_id"); id.pText() != (*common).Key(i))
			common.Fail((*common)[i], fmt::format("\"{}\" has the _id \"{}\"", (*common).Key(i), id.pText()));

	Table texts(inSources, "offline/localization.json", outFaults);
	for (const auto& [count, start] : {std::pair("GameFactCount", "GameFact"), std::pair("MotivationFactCount", "motifact")})
		if (const Source* row = (*common).Find(count))
			for (int i = 1; i <= std::atoi(common.Part(*row, "attribute").pText().c_str()); ++i)
				if (!(*texts).Find(start + std::to_string(i)))
					common.Fail(*row, fmt::format("there is no text \"{}{}\"", start, i));

	Table board(inSources, "leaderboard.json", outFaults);
	const Source& leagues = board.Part(*board, "leaderBoardLeagueDatas");
	for (size_t i = 0; i < leagues.Size(); ++i)
	{
		if (board.Part(leagues[i], "botsCount").pNumber() != 100.0)
			board.Fail(leagues[i], "botsCount must be 100: the ranking has so many places");
		if (board.Part(leagues[i], "leagueId").pNumber() != static_cast<double>(i + 1))
			board.Fail(leagues[i], fmt::format("leagueId must be {}: ids follow each other", i + 1));
	}
	const Source& rules = board.Part(*board, "leaderboardTophiesRules");
	for (size_t i = 1; i < rules.Size(); ++i)
		if (board.Part(rules[i], "timeTaken").pNumber() <= board.Part(rules[i - 1], "timeTaken").pNumber())
			board.Fail(rules[i], "timeTaken must rise from rule to rule");

	Table flags(inSources, "flags.json", outFaults);
	const Source& codes = flags.Part(*flags, "arrayValues");
	for (size_t i = 0; i < codes.Size(); ++i)
		if (!inSources.Find("flagicons/" + codes[i].pText()))
			flags.Fail(codes[i], fmt::format("there is no picture \"flagicons/{}\"", codes[i].pText()));

	Table people(inSources, "bot_names.json", outFaults);
	const Source &names = people.Part(*people, "arrayValues"), &women = people.Part(*people, "women");
	std::set<std::string> known;
	for (size_t i = 0; i < names.Size(); ++i)
		known.insert(names[i].pText());
	for (size_t i = 0; i < women.Size(); ++i)
		if (!known.contains(women[i].pText()))
			people.Fail(women[i], fmt::format("nobody is called \"{}\"", women[i].pText()));

	Table portraits(inSources, "portraits.json", outFaults);
	const Table articles(inSources, "offline/gameItems.json", outFaults);
	for (size_t i = 0; i < (*portraits).Size(); ++i)
	{
		const Source& portrait = (*portraits)[i];
		if (const Source& picture = portraits.Part(portrait, "picture"); !inSources.Find("avatars/" + picture.pText()))
			portraits.Fail(picture, fmt::format("there is no picture \"avatars/{}\"", picture.pText()));
		if (const Source& hair = portraits.Part(portrait, "hair"); !(*articles).Find(hair.pText()))
			portraits.Fail(hair, fmt::format("there is no article \"{}\"", hair.pText()));
	}

	Table quality(inSources, "quality_setting.json", outFaults);
	const Source& tiers = quality.Part(*quality, "QualityConfigs");
	bool hasMid = false;
	for (size_t i = 0; i < tiers.Size(); ++i)
		hasMid |= quality.Part(tiers[i], "Tag").pText() == "Mid";
	if (!hasMid && tiers.Size() > 0)
		quality.Fail(tiers, "expected a tier with the tag \"Mid\"");
}

void CheckCatalogue(const SourceTree& inSources, Faults& outFaults)
{
	static constexpr const char* cTypes[] = {"Ball", "HalfSleeve", "Shorts", "Socks", "Shoes", "Hair", "SkinType", "Face"};
	Table items(inSources, "offline/gameItems.json", outFaults), faces(inSources, "offline/faceItems.json", outFaults);
	std::set<std::string> types;
	for (size_t i = 0; i < (*items).Size(); ++i)
	{
		const Source& item = (*items)[i];
		const std::string& id = (*items).Key(i);
		const std::string& type = items.Part(item, "type").pText();
		types.insert(type);
		if (items.Part(item, "_id").pText() != id)
			items.Fail(item, fmt::format("\"{}\" has another _id", id));
		if (type == "SkinType" && !(*faces).Find("face" + id.substr(4)))
			items.Fail(item, fmt::format("the skin \"{}\" has no face \"face{}\"", id, id.substr(4)));
		if (type == "Ball" && items.Part(item, "levels").Size() == 0)
			items.Fail(item, fmt::format("the ball \"{}\" needs a level", id));
	}
	for (const char* type : cTypes)
		if ((*items).Size() > 0 && !types.contains(type))
			items.Fail(*items, fmt::format("there is no article of the type {}", type));

	std::set<std::string> sold;
	for (const auto& [name, list, itsName] : {std::tuple("strikoradata/BallData", "_Balls", "_GameItemId"), std::tuple("strikoradata/CostumeData", "_Costumes", "_CostumeName")})
	{
		Table wardrobe(inSources, name, outFaults);
		const Source& entries = wardrobe.Part(*wardrobe, list);
		const auto expectArticle = [&](const Source& inId) {
			if (!(*items).Find(inId.pText()))
				wardrobe.Fail(inId, fmt::format("there is no article \"{}\"", inId.pText()));
		};
		for (size_t i = 0; i < entries.Size(); ++i)
		{
			sold.insert(wardrobe.Part(entries[i], itsName).pText());
			for (size_t part = 0; part < entries[i].Size(); ++part)
				if (entries[i].Key(part).ends_with("GameItemId"))
					expectArticle(entries[i][part]);
		}
		if (const Source* skins = (*wardrobe).Find("_Skins"))
			for (size_t i = 0; i < skins->Size(); ++i)
				expectArticle((*skins)[i]);
	}
	const auto expectSold = [&](const char* inTable, const char* inField) {
		Table table(inSources, inTable, outFaults);
		const Source& field = table.Part(*table, inField);
		const Source& name = field.pKind() == Source::Kind::Map ? table.Part(field, "attribute") : field;
		if (name.pKind() != Source::Kind::None && !sold.contains(name.pText()))
			table.Fail(name, fmt::format("the wardrobe has no \"{}\"", name.pText()));
	};
	expectSold("strikoradata/BallData", "_DefaultBallName");
	expectSold("strikoradata/CostumeData", "_DefaultCostumeName");
	expectSold("offline/common.json", "FirstRewardItem");

	const Asset asset = Assets::Find("figures/head_mesh", AssetKind::Mesh);
	const Mesh* head = asset ? asset.As<Mesh>() : nullptr;
	for (size_t i = 0; i < (*faces).Size(); ++i)
	{
		if (!(*items).Find((*faces).Key(i)))
			faces.Fail((*faces)[i], fmt::format("the face \"{}\" is no article", (*faces).Key(i)));
		const Source& shapes = faces.Part((*faces)[i], "blendCombinations");
		for (size_t shape = 0; shape < shapes.Size(); ++shape)
			if (const std::string& name = faces.Part(shapes[shape], "name").pText(); head && head->BlendShapeIndex(name) < 0 && head->BlendShapeIndex("Head_Blendshaape." + name) < 0)
				faces.Fail(shapes[shape], fmt::format("the head has no shape \"{}\"", name));
	}
}

/// Labels of scenes and screens whose key no text has.
static void CheckLabels(const Source& inPart, const Source& inTexts, Faults& outFaults)
{
	const Source *kind = inPart.Find("class"), *key = inPart.Find("_Key");
	if (kind && kind->pText() == "LocalizedLabel" && key && !inTexts.Find(key->pText()))
		outFaults.Add(fmt::format("{}:{}", key->pFile(), key->pLine()), fmt::format("there is no text \"{}\"", key->pText()));
	for (size_t i = 0; i < inPart.Size(); ++i)
		CheckLabels(inPart[i], inTexts, outFaults);
}

void CheckTexts(const SourceTree& inSources, Faults& outFaults)
{
	const Asset asset = Assets::Find("font", AssetKind::Font);
	const Font* font = asset ? asset.As<Font>() : nullptr;
	if (!font)
		return outFaults.Add("content/recipes/fonts.json", "expected a built-in typeface \"font\"");
	const Table texts(inSources, "offline/localization.json", outFaults);
	const auto expectName = [&](Table& ioTable, const Source& inKit) {
		if (!(*texts).Find("costume_" + inKit.pText()))
			ioTable.Fail(inKit, fmt::format("there is no text \"costume_{}\"", inKit.pText()));
	};
	for (const auto& [bundle, assets] : inSources.mBundles)
		for (const SourceFile& asset : assets)
			if (asset.mKind == AssetKind::Scene || asset.mKind == AssetKind::Template)
				CheckLabels(Source::Read(asset.mFile), *texts, outFaults);
	Table wardrobe(inSources, "strikoradata/CostumeData", outFaults), items(inSources, "offline/gameItems.json", outFaults);
	const Source& costumes = wardrobe.Part(*wardrobe, "_Costumes");
	for (size_t i = 0; i < costumes.Size(); ++i)
		expectName(wardrobe, wardrobe.Part(costumes[i], "_CostumeName"));
	for (size_t i = 0; i < (*items).Size(); ++i)
		if (const Source* kit = (*items)[i].Find("packId"))
			expectName(items, *kit);
	for (size_t i = 0; i < (*texts).Size(); ++i)
		if (const Source* values = (*texts)[i].Find("values"))
			for (size_t language = 0; language < values->Size(); ++language)
			{
				const std::string& text = (*values)[language].pText();
				for (size_t at = 0; at < text.size();)
				{
					const size_t start = at;
					if (const char32_t character = NextCharacter(text, at); character > ' ' && !font->Has(character))
						outFaults.Add("content/recipes/texts.txt", fmt::format("\"{}\" ({}) has the character {}, which the typeface lacks", (*texts).Key(i), values->Key(language), text.substr(start, at - start)));
				}
			}
}

/// Sounds that components ask for by name.
static void CheckSoundNames(const Source& inPart, const SourceTree& inSources, Faults& outFaults)
{
	for (const char* field : {"_PowerAudio", "_PowerKickAudio", "_InSFX", "_AudioClip", "_CollectSound", "audioID"})
		if (const Source* name = inPart.Find(field); name && !inSources.Find("sounds/" + name->pText()))
			outFaults.Add(fmt::format("{}:{}", name->pFile(), name->pLine()), fmt::format("there is no sound \"{}\"", name->pText()));
	for (size_t i = 0; i < inPart.Size(); ++i)
		CheckSoundNames(inPart[i], inSources, outFaults);
}

void CheckSounds(const SourceTree& inSources, Faults& outFaults)
{
	// Played by name at every shot or touch.
	std::vector<std::string> names{"SFX_Universal_Object_BallKick_PlayerOrOpponent_01", "SFX_Universal_Object_BallFlies_PlayerOrOpponent_01",
								   "SFX_Universal_Object_BallInGoal_PlayerScores_01", "SFX_Universal_Object_BallMiss_01", "Click_Small", "GUIDefaultClick", "Whistle", "GoldenballAsplode"};
	for (int i = 1; i <= 5; ++i)
		names.push_back(fmt::format("SFX_Universal_Object_Ball_BounceOnGrass_0{}", i));
	for (const std::string& name : names)
		if (const SourceFile* sound = inSources.Find("sounds/" + name); !sound || sound->mKind != AssetKind::Sound)
			outFaults.Add("content/recipes/sounds.json", fmt::format("expected a sound \"{}\"", name));
	for (const auto& [bundle, assets] : inSources.mBundles)
		for (const SourceFile& asset : assets)
			if (asset.mKind == AssetKind::Scene || asset.mKind == AssetKind::Template)
				CheckSoundNames(Source::Read(asset.mFile), inSources, outFaults);
}
