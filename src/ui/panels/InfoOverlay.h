#pragma once

#include "framework/core/BaseBehaviour.h"

class Label;

/// Figures over the game, for developers. There is one of each class; hidden at first, it stays for the whole run. Can be dragged; a
/// click changes its colour.
class InfoOverlay : public BaseBehaviour
{
public:
	void	ChangeColor();

	DESCRIBE(InfoOverlay, BASE(BaseBehaviour), _Colors, _Text, _SkipFrames, METHOD(ChangeColor))

protected:
	void	Created() override;
	void	Frame() override;
	void	OnDrag(Vec2 inPixels) override;
	virtual std::string Compose() const = 0;						// the lines

private:
	std::vector<Color> _Colors{{1.0f, 1.0f, 1.0f}, {1.0f, 0.0f, 0.0f}, {0.0f, 1.0f, 0.0f}, {0.0f, 0.0f, 1.0f}};
	Ref<Label> _Text;
	int _SkipFrames = 5;											// composed anew each so many frames

	int mIndex = 0, mFrameCount = 0;
};
