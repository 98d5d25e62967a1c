#pragma once

#include "platform/animation/Tween.h"
#include "platform/ui/ProgressBar.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/UiPanel.h"

/// Fades the object's panel, or else its widget.
class TweenAlpha : public TweenOf<float>
{
public:
	float	pValue() const override;
	void	pValue(const float& inAlpha) override;

	DESCRIBE(TweenAlpha, BASE(Tween), _From, _To)
};

class TweenColor : public TweenOf<Color>
{
public:
	Color	pValue() const override									{ return Get<Widget>()->pColor(); }
	void	pValue(const Color& inColor) override					{ Get<Widget>()->pColor(inColor); }

	DESCRIBE(TweenColor, BASE(Tween), _From, _To)
};

/// Width and height of the object's widget.
class TweenSize : public TweenOf<Vec2>
{
public:
	Vec2	pValue() const override;
	void	pValue(const Vec2& inUnits) override;

	DESCRIBE(TweenSize, BASE(Tween), _From, _To)
};

/// The fill amount of the object's sprite.
class TweenFill : public TweenOf<float>
{
public:
	float	pValue() const override									{ return Get<Sprite>()->pFillAmount(); }
	void	pValue(const float& inAmount) override					{ Get<Sprite>()->pFillAmount(inAmount); }

	DESCRIBE(TweenFill, BASE(Tween), _From, _To)
};

/// The value of the object's progress bar.
class TweenProgress : public TweenOf<float>
{
public:
	float	pValue() const override									{ return Get<ProgressBar>()->pValue(); }
	void	pValue(const float& inValue) override					{ Get<ProgressBar>()->pValue(inValue); }

	DESCRIBE(TweenProgress, BASE(Tween), _From, _To)
};
