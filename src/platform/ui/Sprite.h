#pragma once

#include "platform/ui/Atlas.h"
#include "platform/ui/Widget.h"

/// From where a sprite fills up. A picture with borders becomes longer, others are uncovered.
enum class FillFrom { Left, Right, Bottom, Top, Clockwise, CounterClockwise };		// the last two turn, from the top

/// A picture of an atlas. One with borders is stretched between them. An unknown or empty name draws nothing.
class Sprite : public Widget
{
public:
	AssetOf<Atlas>	pAtlas() const									{ return _Atlas; }
	void			pAtlas(AssetOf<Atlas> inAtlas)					{ _Atlas = std::move(inAtlas); Changed(); }
	const std::string& pName() const								{ return _Name; }			// in the atlas
	void			pName(std::string inName)						{ _Name = std::move(inName); Changed(); }

	float			pFillAmount() const								{ return _FillAmount; }		// 0 to 1
	void			pFillAmount(float inAmount)						{ _FillAmount = Clamp01(inAmount); Changed(); }
	FillFrom		pFillFrom() const								{ return _FillFrom; }
	void			pFillFrom(FillFrom inFrom)						{ _FillFrom = inFrom; Changed(); }

	/// Multiplied with the widget's colour; white at both ends changes nothing.
	Color			pGradientTop() const							{ return _GradientTop; }
	void			pGradientTop(Color inColor)						{ _GradientTop = inColor; Changed(); }
	Color			pGradientBottom() const							{ return _GradientBottom; }
	void			pGradientBottom(Color inColor)					{ _GradientBottom = inColor; Changed(); }

	void			FitPicture() override;

protected:
	void			Draw(Brush& inBrush) const override;

private:
	void			DrawTurning(Brush& inBrush, const Rect& inBox, const Rect& inUv, const std::function<Color(float inY)>& inColor) const;

	AssetOf<Atlas> _Atlas;
	std::string _Name;
	float _FillAmount = 1.0f;
	FillFrom _FillFrom = FillFrom::Left;
	Color _GradientTop, _GradientBottom;

	DESCRIBE(Sprite, BASE(Widget), _Atlas, _Name, _FillAmount, _FillFrom, _GradientTop, _GradientBottom)
};
