#include "walks/Walk.h"

#include "match/quests/QuestManager.h"
#include "platform/data/Preferences.h"
#include "platform/ui/TextInput.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/SmallPanels.h"

#include <csignal>
#include <sys/resource.h>

/// As a full one does, until it is told otherwise: nothing can be written.
static void FillDisk(bool inFull)
{
	signal(SIGXFSZ, SIG_IGN);
	rlimit most{};
	getrlimit(RLIMIT_FSIZE, &most);
	most.rlim_cur = inFull ? 0 : most.rlim_max;
	setrlimit(RLIMIT_FSIZE, &most);
}

TEST_F(Walk, AMessageInTheRushCostsNoTime)
{
	Shoot(cGoal);
	GiveUpForMenu();
	Tap("MainMenu/Rush");
	Tap("Panel - Rush/Frame/Play/Button");
	Await("Vrask");
	Shoot(cGoal);
	const auto clock = [] { return Scenes::Find("Panel - RushClock/Bar/Time")->Get<Label>()->pText(); };
	FillDisk(true);
	Preferences::SetText("x", "y");
	Preferences::Save();
	FillDisk(false);
	See("Panel - Popup");
	const std::string before = clock();
	Engine::Advance(600);
	EXPECT_EQ(clock(), before);
	Tap("OK");
	Engine::Advance(120);
	EXPECT_NE(clock(), before);
	Shoot(cGoal);
}

TEST_F(Walk, AMessageCanAskForALine)
{
	Need(WaitForSwipes(), "no level");
	const Ref<PopupPanel> box = GuiManager::Instance().popupPanel;
	std::string line;
	for (const std::string text : {"Zoe", ""})						// the second question begins with an empty one
	{
		box->ShowPanel("know_Your_Name", "", {*box, [&] { line = box->input->pText(); }}, "", {}, false, true, true);
		Tap("Panel - Popup/Frame/Input");
		Input::FeedText(text);
		Tap("Panel - Popup/Frame/Okay");
		EXPECT_EQ(line, text);
		Engine::Advance(60);
	}
}

TEST_F(Walk, TheTermsCanAskForAnAnswer)
{
	Need(WaitForSwipes(), "no level");
	int agreed = 0;
	for (const char* answer : {"Cancel", "Agree"})
	{
		EXPECT_EQ(agreed, 0);
		OpenScreen<EulaPanel>("strikoraui/Panel - Terms", GuiManager::Instance()._Root, [&](EulaPanel& inTerms) { inTerms.ShowEula(true, {inTerms, [&] { ++agreed; }}); });
		Tap(std::string("Panel - Terms/Frame/") + answer);
		Engine::Advance(60);
	}
	EXPECT_EQ(agreed, 1);
}
