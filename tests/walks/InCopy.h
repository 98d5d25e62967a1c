#pragma once

#include <stdexcept>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

/// Tries something in a copy of the process, and hands back the text that it returns. Here nothing has happened then.
/// What the copy throws is thrown here; so is it when it crashes or hangs.
template <class Try>
std::string InCopy(Try inTry)
{
	constexpr unsigned cHangs = 600;								// seconds: with memory checks on a busy machine one try takes minutes
	int ends[2];
	if (pipe(ends) != 0)
		throw std::runtime_error("no pipe");
	const pid_t copy = fork();
	if (copy == 0)
	{
		alarm(cHangs);
		std::string told;
		try
		{
			told = "+" + inTry();
		}
		catch (const std::exception& error)
		{
			told = std::string("-") + error.what();
		}
		const bool isTold = write(ends[1], told.data(), told.size()) == static_cast<ssize_t>(told.size());		// short enough for one go
		_exit(isTold ? 0 : 1);
	}
	close(ends[1]);
	std::string told;
	char part[4096];
	for (ssize_t size; (size = read(ends[0], part, sizeof(part))) > 0;)
		told.append(part, static_cast<size_t>(size));
	close(ends[0]);
	int status = 0;
	waitpid(copy, &status, 0);
	if (status != 0)
		throw std::runtime_error("crashes or hangs");
	if (told.front() == '-')
		throw std::runtime_error(told.substr(1));
	return told.substr(1);
}
