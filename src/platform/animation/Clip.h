#pragma once

#include "platform/data/Asset.h"

class ClipData;

/// A handle to a piece of animation: postures of bones, the way of the object, values of fields, and events. One clip may
/// serve any number of figures. Its text form stands in docs/animation.md.
class Clip : public AssetOf<ClipData>
{
public:
	Clip() = default;
	Clip(Asset inAsset) : AssetOf(std::move(inAsset))				{ }

	/// A clip that no bundle holds, from the values of its text form. Throws with what is wrong with them.
	static Clip		Make(std::string inName, const Value& inDescription);

	float			pLength() const;								// seconds
	bool			pLoop() const;									// what players and states begin with

	/// The method is called on the components of each object that plays the clip past this time, from now on.
	void			AddEvent(float inTime, std::string inMethod, Value inArgument = {});
};
