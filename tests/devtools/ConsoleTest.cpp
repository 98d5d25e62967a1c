#include "devtools/LogConsole.h"
#include "devtools/MemDump.h"
#include "devtools/PlayedGame.h"
#include "devtools/SceneRenderers.h"
#include "devtools/UiConsole.h"
#include "framework/assets/ProductSettings.h"
#include "framework/device/DeveloperMode.h"
#include "framework/log/TDDebug.h"
#include "framework/util/FileUtilities.h"
#include "platform/input/Input.h"
#include "platform/render/Renderer.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/TextInput.h"
#include "platform/ui/Toggle.h"
#include "player/levels/SwazzleManager.h"
#include "screens/profile/UISetting.h"

/// The developers' tools in the game as it starts.
struct ConsoleTest : StartedGame
{
	ConsoleTest()
	{
		mWorld->Frames(5);
		mConsole = UiConsole::pInstance();
		mInput = mConsole->Below<TextInput>(true);
		for (const Ref<Label>& label : mConsole->AllBelow<Label>(true))
			if (label->pObject().pParent()->pName() == "Output")
				mOutput = label;
	}

	/// So many fingers lie on the screen for a while.
	void Touch(int inFingers, float inSeconds)
	{
		for (; mFingers < inFingers; ++mFingers)
			Input::FeedPress(mFingers, Screen::At({0.1f + 0.15f * static_cast<float>(mFingers), 0.5f}));
		for (; mFingers > inFingers; --mFingers)
			Input::FeedRelease(mFingers - 1, Screen::At({0.5f, 0.5f}));
		mWorld->Advance(inSeconds);
	}

	void Unlock()
	{
		ProductSettings::pInstance()->_ConsolePassword = Utilities::MD5Hash("open sesame");
		Type("open sesame");
	}

	/// What a line adds to the output.
	std::string Type(const std::string& inLine)
	{
		mOutput->pText({});
		mInput->pText(inLine);
		mConsole->OnCheatEntered();
		return mOutput->pText();
	}

	Ref<UiConsole> mConsole;
	Ref<TextInput> mInput;
	Ref<Label> mOutput;
	int mFingers = 0;
};

TEST_F(ConsoleTest, OpensOnlyByItsTouchesOnceTheyAreWatched)
{
	const auto touchAll = [this](float inSecondsEach) {
		for (const int fingers : {3, 6, 1, 2, 0})
			Touch(fingers, inSecondsEach);
		return mConsole->pVisible();
	};
	EXPECT_FALSE(touchAll(0.2f));
	DeveloperMode::IsOn() = true;
	EXPECT_FALSE(touchAll(2.0f));									// too slow
	Touch(0, 6.0f);
	EXPECT_TRUE(touchAll(0.2f));
	EXPECT_EQ(TextInput::pFocused(), mInput);
}

TEST_F(ConsoleTest, ManyVisitsToTheSettingsStartTheWatch)
{
	mWorld->Advance(4.0f);											// the start-up is over
	for (int visit = 1; visit <= 11; ++visit)
	{
		EXPECT_FALSE(DeveloperMode::IsOn()) << visit;
		UISetting::Initialize();
		mWorld->Frames(3);
		Scenes::First<UISetting>(true)->Hide(false);
		mWorld->Frames(1);
	}
	EXPECT_TRUE(DeveloperMode::IsOn());
}

TEST_F(ConsoleTest, RunsNothingWithoutThePassword)
{
	ProductSettings::pInstance()->_ConsolePassword = Utilities::MD5Hash("open sesame");
	for (const char* wrong : {"dbg mask", " open sesame", "open sesame ", "Open sesame"})
		EXPECT_EQ(Type(wrong), "\nConsole is locked");
	EXPECT_EQ(Type("open sesame"), "\nConsole Unlocked!");
	EXPECT_EQ(Type("dbg mask"), "\ndbg mask\nCurrent mask : None");

	ProductSettings::pInstance()->_ConsolePassword.clear();
	EXPECT_TRUE(mConsole->pHistory() == std::vector<std::string>{"dbg mask"});
}

TEST_F(ConsoleTest, LinesReachTheirCommands)
{
	Unlock();
	const std::pair<const char*, const char*> cases[] = {
		{"DBG mask", "\nInvalid command : DBG mask"},
		{"dbg  ", "\nHelp from DebugConsole"},
		{"  dbg   logpriority  nonsense", "\ndbg logpriority nonsense\nLogging Priority : High"},
		{"dbg logpriority", "\ndbg logpriority\nInvalid aruments. usage : dbg logpriority all/high/mid/low"},
		{"dbg mask add 64", "\ndbg mask add 64\nUpdated mask : UI"},
		{"dbg mask add much", "\ndbg mask add much"},
		{"dbg mask rm 64", "\ndbg mask rm 64\nUpdated mask : None"},
		{"dbg variant cls", "\ndbg variant cls\nInvalid no of args, Usage dbg variant add/rm variantName"},
		{"dbg dpp nothing", "\ndbg dpp nothing\nCould not find nothing in PlayerPrefs."},
		{"dbg medal 0", "\ndbg medal 0\nNot understood : medal 0"},
		{"dbg kbts", "\ndbg kbts\nNot understood : kbts"},
		{"level unlock", "\nlevel unlock\nInvalid number of args. Usage level unlock all/levelNum"},
		{"level unlock 5", "\nlevel unlock 5\nNot understood : unlock 5"},
		{"balls add some", "\nballs add some\nInvalid arguments!, try \"ball add all\""},
		{"light str 0.5", "\nlight str 0.5\nDone."},
		{"light sun", "\nlight sun\nInvalid Command try dir, spot or point\nInvalid Command try \"light str number\"\nCannot update light state"},
		{"currency Energy 5", "\ncurrency Energy 5\nCurrency updated\nCurrency value to add/remove"},
		{"energy 5", "\nenergy 5\nCannot update Energy data"},
		{"lb nearby", "\nlb nearby\nError: enter \nUsage : lb nearby d/w"},
		{"lb delete 4", "\nlb delete 4\nDeleting global leaderboard : pitchvale_special_mission_lb_4"},
		{"lb del d", "\nlb del d\nDeleting global leaderboard : daily_top_players"},
		{"cls now", "\ncls now"},
		{"cls", ""},
	};
	for (const auto& [line, output] : cases)
	{
		std::string heard = Type(line);
		if (const size_t error = heard.find("\nConsole: "); error != std::string::npos)		// the log is shown as well
			heard.resize(error);
		EXPECT_EQ(heard, output);
	}
}

TEST_F(ConsoleTest, RecallsLines)
{
	Unlock();
	Type("dbg mask");
	Type("dbg logpriority high");
	mConsole->PreviousCommand(false);
	EXPECT_EQ(mInput->pText(), "");									// past the newest
	mConsole->PreviousCommand(true);
	EXPECT_EQ(mInput->pText(), "dbg logpriority high");
	mConsole->PreviousCommand(true);
	mConsole->PreviousCommand(true);
	EXPECT_EQ(mInput->pText(), "dbg mask");
}

TEST_F(ConsoleTest, ShowsTheLogUntilItIsFull)
{
	mOutput->pText({});
	Log::Info("one\ntwo\nthree\nfour\nfive");
	EXPECT_EQ(mOutput->pText(), "\none\ntwo\nthree");
	UiConsole::WriteLine(std::string(5000, 'x'));
	UiConsole::WriteLine("new");
	EXPECT_EQ(mOutput->pText(), "\nnew");
}

TEST_F(ConsoleTest, TheLogFileHoldsWhatIsChosen)
{
	Unlock();
	const Ref<LogConsole> log = LogConsole::pInstance();
	EXPECT_EQ(log->pSessionCount(), 1);
	EXPECT_EQ(Preferences::Whole("usr-SessionCount"), 2);
	EXPECT_FALSE(log->ClearLog());
	log->CreateLogFile();
	Log::Warning("before the choice");
	Type("dbg log w");
	Log::Warning("after the choice");
	const std::string text = FileUtilities::ReadFromFile("DeviceLog.txt");
	EXPECT_TRUE(text.starts_with("Vantor Version : ")) << text;
	EXPECT_EQ(text.find("before the choice"), std::string::npos);
	EXPECT_NE(text.find("after the choice\n" + std::string(124, '-')), std::string::npos) << text;

	const int before = LogConsole::pNumExceptions();
	Type("dbg log e");
	Log::Error("SocketException: gone");
	Log::Error("NullException");
	EXPECT_EQ(LogConsole::pNumExceptions(), before + 1);
	log->CreateLogFile();
	EXPECT_NE(FileUtilities::ReadFromFile("DeviceLog_Prev.txt").find("SocketException"), std::string::npos);
}

TEST_F(ConsoleTest, TheMemoryReportListsAssets)
{
	EXPECT_EQ(MemDump::GetFormattedSize(1023) + MemDump::GetFormattedSize(1536) + MemDump::GetFormattedSize(3 << 20), "1023.00 Bytes1.50 KB3.00 MB");
	const AssetOf<Texture> texture = Texture::Create("A certain texture", 1024, 1024);
	const std::string path = MemDump::WriteToFile("_now");
	EXPECT_TRUE(path.ends_with("_now.txt"));
	const std::string text = Files::ReadText(FilePath::Of(path));
	EXPECT_NE(text.find("A certain texture" + std::string(25, ' ') + "1024x1024 (RGBA32) :               4.2 MB"), std::string::npos) << text.substr(0, 3000);
	EXPECT_THROW(MemDump::WriteToFile("/../../out"), std::exception);
}

TEST_F(ConsoleTest, TheInspectorSwitchesRenderers)
{
	SceneObject& ball = SceneObject::Create("A ball");
	ball.Add<MeshRenderer>();
	SceneObject::Create("A line").Add<SkinnedRenderer>();
	SceneObjects::Show("R");
	mWorld->Frames(2);
	const Ref<SceneRenderers> panel = Scenes::First<SceneRenderers>();
	const auto rows = [&] {
		std::string names;
		for (const Ref<SceneRenderer>& row : panel->AllBelow<SceneRenderer>())
			names += row->pObject().pName() + "|";
		return names;
	};
	EXPECT_EQ(rows(), "A ball|A line|");

	panel->Below<SceneRenderer>()->OnChangeState();
	EXPECT_FALSE(ball.pActive());
	panel->OnChangeStateAll();
	panel->OnChangeStateAll();
	EXPECT_TRUE(ball.pActive());
	panel->AllBelow<Toggle>().front()->pValue(false);				// figures
	EXPECT_EQ(rows(), "A ball|");
	ball.DestroyNow();
	panel->OnClickRefresh();
	EXPECT_EQ(rows(), "");
}

TEST_F(ConsoleTest, MadeUpPlayersArePosted)
{
	Unlock();
	EXPECT_EQ(Type("lb pstrnd zone d 3 100 200 north").find("Posting"), std::string::npos);		// no names
	FileUtilities::WriteToFile("RandomNames.txt", std::string("Ann:1,Bob:2,Cem:3,Dee:4,Eve:5"));
	const std::string text = Type("lb pstrnd zone d 3 100 200 north");
	size_t posted = 0;
	for (size_t at = 0; (at = text.find("\"leaderboard_name\":\"daily_top_players\"", at)) != std::string::npos; ++at)
		++posted;
	EXPECT_EQ(posted, 3u) << text;
	EXPECT_EQ(Type("lb pstrnd zone d 0 100 200 north").find("Posting"), std::string::npos);
}
