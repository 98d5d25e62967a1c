#include "platform/ui/Sprite.h"

#include "platform/render/Texture.h"
#include "platform/ui/Brush.h"

REGISTER(Sprite)

using Cuts = std::array<float, 4>;									// both ends and the borders between them

/// Where a stretched picture is cut: on the screen in units, and in the texture.
static void Cut(float inStart, float inLength, float inBorder1, float inBorder2, Cuts& outCuts)
{
	outCuts = {inStart, inStart + inBorder1, inStart + inLength - inBorder2, inStart + inLength};
}

/// What a piece shows of the texture: start and length. Where the middle has less room than there, it shows less: squeezed it would be so coarse
/// that what lies beside the picture runs into its rim.
static Vec2 Shown(const Cuts& inPlaces, const Cuts& inUvs, size_t inPiece, float inUvPerUnit)
{
	const float length = inUvs[inPiece + 1] - inUvs[inPiece], room = (inPlaces[inPiece + 1] - inPlaces[inPiece]) * inUvPerUnit;
	if (inPiece != 1 || std::abs(length) <= room)
		return {inUvs[inPiece], length};
	const float shown = std::copysign(room, length);
	return {inUvs[inPiece] + (length - shown) * 0.5f, shown};
}

static void Mirror(Cuts& ioPlaces, Cuts& ioUvs)
{
	const float ends = ioPlaces[0] + ioPlaces[3];
	ioPlaces = {ends - ioPlaces[3], ends - ioPlaces[2], ends - ioPlaces[1], ends - ioPlaces[0]};
	std::reverse(ioUvs.begin(), ioUvs.end());
}

/// Takes away what lies outside, in the texture as well.
static void Crop(float inStart, float inEnd, Cuts& ioPlaces, Cuts& ioUvs)
{
	const Cuts places = ioPlaces, uvs = ioUvs;
	const auto uvAt = [&](float inPlace) {
		for (size_t i = 0; i < 3; ++i)
			if (inPlace <= places[i + 1] && places[i + 1] > places[i])
				return uvs[i] + (uvs[i + 1] - uvs[i]) * (inPlace - places[i]) / (places[i + 1] - places[i]);
		return uvs[3];
	};
	for (size_t i = 0; i < places.size(); ++i)
		if (const float to = std::clamp(places[i], inStart, inEnd); to != places[i])
		{
			ioPlaces[i] = to;
			ioUvs[i] = uvAt(to);
		}
}

void Sprite::FitPicture()
{
	const Atlas* atlas = _Atlas.Get();
	if (const Atlas::Entry* entry = atlas ? atlas->Find(_Name) : nullptr)
	{
		pWidth(static_cast<int>(std::lround(static_cast<float>(entry->mWidth) / atlas->mScale)));
		pHeight(static_cast<int>(std::lround(static_cast<float>(entry->mHeight) / atlas->mScale)));
	}
}

void Sprite::Draw(Brush& inBrush) const
{
	const Atlas* atlas = _Atlas.Get();
	const Atlas::Entry* entry = atlas ? atlas->Find(_Name) : nullptr;
	const Texture* texture = entry ? atlas->mTexture.Get() : nullptr;
	if (!texture || _FillAmount <= 0.0f)
		return;
	inBrush.pTexture(atlas->mTexture);

	const Rect full = LocalBounds();
	const Vec2 pixel{1.0f / static_cast<float>(texture->pWidth()), 1.0f / static_cast<float>(texture->pHeight())};
	const Rect uv{static_cast<float>(entry->mX) * pixel.x, 1.0f - static_cast<float>(entry->mY + entry->mHeight) * pixel.y,
			static_cast<float>(entry->mWidth) * pixel.x, static_cast<float>(entry->mHeight) * pixel.y};
	const auto color = [&](float inY) {
		return Color{_Color.r, _Color.g, _Color.b} * Blend(_GradientBottom, _GradientTop, (inY - full.y) / std::max(full.mHeight, 0.001f));
	};
	if (_FillFrom == FillFrom::Clockwise || _FillFrom == FillFrom::CounterClockwise)
		return DrawTurning(inBrush, full, uv, color);

	const bool across = _FillFrom == FillFrom::Left || _FillFrom == FillFrom::Right, fromEnd = _FillFrom == FillFrom::Right || _FillFrom == FillFrom::Top;
	const auto shortened = [&](Rect inRect, float inLeast) {
		float& start = across ? inRect.x : inRect.y;
		float& length = across ? inRect.mWidth : inRect.mHeight;
		const float left = std::min(std::max(length * _FillAmount, inLeast), length);
		start += fromEnd ? length - left : 0.0f;
		length = left;
		return inRect;
	};
	// A picture with borders becomes shorter as a whole, so that its end stays round; others are cut off, and so is what is
	// left when only its ends remain.
	const Vec4 border = entry->mBorder;
	const Vec2 ends = Vec2{border.x + border.z, border.y + border.w} / atlas->mScale;
	const float fit = std::min({1.0f, full.mWidth / std::max(ends.x, 0.001f), full.mHeight / std::max(ends.y, 0.001f)});	// round corners stay round
	const Rect seen = shortened(full, 0.0f), shape = ends == Vec2() ? full : shortened(full, (across ? ends.x : ends.y) * fit);

	Cuts xs, ys, us, vs;
	Cut(shape.x, shape.mWidth, border.x * fit / atlas->mScale, border.z * fit / atlas->mScale, xs);
	Cut(shape.y, shape.mHeight, border.y * fit / atlas->mScale, border.w * fit / atlas->mScale, ys);
	Cut(uv.x, uv.mWidth, border.x * pixel.x, border.z * pixel.x, us);
	Cut(uv.y, uv.mHeight, border.y * pixel.y, border.w * pixel.y, vs);
	if (_Flip == Flip::Horizontally || _Flip == Flip::Both)
		Mirror(xs, us);
	if (_Flip == Flip::Vertically || _Flip == Flip::Both)
		Mirror(ys, vs);
	Crop(seen.x, seen.Right(), xs, us);
	Crop(seen.y, seen.Top(), ys, vs);
	constexpr float cAnySize = std::numeric_limits<float>::infinity();	// nothing of a picture without borders may be missing
	const Vec2 uvPerUnit{ends.x > 0.0f ? pixel.x * atlas->mScale : cAnySize, ends.y > 0.0f ? pixel.y * atlas->mScale : cAnySize};
	for (size_t y = 0; y < 3; ++y)
		for (size_t x = 0; x < 3; ++x)
			if (xs[x + 1] > xs[x] && ys[y + 1] > ys[y])
			{
				const Vec2 u = Shown(xs, us, x, uvPerUnit.x), v = Shown(ys, vs, y, uvPerUnit.y);
				inBrush.Quad({xs[x], ys[y], xs[x + 1] - xs[x], ys[y + 1] - ys[y]}, {u.x, v.x, u.y, v.y}, color(ys[y + 1]), color(ys[y]));
			}
}

/// Like the hand of a clock that wipes the picture in.
void Sprite::DrawTurning(Brush& inBrush, const Rect& inBox, const Rect& inUv, const std::function<Color(float)>& inColor) const
{
	const Vec2 centre = inBox.Centre(), half{inBox.mWidth * 0.5f, inBox.mHeight * 0.5f};
	const float side = _FillFrom == FillFrom::Clockwise ? 1.0f : -1.0f;
	const auto atEdge = [&](float inTurn) {							// 0 to 1, from the top
		const Vec2 way{std::sin(inTurn * 2.0f * cPi) * side, std::cos(inTurn * 2.0f * cPi)};
		const float far = std::min(half.x / std::max(std::abs(way.x), 1e-6f), half.y / std::max(std::abs(way.y), 1e-6f));
		return centre + way * far;
	};
	const auto corner = [&](Vec2 inPlace) {
		Vec2 part{(inPlace.x - inBox.x) / std::max(inBox.mWidth, 0.001f), (inPlace.y - inBox.y) / std::max(inBox.mHeight, 0.001f)};
		part.x = _Flip == Flip::Horizontally || _Flip == Flip::Both ? 1.0f - part.x : part.x;
		part.y = _Flip == Flip::Vertically || _Flip == Flip::Both ? 1.0f - part.y : part.y;
		return Brush::Corner{inPlace, {inUv.x + inUv.mWidth * part.x, inUv.y + inUv.mHeight * part.y}, inColor(inPlace.y)};
	};
	const float diagonal = std::atan2(half.x, half.y) / (2.0f * cPi);
	const std::array<float, 6> stops{0.0f, diagonal, 0.5f - diagonal, 0.5f + diagonal, 1.0f - diagonal, 1.0f};
	for (size_t i = 0; i + 1 < stops.size() && stops[i] < _FillAmount; ++i)
	{
		const Brush::Corner end = corner(atEdge(std::min(stops[i + 1], _FillAmount)));
		inBrush.Quad({corner(centre), corner(atEdge(stops[i])), end, end});
	}
}
