#pragma once

#include "platform/core/Engine.h"
#include "platform/data/Files.h"

#include <cstdlib>
#include <filesystem>
#include <string>

/// Game folders of a test's own, gone at its end.
struct TempFolder
{
	TempFolder()
	{
		Engine::Reset();
		char name[] = "/tmp/game-test-XXXXXX";
		mPath = mkdtemp(name);
		std::filesystem::create_directories(mPath + "/saved");
		std::filesystem::create_directories(mPath + "/shipped");
		SetFolders();
	}
	~TempFolder()
	{
		Engine::Reset();
		std::filesystem::remove_all(mPath);
	}
	void SetFolders() const
	{
		Files::SetFolder(Place::Persistent, mPath + "/saved");
		Files::SetFolder(Place::Shipped, mPath + "/shipped");
	}

	std::string mPath;
};
