#pragma once

#include "platform/scene/Component.h"

/// What a ball strikes is knocked aside and swings back to where it stood.
class GivesWay : public Component
{
public:
	DESCRIBE(GivesWay, _What, _Degrees)

protected:
	void	ContactBegan(const Contact& inContact) override;
	void	Frame() override;
	void	Disabled() override										{ Rest(); }

private:
	void	Rest();

	Ref<SceneObject> _What;											// turns about its origin; without it, this object
	float _Degrees = 12.0f;											// when it is struck hard, a metre from there

	Quat mAtRest;
	Vec3 mBlow;														// axis, in the frame of its parent; as long as the blow is hard
	float mTime = -1.0f;											// seconds since then; below 0: at rest
};
