#pragma once

#include "Skeleton.h"

/// The table of named poses, "poses.json".
std::map<std::string, Posture> ReadPostures(const std::filesystem::path& inFile, const Skeleton& inSkeleton);

Posture Mirrored(const Posture& inPosture);
