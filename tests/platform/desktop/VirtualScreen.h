#pragma once

#include <csignal>
#include <cstdlib>
#include <fcntl.h>
#include <spawn.h>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

extern char** environ;

/// A display that nobody sees, drawn in software. The renderer needs one for every picture.
class VirtualScreen
{
public:
	VirtualScreen()
	{
		int ready[2];												// the server writes the number that it has found free
		if (pipe(ready) != 0)
			return;
		const std::string out = std::to_string(ready[1]);
		const char* arguments[] = {"Xvfb", "-displayfd", out.c_str(), "-screen", "0", "1080x1920x24", "-noreset", "-nolisten", "tcp", nullptr};
		posix_spawn_file_actions_t files;
		posix_spawn_file_actions_init(&files);
		posix_spawn_file_actions_addclose(&files, ready[0]);
		posix_spawn_file_actions_addopen(&files, STDERR_FILENO, "/dev/null", O_WRONLY, 0);
		if (posix_spawnp(&mServer, "Xvfb", &files, nullptr, const_cast<char**>(arguments), environ) != 0)
			mServer = 0;
		posix_spawn_file_actions_destroy(&files);
		close(ready[1]);
		std::string number;
		for (char next; mServer && read(ready[0], &next, 1) == 1 && next != '\n';)		// to the end: it dies of a pipe that closes too early
			number += next;
		setenv("DISPLAY", (":" + number).c_str(), 1);
		close(ready[0]);
	}
	~VirtualScreen()
	{
		if (mServer)
		{
			kill(mServer, SIGTERM);
			waitpid(mServer, nullptr, 0);
		}
	}
	VirtualScreen(const VirtualScreen&) = delete;

private:
	pid_t mServer = 0;
};
