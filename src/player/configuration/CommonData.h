#pragma once

#include "platform/core/Describe.h"

#include <optional>
#include <string>
#include <vector>

/// A row of the common table, which holds the game's tuning values as texts, and the typed way to read them.
///
/// While the table isn't there yet, or lacks a key, the caller's default holds. Without a default the lack is an error line.
struct CommonData
{
	static int			GetInt(const std::string& inKey, std::optional<int> inDefault = {});
	static float		GetFloat(const std::string& inKey, std::optional<float> inDefault = {});
	static bool			GetBool(const std::string& inKey, bool inDefault = false);
	static std::string	GetString(const std::string& inKey, const std::string& inDefault = {});

	// Values with commas between them.
	static std::vector<std::string>	GetStringArray(const std::string& inKey, const std::vector<std::string>& inDefault = {});
	static std::vector<int>			GetIntArray(const std::string& inKey, const std::vector<int>& inDefault = {});
	static std::vector<float>		GetFloatArray(const std::string& inKey, const std::vector<float>& inDefault = {});
	static std::vector<uint8_t>		GetBoolArray(const std::string& inKey, const std::vector<uint8_t>& inDefault = {});

	std::string _id;
	std::string attribute;

	DESCRIBE(CommonData, _id, attribute)
};
