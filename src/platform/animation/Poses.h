#pragma once

#include "platform/core/Value.h"

/// Named postures, written once and used by many clips and controllers.
namespace Poses
{
	/// Writes the bones of each pose into the clips or controllers that name it, and mirrors them where they ask for it.
	/// The table maps names to poses. Throws on a name that it doesn't have.
	Value	Resolve(Value inClipOrController, const Value& inTable);

	/// The bone's name on the other side: "_R_" and "_L_" change places.
	std::string OtherSide(std::string inBone);
}
