#include "platform/desktop/Desktop.h"

#include "platform/audio/Mixer.h"
#include "platform/core/Arguments.h"
#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Screen.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/data/Files.h"
#include "platform/data/Preferences.h"
#include "platform/desktop/DesktopDevice.h"
#include "platform/desktop/Folders.h"
#include "platform/desktop/Window.h"
#include "platform/net/WebCall.h"
#include "platform/render/Graphics.h"
#include "platform/render/Quality.h"
#include "platform/scene/Scenes.h"

#include <SDL.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <malloc.h>
#include <thread>

namespace
{
	struct DesktopState
	{
		Desktop::Options mOptions;
		std::unique_ptr<Window> mWindow;
		SDL_AudioDeviceID mSound = 0;
		std::chrono::steady_clock::time_point mNextFrame;
	};

	DesktopState& Now()		{ return State<DesktopState>(); }

	/// Without a device the game goes on silently.
	SDL_AudioDeviceID OpenSound()
	{
		SDL_AudioSpec wanted{};
		wanted.freq = Mixer::cRate;
		wanted.format = AUDIO_F32SYS;
		wanted.channels = Mixer::cChannels;
		wanted.samples = 1024;										// 21 ms: the kick is heard when it is seen
		wanted.callback = [](void*, Uint8* outBytes, int inSize) {
			Mixer::Fill(reinterpret_cast<float*>(outBytes), inSize / static_cast<int>(sizeof(float) * Mixer::cChannels));
		};
		const SDL_AudioDeviceID device = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 ? SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0) : 0;
		if (!device)
		{
			Log::Warning(std::string("The game plays silently: ") + SDL_GetError());
			return 0;
		}
		Mixer::pHasDevice(true);
		SDL_PauseAudioDevice(device, 0);
		return device;
	}

	void Pace()
	{
		DesktopState& now = Now();
		if (now.mOptions.mFixedFrame > 0.0f)
			return;
		const auto frame = std::chrono::nanoseconds(1'000'000'000 / std::max(Time::pFrameRate(), 1));
		const auto clock = std::chrono::steady_clock::now();
		now.mNextFrame = std::max(now.mNextFrame + frame, clock - frame);		// after a stall it doesn't hurry to catch up
		if (Web::AwaitFile(now.mNextFrame))							// one often leads to the next: many would take as many frames
			now.mNextFrame = std::chrono::steady_clock::now();
		else
			std::this_thread::sleep_until(now.mNextFrame);
	}

	/// Behind other windows nothing moves, no clock runs out and nothing is heard.
	void RestBehindOthers()
	{
		DesktopState& now = Now();
		Scenes::TellPaused(true);
		Preferences::Save();
		SDL_PauseAudioDevice(now.mSound, 1);
		while (now.mWindow->pIsBehind() && !Engine::pQuitting())
		{
			const double since = Clock::pSinceStart();
			Window::AwaitEvent();
			Clock::LeaveOut(Clock::pSinceStart() - since);
			now.mWindow->Read();
			if (now.mWindow->TakeUncovered())
				Engine::Advance();									// a new picture of the same moment
		}
		SDL_PauseAudioDevice(now.mSound, 0);
		Scenes::TellPaused(false);
	}

	void OrderScreenshot(int inFrame, bool inIsLast)
	{
		const Desktop::Options& options = Now().mOptions;
		if (options.mScreenshot.empty())
			return;
		if (options.mScreenshotEvery > 0 ? inFrame % options.mScreenshotEvery == 0 : inIsLast)
		{
			std::string path = options.mScreenshot;
			if (const size_t place = path.find("%d"); place != std::string::npos)
				path.replace(place, 2, Format("{0:0000}", inFrame));
			Graphics::SaveScreen(path);
		}
	}
}

Desktop::Options Desktop::Options::Take(Arguments& ioArguments)
{
	Options options;
	if (const auto size = ioArguments.Value("--size"))
		options.mFits = std::sscanf(size->c_str(), "%dx%d", &options.mWidth, &options.mHeight) != 2;
	options.mQuality = std::atoi(ioArguments.Value("--quality").value_or("-1").c_str());
	options.mFixedFrame = static_cast<float>(std::atof(ioArguments.Value("--fixed").value_or("0").c_str()));
	options.mFrames = std::atoi(ioArguments.Value("--frames").value_or("0").c_str());
	options.mScreenshot = ioArguments.Value("--screenshot").value_or("");
	options.mScreenshotEvery = std::atoi(ioArguments.Value("--every").value_or("0").c_str());
	options.mWindow = !ioArguments.Flag("--no-window");
	options.mData = ioArguments.Value("--data").value_or("");
	return options;
}

void Desktop::FindShippedFolder()
{
	if (char* base = SDL_GetBasePath())								// beside the program, or beside the folder of a tool
	{
		const std::filesystem::path folder = std::filesystem::path(base).parent_path();
		SDL_free(base);
		const bool isTool = !std::filesystem::exists(folder / "shipped");
		Files::SetFolder(Place::Shipped, ((isTool ? folder.parent_path() : folder) / "shipped").string());
	}
}

static void FindOwnFolder()
{
	if (char* own = SDL_GetPrefPath("", "freekick"))
	{
		Files::SetFolder(Place::Persistent, own);
		return SDL_free(own);
	}
	// It can't be made, say on a full disk: the game starts all the same, and tries again whenever it saves.
	const char* data = std::getenv("XDG_DATA_HOME");
	const char* home = std::getenv("HOME");
	Files::SetFolder(Place::Persistent, (data ? std::string(data) : std::string(home ? home : "") + "/.local/share") + "/freekick");
}

/// Without one the processor draws, which takes it ten times as long.
static bool HasGraphicsCard()
{
	return std::filesystem::exists("/dev/dri") || std::filesystem::exists("/dev/nvidia0");
}

static void TellOfDriver()											{ Desktop::Tell("The game can't draw: it needs a graphics driver with OpenGL 4.1."); }

bool Desktop::Start(const Options& inOptions)
{
	// Decoded pictures go back to the system once the graphics card has them, which saves 90 MB; what the software driver
	// takes and frees in each frame does not. One arena for all threads saves another 6 MB.
	mallopt(M_MMAP_THRESHOLD, 1 << 20);
	mallopt(M_TRIM_THRESHOLD, 32 << 20);
	mallopt(M_ARENA_MAX, 1);
	if (inOptions.mFixedFrame > 0.0f)
	{
		Clock::UseVirtual(Date::FromUnixSeconds(1590000000));
		Time::pFixedFrame(inOptions.mFixedFrame);
	}
	DesktopState& now = Now();
	now.mOptions = inOptions;
	FindShippedFolder();
	if (inOptions.mData.empty())
		FindOwnFolder();
	else
		Files::SetFolder(Place::Persistent, std::filesystem::absolute(inOptions.mData).string());
	if (inOptions.mWindow && inOptions.mFixedFrame <= 0.0f && !Preferences::Claim())
	{
		Tell("The game is open already.");
		return false;
	}
	if (inOptions.mWindow)
	{
		now.mWindow = Window::Open(inOptions.mTitle, inOptions.mWidth, inOptions.mHeight, inOptions.mFits && inOptions.mFixedFrame <= 0.0f);
		if (!now.mWindow)
			return false;
		now.mWindow->EndWithoutDriver(&TellOfDriver);
		Engine::Do(Phase::Input, [] { Now().mWindow->Read(); });
	}
	else
		Screen::pSize({static_cast<float>(inOptions.mWidth), static_cast<float>(inOptions.mHeight)});

	InstallFolders();
	InstallDesktopServices();
	if (inOptions.mQuality >= 0)
		Quality::Choose(inOptions.mQuality);
	else
		Quality::pLevel(HasGraphicsCard() ? 4 : 1);
	if (now.mWindow)
		Graphics::StartInWindow(now.mWindow->pNative());
	if (now.mWindow && inOptions.mFixedFrame <= 0.0f)				// sound runs on real time
		now.mSound = OpenSound();
	now.mNextFrame = std::chrono::steady_clock::now();
	return true;
}

void Desktop::Tell(const std::string& inMessage)
{
	Log::Warning(inMessage);										// not every screen can show a box
	SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, Now().mOptions.mTitle.c_str(), inMessage.c_str(), nullptr);
}

void Desktop::Run()
{
	const Desktop::Options& options = Now().mOptions;
	const int frames = options.mFrames;
	const bool rests = Now().mWindow && frames <= 0 && options.mFixedFrame <= 0.0f && options.mScreenshot.empty();
	for (int frame = 1; !Engine::pQuitting() && (frames <= 0 || frame <= frames); ++frame)
	{
		OrderScreenshot(frame, frame == frames);
		Engine::Advance();
		if (Now().mWindow && !Graphics::pHasScreen())
			return TellOfDriver();
		Pace();
		if (rests && Now().mWindow->pIsBehind())
			RestBehindOthers();
	}
	Scenes::TellQuit();
	Preferences::Save();
}

void Desktop::Stop()
{
	DesktopState& now = Now();
	if (now.mSound)
	{
		SDL_CloseAudioDevice(now.mSound);
		Mixer::pHasDevice(false);
		now.mSound = 0;
	}
	Graphics::Stop();												// before its window
	now.mWindow.reset();
	Engine::Reset();
}
