#pragma once

#include "platform/data/Asset.h"
#include "platform/ui/Widget.h"

class Font;
class Typeface;
struct TextLayout;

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
	Label();
	~Label() override;

	const std::string& pText() const								{ return _Text; }
	void			pText(std::string inText)						{ if (inText != _Text) { _Text = std::move(inText); Changed(); } }
	float			pFontSize() const								{ return _FontSize; }		// units; lines are 1.2 times as far apart
	void			pFontSize(float inUnits)						{ _FontSize = inUnits; Changed(); }
	TextFit			pFit() const									{ return _Fit; }
	void			pFit(TextFit inFit)								{ _Fit = inFit; Changed(); }
	TextAlign		pAlign() const									{ return _Align; }
	void			pAlign(TextAlign inAlign)						{ _Align = inAlign; Changed(); }
	bool			pCapitals() const								{ return _Capitals; }
	void			pCapitals(bool inCapitals)						{ _Capitals = inCapitals; Changed(); }
	AssetOf<Font>	pFont() const									{ return _Font; }			// none: the standard font
	void			pFont(AssetOf<Font> inFont)						{ _Font = std::move(inFont); Changed(); }

	/// A line around the letters, for texts over the pitch. Units; 0 for none.
	float			pOutline() const								{ return _Outline; }
	void			pOutline(float inUnits)							{ _Outline = inUnits; Changed(); }
	Color			pOutlineColor() const							{ return _OutlineColor; }
	void			pOutlineColor(Color inColor)					{ _OutlineColor = inColor; Changed(); }

	/// The text as it is drawn: in capitals if so, with a "\n" at each break. Right at once after a change.
	std::string		pProcessedText() const;
	/// What the lines take up, in units.
	Vec2			pTextSize() const;

	static uint32_t	pGlyphEdition();								// for this folder: changes when all texts must be drawn anew

protected:
	void			Changed() override;
	void			UpdateSize() const override;
	void			Draw(Brush& inBrush) const override;

private:
	const TextLayout& LaidOut() const;

	std::string _Text;
	float _FontSize = 32.0f;
	TextFit _Fit = TextFit::Shrink;
	TextAlign _Align = TextAlign::AsPivot;
	bool _Capitals = false;
	AssetOf<Font> _Font;
	float _Outline = 0.0f;
	Color _OutlineColor = Color::FromHex(0x1F1F24);

	mutable std::unique_ptr<TextLayout> mLayout;
	mutable const Typeface* mFace = nullptr;						// for which the layout was made
	mutable float mLastPixelSize = 0.0f;

	DESCRIBE(Label, BASE(Widget), _Text, _FontSize, _Fit, _Align, _Capitals, _Font, _Outline, _OutlineColor)
};
