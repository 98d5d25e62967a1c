#include "walks/Walk.h"

#include "career/map/CareerMap.h"
#include "career/map/MapSlot.h"
#include "framework/sound/AudioController.h"
#include "match/StageManager.h"
#include "platform/render/Text3D.h"
#include "presentation/cutscene/CutsceneManager.h"

namespace
{
	struct MapWalk : Walk
	{
		static void OpenMap()
		{
			Tap("Career");
			Await("Career Map");
			See("CareerMap/Content/CityPlayground");
			Engine::Advance(60);									// the camera has arrived
		}
		/// By its number.
		static void TapTile(const std::string& inNumber)
		{
			const auto slots = Scenes::All<MapSlot>();
			const auto slot = std::ranges::find_if(slots, [&](const Ref<MapSlot>& s) { return s->Below<Text3D>()->pText() == inNumber; });
			Need(slot != slots.end(), "no tile " + inNumber);
			const Vec2 place = CareerMap::pInstance()->_MapCamera->WorldToScreen((*slot)->pTransform().pPosition()).XY();
			Need(!Ui::Under(place), "something covers tile " + inNumber);
			Input::Script({ScriptedTouch::Tap(place)});
			Engine::Advance(4);
		}
		static bool Shows(const char* inPath)						{ const Ref<SceneObject> object = Scenes::Find(inPath); return object && object->pActiveInTree(); }
	};
}

TEST_F(MapWalk, AVisitToTheMapLeavesTheMatchAsItWas)
{
	Shoot(cGoal);
	const std::vector<const char*> parts{"Gui/StatePanels/Hud", "Gui/StatePanels/Panel - Score", "Gui/StatePanels/Panel - Multiplier"};
	std::vector<bool> before;
	for (const char* part : parts)
		before.push_back(Shows(part));
	Tap("Hud/Pause");
	Tap("Give up");
	Tap("Menu");
	OpenMap();
	Press(Key::Escape);
	Await("MainMenu");
	Engine::Advance(60);
	Press(Key::Escape);
	Await("NewCareerMode");
	Shoot(cGoal);
	for (size_t i = 0; i < parts.size(); ++i)
		EXPECT_EQ(Shows(parts[i]), before[i]) << parts[i];
	for (const char* sound : {"Ambience_City", "Ambience_Street"})
		EXPECT_FALSE(AudioController::IsPlayingMusic(sound)) << sound;
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MapWalk, ALevelsCardIsClosedByItsButtonAndByTheBackKey)
{
	Tap("Menu");
	OpenMap();
	TapTile("1");
	See("Gui/StatePanels/PreLevelUI");
	Engine::Advance(60);
	Press(Key::Escape);
	Need(Wait([] { return !Shows("Gui/StatePanels/PreLevelUI"); }), "the card stays");
	Engine::Advance(60);
	EXPECT_EQ(TarrowFSM::pCurrentStateName(), "Career Map");
	Press(Key::Escape);
	Await("MainMenu");
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MapWalk, AWonMatchLetsTheBallHopToTheNextTile)
{
	Tap("Menu");
	OpenMap();
	TapTile("2");
	Engine::Advance(60);
	EXPECT_FALSE(Shows("Gui/StatePanels/PreLevelUI")) << "the second one is closed";
	TapTile("1");
	Tap("Play");
	Await("Single Player");
	Need(Wait([] { return CutsceneManager::IsMovieAlive(); }), "no film");
	Engine::Advance(20);
	Input::Script({ScriptedTouch::Tap(Screen::At({0.5f, 0.5f}))});
	Engine::Advance(5);
	Tap("Panel - Objectives/Anywhere");
	for (int kick = 0; kick < 2; ++kick)
		Shoot(cGoal);
	const auto isBonus = [] { return std::ranges::any_of(Scenes::All<Label>(), [](const Ref<Label>& l) { return l->pText() == "Bonus shot!"; }); };
	Need(Wait(isBonus), "no bonus shot");
	Shoot(cGoal);
	Await("Post Match");
	Tap("Continue");
	Await("Career Map");
	See("Gui/StatePanels/PreLevelUI");
	EXPECT_EQ(StageManager::currentMatch(), 1);
	EXPECT_EQ(Log::pErrors(), 0);
}
