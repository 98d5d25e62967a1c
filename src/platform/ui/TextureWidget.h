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

protected:
	void			Draw(Brush& inBrush) const override;

private:
	AssetOf<Texture> _Texture;

	DESCRIBE(TextureWidget, BASE(Widget), _Texture)
};
