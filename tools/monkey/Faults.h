#pragma once

#include "platform/audio/Mixer.h"
#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Routine.h"
#include "platform/core/Time.h"
#include "platform/scene/Scenes.h"

#include <csignal>
#include <cstdio>
#include <deque>
#include <execinfo.h>
#include <fcntl.h>
#include <fstream>
#include <functional>
#include <malloc.h>
#include <map>
#include <ostream>
#include <unistd.h>

/// Collects what the game complains about, each kind once, with what was done just before and where it was thrown.
namespace Faults
{
	struct Kind
	{
		int mCount = 0;
		double mFirst = 0.0;										// game seconds
		std::string mText, mBefore, mStacks;
	};
	struct State
	{
		std::map<std::string, Kind> mKinds;							// by their text without numbers
		std::deque<std::string> mDone;								// the last actions
		std::string mLog;
		long mRead = 0;
		int mErrors = 0;
	};
	inline State sState;

	/// Stacks of the last thrown exceptions, filled in Throws.cpp.
	struct Thrown { void* mFrames[20]; int mCount; };
	inline Thrown sThrown[4];
	inline unsigned sThrows = 0;

	inline void OnCrash(int inSignal)
	{
		void* frames[64];
		const int count = backtrace(frames, 64);
		const int file = open((sState.mLog + "/crash.txt").c_str(), O_WRONLY | O_CREAT | O_APPEND, 0644);
		dprintf(file, "CRASH by signal %d\n", inSignal);
		for (const std::string& done : sState.mDone)
			dprintf(file, "  %s\n", done.c_str());
		backtrace_symbols_fd(frames, count, file);
		signal(inSignal, SIG_DFL);
		raise(inSignal);
	}

	inline void Watch(const std::string& inLog)
	{
		sState.mLog = inLog;
		if (!freopen((inLog + "/log.txt").c_str(), "w", stderr))	// all that the game says
			std::abort();
		setvbuf(stderr, nullptr, _IOLBF, 4096);
#if !__has_feature(address_sanitizer)
		for (const int kind : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT})
			signal(kind, &OnCrash);
#endif
	}

	inline void Doing(const std::string& inAction)
	{
		sState.mDone.push_back(inAction);
		if (sState.mDone.size() > 12)
			sState.mDone.pop_front();
	}

	inline std::string WithoutNumbers(const std::string& inText)
	{
		std::string text;
		for (const char c : inText.substr(0, 200))
			if (c < '0' || c > '9')
				text += c;
			else if (text.empty() || text.back() != '#')
				text += '#';
		return text;
	}

	/// One kind of fault, with what led to it.
	inline void Note(const std::string& inText, const std::string& inStacks = "")
	{
		Kind& kind = sState.mKinds[WithoutNumbers(inText)];
		if (kind.mCount++ > 0)
			return;
		std::string before;
		for (const std::string& done : sState.mDone)
			before += "    " + done + "\n";
		kind = {1, Time::pGameExact(), inText.substr(0, 600), before, inStacks};
	}

	inline void Check()
	{
		constexpr long cMostLog = 30 << 20;
		const int errors = Log::pErrors();
		if (errors != sState.mErrors)
		{
			std::string stacks;
			for (unsigned i = sThrows > 4 ? sThrows - 4 : 0; i < sThrows; ++i)
			{
				const Thrown& thrown = sThrown[i % 4];
				char** names = backtrace_symbols(thrown.mFrames, thrown.mCount);
				stacks += "    thrown:\n";
				for (int f = 1; f < thrown.mCount; ++f)
					stacks += std::string("      ") + names[f] + "\n";
				free(names);
			}
			std::ifstream log(sState.mLog + "/log.txt");
			log.seekg(sState.mRead);
			for (std::string line; std::getline(log, line);)
				if (line.starts_with("ERROR: ") || line.starts_with("EXCEPTION: ") || line.starts_with("ASSERT: ") || line.starts_with("FAILURE: "))
					Note(line, stacks);
			sState.mErrors = errors;
		}
		sThrows = 0;
		sState.mRead = ftell(stderr);
		if (sState.mRead > cMostLog && freopen((sState.mLog + "/log.txt").c_str(), "w", stderr))
			sState.mRead = 0;
	}

	inline void Report(std::ostream& out)
	{
		for (const auto& [text, kind] : sState.mKinds)
			out << "FAULT, " << kind.mCount << " times, first at " << kind.mFirst << " s: " << kind.mText << "\n" << kind.mBefore << kind.mStacks;
	}
}

inline std::function<void()> sAfterFrame;

inline void Frames(int inCount)
{
	for (int i = 0; i < inCount; ++i)
	{
		Engine::Advance();
		Faults::Check();
		if (sAfterFrame)
			sAfterFrame();
	}
}

/// One line for each minute of the game: what could grow for ever.
class Growth
{
public:
	explicit Growth(const std::string& inFile) : mFile(inFile)
	{
		mFile << "hours,state,resident_mb,heap_mb,objects,components,routines,voices,slots,files\n";
	}
	void Note()
	{
		if (Time::pGameExact() < mNext)
			return;
		mNext = Time::pGameExact() + 60.0;
		int objects = 0;
		for (const SceneObject* root : Scenes::Roots())
			objects += Count(*root);
		struct Probe : Tracked { } probe;							// takes the slot that was free last: a hint only
		const struct mallinfo2 heap = mallinfo2();
		mFile << Time::pGameExact() / 3600.0 << "," << Scenes::pCurrent() << "," << Resident() << "," << static_cast<double>(heap.uordblks + heap.hblkhd) / 1048576.0 << "," << objects << ","
			  << Scenes::Components().size() << "," << Routines::pWaiting() << "," << Mixer::pVoices() << "," << static_cast<uint32_t>(probe.pTrackId()) << "," << OpenFiles() << std::endl;
	}

private:
	static int Count(const SceneObject& inObject)
	{
		int count = 1;
		for (const SceneObject* child : inObject.pChildren())
			count += Count(*child);
		return count;
	}
	static double Resident()
	{
		long all = 0, resident = 0;
		std::ifstream("/proc/self/statm") >> all >> resident;
		return static_cast<double>(resident) * 4096.0 / 1048576.0;
	}
	static int OpenFiles()
	{
		int count = 0;
		for (int i = 0; i < 256; ++i)
			count += fcntl(i, F_GETFD) != -1;
		return count;
	}
	std::ofstream mFile;
	double mNext = 0.0;
};
