#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/scene/BoundEvent.h"

/// Named animations of a scene object. They are over at once.
class Anim3D : public BaseBehaviour
{
public:
	void Play(const std::string& inName)							{ _OnAnimationDone(*this, inName); }

	BoundEvent<Anim3D&, const std::string&> _OnAnimationDone;

	DESCRIBE(Anim3D, BASE(BaseBehaviour), _OnAnimationDone)
};
