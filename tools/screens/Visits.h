#pragma once

#include <functional>
#include <string>
#include <vector>

/// One way through the game, from its start, and the pictures that are taken on it.
struct Visit
{
	using Take = std::function<void(const std::string& inName)>;

	std::string mName;
	std::function<void(const Take& inTake)> mWalk;

	static std::vector<Visit> All();
};
