#include "gameplay/PitchTest.h"

#include "gameplay/goal/Goal.h"
#include "gameplay/targets/Collectible.h"
#include "gameplay/targets/ColorTargetLogic.h"
#include "gameplay/targets/CurrentRound.h"
#include "gameplay/targets/TargetBoard.h"
#include "match/StageManager.h"
#include "platform/render/Particles.h"
#include "platform/render/Text3D.h"
#include "platform/scene/SceneFile.h"

#include <set>

struct TargetTest : PitchTest
{
	/// A tree from the text of a template, as content would give it.
	template <class T>
	T& Make(std::string_view inText)
	{
		mModels.push_back(SceneFiles::ReadTemplate("Model", inText));
		return *SceneObject::Copy(*mModels.back()).Get<T>();
	}
	Collectible& MakeTarget()
	{
		return Make<Collectible>(R"({"name": "Ring", "components": [{"class": "Collectible", "mCollider": "./Hole"}, {"class": "Body", "_Kinematic": true}],
			"children": [{"name": "Hole", "components": [{"class": "BoxCollider", "_Size": [2, 2, 0.4], "_Trigger": true}]}]})");
	}
	ColorTargetLogic& MakePalette()
	{
		return Make<ColorTargetLogic>(R"({"name": "Colors", "components": [{"class": "ColorTargetLogic", "colorDatas": [{"collectibleColorType": "Blue", "color": "0000FF"},
			{"collectibleColorType": "Red", "color": "FF0000"}, {"collectibleColorType": "Yellow", "color": "FFFF00"}]}]})");
	}
	void Throw(Vec3 inFrom, Vec3 inVelocity)
	{
		mBall->pGravity(false);
		mBall->pPosition(inFrom);
		mBall->pVelocity(inVelocity);
		Advance(0.5f);
	}

	std::vector<std::unique_ptr<SceneObject>> mModels;
};

TEST_F(TargetTest, TargetsOfAKickHaveDifferentColoursOneOfThemTheWantedOne)
{
	ColorTargetLogic& palette = MakePalette();
	std::set<std::pair<CollectibleSubType, CollectibleSubType>> pairs;
	for (int round = 0; round < 50; ++round)
		for (int count = 1; count <= 3; ++count)
			for (const auto wanted : {CollectibleSubType::Blue, CollectibleSubType::Red, CollectibleSubType::Yellow})
			{
				palette.Reset();
				std::set<CollectibleSubType> dealt;
				for (int i = 0; i < count; ++i)
					dealt.insert(palette.GetRandomColor(wanted, count).collectibleColorType);
				EXPECT_EQ(dealt.size(), static_cast<size_t>(count));
				EXPECT_TRUE(dealt.contains(wanted));
				if (count == 2)
					pairs.emplace(wanted, *dealt.begin() == wanted ? *dealt.rbegin() : *dealt.begin());
			}
	EXPECT_EQ(pairs.size(), 6u) << "each colour stands beside each other one, or it would give the wanted one away";
	for (int more = 0; more < 5; ++more)							// the palette is used up
		EXPECT_NE(palette.GetRandomColor(CollectibleSubType::Red, 8).collectibleColorType, CollectibleSubType::NONE);
}

TEST_F(TargetTest, KicksPastTheEndOfARoundWantItsLastColour)
{
	ColorTargetLogic& palette = MakePalette();
	CurrentRound::Data()._Objectives = {{Objective::ObjectiveType::Collectibles, 2, {{CollectibleSubType::Yellow, 1}, {CollectibleSubType::Blue, 1}}}};
	for (const auto& [kicks, type] : {std::pair{0, CollectibleSubType::Yellow}, {1, CollectibleSubType::Blue}, {7, CollectibleSubType::Blue}})
		EXPECT_EQ(palette.TypeOf(palette.GetColorBySequence(kicks)), type);
	CurrentRound::Data() = {};
	EXPECT_EQ(palette.GetColorBySequence(0), Color());
}

TEST_F(TargetTest, ATargetStaysOnItsPathHoweverLongAFrameLasts)
{
	Collectible& target = MakeTarget();
	target.Init({._CollectibleType = CollectibleType::CollectableRing, ._Speed = 3, ._MovementPos = {{0, 1, 0}, {2, 1, 0}, {2, 3, 0}}}, 1);
	float farthest = 0, highest = 0;
	for (const float frame : {1 / 60.0f, 0.9f, 1 / 60.0f})
	{
		Time::pFixedFrame(frame);
		for (float time = 0; time < 6; time += frame)
		{
			Engine::Advance();
			const Vec3 place = target.pTransform().pPosition();
			EXPECT_TRUE(place.x > -0.01f && place.x < 2.01f && place.y > 0.99f && place.y < 3.01f) << place.x << ", " << place.y;
			farthest = std::max(farthest, place.x);
			highest = std::max(highest, place.y);
		}
	}
	EXPECT_GT(farthest, 1.7f);
	EXPECT_GT(highest, 2.7f);
}

TEST_F(TargetTest, TheBallCollectsARingOnce)
{
	std::vector<CollectibleType> collected;
	Collectible::OnCollected().Add(*mKick, [&](CollectibleType inType, CollectibleSubType) { collected.push_back(inType); });
	Collectible& ring = MakeTarget();
	ring.Init({._CollectibleType = CollectibleType::CollectableRing, ._MovementPos = {{0, 1, 0}}}, 1);
	Throw({3, 1, -2}, {0, 0, 10});									// beside it
	EXPECT_TRUE(collected.empty());
	for (int shot = 0; shot < 2; ++shot)
		Throw({0, 1, -2}, {0, 0, 10});
	EXPECT_EQ(collected, std::vector{CollectibleType::CollectableRing});
}

TEST_F(TargetTest, ABoardSlidesBetweenThePostsUntilTheBallHasHitIt)
{
	TargetBoard& board = Make<TargetBoard>(R"({"name": "Board", "components": [{"class": "TargetBoard", "_Particles": "./Mark"}, {"class": "Body", "_Kinematic": true},
		{"class": "BoxCollider", "_Size": [2, 1, 2], "_Trigger": true}], "children": [{"name": "Mark", "components": [{"class": "Particles"}]},
		{"name": "Low", "position": [-0.5, 0, 0], "components": [{"class": "TargetBoardAnnouncer", "_ScoreMultiplier": 2}, {"class": "BoxCollider", "_Trigger": true}]},
		{"name": "High", "position": [0.5, 0, 0], "components": [{"class": "TargetBoardAnnouncer", "_ScoreMultiplier": 3}, {"class": "BoxCollider", "_Trigger": true}]}]})");
	for (const float side : {-1.0f, 1.0f})
	{
		SceneObject& post = SceneObject::Create(side < 0 ? "Left_Post" : "Right_Post");
		post.pTransform().pPosition({side * 3, 1, 0});
		post.Add<BoxCollider>([](BoxCollider& c) { c.pSize({0.1f, 4, 0.1f}); });
	}
	board.Init(std::make_shared<CollectibleData>(CollectibleData{._Speed = 4, ._StartingPosition = {0, 1, 0}}), {}, {});
	float left = 0, right = 0;
	for (int frame = 0; frame < 300; ++frame)
	{
		Engine::Advance();
		left = std::min(left, board.pTransform().pPosition().x);
		right = std::max(right, board.pTransform().pPosition().x);
	}
	EXPECT_NEAR(left, -1.95f, 0.15f);
	EXPECT_NEAR(right, 1.95f, 0.15f);

	board.Init(std::make_shared<CollectibleData>(CollectibleData{._Speed = 0, ._StartingPosition = {0, 1, 0}}), {}, {});
	for (const float x : {0.5f, -0.5f, 0.5f})						// both zones, but it is collected once
		Throw({x, 1, -2}, {0, 0, 10});
	EXPECT_EQ(Scenes::All<Particles>().size(), 2u);					// its own and the copy
}

TEST_F(TargetTest, AGoalCountsByItsZoneWithoutAnythingToShowIt)
{
	Goal& goal = Make<Goal>(R"({"name": "Goal", "components": [{"class": "Goal", "_GoalTriggerParent": "./Mouth", "_TriggeringCollidersParent": ["./Mouth/Low", "./Mouth/High"]}],
		"children": [{"name": "Mouth", "children": [
			{"name": "Low", "position": [0, 0.6, 0], "components": [{"class": "CollisionAnnouncer"}, {"class": "BoxCollider", "_Size": [7, 1.2, 0.5], "_Trigger": true}]},
			{"name": "High", "position": [0, 1.8, 0], "components": [{"class": "CollisionAnnouncer"}, {"class": "BoxCollider", "_Size": [7, 1.2, 0.5], "_Trigger": true}]}]}]})");
	std::vector<int> told;
	Goal::OnStarsCollected().Add(*mKick, [&](int inStars) { told.push_back(inStars); });
	Engine::Advance();
	for (const int stars : {1, 2})
	{
		goal.Initialize();
		goal.SetKickedState(true);
		Throw({0, 1.2f * static_cast<float>(stars) - 0.6f, -2}, {0, 0, 10});
		EXPECT_EQ(goal.pStars(), stars);
		goal.ShowHitPointSprite();
	}
	EXPECT_EQ(told, (std::vector{1, 2}));
}

TEST_F(TargetTest, ACardIsCollectedOnTheWayToTheGoalAndShowsItsAmount)
{
	Collectibles& card = Make<Collectibles>(R"({"name": "Card", "components": [{"class": "Collectibles", "_TextMesh": "./Amount", "_MeshRenderer": "./Face"},
		{"class": "BoxCollider", "_Size": [1, 1, 2], "_Trigger": true}], "children": [{"name": "Amount", "components": [{"class": "Text3D"}]},
		{"name": "Face", "components": [{"class": "MeshRenderer"}]}]})");
	const auto data = std::make_shared<CollectibleData>(CollectibleData{._Speed = 0, ._StartingPosition = {0, 1, 0}, ._Rewards = {{ItemListType::CASH, "50"}}});
	std::vector<std::string> rewards;
	const auto init = [&] {
		card.Init(data, {*mKick, [&](const std::vector<CollectibleRewards>& inRewards, CollectibleType, Vec3, SceneObject&) { rewards.push_back(inRewards.front().reward); }}, {});
	};
	init();
	Throw({0, 1, 3}, {0, 0, -10});									// off the net
	EXPECT_TRUE(rewards.empty());
	Throw({0, 1, -3}, {0, 0, 10});
	EXPECT_EQ(rewards, std::vector<std::string>{"50"});

	for (const auto& [amount, text] : {std::pair{0, "joker"}, {999, "999"}, {1000, "1K"}, {1500, "1.5K"}})
	{
		init();
		card.Show3DText(amount, {});
		card.Show3DText(7, {});								// once only
		EXPECT_EQ(card.Below<Text3D>()->pText(), text);
	}
}

TEST_F(TargetTest, AtSeaTheKickerStandsOnAPlatform)
{
	SceneObject::Create("Stages").Add<StageManager>();
	SceneObject& side = SceneObject::Create("Side");
	AvatarManager::pCurrentPlayer()->pObject().SetParent(side);
	ScenarioLogic& logic = Make<ScenarioLogic>(R"({"name": "Scenario", "components": [{"class": "FlickTracker"}, {"class": "FlickInterpreter"}, {"class": "KickHandler"},
		{"class": "ScenarioLogic", "_ContentObject": "./Content", "_SeaPlayerPlatform": "./Raft"}],
		"children": [{"name": "Content"}, {"name": "Raft", "active": false, "children": [{"name": "PlayerPlatform_Gr"}]}]})");
	logic.player = AvatarManager::pCurrentPlayer();
	const AssetOf<ScenarioData> data(Asset("sea", AssetKind::Data, std::make_shared<ScenarioData>()));
	data->_PlayerPlatformPosition = {0, 2, -20};
	for (int shot = 0; shot < 2; ++shot)
	{
		StageManager::currentStage(Stage::OverSea);
		logic.Initialize(data, nullptr, false, false);
		EXPECT_EQ(side.pParent()->pName(), "PlayerPlatform_Gr");
		EXPECT_TRUE(logic.pPlayerPlatformParent()->pActive());
		EXPECT_EQ(logic.pPlayerPlatformParent()->pTransform().pPosition(), data->_PlayerPlatformPosition);

		StageManager::currentStage(Stage::Street);
		logic.Initialize(data, nullptr, false, false);
		EXPECT_EQ(side.pParent()->pName(), "Content");
		EXPECT_FALSE(logic.pPlayerPlatformParent()->pActive());
	}
}
