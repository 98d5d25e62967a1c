#include "framework/ContentFolder.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/PoolManager.h"
#include "framework/device/LocalNotifications.h"
#include "framework/ioc/BindingManager.h"
#include "framework/ioc/TimerService.h"
#include "framework/util/Timer.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/device/Reminders.h"
#include "platform/render/Quality.h"
#include "player/configuration/CatalogueCommands.h"
#include "presentation/effects/QualityManager.h"
#include "ui/messages/BundleCommand.h"

#include <gtest/gtest.h>

namespace
{
	class SigStart : public Signal<AssetOf<ResourcesDataSo>> { };
	class SigStarted : public Signal<> { };

	class Bindings : public BindingManager
	{
	protected:
		void SetBindings() override
		{
			BindSignal<SigStart>();
			BindSignal<SigStarted>();
			BindSignal<SigLoadAssetFromBundle>();
			BindSignal<SigTimerRegister>();
			BindSignal<SigTimerUnregisterAll>();
		}
		void SetFlow() override
		{
			On<SigStart>().Do<cmdCatlgSupportLngLoader>().Do<cmdCatlgGameItemsLoader>().Do<cmdCatlgCommonDataLoader>().Dispatch<SigStarted>();
			On<SigLoadAssetFromBundle>().Do<CmdLoadAssetFromBundle>();
		}
		DESCRIBE(Bindings, BASE(BindingManager))
	};

	struct ServicesTest : testing::Test
	{
		ServicesTest()						{ mBindings = SceneObject::Create("Bindings").Add<Bindings>(); }

		template <class T>
		T& Signal()							{ return **mBindings->_Bindings().Get<Ref<T>>(); }

		ContentFolder mContent;
		Ref<Bindings> mBindings;
	};
}

TEST_F(ServicesTest, OverlappingLoadsOfScreenPartsEachReachTheirCaller)
{
	mContent.AddBundle("ui", {}, {{"Gold", AssetKind::Template, ContentFolder::Text(R"({"name": "Gold"})")}, {"Gems", AssetKind::Template, ContentFolder::Text(R"({"name": "Gems"})")}});
	SceneObject& left = SceneObject::Create("Left");
	SceneObject& right = SceneObject::Create("Right");
	std::vector<std::string> made;
	const auto note = Callback<Ref<SceneObject>>::Free([&](Ref<SceneObject> inObject) { made.push_back(inObject ? inObject->pPath() : "nothing"); });
	Signal<SigLoadAssetFromBundle>().Dispatch("ui/Gold", left, true, note);
	Signal<SigLoadAssetFromBundle>().Dispatch("ui/Gems", right, false, note);
	Signal<SigLoadAssetFromBundle>().Dispatch("missing/Gems", right, false, note);
	Engine::Advance(10);
	EXPECT_EQ(made, (std::vector<std::string>{"Left/Gold", "Right/Gems", "nothing"}));
}

TEST_F(ServicesTest, TheStartWaitsForATableOfTheCatalogueThatCantBeRead)
{
	mContent.Write("Data/common.json", R"({"LvlContinueCost": {"_id": "LvlContinueCost", "attribute": "7"}, "odd": {"attribute": "x"}})");
	const auto table = std::make_shared<ResourcesDataSo>();
	table->catalogList = {{GSConfiguration::DataSet::common, "common.json"}, {GSConfiguration::DataSet::supportedLanguages, "languages.json"}, {GSConfiguration::DataSet::gameItems, "none.json"}};
	int started = 0;
	Signal<SigStarted>().AddListener(Callback<>::Free([&] { ++started; }));

	EXPECT_EQ(CommonData::GetInt("LvlContinueCost", 2), 2);
	Callback<> tryAgain;
	ResourceManager::OnFileMissing().Add(Callback<Callback<>, bool>::Free([&](const Callback<>& inTryAgain, bool) { tryAgain = inTryAgain; }));
	Signal<SigStart>().Dispatch(Asset("table", AssetKind::Data, table));
	for (const auto& [file, text] : {std::pair{"Data/languages.json", "no json"}, {"Data/languages.json", "{}"}, {"Data/none.json", "{}"}})
	{
		Engine::Advance(20);
		ASSERT_TRUE(tryAgain) << "nobody is told of " << file;
		EXPECT_EQ(started, 0);
		mContent.Write(file, text);
		std::exchange(tryAgain, {})();
	}
	Engine::Advance(20);
	EXPECT_EQ(started, 1);
	EXPECT_EQ(CommonData::GetInt("LvlContinueCost", 2), 7);
	EXPECT_EQ(CommonData::GetInt("odd", 2), 0);
	EXPECT_EQ(CommonData::GetFloat("missing", 0.5f), 0.5f);
}

TEST_F(ServicesTest, TimersFireAsOftenAsTheyWereAskedTo)
{
	SceneObject::Create("Timers").Add<TimerService>();
	SceneObject::Create("Second").Add<TimerService>();					// removes itself
	Engine::Advance(1);
	std::string fired;
	const auto note = [&](char inName) { return TimerHandler::Free([&fired, inName](float) { fired += inName; }); };
	const TimerHandler endless = note('e');
	const auto& owner = SceneObject::Create("Owner");
	Signal<SigTimerRegister>().Dispatch(note('f'), 3.0f, false, 0);
	Signal<SigTimerRegister>().Dispatch(note('t'), 0.1f, 3);
	Signal<SigTimerRegister>().Dispatch(endless, 0.2f, -1);
	Signal<SigTimerRegister>().Dispatch({owner, [&](float) { fired += 'x'; }}, 0.1f, -1);
	const_cast<SceneObject&>(owner).DestroyNow();
	Engine::Advance(2);
	EXPECT_EQ(fired, "");
	Engine::Advance(1);
	EXPECT_EQ(fired, "f");
	Engine::Advance(57);
	EXPECT_EQ(std::count(fired.begin(), fired.end(), 't'), 3);
	EXPECT_EQ(std::count(fired.begin(), fired.end(), 'e'), 4);
	EXPECT_EQ(fired.find('x'), std::string::npos);
	Signal<SigTimerUnregisterAll>().Dispatch(endless);
	fired.clear();
	Engine::Advance(60);
	EXPECT_EQ(fired, "");
}

TEST_F(ServicesTest, AStopwatchRunsInRealTime)
{
	SceneObject::Create("Time").Add<TimeController>();
	Timer& timer = SceneObject::Create("Timer").Add<Timer>();
	float completed = 0.0f;
	timer.OnComplete.Add(Callback<float>::Free([&](float inTime) { completed = inTime; }));
	Time::pScale(0.0f);
	timer.StartTimer(2.0f);
	Engine::Advance(60);
	EXPECT_NEAR(timer.time, 1.0f, 0.05f);
	EXPECT_EQ(completed, 0.0f);
	Engine::Advance(70);
	EXPECT_NEAR(completed, 2.0f, 0.05f);
	EXPECT_FALSE(timer.count);
	timer.time = 725.4f;
	EXPECT_EQ(timer.timeStamp(), "12:05");
}

TEST_F(ServicesTest, APoolGrowsAndForgetsWhatWasDestroyed)
{
	SceneObject& source = SceneObject::Create("Sound");
	EXPECT_TRUE(PoolManager::CreatePool("Sounds", 2, source));
	EXPECT_FALSE(PoolManager::CreatePool("Sounds", 2, source));
	const auto first = PoolManager::Spawn("Sounds", source), second = PoolManager::Spawn("Sounds", source), third = PoolManager::Spawn("Sounds", source);
	EXPECT_EQ(third->pName(), "Sounds-3");
	EXPECT_TRUE(third->pActiveInTree());
	PoolManager::Despawn("Sounds", first);
	second->DestroyNow();
	EXPECT_EQ(PoolManager::Spawn("Sounds", source), first);
	EXPECT_TRUE(PoolManager::ReleasePool("Sounds"));
	Engine::Advance(1);
	EXPECT_FALSE(first);
}

TEST_F(ServicesTest, NoticesAreScheduledOnTheirChannel)
{
	const auto& device = Reminders::Use<ScriptedReminders>();
	LocalNotifications& notices = SceneObject::Create("Notices").Add<LocalNotifications>();
	notices.SendNotification({"Energy", "is back", int64_t{90}, ""});
	ASSERT_EQ(device.mScheduled.size(), 1u);
	EXPECT_EQ(device.mScheduled[0].mChannel, "game_channel0");
	EXPECT_EQ(device.mScheduled[0].mTime.mTicks - Clock::pUtc().mTicks, 90 * 60 * Date::cTicksPerSecond);
	EXPECT_EQ(device.mChannels.size(), 2u);
}

TEST_F(ServicesTest, DrawingFollowsTheDeviceAndThenTheFrameRate)
{
	mContent.Write("Data/quality_setting.json", R"({"UpdateInterval": 10, "UpgradeTime": 5, "DegradeTime": 2,
		"QualityConfigs": [{"Tag": "Mid", "MinSystemMemory": 0, "QualitySetting": "beautiful"}, {"Tag": "HIGH", "MinSystemMemory": 9000000, "QualitySetting": "Fantastic"}],
		"GraphicsQualitySettings": [{"Platform": "Android", "Settings": [{"MinFPS": 0, "Setting": "Fast"}, {"MinFPS": 50, "Setting": "Good"}]}]})");
	std::vector<QualityManager::QualityType> heard;
	QualityManager::AddListener(Callback<QualityManager::QualityType>::Free([&](QualityManager::QualityType inType) { heard.push_back(inType); }));
	Quality::pLevel(5);
	SceneObject::Create("Quality").Add<QualityManager>();
	Engine::Advance(1);
	QualityManager::Init();
	Engine::Advance(5);
	EXPECT_EQ(Quality::pLevel(), 4);
	EXPECT_EQ(ResourceManager::pVariants(), std::vector<std::string>{"sd"});

	Engine::Advance(60 * 6);												// at 60 frames a second: a step down, then it rests
	EXPECT_EQ(Quality::pLevel(), 3);
	Time::pFixedFrame(0.1f);
	Engine::Advance(200);
	EXPECT_EQ(Quality::pLevel(), 3);
	EXPECT_EQ(heard.back(), QualityManager::QualityType::Good);
}

struct ShippedQuality : ServicesTest
{
	ShippedQuality()
	{
		std::filesystem::copy_file("content/data/quality_setting.json", mContent.mPath + "/shipped/Data/quality_setting.json");
		Quality::pLevel(5);
		SceneObject::Create("Quality").Add<QualityManager>();
		Engine::Advance(1);
		QualityManager::Init();
	}
	/// On a machine that needs so many seconds for a picture of each level.
	static void Play(std::array<float, 6> inFrames, float inSeconds)
	{
		ScenarioLogic::OnScenarioStart()("", false);						// each free kick allows another look
		for (const double end = Clock::pSinceStart() + inSeconds; Clock::pSinceStart() < end; Engine::Advance())
			Time::pFixedFrame(inFrames[static_cast<size_t>(Quality::pLevel())]);
	}
};
struct SlowDevice : ShippedQuality, testing::WithParamInterface<float> { };
INSTANTIATE_TEST_SUITE_P(Slow, SlowDevice, testing::Values(0.07f, 0.8f));		// seconds for a picture at the highest levels

TEST_P(SlowDevice, SettlesOnTheLowestLevelAndStaysThere)
{
	for (int i = 0; i < 9; ++i)
	{
		Play({0.025f, 0.045f, 0.045f, 0.045f, GetParam(), GetParam()}, i == 0 ? 10 : 12);
		EXPECT_EQ(Quality::pLevel(), 0);
	}
}

TEST_F(ShippedQuality, AfterAShortStallThePicturesAreSoonAsGoodAsBefore)
{
	constexpr float cFast = 1.0f / 60.0f, cStalled = 0.2f;
	Play({cFast, cFast, cFast, cFast, cFast, cFast}, 30);
	EXPECT_EQ(Quality::pLevel(), 5);
	Play({cStalled, cStalled, cStalled, cStalled, cStalled, cStalled}, 12);		// another program starts
	EXPECT_EQ(Quality::pLevel(), 0);
	for (int i = 0; i < 4; ++i)
		Play({cFast, cFast, cFast, cFast, cFast, cFast}, 10);
	EXPECT_EQ(Quality::pLevel(), 5);
}

TEST_F(ShippedQuality, TheLevelBelowOneThatIsTooSlowIsKeptMostOfTheTime)
{
	constexpr float cFast = 1.0f / 60.0f, cSlow = 0.045f;
	int kept = 0;
	for (int i = 0; i < 50; ++i)
	{
		Play({cFast, cFast, cFast, cFast, cSlow, cSlow}, 12);
		kept += Quality::pLevel() == 3;
	}
	EXPECT_GT(kept, 35);
}
