#pragma once

#include "framework/assets/PlatformUtilities.h"
#include "platform/core/Describe.h"

/// A new version of the game, and what the player is told of it.
struct VersionUpdateInfo
{
	enum class UpdateType { None, Optional, Force };

	struct ChangeLog
	{
		std::string Language;										// display name, "ENGLISH"
		std::vector<std::string> Text;								// lines
		DESCRIBE(ChangeLog, Language, Text)
	};
	struct Locale
	{
		std::string Language;
		std::string ID;												// the text
		std::vector<std::string> Variant;
		DESCRIBE(Locale, Language, ID, Variant)
	};

	// In the language on show, else in English, else empty.
	std::string					GetTitle() const;
	std::vector<std::string>	GetChangeLog() const;

	PlatformUtilities::Platform PlatformName{};
	std::string Version;
	UpdateType Type{};
	std::vector<ChangeLog> Changes;
	std::vector<Locale> Titles;
	bool ForceUpdate = false;
	std::string UpdateURL;

	DESCRIBE(VersionUpdateInfo, PlatformName, Version, Type, Changes, Titles, ForceUpdate, UpdateURL)
};
