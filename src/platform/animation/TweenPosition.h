#pragma once

#include "platform/animation/Tween.h"

/// Moves its object, in its parent's frame or in the world.
class TweenPosition : public TweenOf<Vec3>
{
public:
	Vec3	pValue() const override;
	void	pValue(const Vec3& inPosition) override;

	bool	_World = false;

	DESCRIBE(TweenPosition, BASE(Tween), _From, _To, _World)
};
