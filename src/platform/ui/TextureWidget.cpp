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
	const Texture* texture = _Texture.Get();
	if (!texture)
		return;
	inBrush.pTexture(_Texture);
	const Rect box = LocalBounds();
	Rect uv{0.0f, 0.0f, 1.0f, 1.0f};
	if (_Crops && box.mWidth > 0.0f && box.mHeight > 0.0f)
	{
		const float broader = static_cast<float>(texture->pWidth()) * box.mHeight / (static_cast<float>(texture->pHeight()) * box.mWidth);		// than the widget
		const Vec2 shown{std::min(1.0f / broader, 1.0f), std::min(broader, 1.0f)};
		uv = {(1.0f - shown.x) * 0.5f, (1.0f - shown.y) * 0.5f, shown.x, shown.y};
	}
	if (_Flip == Flip::Horizontally || _Flip == Flip::Both)
		uv = {uv.Right(), uv.y, -uv.mWidth, uv.mHeight};
	if (_Flip == Flip::Vertically || _Flip == Flip::Both)
		uv = {uv.x, uv.Top(), uv.mWidth, -uv.mHeight};
	inBrush.Quad(box, uv, Color{_Color.r, _Color.g, _Color.b});
}
