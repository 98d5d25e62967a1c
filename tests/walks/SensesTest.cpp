#include "walks/Walk.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/sound/AudioController.h"
#include "gameplay/goal/Goal.h"
#include "match/NextLevel.h"
#include "match/StageManager.h"
#include "platform/audio/Mixer.h"
#include "platform/audio/SoundSource.h"
#include "platform/data/Bundle.h"
#include "platform/device/Device.h"
#include "platform/scene/SceneFile.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/MatchInfo.h"
#include "player/profile/UserData.h"
#include "presentation/sound/AudioGameplayController.h"
#include "ui/panels/GuiManager.h"

#include <cstdlib>
#include <fstream>
#include <map>
#include <numeric>
#include <set>

namespace
{
	struct Phone : Device
	{
		bool pOnline() override										{ return mOnline; }
		bool mOnline = false;
	};

	/// Hears what the player hears, frame by frame.
	class Tape
	{
	public:
		Tape()
		{
			Mixer::pHasDevice(true);
			Engine::Do(Phase::CleanUp, [samples = mSamples] {
				const size_t end = samples->size();
				samples->resize(end + cFrame * Mixer::cChannels);
				Mixer::Fill(samples->data() + end, cFrame);
			});
		}
		/// For the ear: raw floats in the file that the environment names, `sox -t f32 -r 48000 -c 2 FILE x.wav` packs them.
		~Tape()
		{
			if (const char* file = std::getenv("GAME_TAPE"))
				std::ofstream(file, std::ios::binary).write(reinterpret_cast<const char*>(mSamples->data()), static_cast<std::streamsize>(mSamples->size() * sizeof(float)));
		}

		float	pSeconds() const									{ return static_cast<float>(mSamples->size()) / cSecond; }
		float	Loudness(float inFrom, float inSeconds) const		// decibels
		{
			const auto begin = mSamples->begin() + static_cast<int>(inFrom * cSecond);
			const auto end = begin + std::min(static_cast<int>(inSeconds * cSecond), static_cast<int>(mSamples->end() - begin));
			return 10.0f * std::log10(std::inner_product(begin, end, begin, 1e-12f) / static_cast<float>(end - begin));
		}
		float	Peak() const										{ return std::abs(*std::ranges::max_element(*mSamples, {}, [](float s) { return std::abs(s); })); }

	private:
		static constexpr int cFrame = Mixer::cRate / 60;
		static constexpr float cSecond = Mixer::cRate * Mixer::cChannels;
		std::shared_ptr<std::vector<float>> mSamples = std::make_shared<std::vector<float>>();
	};
}

TEST_F(Walk, TheLogoIsHeardUnlessThePlayerWantsSilence)
{
	const auto loudness = [&] {
		Start();
		const Tape tape;
		Engine::Advance(20);
		return tape.Loudness(0.0f, 0.3f);
	};
	EXPECT_GT(loudness(), -45.0f);
	AudioController::ToggleSoundMute();
	Engine::Advance();
	EXPECT_LT(loudness(), -80.0f);
}

TEST_F(Walk, TheStadiumIsHeardAndButtonsClick)
{
	Shoot(cGoal);
	EXPECT_TRUE(AudioController::IsPlayingSound("Crowd_Bed") || AudioController::IsPlayingMusic("Crowd_Bed"));
	EXPECT_FALSE(AudioController::IsPlayingSound("Click_Small"));
	Tap("Hud/Pause");
	EXPECT_TRUE(AudioController::IsPlayingSound("Click_Small"));
	Engine::Advance(60);
	Press(Key::Escape);
	EXPECT_TRUE(AudioController::IsPlayingSound("Click_Small"));
}

TEST_F(Walk, WhoSwitchesTheSoundOnInTheStadiumHearsIt)
{
	const auto tapAll = [](std::initializer_list<const char*> inButtons) { std::ranges::for_each(inButtons, [](const char* button) { Tap(button); }); };
	const auto isHeard = [] { return AudioController::IsPlayingSound("Crowd_Bed") && AudioController::IsPlayingCategory("MatchLogic"); };
	Shoot(cGoal);
	tapAll({"Hud/Pause", "Frame/Sounds", "Frame/Music"});
	EXPECT_TRUE(AudioController::VOMuted()) << "the commentator, too";
	Press(Key::Escape);
	GiveUpForMenu();
	Tap("MainMenu/Play");
	Need(WaitForSwipes(), "no swipes");
	EXPECT_FALSE(isHeard());
	tapAll({"Bar/Settings", "Switches/Sound", "Switches/Music", "Frame/Close"});
	EXPECT_TRUE(isHeard());
	EXPECT_FALSE(AudioController::VOMuted());
	Shoot(cGoal);
	Shoot(cOver);
	tapAll({"Bar/Settings", "Switches/Music", "Switches/Music"});
	EXPECT_FALSE(Scenes::Find("Switches/Vibration")) << "a computer has none";
	Tap("Frame/Close");
	EXPECT_FALSE(AudioGameplayController::pInstance()->pIsBackgroundMusicOn()) << "the menu's music";
}

TEST_F(Walk, TheCareersMapSoundsTheSameAfterAnotherMode)
{
	const Tape tape;
	const auto loudness = [&] {
		Await("Career Map");
		Engine::Advance(120);
		const float from = tape.pSeconds();
		Engine::Advance(300);
		return tape.Loudness(from, 5.0f);
	};
	Shoot(cGoal);
	GiveUpForMenu();
	Tap("Career");
	const float before = loudness();
	Tap("Panel - CareerMapHUD/Versus");
	Shoot(cGoal);
	GiveUp();
	EXPECT_NEAR(loudness(), before, 6.0f);
}

TEST_F(Walk, TheNoticeAboutTheNetworkGoesByItselfOrByItsButton)
{
	int calls = 0;
	Shoot(cGoal);
	Phone& phone = Device::Use<Phone>();
	Engine::Advance(2);
	const auto show = [&] {
		GuiManager::Instance().ShowNoInternetPopUp(Callback<>(GuiManager::Instance(), [&] { ++calls; }), true, true);
		Engine::Advance(60);
		EXPECT_TRUE(GuiManager::IsTransitionPanelActive());
	};
	show();
	EXPECT_EQ(calls, 0);
	Press(Key::Escape);
	EXPECT_EQ(calls, 1);
	show();
	Tap("NoInternet/Okay");
	EXPECT_EQ(calls, 2);
	show();
	phone.mOnline = true;
	Engine::Advance(600);
	EXPECT_EQ(calls, 3);
	EXPECT_FALSE(GuiManager::IsTransitionPanelActive());
	Tap("Hud/Pause");												// nothing covers the game
}

TEST_F(Walk, TheFirstMinuteIsNeverSilentAndNothingIsTooLoud)
{
	const Tape tape;
	std::vector<float> goals;
	Goal::OnGoal().Add(GuiManager::Instance(), [&](Ref<Body>) { goals.push_back(tape.pSeconds()); });
	for (int kick = 0; kick < 3; ++kick)
	{
		Shoot(cGoal);
		const std::vector<Voice> cheers = AudioController::GetAudioSourceByCategory("Enviormental");
		EXPECT_TRUE(std::ranges::any_of(cheers, [](const Voice& v) { return v.pVolume() > 0.9f; })) << "goal " << kick + 1 << " is cheered as loud as the first";
	}
	See("LevelCompleted");
	Engine::Advance(600);
	for (float second = 0.0f; second + 1.0f < tape.pSeconds(); ++second)
		EXPECT_GT(tape.Loudness(second, 1.0f), -55.0f) << "second " << second;
	EXPECT_LT(tape.Peak(), 0.8f) << "louder sounds are bent";
	ASSERT_EQ(goals.size(), 3u);
	const float murmur = tape.Loudness(goals.front() - 1.2f, 0.3f);	// later the last goal is still being cheered
	for (const float goal : goals)
		EXPECT_GT(tape.Loudness(goal + 0.1f, 0.2f), murmur + 3.0f) << "a roar at " << goal;
}

TEST_F(Walk, WhoLeavesAMatchHearsTheCrowdFadeAndThenMusic)
{
	const auto listen = [](const char* inLastTap, const char* inNextState) {
		Shoot(cGoal);
		const Tape tape;
		GiveUp();
		if (inLastTap)
			Tap(inLastTap);
		Await(inNextState);
		const float left = tape.pSeconds();
		Engine::Advance(240);
		EXPECT_GT(tape.Loudness(left + 0.1f, 0.2f), tape.Loudness(left - 0.3f, 0.2f) - 12.0f) << inNextState;
		EXPECT_GT(tape.Loudness(left + 2.0f, 2.0f), -55.0f) << inNextState;
	};
	listen("Menu", "MainMenu");
	Tap("MainMenu/Rush");
	Tap("Panel - Rush/Frame/Play/Button");
	listen(nullptr, "Vrask Pre Match");
}

TEST_F(Walk, AFanIsHeardOnlyWhereItTurns)
{
	const auto whirrs = [] {
		return std::ranges::any_of(Scenes::All<SoundSource>(), [](const Ref<SoundSource>& source) { return source->pPlaying() && source->pClip().pName() == "Fan_Whirr"; });
	};
	Need(WaitForSwipes(), "no swipes");
	SwazzleManager::LevelCompleted(15);
	NextLevel::Get().mGoOn();
	Engine::Advance(10);
	Need(WaitForSwipes(), "no swipes");
	EXPECT_TRUE(whirrs());
	Tap("Menu");
	Await("MainMenu");
	EXPECT_FALSE(whirrs());
}

TEST_F(Walk, EachStadiumHasAnExcitedCrowdOfItsOwn)
{
	const auto crowd = [] {
		Need(WaitForSwipes(), "no swipes");
		const Ref<SoundSource> source = Scenes::Find("Sound/Crowd")->Get<SoundSource>();
		return source->pPlaying() ? source->pClip().pName() : "";
	};
	EXPECT_EQ(crowd(), "Crowd_Drone");
	SwazzleManager::LevelCompleted(5);
	NextLevel::Get().mGoOn();
	Engine::Advance(10);
	EXPECT_EQ(crowd(), "Yard_Drone");
}

TEST_F(Walk, ABallAgainstThePostJoltsTheCameraAndOneThatRollsOutOfTheNetDoesNot)
{
	float last = 0.0f, jolt = 0.0f;
	int hits = 0;
	Goal::OnGoalPostCollision().Add(GuiManager::Instance(), [&](SceneObject&) { ++hits; });
	Engine::Do(Phase::CleanUp, [&last, &jolt] {
		const float height = Camera::pMain() ? Camera::pMain()->pTransform().pPosition().y : 0.0f;
		jolt = std::max(jolt, std::abs(height - std::exchange(last, height)));
	});
	Shoot({3.55f, 0.8f});											// beside the post, in
	jolt = 0.0f;
	Engine::Advance(90);
	EXPECT_LT(jolt, 0.05f);
	hits = 0;
	Shoot({3.72f, 1.0f});
	Engine::Advance(20);
	EXPECT_GT(hits, 0);
	EXPECT_GT(jolt, 0.2f);
}

/// Those that cover the game, opened one after the other, without a network.
TEST_F(Walk, TheBackKeyLeavesEveryScreen)
{
	Shoot(cGoal);
	Device::Use<Phone>();
	std::string stuck;
	for (const FilePath& file : Files::List(FilePath(Place::Shipped, "Data")))
	{
		const std::string bundle = std::filesystem::path(file.pName()).filename();
		if (bundle == "Data_Android" || bundle.find('.') != std::string::npos)		// no bundles
			continue;
		ResourceManager::Load(bundle, {}, ResourceType::AssetBundle);
		Engine::Advance(2);
		const auto opened = Bundle::Opened(bundle);
		for (const Asset& asset : opened ? opened->All(AssetKind::Template) : std::vector<Asset>())
		{
			const Template* made = asset.As<Template>();
			const Ref<GuiPanel> model = made ? made->pRoot().Get<GuiPanel>() : Ref<GuiPanel>();
			if (!model || !model->_CanSetToExclusive || asset.pName() == "Panel - Playername")		// the first name can't be put off
				continue;
			const Ref<GuiPanel> screen = Utilities::Instantiate<GuiPanel>(asset, asset.pName(), GuiManager::Instance()._Root);
			screen->Show(true);
			Engine::Advance(40);
			bool answered = false;
			const Token token = Ui::OnAnswer().Add(GuiManager::Instance(), [&](SceneObject&) { answered = true; });
			Press(Key::Escape);
			Engine::Advance(30);
			Ui::OnAnswer().Remove(token);
			if ((screen && screen->isShown && !answered) || GuiManager::IsTransitionPanelActive())
				stuck += "\n" + asset.pPath();
			if (screen)
				screen->pObject().Destroy();
			Engine::Advance(2);
		}
	}
	EXPECT_EQ(stuck, "");
}

/// Rooms stay after the first visit. Whoever changes the language reads the same there as who starts the game with it.
TEST_F(Walk, RoomsThatWereSeenChangeTheirLanguage)
{
	std::map<std::string, std::set<std::string>> texts;
	const auto read = [&](const std::string& inRoom) {
		for (const Ref<Label>& label : Scenes::All<Label>())
			if (label->pObject().pActiveInTree() && std::ranges::none_of(label->pText(), [](char c) { return c >= '0' && c <= '9'; }))
				texts[inRoom].insert(label->pText());
	};
	const auto visit = [&] {
		texts.clear();
		Need(WaitForSwipes(), "no kick");
		Tap("MainScreen/Menu/Button");
		Await("MainMenu");
		for (const char* room : {"Profile", "Store", "Balls", "Locker", "Purses/Cash", "Chapters", "Rush", "FreeKick", "Cards"})
		{
			Wait([] { return TarrowFSM::pCurrentStateName() == "MainMenu"; });
			Engine::Advance(90);
			Tap(std::string("MainMenu/") + room);
			Engine::Advance(120);
			read(room);
			Press(Key::Escape);
		}
		Await("MainMenu");
		Engine::Advance(90);
		Tap("MainMenu/Career");
		Await("Career Map");
		Need(Wait([] { return StageManager::pTotalMatches() > 0; }), "no matches");
		UserData::pInstance()->pCareerProgress().resize(3);			// so he has a power
		StageManager::currentMatch(2);
		TarrowFSM::pInstance()->ChangeState("Single Player");
		Tap("Panel - Objectives/Anywhere");
		Need(WaitForSwipes(), "no match");
		Tap("Place1/FireBall");
		Engine::Advance(30);
		read("what a power costs");
		Press(Key::Escape);
		GiveUp();
		Tap("Panel - PostMatchFail/Frame/Map");
		Await("Career Map");
		Engine::Advance(90);
		Press(Key::Escape);
		Await("MainMenu");
		Engine::Advance(90);
		Tap("MainMenu/Play");
		return texts;
	};
	visit();
	Need(WaitForSwipes(), "no kick");
	for (const char* step : {"Bar/Settings", "Frame/Language", "List/es", "Frame/Close"})
		Tap(step);
	const auto changed = visit();
	Start();
	Await("NewCareerMode");
	EXPECT_EQ(changed, visit());
}

TEST_F(Walk, TheLastSecondsOfARushTickAndAPauseIsQuiet)
{
	Shoot(cGoal);
	GiveUpForMenu();
	Tap("MainMenu/Rush");
	Tap("Panel - Rush/Frame/Play/Button");
	Await("Vrask");
	Shoot(cGoal);
	const auto shows = [](const std::string& inTime) { return Scenes::Find("Panel - RushClock/Bar/Time")->Get<Label>()->pText() == inTime; };
	const auto ticks = [] { return AudioController::IsPlayingSound("VraskTimer"); };
	Need(Wait([&] { return shows("0:07"); }, 120), "the clock stands");
	EXPECT_FALSE(ticks());
	for (const char* time : {"0:04", "0:03", "0:02"})
	{
		Need(Wait([&] { return shows(time); }), time);
		Engine::Advance(30);
		EXPECT_TRUE(ticks()) << time;
		Press(Key::Escape);
		Engine::Advance(90);
		EXPECT_FALSE(ticks()) << time;
		Press(Key::Escape);
	}
	Await("Vrask Pre Match");
	EXPECT_FALSE(ticks());
}
