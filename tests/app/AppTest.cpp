#include "app/start/LevelInit.h"
#include "framework/ContentFolder.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/ApplicationStateMachine.h"
#include "framework/device/ConnectivityMonitor.h"
#include "framework/device/GameDataConfig.h"
#include "platform/core/Dates.h"
#include "platform/device/Device.h"
#include "player/configuration/ServerTime.h"
#include "ui/messages/UiLoadingScreen.h"
#include "ui/panels/StateBase.h"

#include <gtest/gtest.h>

namespace
{
	std::string sDone;								// what the states' logic did, in order

	class Logic : public StateBase
	{
	public:
		void Init() override						{ StateBase::Init(); sDone += pObject().pName() + "+ "; }
		void DeInit() override						{ StateBase::DeInit(); sDone += pObject().pName() + "- "; }
		DESCRIBE(Logic, BASE(StateBase))
	};

	struct Lamp : ApplicationStateBase
	{
		void Enter() override						{ sDone += pObject().pName() + "+ "; }
		void Exit() override						{ sDone += pObject().pName() + "- "; }
		DESCRIBE(Lamp, BASE(ApplicationStateBase))
	};

	struct AppTest : testing::Test
	{
		AppTest()									{ sDone.clear(); }
		ContentFolder mContent;
	};
}

TEST_F(AppTest, OneStateAfterTheOtherIsEnteredAndLeft)
{
	SceneObject& root = SceneObject::Create("States");
	TarrowFSM& machine = root.Add<TarrowFSM>([](TarrowFSM& m) {
		m._states.push_back({"Home", 0});
		m._states.push_back({"Shop", 1});
		m._states.push_back({"Match", 2});
		m._states[1]._stateMask = 1;												// from the shop only home
	});
	for (const char* name : {"HomeLogic", "Shop", "Match"})
		SceneObject::Create(name, root).Add<Logic>();
	machine.OnStateChange.Add(Callback<>::Free([] { sDone += "(" + TarrowFSM::pCurrentStateName() + ") "; }));
	Engine::Advance(1);
	machine.ChangeState("Shop");
	machine.ChangeState("Match");													// refused
	machine.ChangeState("nowhere");
	EXPECT_EQ(sDone, "HomeLogic+ HomeLogic- (Shop) Shop+ ");
	EXPECT_EQ(machine.pPreviousState(), nullptr);
	machine.ChangeState("Home");
	machine.ChangeState("Match");
	sDone.clear();
	machine.GoToPreviousState();
	EXPECT_EQ(sDone, "Match- (Home) HomeLogic+ ");
	EXPECT_EQ(machine.pPreviousState()->name(), "Shop");
}

TEST_F(AppTest, MasksSayWhichStateMayFollowWhich)
{
	int refusedFrom = 0, refusedTo = 0;
	SceneObject& root = SceneObject::Create("Lights");
	ApplicationStateMachine& machine = root.Add<ApplicationStateMachine>([](ApplicationStateMachine& m) {
		for (const char* name : {"red", "green", "amber"})
			m.states.emplace_back(name);
		m.states[0].fromFlags = 1 << 2;												// red only after amber
		m.states[1].toFlags = 1 << 2;												// and green never goes back to green
		m.defaultState = 2;
	});
	machine.OnStateChangeFromCancelled.Add(Callback<>::Free([&] { ++refusedFrom; }));
	machine.OnStateChangeToCancelled.Add(Callback<>::Free([&] { ++refusedTo; }));
	Ref<Lamp> green = SceneObject::Create("GreenLogic", root).Add<Lamp>();
	SceneObject::Create("Red", root).Add<Lamp>();
	Engine::Advance(1);
	EXPECT_TRUE(green->isRunning);
	machine.ChangeState("RED");
	machine.ChangeState("green");
	machine.ChangeState("blue");
	EXPECT_EQ(refusedFrom, 1);
	EXPECT_EQ(refusedTo, 1);
	machine.ChangeState("amber");
	machine.ChangeState("Red");
	EXPECT_EQ(sDone, "GreenLogic+ GreenLogic- Red+ ");
	EXPECT_FALSE(green->isRunning);
	EXPECT_EQ(machine.PreviousState()->name, "amber");
}

TEST_F(AppTest, ASceneIsReadyWhenItsBundlesHaveAnsweredAndAllAgree)
{
	std::vector<std::string> ready;
	LevelInit::OnLevelReady().Add(Callback<const std::string&>::Free([&](const std::string& inScene) { ready.push_back(inScene); }));
	WaitList& wall = SceneObject::Create("Wall").Add<WaitList>();
	WaitList& keeper = SceneObject::Create("Keeper").Add<WaitList>();
	LevelInit& level = SceneObject::Create("Level").Add<LevelInit>([&](LevelInit& l) {
		l._WaitList = {wall, {}, keeper};
		l._PreLoadBundles = {"nowhere/x", "neither/y"};
	});
	Time::pScale(0.0f);																// a stopped game waits as well
	keeper._IsReady = true;
	Engine::Advance(60 * 30);
	EXPECT_EQ(level.pState(), LevelInit::State::WaitList);
	testing::internal::CaptureStderr();
	Engine::Advance(60 * 32);
	const std::string said = testing::internal::GetCapturedStderr();
	EXPECT_NE(said.find("Wall\n"), std::string::npos) << said;
	EXPECT_EQ(said.find("Keeper"), std::string::npos);
	wall._IsReady = true;
	Engine::Advance(2);
	EXPECT_EQ(ready.size(), 1u);
	EXPECT_FALSE(level.pObject().pActive());
	EXPECT_FALSE(LevelInit::OnLevelReady().pHasListeners());
}

TEST_F(AppTest, GameVariablesComeFromAFileOrFromTheCaller)
{
	EXPECT_EQ(GameDataConfig::GetInt("TournamentCost", 5), 5);
	mContent.Write("Data/game.xml", "<GameDataConfig><ConfigVariables><string>TournamentCost:7</string><string>Address:http://x:80</string>"
									"<string>List:1,,3</string><string>On:TRUE</string></ConfigVariables></GameDataConfig>");
	int ready = 0;
	GameDataConfig::OnReady().Add(Callback<>::Free([&] { ++ready; }));
	ResourceManager::Load("game.xml", ResourceCallback::Free(&GameDataConfig::mXmlLoadEventHandler), ResourceType::Text);
	Engine::Advance(5);
	EXPECT_EQ(ready, 1);
	EXPECT_EQ(GameDataConfig::GetInt("TournamentCost", 5), 7);
	EXPECT_EQ(GameDataConfig::GetString("Address", ""), "http://x:80");
	EXPECT_EQ(GameDataConfig::GetIntArray("List", {}), (std::vector{1, 0, 3}));
	EXPECT_TRUE(GameDataConfig::GetBool("On", false));
	EXPECT_EQ(GameDataConfig::GetFloat("LevelInitWaitTime", 60.0f), 60.0f);

	mContent.Write("Data/broken.xml", "<GameDataConfig><ConfigVariables>");
	ResourceManager::Load("broken.xml", ResourceCallback::Free(&GameDataConfig::mXmlLoadEventHandler), ResourceType::Text);
	Engine::Advance(5);
	EXPECT_TRUE(GameDataConfig::pIsReady());
	EXPECT_EQ(GameDataConfig::GetInt("TournamentCost", 5), 5);
}

TEST_F(AppTest, TheInternetIsThereWhenOneOfTheAddressesSaysSo)
{
	struct Phone : Device
	{
		bool pOnline() override						{ return mOnline; }
		bool mOnline = true;
	};
	Phone& phone = Device::Use<Phone>();
	EXPECT_TRUE(ConnectivityMonitor::pIsInternetAvailable());						// nobody watches

	std::map<std::string, std::string> answers{{"http://a", "true\n"}, {"http://b", "TRUE"}};
	Web::Script([&](const Web::Sent& inSent) { return Web::Answer{.mContent = answers[inSent.mAddress]}; });
	SceneObject::Create("Monitor").Add<ConnectivityMonitor>([](ConnectivityMonitor& m) { m.RemoteURL = {"http://a", "http://b"}; });
	using Status = ConnectivityMonitor::Status;
	std::vector<Status> heard;
	ConnectivityMonitor::AddListener(Callback<Status>::Free([&](Status inStatus) { heard.push_back(inStatus); }));

	const auto wait = [](int inSeconds) { Engine::Advance(60 * inSeconds); };
	wait(12);
	answers["http://a"] = "no";														// two failures, then the next address, which fails too
	wait(12);
	EXPECT_FALSE(ConnectivityMonitor::pIsInternetAvailable());
	answers["http://b"] = "true";
	wait(7);
	phone.mOnline = false;
	Engine::Advance(1);
	EXPECT_EQ(heard, (std::vector{Status::Online, Status::Offline, Status::Online, Status::Offline}));
}

TEST_F(AppTest, TheClockRunsOnTheServersTimeOnceThereIsOne)
{
	const int64_t now = Clock::pUtc().UnixSeconds();
	EXPECT_NEAR(static_cast<double>(ServerTime::pEpochTime()), static_cast<double>(now), 1.0);
	ServerTime::Init(1'583'417'229);												// 5 March 2020 14:07:09
	EXPECT_EQ(ServerTime::pCurrentTimeString(), "3/5/2020 2:07:09 PM");
	Engine::Advance(60 * 10);
	EXPECT_NEAR(static_cast<double>(ServerTime::pEpochTime()), 1'583'417'239.0, 1.0);
	ServerTimeManager::pInstance()->HandleGetServerTime(0);
	EXPECT_NEAR(static_cast<double>(ServerTime::pEpochTime()), 1'583'417'239.0, 1.0);
	Scenes::TellPaused(false);
	ServerTimeManager::pInstance()->HandleGetServerTime(1'583'420'000);
	EXPECT_EQ(ServerTime::pEpochTime(), 1'583'420'000);
}

TEST_F(AppTest, AWaitThatIsLongerThanItCanEverBeIsOver)
{
	ServerTime::Init(Dates::Make(2020, 5, 20, 23).UnixSeconds());
	constexpr double cHour = 3600.0;
	for (const auto& [hours, left] : {std::pair{-1.0, 0.0}, {0.0, 0.0}, {1.0, cHour}, {4.0, 4 * cHour}, {4.1, 0.0}, {720.0, 0.0}})
		EXPECT_EQ(ServerTime::SecondsLeft(ServerTime::pCurrentTime().PlusSeconds(hours * cHour), 4 * cHour), left) << "ends in " << hours << " hours";
	for (const auto& [hours, isToday] : {std::pair{-23.5, false}, {-23.0, true}, {0.5, true}, {1.0, false}, {720.0, false}})
		EXPECT_EQ(ServerTime::IsToday(ServerTime::pCurrentTime().PlusSeconds(hours * cHour)), isToday) << "in " << hours << " hours";
}

TEST_F(AppTest, ALoadingScreenEndsOnceItIsFull)
{
	UiLoadingScreen& screen = SceneObject::Create("Loading").Add<UiLoadingScreen>();
	int completed = 0;
	screen._OnLoadingComplete.Add(Callback<>::Free([&] { ++completed; }));
	Engine::Advance(60 * 50);
	EXPECT_EQ(completed, 0);														// by itself it stops at 90%
	screen.UiLoadingScreen::Destroy();
	Engine::Advance(60);
	EXPECT_EQ(completed, 1);
	screen.SetProgress(1.0f);
	EXPECT_EQ(completed, 1);
}
