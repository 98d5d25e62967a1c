#pragma once

#include "framework/util/ObjectExtensions.h"

/// Children of an object, and places that are kept between runs.
namespace TransformExtensions
{
	void	DestroyChildren(SceneObject& inObject);					// they leave it at once
	std::vector<Ref<SceneObject>> GetChildList(const SceneObject& inObject, bool inInactive);
	int		GetChildCount(const SceneObject& inObject, bool inInactive);
	void	Shuffle(SceneObject& inObject);							// its children
	void	SetParent(SceneObject& inObject, Ref<SceneObject> inParent, Vec3 inLocalPosition, Vec3 inLocalScale, bool inKeepWorld);

	// Position, rotation and scale in the preferences. False when there are none.
	void	SaveState(const SceneObject& inObject, const std::string& inKey, bool inLocal);
	bool	LoadState(SceneObject& inObject, const std::string& inKey, bool inLocal, bool inDelete = false);
	bool	DeleteState(const std::string& inKey);
}
