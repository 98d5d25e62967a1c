#pragma once

#include "platform/data/Asset.h"
#include "platform/ui/Widget.h"

class Texture;

/// A whole picture: a photo, a flag, what a camera films. Without a texture it draws nothing.
class TextureWidget : public Widget
{
public:
	AssetOf<Texture> pTexture() const								{ return _Texture; }
	void			pTexture(AssetOf<Texture> inTexture)			{ _Texture = std::move(inTexture); Changed(); }

	void			FitPicture() override;							// one unit for each pixel

	/// Shows so much of the picture's middle as has the widget's shape, instead of stretching it.
	bool			pCrops() const									{ return _Crops; }
	void			pCrops(bool inCrops)							{ _Crops = inCrops; Changed(); }

protected:
	void			Draw(Brush& inBrush) const override;

private:
	AssetOf<Texture> _Texture;
	bool _Crops = false;

	DESCRIBE(TextureWidget, BASE(Widget), _Texture, _Crops)
};
