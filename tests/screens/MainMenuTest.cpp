#include "framework/core/TarrowFSM.h"
#include "platform/core/Engine.h"
#include "platform/desktop/Headless.h"
#include "player/profile/UserData.h"
#include "screens/menu/UiMainMenu.h"
#include "ui/messages/UserNotifyManager.h"

#include <gtest/gtest.h>

struct MainMenuTest : testing::Test
{
	MainMenuTest()
	{
		SceneObject::Create("States").Add<TarrowFSM>([](TarrowFSM& m) {
			m._states = {{States::MainMenu, 0}, {States::TurnBased, 1}, {States::KOTournament, 2}, {States::LockerRoom, 3}};
			m.autoInit = false;
		});
		mMenu = SceneObject::Create("Menu").Add<UiMainMenu>();
	}

	Headless mWorld;
	Ref<UiMainMenu> mMenu;
};

TEST_F(MainMenuTest, WhoWaitsIsToldOnceWhenTheMenuComes)
{
	int told = 0;
	const auto listener = Callback<>::Free([&] { ++told; });
	UiMainMenu::AddListener(listener);
	EXPECT_EQ(told, 0);
	mMenu->Show(false);
	EXPECT_EQ(told, 1);
	mMenu->Hide(false);
	mMenu->Show(false);
	EXPECT_EQ(told, 1);
	UiMainMenu::AddListener(listener);
	EXPECT_EQ(told, 2) << "it is on show";
}

TEST_F(MainMenuTest, TheStripEntersAScreenOnce)
{
	std::vector<MainScreenType> entered;
	mMenu->OnScreenChanged.Add(*mMenu, [&](MainScreenType inType) { entered.push_back(inType); });
	mMenu->Show(false);
	mMenu->ShowScreenType(MainScreenType::MAINMENU);
	EXPECT_TRUE(entered.empty()) << "it is there already";
	mMenu->ShowScreenType(MainScreenType::LOCKERROOM);
	mMenu->ShowScreenType(MainScreenType::LOCKERROOM);
	EXPECT_EQ(entered, std::vector{MainScreenType::LOCKERROOM});
	EXPECT_EQ(TarrowFSM::pCurrentStateName(), States::LockerRoom);
	mMenu->Hide(true);
	EXPECT_EQ(mMenu->pEndScreenType(), MainScreenType::NONE);
}

TEST_F(MainMenuTest, AModeTakesThePlaceOfTheMenu)
{
	mMenu->Show(false);
	mMenu->OnModeSelect(States::TurnBased);
	EXPECT_FALSE(mMenu->isShown);
	EXPECT_EQ(TarrowFSM::pCurrentStateName(), States::TurnBased);
}

TEST_F(MainMenuTest, PopupsComeOneByOneInTheirOrder)
{
	UserNotifyManager& queue = SceneObject::Create("Queue").Add<UserNotifyManager>([](UserNotifyManager& q) { q._UserNotifyDelay = 0.5f; });
	std::string shown;
	const auto popup = [&](char inName) { return Callback<>(queue, [&shown, inName] { shown += inName; }); };
	const Callback<> twice = popup('a');
	UserNotifyManager::AddUserNotifyActionList(popup('c'), 3);
	UserNotifyManager::AddUserNotifyActionList(twice, 1);
	UserNotifyManager::AddUserNotifyActionList(twice, 1);
	UserNotifyManager::AddUserNotifyActionList(twice, 2);
	mWorld.Advance(2.0f);
	EXPECT_EQ(shown, "") << "there is no menu";
	mMenu->Show(false);
	mWorld.Advance(0.3f);
	EXPECT_EQ(shown, "");
	mWorld.Advance(0.4f);
	EXPECT_EQ(shown, "a");
	EXPECT_TRUE(UserNotifyManager::pIsShowingPopUp());
	UserNotifyManager::DisableShowiningPopup();
	mWorld.Advance(0.1f);
	EXPECT_EQ(shown, "aa") << "with two priorities it comes twice";
	UserData::OnFacebookLinkedWithBackend()();
	EXPECT_FALSE(UserNotifyManager::UserNoifyListContainsPriority(3)) << "meant for another player";
}
