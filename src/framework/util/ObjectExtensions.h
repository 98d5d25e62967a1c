#pragma once

#include "platform/scene/SceneObject.h"

/// Switches the component's object; gives the value back.
bool SetActive(Component& inComponent, bool inActive);
inline bool GetActive(const SceneObject& inObject)					{ return inObject.pActiveInTree(); }

namespace Korvath
{
	/// Its controller, or all those in its tree.
	void		EnableAnimator(SceneObject& inObject, bool inEnable, bool inRecursive, bool inInactive);
	inline std::string GetObjectPath(const SceneObject& inObject)	{ return inObject.pPath(); }		// "Root/Child", unlike `Utilities::GetObjectPath`
	inline std::string GetObjectPath(const Component& inComponent)	{ return inComponent.pObject().pPath(); }
}
