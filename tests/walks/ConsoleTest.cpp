#include "walks/Walk.h"

#include "devtools/DebugConsole.h"
#include "devtools/GameConsoles.h"
#include "devtools/PlayerConsole.h"
#include "devtools/PowerUpDevController.h"
#include "devtools/UiConsole.h"
#include "framework/assets/ProductSettings.h"
#include "framework/util/Utilities.h"
#include "gameplay/powers/PowerupType.h"
#include "platform/physics/Body.h"
#include "platform/ui/TextInput.h"
#include "player/levels/SwazzleManager.h"

namespace
{
	/// Each command with a right and a wrong line. The last ones take the profile and the scene away.
	constexpr std::pair<const char*, const char*> cLines[]{
		{"dbg DeviceInfo", "dbg deviceinf"}, {"dbg tfr 60", "dbg tfr"}, {"dbg dump", "dbg dumpling"}, {"dbg memdump _now", "dbg memdump /../../x"},
		{"dbg dpp AdsCountInDay", "dbg dpp nothing"}, {"dbg localtime off", "dbg localtime"}, {"dbg s3 off", "dbg s3"}, {"dbg wsdbg off", "dbg wsdbg"},
		{"dbg wsalt off", "dbg wsalt"}, {"dbg unload", "dbg unload nothing"}, {"dbg variant add hd", "dbg variant"}, {"dbg defassets", "dbg def"},
		{"dbg ba", "dbg baa"}, {"dbg excpt", "dbg exc"}, {"dbg exception", "dbg exceptions"}, {"dbg so r", "dbg so"}, {"dbg so o", "dbg so ?"},
		{"dbg fr on", "dbg fr"}, {"dbg mask add 64", "dbg mask add much"}, {"dbg logpriority high", "dbg logpriority"}, {"dbg log we", "dbg log"},
		{"dbg save", "dbg sav"}, {"dbg clear", "dbg clea"}, {"dbg uianim off", "dbg uianim"}, {"dbg kbts 0", "dbg kbts"}, {"dbg ui", "dbg u"},
		{"dbg lang english", "dbg lang"}, {"dbg onesignal", "dbg twosignal"}, {"dbg showad int", "dbg showad none"}, {"dbg lights", "dbg light"},
		{"dbg outfits", "dbg outfits none"}, {"dbg outfits list", "dbg outfit"},
		{"dbg toggledbgbtns", "dbg toggle"}, {"dbg ad", "dbg a"}, {"dbg autopopup", "dbg auto"}, {"dbg getsprite", "dbg getsprites"},
		{"dbg gettexture", "dbg gettextures"}, {"dbg medal 1", "dbg medal gold"}, {"dbg activepanels", "dbg active"}, {"dbg activetut", "dbg activetuts"},
		{"dbg hide*Ball", "dbg hide"},
		{"lb post zone d 100 north", "lb post"}, {"lb post glb d 1 2 3", "lb post glb"}, {"lb pstrnd zone d 3 1 2 north", "lb pstrnd zone"},
		{"lb pstrnd glb d 3 1 2 3 4", "lb pstrnd glb d 3 1 2 3 many"}, {"lb postfriends d 1 2", "lb postfriends"}, {"lb get glb d x", "lb get"},
		{"lb leaders d 1", "lb leaders d one"}, {"lb nearby d", "lb nearby"}, {"lb friends d", "lb friends"}, {"lb delete d", "lb delete"},
		{"lb remove d", "lb remove"}, {"lb rmzone a b", "lb rmzone"}, {"lb kick d x", "lb kick"}, {"lb ban d x", "lb ban"}, {"lb unban d x", "lb unban"},
		{"lb lw d", "lb lw"}, {"lb rstzonelb", "lb nothing"},
		{"level unlock all", "level unlock 5"}, {"level lock all", "level lock"}, {"level name", "level names"}, {"level max 3", "level max many"},
		{"level fail", "level win"}, {"player add coins 5", "player add coins many"}, {"player add revives 1", "player add hats 1"},
		{"player level set 2", "player level set"}, {"player ads on", "player ads maybe"}, {"player ads off", "player ads"},
		{"player disable moregames", "player disable all"}, {"player moregames off", "player moregames"}, {"player unlock inventory", "player unlock"},
		{"balls add all", "balls add some"}, {"balls level 3", "balls level high"}, {"cache vantorcls", "cache wash"}, {"light str 0.5", "light str much"},
		{"light point", "light sun"}, {"gpgs ach 0 1", "gpgs ach 99 1"}, {"store", "store x"}, {"wind info on", "wind info"}, {"wind info off", "wind"},
		{"qlt get", "qlt gets"}, {"qlt au on", "qlt au"}, {"qlt set Good", "qlt set Awful"}, {"currency Energy 5", "currency Shells 5"}, {"energy 5", "energy"},
		{"level complete", "level completed"}, {"player reset", "player resets"}, {"cache clear", "cache"}, {"dbg load mainscene", "dbg load"}};
}

TEST_F(Walk, EachCommandOfTheConsoleAnswersAndTheGameGoesOn)
{
	Shoot(cGoal);
	ProductSettings::pInstance()->_ConsolePassword = Utilities::MD5Hash("open");
	const Ref<UiConsole> console = UiConsole::pInstance();
	const Ref<TextInput> input = console->Below<TextInput>(true);
	Ref<Label> output;
	for (const Ref<Label>& label : console->AllBelow<Label>(true))
		if (label->pObject().pParent()->pName() == "Output")
			output = label;
	const auto type = [&](const std::string& inLine) {
		output->pText({});
		input->pText(inLine);
		console->OnCheatEntered();
		const std::string text = output->pText();
		Engine::Advance(5);
		return text;
	};
	type("open");
	std::string typed;
	for (const auto& [right, wrong] : cLines)
		for (const std::string line : {wrong, right})
		{
			typed += line + " ";
			const std::string answer = type(line);
			EXPECT_GT(answer.size(), line.find(' ') == std::string::npos ? 1 : line.size() + 2) << line;
			if (line == right)
				EXPECT_EQ(answer.find("Not understood"), std::string::npos) << line;
		}
	for (const auto* commands : {&cDeviceCommands, &cLogCommands, &cGameCommands})
		for (const DebugCommand& command : *commands)
			EXPECT_NE(typed.find("dbg " + std::string(command.mName)), std::string::npos) << command.mName;

	type("dbg fr off");												// it lies on the button
	Shoot(cGoal);
	GiveUpForMenu();
	Tap("Career");
	See("Gui/StatePanels/Panel - CareerMapHUD");
}

TEST_F(Walk, WhoIsDeletedByTheConsoleDoesntComeBack)
{
	const auto comeBack = [&](bool inWinsBefore) {
		for (int i = 0; inWinsBefore && i < 3; ++i)
			Shoot(cGoal);
		Engine::Advance(300);
		Scenes::TellQuit();
		Start();
		Need(WaitForSwipes(), "no free kick");
		return SwazzleManager::LevelCompleted();
	};
	EXPECT_EQ(comeBack(true), 1);
	Scenes::First<PlayerConsole>()->OnExecute({"reset"}, "player");
	EXPECT_EQ(SwazzleManager::LevelCompleted(), 0);
	EXPECT_EQ(comeBack(true), 1);
	Scenes::First<CacheConsole>()->OnExecute({"clear"}, "cache");
	EXPECT_EQ(comeBack(false), 0);
}

TEST_F(Walk, TheSceneInWhichPowersAreMadeKicksAllTheirBalls)
{
	Need(WaitForSwipes(), "no free kick");
	Scenes::First<DebugConsole>()->OnExecute({"load", "poweruptest"}, "dbg");
	Need(Wait([] { return Scenes::First<PowerUpDevController>(); }), "no such scene");
	PowerUpDevController& controller = *Scenes::First<PowerUpDevController>();
	const auto field = [&](const char* inName) { return controller.GetClass().Field(inName)->In(&controller); };
	*static_cast<PowerUpDevController::State*>(field("state")) = PowerUpDevController::State::Repeat;
	Engine::Advance(120);											// then the first round begins
	for (const PowerupType power : {PowerupType::FireBall, PowerupType::MagnetBall, PowerupType::GoldenBall, PowerupType::FreezeBall, PowerupType::MultiBall})
	{
		*static_cast<PowerupType*>(field("powerup")) = power;
		Engine::Advance(180);										// a second after the kick
		int balls = 0;
		for (const Ref<Body>& ball : Scenes::All<Body>())
			if (ball->pObject().pTag() == "Ball")
			{
				EXPECT_GT(ball->pPosition().z, -10.0f) << EnumName(power);
				++balls;
			}
		EXPECT_EQ(balls, power == PowerupType::MultiBall ? 3 : 1);
		Engine::Advance(60);										// until the next one begins
	}
}
