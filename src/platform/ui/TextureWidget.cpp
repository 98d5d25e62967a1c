#include "platform/ui/TextureWidget.h"

#include "platform/render/Texture.h"
#include "platform/ui/Brush.h"

REGISTER(TextureWidget)

void TextureWidget::FitPicture()
{
	if (const Texture* texture = _Texture.Get())
	{
		pWidth(texture->pWidth());
		pHeight(texture->pHeight());
	}
}

void TextureWidget::Draw(Brush& inBrush) const
{
	if (!_Texture.Get())
		return;
	inBrush.pTexture(_Texture);
	const bool mirroredX = _Flip == Flip::Horizontally || _Flip == Flip::Both, mirroredY = _Flip == Flip::Vertically || _Flip == Flip::Both;
	inBrush.Quad(LocalBounds(), {mirroredX ? 1.0f : 0.0f, mirroredY ? 1.0f : 0.0f, mirroredX ? -1.0f : 1.0f, mirroredY ? -1.0f : 1.0f}, Color{_Color.r, _Color.g, _Color.b});
}
