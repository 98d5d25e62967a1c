#pragma once

#include "framework/core/BaseBehaviour.h"

class Label;

/// For tuning: what the wind does to the ball. Can be dragged; a click changes its colour.
class UiWindInfo : public BaseBehaviour
{
public:
	void	ChangeColor();

	DESCRIBE(UiWindInfo, BASE(BaseBehaviour), _Colors, _Text, _SkipFrames, METHOD(ChangeColor))

protected:
	void	Created() override;
	void	Frame() override;
	void	OnDrag(Vec2 inPixels) override;

private:
	std::vector<Color> _Colors{{1.0f, 1.0f, 1.0f}, {1.0f, 0.0f, 0.0f}, {0.0f, 1.0f, 0.0f}, {0.0f, 0.0f, 1.0f}};
	Ref<Label> _Text;
	int _SkipFrames = 5;

	int mIndex = 0, mFrameCount = 0;
};
