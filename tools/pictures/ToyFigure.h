#pragma once

#include "platform/scene/SceneObject.h"

#include <map>
#include <string>

/// A small person of round bars, made in code: what skinned drawing looks like without any asset.
struct ToyFigure
{
	static constexpr float cHeight = 1.8f;

	/// Bone name to angles in degrees.
	using Posture = std::map<std::string, Vec3>;

	/// Faces +z, feet on the ground of its object. "Skeleton" and "Body" stand below it.
	static SceneObject& Create(const std::string& inName, Vec3 inPlace, float inTurn, Color inShirt);
	static void Pose(SceneObject& inFigure, const Posture& inPosture);
	static const std::map<std::string, Posture>& Postures();
};
