#pragma once

#include "app/start/Game.h"
#include "platform/data/Files.h"
#include "platform/data/Json.h"
#include "platform/desktop/Headless.h"

#include <cstdio>
#include <filesystem>
#include <functional>
#include <sys/wait.h>
#include <unistd.h>

/// Work for several games at once: each goes through the same list and plays what falls to it.
template <class Report>
class Shares
{
public:
	/// All reports, in the order of the list. Each is told as soon as those before it are.
	template <class Work>
	static std::vector<Report> Play(int inProcesses, Work inWork, const std::function<void(const Report&)>& inTell = [](const Report&) { })
	{
		const std::filesystem::path program = std::filesystem::canonical("/proc/self/exe"), folder = std::filesystem::temp_directory_path() / ("players_" + std::to_string(getpid()));
		std::vector<std::pair<pid_t, std::FILE*>> children;			// and what they tell
		for (int i = 0; i < inProcesses; ++i)
		{
			int ends[2];
			if (pipe(ends) != 0)
				throw std::runtime_error("no pipe to another game");
			const pid_t child = fork();
			if (child == 0)
			{
				const std::filesystem::path own = folder / std::to_string(i);
				std::filesystem::create_directories(own);
				Shares share(inProcesses, i, fdopen(ends[1], "w"));
				Headless world;
				Files::SetFolder(Place::Shipped, program.parent_path() / "shipped");
				Files::SetFolder(Place::Persistent, own);
				Game::Start();
				inWork(share);
				_exit(0);
			}
			close(ends[1]);
			children.emplace_back(child, fdopen(ends[0], "r"));
		}

		std::vector<Report> reports;
		for (std::string line; ReadLine(children[reports.size() % children.size()].second, line);)
			inTell(reports.emplace_back(Json::Read<Report>(line).value()));

		bool isComplete = true;
		for (const auto& [child, told] : children)
		{
			std::fclose(told);
			int status = 0;
			waitpid(child, &status, 0);
			isComplete &= status == 0;
		}
		std::filesystem::remove_all(folder);
		if (!isComplete)
			throw std::runtime_error("a game has ended before its share was played");
		return reports;
	}

	/// Goes on in the list. True: this game plays what stands there, and tells of it.
	bool IsMine()													{ return ++mPlace % mProcesses == mOwn; }
	void Tell(const Report& inReport)
	{
		std::fputs((Json::Write(inReport) + "\n").c_str(), mTold);
		std::fflush(mTold);
	}

private:
	Shares(int inProcesses, int inOwn, std::FILE* inTold) : mProcesses(inProcesses), mOwn(inOwn), mTold(inTold)	{ }

	static bool ReadLine(std::FILE* inFile, std::string& outLine)
	{
		outLine.clear();
		int letter;
		while ((letter = std::fgetc(inFile)) != EOF && letter != '\n')
			outLine += static_cast<char>(letter);
		return letter != EOF;
	}

	int mProcesses, mOwn, mPlace = -1;
	std::FILE* mTold;
};
