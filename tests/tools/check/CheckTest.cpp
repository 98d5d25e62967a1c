#include "check_content/Checks.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

namespace fs = std::filesystem;

/// The real content with one fault planted into it must fail the check that is made for this fault, and name the file.
struct PlantedFault
{
	void (*mCheck)(const SourceTree&, Faults&);
	std::vector<const char*> mBundles;						// all that the check needs; the rest is left out
	const char* mAsset;										// or a loose file
	const char* mRight;
	const char* mWrong;
	const char* mFault;
};

static const PlantedFault cFaults[] = {
	{&CheckLoading, {"match"}, "match/Net", "\"AnimationController\"", "\"AnimatonController\"", "Net.object.json:5: .components[1].class: there is no component \"AnimatonController\""},
	{&CheckLoading, {"match"}, "match/Net", "\"_Trigger\"", "\"_Triger\"", "_Triger"},
	{&CheckLoading, {"match"}, "match/Net", "match/NetMoves", "match/netmoves", "there is no asset \"match/netmoves\""},
	{&CheckLoading, {"match"}, "match/Net", "./LeftGoalTrigger", "./LeftTrigger", "there is no CollisionAnnouncer at \"./LeftTrigger\""},
	{&CheckLoading, {"levelselection"}, "levelselection/Panel - Level Selection screen Scrollable", "\"OnBackClicked\"", "\"OnBackKlicked\"", "has no method \"OnBackKlicked\""},
	{&CheckLoading, {"match"}, "match/NetMoves", "\"Location != 0\"", "\"Place == 1\"", "Place"},
	{&CheckLoading, {"figures", "skin"}, "figures/Defender", "\"EASY\"", "\"EASIER\"", "EASIER"},
	{&CheckFigures, {"figures", "skin"}, "figures/Kicker", "\"Pants_Geo\"", "\"Pants\"", "Kicker.object.json:1: expected an object \"Pants_Geo\""},
	{&CheckFigures, {"figures", "skin"}, "figures/TouchBones", "CapsuleCollider", "SphereCollider", "must not have sphere colliders"},
	{&CheckAnimation, {"figures", "skin", "match"}, "figures/GoalkeeperMoves", "\"Bored\": \"bool\"", "\"Bored\": \"int\"", "the parameter \"Bored\" must be of the kind Bool"},
	{&CheckAnimation, {"figures", "skin", "match"}, "figures/GoalkeeperMoves", "\"Idle_SideStep_L\": {", "\"Idle_SideStep_Left\": {", "state \"Idle_SideStep_L\""},
	{&CheckAnimation, {"figures", "skin", "match"}, "figures/VolleyKick", "\"loop\": false", "\"loop\": true", "must not loop"},
	{&CheckGoal, {"match"}, "match/Goal", "\"_Size\": [4.68, 1.19, 0.49]", "\"_Size\": [5.68, 1.19, 0.49]", "overlap"},
	{&CheckGoal, {"match"}, "match/Goal", "\"_Size\": [4.68, 1.25, 0.49]", "\"_Size\": [4.68, 1.05, 0.49]", "the zones cover"},
	{&CheckGoal, {"match"}, "match/Goal", "[0.0, 7.0, 4.0]", "[0.0, 7.0, 0.5]", "\"MissBehind\" touches the zone"},
	{&CheckFreeKicks, {"freekicks"}, "freekicks/wall_left", "\"playerPosition\": [", "\"playerPosition\": [40", "from the goal; the camera shows it well"},
	{&CheckFreeKicks, {"freekicks"}, "freekicks/wall_left", "\"positionFixed\": true", "\"positionFixed\": false", "wall_left.data.json:3: must be true"},
	{&CheckFreeKicks, {"chapter1", "mainscene"}, "chapter1/l06a", "\"_DefenderDifficulty\": \"EASY\"", "\"_DefenderDifficulty\": \"EXTREAMLYHARD\"", "l06a.data.json:10: _ObstaclesPath in mainscene/Pitch has no CliffObstacles that is EXTREAMLYHARD"},
	{&CheckFreeKicks, {"chapter1"}, "chapter1/l17a", "\"R2_C3\"", "\"R2C3\"", "there is no plank \"R2C3\""},
	{&CheckFreeKicks, {"stage3"}, "stage3/pacers", "-9.9]", "-10.8]", "pacers.data.json:4: obstacles 0 and 1 run through each other"},
	{&CheckFreeKicks, {"chapter1"}, "chapter1/c2l5a", "\"_ApproachDelay\": -1", "\"_ApproachDelay\": 1", "c2l5a.data.json:9: obstacle 2 ends where another one stands already"},
	{&CheckFreeKicks, {"freekicks"}, "freekicks/fan", "1.48", "1.35", "fan.data.json:12: a fan of this size stands on the ground when its hub is 1.48 m high"},
	{&CheckFreeKicks, {"freekicks"}, "freekicks/power_ice", "\"FreezeBall\"", "\"IceBall\"", "power_ice.data.json:9: there is no power \"IceBall\""},
	{&CheckFreeKicks, {"multiplayer", "multiplayereasy"}, "multiplayer/MultiplayerScenarioData", "\"multiplayereasy\"", "\"multiplayereasi\"", "MultiplayerScenarioData.data.json:8: there is no bundle \"multiplayereasi\""},
	{&CheckLevels, {"chapter1"}, "chapter1/level2", "\"l02b\"", "\"l02d\"", "there is no free kick \"chapter1/l02d\""},
	{&CheckLevels, {"chapter1"}, "chapter1/level2", "\"_TargetNumber\": 3", "\"_TargetNumber\": 4", "_TargetNumber must be 3"},
	{&CheckLevels, {"chapter1"}, "chapter1/level5", "\"l05b\"", "\"l04b\"", "level5.data.json:6: the level asks for targets, but the free kick \"l04b\" has none"},
	{&CheckLevels, {"stage1"}, "stage1/quest02", "\"goals\": 3", "\"goals\": 99", "quest02.data.json:2: round 1 asks for more goals than it has shots"},
	{&CheckLevels, {"stage2", "street"}, "stage2/match07", "street/Street", "street/Stret", "match07.data.json:2: there is no stadium \"street/Stret\""},
	{&CheckLevels, {"stage2", "stagebackgrounds"}, "stage2/match09", "\"OverSea\"", "\"International\"", "match09.data.json:2: there is no picture \"stagebackgrounds/International\" for its result"},
	{&CheckLevels, {"chapter1"}, "offline/careerModeRewards.json", "\"levels\": [", "\"levels\": [{},", "careerModeRewards.json:2: 21 levels with stars, but chapter 1 has 20 levels"},
	{&CheckLevels, {"chapter1", "strikoradata"}, "strikoradata/LevelData", "\"y\": 20", "\"y\": 19", "19 is the last level with a stadium, but chapter 1 has 20 levels"},
	{&CheckLevels, {"strikoradata"}, "strikoradata/RewardData", "\"_CurrencyToReward\": 25", "\"_CurrencyToReward\": 0", "RewardData.data.json:6: level 3 brings no coins"},
	{&CheckLevels, {"chapter1", "levelselection"}, "levelselection/Panel - Level Selection screen Scrollable", "[0, -1455, 0], ", "", "19 places on the map"},
	{&CheckRecords, {}, "offline/virtualGoods.json", "\"currencyCosts\": {\"softCurrency\": 150}", "\"currencyCost\": {}", "virtualGoods.json:2: bagTraining.currencyCost: VirtualGood has no such member"},
	{&CheckRecords, {}, "offline/virtualGoods.json", "\"id\": \"classic\"", "\"id\": \"clasic\"", "virtualGoods.json:2: there is no article \"clasic\""},
	{&CheckRecords, {}, "offline/virtualGoods.json", "\"energy\": 10", "\"energy\": 0", "virtualGoods.json:12: \"energyPack02\" brings nothing"},
	{&CheckRecords, {}, "store_data_Plumvane.json", "\"good\": \"goldPack001\"", "\"good\": \"goldPack1\"", "virtualGoods.json has no \"goldPack1\""},
	{&CheckRecords, {}, "bag_drops.xml", ">bagStar<", ">bagSta<", "bag_drops.xml:7: offline/virtualGoods.json has no \"bagSta\""},
	{&CheckRecords, {}, "booster_data.xml", "<Cost>50</Cost>", "<Costs>50</Costs>", "booster_data.xml:6: nothing reads <Costs>"},
	{&CheckRecords, {}, "free_kick_minigame_data.xml", "<SubType>Premium<", "<SubType>Rare<", "a bag is Common or Premium, not \"Rare\""},
	{&CheckRecords, {}, "stage_unlock_data.xml", "rio", "riu", "stage_unlock_data.xml:4: there is no text \"riu\""},
	{&CheckTables, {"flagicons"}, "leaderboard.json", "\"botsCount\": 100", "\"botsCount\": 10", "leaderboard.json:3: botsCount must be 100"},
	{&CheckTables, {"flagicons"}, "leaderboard.json", "\"leagueId\": 2", "\"leagueId\": 3", "leagueId must be 2"},
	{&CheckTables, {"flagicons"}, "leaderboard.json", "\"timeTaken\": 25", "\"timeTaken\": 5", "timeTaken must rise"},
	{&CheckTables, {"flagicons"}, "offline/common.json", "\"frequency\"", "\"frequenzy\"", "expected \"frequency\""},
	{&CheckTables, {"flagicons"}, "flags.json", "\"AR\"", "\"ar\"", "there is no picture \"flagicons/ar\""},
	{&CheckTables, {"flagicons"}, "bot_names.json", "\"women\": [\n\t\"Ada\"", "\"women\": [\n\t\"Adah\"", "nobody is called \"Adah\""},
	{&CheckTables, {"flagicons", "avatars"}, "portraits.json", "\"ben\"", "\"bne\"", "portraits.json:3: there is no picture \"avatars/bne\""},
	{&CheckTables, {"flagicons", "avatars"}, "portraits.json", "\"hair_bob\"", "\"hair_bop\"", "there is no article \"hair_bop\""},
	{&CheckCatalogue, {"figures"}, "offline/gameItems.json", "\"_id\": \"classic\"", "\"_id\": \"clasic\"", "gameItems.json:2: \"classic\" has another _id"},
	{&CheckCatalogue, {"figures"}, "offline/faceItems.json", "\"faceLight\": {", "\"faceLigt\": {", "the skin \"skinLight\" has no face \"faceLight\""},
	{&CheckCatalogue, {"figures"}, "offline/faceItems.json", "\"name\": \"Round\"", "\"name\": \"Square\"", "faceItems.json:3: the head has no shape \"Square\""},
	{&CheckCatalogue, {"figures", "strikoradata"}, "strikoradata/CostumeData", "\"shorts_home\"", "\"shorts_hme\"", "CostumeData.data.json:6: there is no article \"shorts_hme\""},
	{&CheckCatalogue, {"figures", "strikoradata"}, "strikoradata/CostumeData", "\"skinDark\"", "\"skinDrak\"", "CostumeData.data.json:36: there is no article \"skinDrak\""},
	{&CheckCatalogue, {"figures", "strikoradata"}, "offline/common.json", "\"attribute\": \"sky\"", "\"attribute\": \"skye\"", "common.json:4: the wardrobe has no \"skye\""},
	{&CheckPaths, {"torso", "balls"}, "offline/gameItems.json", "torso/shirt_home", "torso/Shirt_home", "there is no asset \"torso/Shirt_home\"; there is one called \"torso/shirt_home\""},
	{&CheckPaths, {"womensicons"}, "offline/gameItems.json", "hairicons/hair_bun", "hairicons/hair_bnu", "there is no asset \"womensicons/hair_bnu\""},
	{&CheckScreens, {"purchasepanel"}, "purchasepanel/Purses", "\"_ScaleData\"", "\"_PositionData\"", "Purses.object.json:2: \"Purses\" can't slide"},
	{&CheckTouching, {"obstacles", "props"}, "obstacles/Deflector", "\"BoxCollider\"", "\"GivesWay\"", "Deflector.object.json:4: the CollisionAudioController of \"Wall\" is never touched"},
	{&CheckTexts, {"builtin"}, "offline/localization.json", "Nivel", "关卡", "has the character 关"},
	{&CheckTexts, {"builtin", "moregames"}, "moregames/Panel - MoreGames", "\"_Key\": \"more_games\"", "\"_Key\": \"moregames\"", "there is no text \"moregames\""},
	{&CheckTexts, {"builtin", "strikoradata"}, "strikoradata/CostumeData", "\"Retro\"", "\"Rretro\"", "there is no text \"costume_Rretro\""},
	{&CheckTexts, {"builtin", "strikoradata"}, "offline/gameItems.json", "\"packId\": \"Home\"", "\"packId\": \"home\"", "gameItems.json:13: there is no text \"costume_home\""},
	{&CheckSounds, {"sounds", "powers"}, "powers/BonusShot", "\"Power_Bonus\"", "\"Power_Bonsu\"", "BonusShot.object.json:2: there is no sound \"Power_Bonsu\""},
	{&CheckTables, {"flagicons"}, "quality_setting.json", "\"Mid\"", "\"mid\"", "expected a tier with the tag \"Mid\""}};

class PlantedFaultTest : public testing::TestWithParam<PlantedFault>
{
protected:
	SourceTree Sources() const
	{
		SourceTree sources("content", GAME_MADE_FOLDER);
		std::erase_if(sources.mBundles, [&](const auto& bundle) {
			return std::none_of(GetParam().mBundles.begin(), GetParam().mBundles.end(), [&](const char* name) { return bundle.first == name; });
		});
		return sources;
	}

	std::vector<std::string> FaultsOf(const SourceTree& inSources) const
	{
		Faults faults(inSources);
		const ContentWorld world(inSources, faults);
		GetParam().mCheck(inSources, faults);
		return faults.All();
	}

	/// A copy of a source with the fault in it takes the source's place.
	void Plant(SourceTree& ioSources) const
	{
		const PlantedFault& planted = GetParam();
		const auto loose = ioSources.mLoose.find(planted.mAsset);
		fs::path& file = loose != ioSources.mLoose.end() ? loose->second : const_cast<SourceFile*>(ioSources.Find(planted.mAsset))->mFile;
		std::ostringstream read;
		read << std::ifstream(file).rdbuf();
		std::string text = read.str();
		const size_t at = text.find(planted.mRight);
		ASSERT_NE(at, std::string::npos) << file << " has no " << planted.mRight;
		text.replace(at, std::string_view(planted.mRight).size(), planted.mWrong);
		file = mFolder / file.filename();
		fs::create_directories(mFolder);
		std::ofstream(file) << text;
	}

	~PlantedFaultTest() override							{ fs::remove_all(mFolder); }

	const fs::path mFolder = fs::temp_directory_path() / ("planted_" + std::to_string(getpid()));
};

TEST_P(PlantedFaultTest, IsFound)
{
	SourceTree sources = Sources();
	const std::vector<std::string> before = FaultsOf(sources);
	Plant(sources);
	std::vector<std::string> found;
	for (const std::string& fault : FaultsOf(sources))
		if (std::find(before.begin(), before.end(), fault) == before.end())
			found.push_back(fault);
	EXPECT_THAT(found, testing::Contains(testing::HasSubstr(GetParam().mFault)));
}

INSTANTIATE_TEST_SUITE_P(Content, PlantedFaultTest, testing::ValuesIn(cFaults));
