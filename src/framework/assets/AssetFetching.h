#pragma once

#include "platform/core/Callback.h"

#include <string>

/// Downloads the current version of an asset and keeps it: a text in the preferences, a bundle in the download cache.
/// The callback tells whether it went well.
void FetchAsset(const std::string& inName, const Callback<bool>& inDone);
