#pragma once

#include "platform/animation/Tween.h"

/// Scales its object.
class TweenScale : public TweenOf<Vec3>
{
public:
	TweenScale()													{ _From = _To = Vec3::One(); }

	Vec3	pValue() const override									{ return pTransform().pLocalScale(); }
	void	pValue(const Vec3& inScale) override					{ pTransform().pLocalScale(inScale); }

	DESCRIBE(TweenScale, BASE(Tween), _From, _To)
};
