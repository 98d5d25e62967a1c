#pragma once

#include "app/start/Game.h"
#include "platform/data/Files.h"
#include "platform/data/Json.h"
#include "platform/desktop/Headless.h"

#include <filesystem>
#include <fstream>
#include <sys/wait.h>
#include <unistd.h>

/// Work for several games at once: each goes through the same list and plays what falls to it.
template <class Report>
class Shares
{
public:
	/// All reports, in the order of the list.
	template <class Work>
	static std::vector<Report> Play(int inProcesses, Work inWork)
	{
		const std::filesystem::path program = std::filesystem::canonical("/proc/self/exe"), folder = std::filesystem::temp_directory_path() / ("players_" + std::to_string(getpid()));
		std::vector<pid_t> children;
		for (int i = 0; i < inProcesses; ++i)
			if (children.push_back(fork()); children.back() == 0)
			{
				const std::filesystem::path own = folder / std::to_string(i);
				std::filesystem::create_directories(own);
				Shares share(inProcesses, i, own / "reports");
				Headless world;
				Files::SetFolder(Place::Shipped, program.parent_path() / "shipped");
				Files::SetFolder(Place::Persistent, own);
				Game::Start();
				inWork(share);
				_exit(0);
			}
		bool isComplete = true;
		for (const pid_t child : children)
		{
			int status = 0;
			waitpid(child, &status, 0);
			isComplete &= status == 0;
		}

		std::map<int, Report> reports;								// by their place in the list
		for (int i = 0; i < inProcesses; ++i)
		{
			std::ifstream file(folder / std::to_string(i) / "reports");
			int place = 0;
			for (std::string line; file >> place && std::getline(file, line);)
				reports.emplace(place, Json::Read<Report>(line).value());
		}
		std::filesystem::remove_all(folder);
		if (!isComplete)
			throw std::runtime_error("a game has ended before its share was played");
		std::vector<Report> list;
		for (auto& [place, report] : reports)
			list.push_back(std::move(report));
		return list;
	}

	/// Goes on in the list. True: this game plays what stands there.
	bool IsMine()													{ return ++mPlace % mProcesses == mOwn; }
	void Tell(const Report& inReport)								{ mFile << mPlace << " " << Json::Write(inReport) << std::endl; }

private:
	Shares(int inProcesses, int inOwn, const std::filesystem::path& inFile) : mProcesses(inProcesses), mOwn(inOwn), mFile(inFile)	{ }

	int mProcesses, mOwn, mPlace = -1;
	std::ofstream mFile;
};
