#pragma once

#include "platform/data/Asset.h"
#include "platform/ui/Widget.h"

class Font;

/// What happens with a text that doesn't fit its box.
enum class TextFit
{
	Shrink,															// breaks lines, then takes smaller letters until it fits
	Grow,															// breaks lines at the width; the height follows the text
	Free															// one line for each "\n"; width and height follow the text
};
enum class TextAlign { AsPivot, Left, Centre, Right };

/// A text. "\n" breaks a line, "[rrggbb]" changes the colour from there on; any other bracket is text.
class Label : public Widget
{
public:
	const std::string& pText() const								{ return _Text; }
	void			pText(std::string inText)						{ _Text = std::move(inText); }
	float			pFontSize() const								{ return _FontSize; }		// units, about the height of a line
	void			pFontSize(float inUnits)						{ _FontSize = inUnits; }
	TextFit			pFit() const									{ return _Fit; }
	void			pFit(TextFit inFit)								{ _Fit = inFit; }
	TextAlign		pAlign() const									{ return _Align; }
	void			pAlign(TextAlign inAlign)						{ _Align = inAlign; }
	bool			pCapitals() const								{ return _Capitals; }
	void			pCapitals(bool inCapitals)						{ _Capitals = inCapitals; }
	AssetOf<Font>	pFont() const									{ return _Font; }
	void			pFont(AssetOf<Font> inFont)						{ _Font = std::move(inFont); }

	/// The text as it is drawn: in capitals if so, with a "\n" at each break. Right at once after a change.
	std::string		pProcessedText() const;
	/// What the letters take up, in units.
	Vec2			pTextSize() const;

private:
	std::string _Text;
	float _FontSize = 32.0f;
	TextFit _Fit = TextFit::Shrink;
	TextAlign _Align = TextAlign::AsPivot;
	bool _Capitals = false;
	AssetOf<Font> _Font;											// none: the game's standard font

	DESCRIBE(Label, BASE(Widget), _Text, _FontSize, _Fit, _Align, _Capitals, _Font)
};
