#include "walks/Walk.h"

#include "avatar/articles/Shirt.h"
#include "platform/data/Preferences.h"
#include "platform/device/Device.h"
#include "platform/device/PlayerAccounts.h"
#include "platform/device/SocialNetwork.h"
#include "avatar/articles/SwazzleWardrobe.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/JerseyLogic.h"
#include "avatar/figure/JerseyManager.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/sound/AudioController.h"
#include "gameplay/defenders/Defender.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/core/Text.h"
#include "platform/render/Particles.h"
#include "platform/render/Renderer.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextInput.h"
#include "platform/ui/TextureWidget.h"
#include "player/configuration/records/Rewards.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/UserData.h"
#include "screens/lockerroom/LockerRoomCamera.h"
#include "services/ServicesWorld.h"

struct MyPlayer : Walk
{
	static void EnterLockerRoom()
	{
		Shoot(cOver);
		GiveUpForMenu();
		Tap("MainMenu/Locker");
		Await("Locker Room");
	}
	/// The figure, if it stands on the platform, dressed and moving.
	static std::string OnPlatform()
	{
		const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
		const Ref<SceneObject> place = Scenes::Find("PlayerPlace");
		const bool stands = place && player && Distance(player->pTransform().pPosition(), place->pTransform().pPosition()) < 0.1f;
		const ClipState* idle = stands ? (*player->pAnimation())["Idle1"] : nullptr;
		return idle && idle->pEnabled() && player->pObject().pActiveInTree() && Mannequin::Instance().shirt() ? player->pObject().pTag() : "nobody";
	}
	/// Drags the list until the item can be tapped.
	static void TapBelow(const std::string& inItem)
	{
		std::string above;
		const Vec2 list = Screen::At({0.5f, 0.1f});
		for (int i = 0; i < 10 && !Find(inItem, above); ++i)
		{
			Input::Script({ScriptedTouch::Swipe({list, list + Vec2{0, i < 5 ? 120.0f : -120.0f}}, 0.3f)});
			Engine::Advance(90);
		}
		Tap(inItem);
	}
	static std::string Worn(ArticleType inType)						{ return Mannequin::Instance()[inType] ? Mannequin::Instance()[inType]->ID : ""; }
};

TEST_F(MyPlayer, TheFigureIsAManOrAWomanAsOftenAsThePlayerLikesAndStaysSo)
{
	EnterLockerRoom();
	Tap("Sheet/Groups/Head");
	std::map<std::string, const void*> hair;
	for (const std::string gender : {"Female", "Male"})
	{
		Tap(gender + "/Button");
		Need(Wait([&] { return OnPlatform() == gender; }, 8), "no " + gender + " on the platform");
		Engine::Advance(30);
		hair[gender] = Scenes::Find("Grid/hair_short/Icon")->Get<TextureWidget>()->pTexture().Get();
	}
	EXPECT_NE(hair["Female"], hair["Male"]) << "the cards show who will wear it";
	std::string above;
	const Vec2 man = Find("Male/Button", above).value();
	Tap("Female/Button");
	Input::Script({ScriptedTouch::Tap(man)});						// he has thought again
	Engine::Advance(300);
	EXPECT_EQ(OnPlatform(), "Male");
	Tap("Female/Button");
	Tap("Panel - LockerRoom/Back");									// before she has come
	Await("MainMenu");
	Engine::Advance(30);
	EXPECT_EQ(AvatarManager::GetCurrentGender(), "Female");

	Start();
	EnterLockerRoom();
	Need(Wait([] { return OnPlatform() == "Female"; }, 8), "she is gone");
}

TEST_F(MyPlayer, NameAndNumberStandOnTheShirtAndStayThere)
{
	EnterLockerRoom();
	Tap("OwnJersey/Button");
	Tap("Jersey/Colour3");
	Tap("Jersey/Number");
	Input::FeedText("9");
	Engine::Advance(2);
	Tap("Jersey/Name");
	for (int i = 0; i < 6; ++i)										// he wants none
		Press(Key::Backspace);
	Tap("Jersey/Done");
	Tap("Panel - LockerRoom/Back");
	Await("MainMenu");

	Start();
	SwazzleWardrobe::Own("Away");
	Tap("Wardrobe/Button");
	Tap("costume_Away/Equip");
	bool isFilmed = false;
	Label& number = *JerseyManager::Instance().jerseyLogic->jerseyNumberLabel;
	number.OnFirstDrawn.Add(number, [&](Widget&) { isFilmed = true; });
	Engine::Advance(2);
	EXPECT_TRUE(isFilmed) << "the new kit stays empty";
	Press(Key::Escape);

	Shoot(cGoal);
	EXPECT_EQ(JerseyManager::jerseyName(), "");
	EXPECT_EQ(JerseyManager::jerseyNumber(), "79");
	EXPECT_EQ(JerseyManager::jerseyColor(), CustomJerseyColor::RED);
	const auto materials = Mannequin::Instance().shirtRenderer->SharedMaterials();
	ASSERT_EQ(materials.size(), 2u);
	EXPECT_EQ(materials[1]->pMainTexture().pName(), JerseyManager::Instance().jerseyLogic->jerseyRenderTexture().pName());
}

TEST_F(MyPlayer, WhoWritesHisNumberSeesItAlsoOnTheOtherFigure)
{
	EnterLockerRoom();
	Tap("OwnJersey/Button");
	const Vec3 forward = AvatarManager::pCurrentPlayer()->pTransform().pForward();
	Tap("Female/Button");
	Need(Wait([] { return OnPlatform() == "Female"; }, 8), "nobody on the platform");
	EXPECT_GT(AvatarManager::pCurrentPlayer()->pTransform().pForward().Dot(forward), 0.99f);
}

TEST_F(MyPlayer, TheWallNeverWearsMyKitNorItsColour)
{
	Need(WaitForSwipes(), "no swipes");
	SwazzleManager::LevelCompleted(3);
	Preferences::Save();
	Start();														// a wall waits
	Need(WaitForSwipes(), "no swipes");
	constexpr const char* cKits[]{"Away", "Retro", "Street", "Beach", "Sunset"};
	for (const char* kit : cKits)
		SwazzleWardrobe::Own(kit);
	Tap("Wardrobe/Button");
	for (int i = 0; i < 20; ++i)									// the wall draws another kit whenever it has to
	{
		const char* kit = cKits[i % std::size(cKits)];
		Tap(std::string("costume_") + kit + "/Equip");
		Engine::Advance(30);
		const Color mine = Mannequin::Instance().shirtRenderer->SharedMaterials().front()->pColor();
		for (const Ref<Defender>& defender : Scenes::All<Defender>())
		{
			const Color his = defender->shirtRenderer->SharedMaterials().front()->pColor();
			EXPECT_GT(Distance(Vec3{mine.r, mine.g, mine.b}, {his.r, his.g, his.b}), 0.2f) << kit;
		}
	}
}

TEST_F(MyPlayer, FromWhatIsOnlyTriedOnAButtonLeadsToTheKits)
{
	constexpr const char* cMark = "Gui/StatePanels/Panel - LockerRoom/Sheet/Groups/Shirts/New";
	EnterLockerRoom();
	Need(Wait([] { return OnPlatform() == "Male"; }, 8), "nobody on the platform");
	Tap("Groups/Shirts");
	Tap("Grid/shirt_away");
	EXPECT_EQ(Worn(ArticleType::Shirt), "shirt_away");
	EXPECT_TRUE((*AvatarManager::pCurrentPlayer()->pAnimation())["ShowAround"]->pEnabled());
	Need(Wait([] { return OnPlatform() == "Male"; }, 3), "he turns for ever");
	for (const bool buys : {false, true})
	{
		Tap("Locked/GetMore");
		See("Inventory/Sheet/Gear");
		if (buys)
			SwazzleWardrobe::Own("Away");
		Engine::Advance(30);
		Press(Key::Escape);
		Engine::Advance(30);
		EXPECT_EQ(Scenes::Find("Gui/StatePanels/Panel - LockerRoom/Locked") != nullptr, !buys);
		EXPECT_EQ(Scenes::Find(cMark) != nullptr, buys);
		EXPECT_EQ(Mannequin::Instance().GetResolvedCustomizationID(ArticleType::Shirt) == "shirt_away", buys) << "what he tries on next takes it off";
	}

	Tap("Panel - LockerRoom/Back");
	Await("MainMenu");
	Tap("MainMenu/Locker");
	Await("Locker Room");
	See(cMark);
	See("Gui/StatePanels/Panel - LockerRoom/Sheet/Groups/Costumes/New");
	Tap("Groups/Shirts");
	Tap("Grid/shirt_home");
	EXPECT_FALSE(Scenes::Find(cMark)) << "there was one new shirt, and he had it on";
	Tap("Grid/shirt_away");
	Tap("Panel - LockerRoom/Back");
	Await("MainMenu");
	Engine::Advance(60);
	EXPECT_EQ(Worn(ArticleType::Shirt), "shirt_away");
}

TEST_F(MyPlayer, TheKitWithTheTriedPieceIsSeenAtOnce)
{
	EnterLockerRoom();
	for (const auto& [group, piece, kit] : {std::tuple{"Costumes", "King", "King"}, {"Head", "hair_afro", "Night"}})
	{
		Tap(std::string("Groups/") + group);
		TapBelow(std::string("Grid/") + piece);
		Tap("Locked/GetMore");
		Tap(std::string("costume_") + kit + "/Buy");				// there aren't enough coins
		for (int i = 0; i < 2; ++i)
		{
			Engine::Advance(30);
			Press(Key::Escape);
		}
	}
}

TEST_F(MyPlayer, AKitIsTheSameInTheLockerRoomAsInTheWardrobe)
{
	EnterLockerRoom();
	SwazzleWardrobe::Own("King");
	Tap("Groups/Costumes");
	for (const char* kit : {"Viking", "King"})						// only the first one is tried on
	{
		TapBelow("Grid/" + std::string(kit));
		EXPECT_TRUE(Scenes::Find("PlayerWorld/Sparkles")->Get<Particles>()->pAlive()) << kit;
		Engine::Advance(120);
	}
	EXPECT_FALSE(Scenes::Find("Gui/StatePanels/Panel - LockerRoom/Locked"));
	Tap("Panel - LockerRoom/Back");
	Await("MainMenu");
	EXPECT_EQ(SwazzleManager::Instance().userData.EquippedCostume, "King");
}

TEST_F(MyPlayer, AClownIsHeardComing)
{
	const auto hears = [](const std::string& inShoes) { return Wait([&] { return AudioController::IsPlayingSound("Footstep_" + inShoes + "_1") || AudioController::IsPlayingSound("Footstep_" + inShoes + "_2"); }, 20); };
	EnterLockerRoom();
	for (const char* kit : {"Clown", "Cowboy"})
		SwazzleWardrobe::Own(kit);
	for (const auto& [kit, shoes] : std::map<std::string, std::string>{{"Clown", "Clown"}, {"Cowboy", "CowBoy"}})
	{
		Tap("Groups/Costumes");
		TapBelow("Grid/" + kit);
		Tap("Panel - LockerRoom/Back");
		Await("MainMenu");
		Tap("Versus");
		EXPECT_TRUE(hears(shoes));
		GiveUp();
		Tap("MainMenu/Locker");
	}
}

TEST_F(MyPlayer, GlassesAndBeardAreFoundAgain)
{
	EnterLockerRoom();
	Tap("Groups/Head");
	Tap("Glasses");
	Tap("Grid/glasses_sun");
	Tap("Beards");
	Tap("Grid/beard_full");
	EXPECT_EQ(SwazzleWardrobe::OwnLook().value()[GameItem::ItemType::FacialHair], "beard_full") << "the game may end here";
	Tap("Panel - LockerRoom/Back");
	Await("MainMenu");

	Tap("Versus");													// where the rival's figure takes its turns
	Shoot(cGoal);
	GiveUp();
	Tap("MainMenu/Locker");
	Tap("Groups/Head");
	Tap("Glasses");
	See("Gui/StatePanels/Panel - LockerRoom/Sheet/Items/View/Grid/glasses_sun/Worn");
	Tap("Panel - LockerRoom/Back");
	Await("MainMenu");

	Start();
	Shoot(cGoal);
	EXPECT_EQ(Worn(ArticleType::Eyewear) + " " + Worn(ArticleType::FacialHair), "glasses_sun beard_full");
	EXPECT_TRUE(Mannequin::Instance().eyewearRenderer->pEnabled());
}

TEST_F(MyPlayer, AHelmetThatIsOnlyTriedOnCostsNobodyHisGlasses)
{
	EnterLockerRoom();
	Tap("Groups/Head");
	Tap("Glasses");
	Tap("Grid/glasses_sun");
	for (const char* kit : {"Space", "Viking"})						// the next one has no helmet
	{
		Tap("Groups/Costumes");
		TapBelow("Grid/" + std::string(kit));
		EXPECT_EQ(Worn(ArticleType::Eyewear), kit == std::string("Space") ? "glasses_none" : "glasses_sun") << kit;
	}
	TapBelow("Grid/Space");
	Tap("Panel - LockerRoom/Back");
	Await("MainMenu");
	Engine::Advance(60);
	EXPECT_EQ(Worn(ArticleType::Eyewear), "glasses_sun");
}

TEST_F(MyPlayer, ADragUpAndDownKeepsTheRoomInSight)
{
	EnterLockerRoom();
	Engine::Advance(200);
	const Transform& eye = Scenes::First<LockerRoomCamera>()->pTransform();
	const Vec3 before = eye.pPosition();
	Input::Script({ScriptedTouch::Swipe({Screen::At({0.5f, 0.5f}), Screen::At({0.5f, 0.8f})}, 1.0f)});
	Engine::Advance(90);
	EXPECT_LT(Distance(eye.pPosition(), before), 0.01f);
}

TEST_F(MyPlayer, TheOtherFigureTriesNothingOn)
{
	EnterLockerRoom();
	Tap("Groups/Shirts");
	Tap("Grid/shirt_away");
	constexpr const char* cMark = "Gui/StatePanels/Panel - LockerRoom/Sheet/Items/View/Grid/shirt_away/Worn";
	See(cMark);
	See("Gui/StatePanels/Panel - LockerRoom/Locked");
	Tap("Female/Button");
	Need(Wait([] { return OnPlatform() == "Female"; }, 8), "nobody on the platform");
	EXPECT_FALSE(Scenes::Find("Gui/StatePanels/Panel - LockerRoom/Locked"));
	EXPECT_FALSE(Scenes::Find(cMark)) << "she doesn't wear it";
}

TEST_F(MyPlayer, HisPictureShowsWhatHeWearsUntilHeChoosesAPortrait)
{
	const auto seen = [](const std::string& inKit) {
		if (TarrowFSM::pCurrentStateName() == "MainMenu")
			Press(Key::Escape);
		Need(WaitForSwipes(), "no level");
		if (!inKit.empty())
		{
			Tap("Wardrobe/Button");
			Tap("costume_" + inKit + "/Equip");
			Press(Key::Escape);
		}
		Tap("Menu");
		Await("MainMenu");
		Engine::Advance(60);
		return UserData::pPicture();
	};
	for (const char* kit : {"Away", "Retro"})
		SwazzleWardrobe::Own(kit);
	const auto home = seen(""), away = seen("Away");
	EXPECT_TRUE(home && away && home != away);
	Tap("MainMenu/Profile");
	Tap("Panel - Profile/Frame/Rim");
	Tap("finn");
	const auto portrait = UserData::pPicture();
	EXPECT_NE(portrait, away);
	for (int i = 0; i < 2; ++i)
		Press(Key::Escape);
	EXPECT_EQ(seen("Retro"), portrait);
	for (const bool dresses : {false, true})
	{
		Tap("MainMenu/Locker");
		if (dresses)
		{
			Tap("Groups/Shirts");
			Tap("Grid/shirt_home");
		}
		Tap("Panel - LockerRoom/Back");
		Await("MainMenu");
		Engine::Advance(60);
		EXPECT_EQ(UserData::pPicture() != portrait, dresses) << "there is no other way back to his own";
	}
}

TEST_F(MyPlayer, APictureThatWasNeverStoredIsTakenAtTheNextStart)
{
	for (int run = 0; run < 2; ++run)
	{
		Need(WaitForSwipes(), "no level");
		Tap("Menu");
		Await("MainMenu");
		Engine::Advance(60);
		EXPECT_TRUE(UserData::pPicture());
		Preferences::Save();
		Files::Delete({Place::Persistent, "picture.png"});
		Start();
	}
}

TEST_F(MyPlayer, WhoLeavesTheMenuWhileHeIsPhotographedStandsAtHisBall)
{
	for (int frames = 1; frames < 4; ++frames)
	{
		Need(WaitForSwipes(), "no level");
		UserData::RemoveKey("PicturedLook");						// he has changed
		Rap("MainScreen/Menu/Button", 1, frames);
		Press(Key::Escape);
		Engine::Advance(60);
		Shoot(cOver);
		GiveUp();
	}
}

TEST_F(Walk, WhoShootsAtOnceIsAskedForHisAccountAfterTheShot)
{
	PlayerAccounts::Use<ScriptedPlayerAccounts>();
	Need(WaitForSwipes(), "no swipes");
	const Ref<ScenarioLogic> scenario = Scenes::First<ScenarioLogic>();
	const auto isAsked = [] { return static_cast<bool>(Scenes::Find("Panel - UserLoginPage")); };
	Input::Script({ScriptedTouch::Swipe({Camera::pMain()->WorldToScreen(scenario->pScenarioData()->playerPosition).XY(), Camera::pMain()->WorldToScreen({2.9f, 1.2f, 0}).XY()}, 0.4f)});
	Need(Wait([&] { return scenario->GoalMissHappened() || isAsked(); }), "no verdict");
	EXPECT_FALSE(isAsked()) << "over the ball";
	Need(Wait(isAsked), "nobody asks");
}

TEST_F(Walk, WhoConnectsHisFriendsIsToldOnceAndHasTheGemsThatHeCollects)
{
	auto& network = SocialNetwork::Use<ScriptedSocialNetwork>();
	network.mQueries["me"] = {.mText = R"({"id": "7", "first_name": "Ada"})"};
	network.mQueries["me/friends"] = {.mText = R"({"data": []})"};
	Tap("Menu");
	Tap("MainMenu/Profile");
	Tap("Buttons/Connect");
	Tap("Collect");
	Engine::Advance(60);
	EXPECT_FALSE(Scenes::Find("Panel - Popup"));
	EXPECT_EQ(UserData::GetHardcurrency(), 25);
}

TEST_F(Walk, EachTimeThatANameIsRefusedSomethingMoves)
{
	for (const char* step : {"Menu", "MainMenu/Profile", "Panel - Profile/Frame/Edit"})
		Tap(step);
	Scenes::Find("Panel - Playername/Frame/Input")->Get<TextInput>()->pText("");
	for (int i = 0; i < 2; ++i)
	{
		Tap("Panel - Playername/Frame/Okay");
		EXPECT_TRUE(Wait([] { return Scenes::Find("Panel - Playername/Frame/Invalid")->pTransform().pLocalScale().x > 1.05f; }, 1));
		Engine::Advance(30);
	}
}

TEST_F(MyPlayer, TheMenuShowsTheWayToTheNextLevelAndTheNewOneOnceItsGemsAreCollected)
{
	const auto shows = [] {
		Engine::Advance(150);
		return Scenes::Find("MainMenu/Profile/Level/Number")->Get<Label>()->pText() + Format(" and {0:0.00}", Scenes::Find("MainMenu/Profile/LevelBar/Fill")->Get<Sprite>()->pFillAmount());
	};
	Shoot(cGoal);
	UserData::pInstance()->TotalGoals = 1;							// six make a level
	UserData::pInstance()->AddRewards(Rewards::InitializeRewards(Currencies::softCurrency, 200, {"classic"}, {"40"}), true);
	GiveUpForMenu();
	EXPECT_EQ(shows(), "1 and 0.17");
	Tap("MainMenu/Balls");
	Tap("Bag/0/Body/Base");
	Tap("Bag/0/Body/Info/Details");
	Tap("Panel - BallDetails/Frame/Buy");							// "40XP"
	Tap("Panel - BallDetails/Frame/Close");
	Tap("Panel - Inventory/Back");
	EXPECT_EQ(shows(), "1 and 0.83");
	Tap("MainMenu/Play");
	Shoot(cGoal);
	Shoot(cGoal);
	GiveUpForMenu();
	Start();														// the telephone has died before he was told of it
	Tap("Menu");
	Tap("Collect");
	EXPECT_TRUE(Scenes::Find("MainMenu/Profile/Level/Stars"));
	EXPECT_EQ(shows(), "2 and 0.08");
}

TEST_F(Walk, AnalyticsHearOnceWhoIsNewAndOfHisFirstStarts)
{
	for (const std::string start : {"first_launch|", "second_launch|"})
	{
		const NotingAnalytics& analytics = NotingAnalytics::Use();
		Need(WaitForSwipes(), "no level");
		const auto heard = [&](const std::string& inWhat) { return analytics.mHeard.find(inWhat) != std::string::npos; };
		EXPECT_TRUE(heard(start)) << analytics.mHeard;
		if (start == "first_launch|")
			EXPECT_TRUE(heard("install_date user_name=" + SwazzleManager::Instance().userData.PlayerName + " user_id=" + Device::Get().pId())) << analytics.mHeard;
		else
			EXPECT_FALSE(heard("install_date")) << analytics.mHeard;
		Start();
	}
}
