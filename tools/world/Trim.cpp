/*
 * Paints the one picture that the walls, seats and windows share. It starts out white; a function
 * run for each pixel finds the strip the pixel lies in and darkens it to seats, bricks or plaster,
 * and then the stickers, drawn as SVG, are laid over the upper half. The strips hold just shades
 * of grey, as the mesh brings the colour. Their bounds come from the header, which the meshes use
 * for their texture coordinates too, so both sides must change together.
 */
#include "world/Trim.h"

#include "common/Noise.h"

// Eight stickers of 128 fill this width exactly. The sticker drawing is rendered to it with a
// fixed height of 384, so another size needs another height there as well.
static constexpr int cPixels = 1024;

// Eight squares of 128 by 192, from left to right; the upper row of this drawing is the upper row of the picture.
static constexpr const char* cStickerSource = R"svg(<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" viewBox="0 0 1024 384" width="1024" height="384">
<defs>
	<linearGradient id="glass" x2="0.3" y2="1"><stop offset="0" stop-color="#b5d6ee"/><stop offset="0.45" stop-color="#6f9dc4"/><stop offset="1" stop-color="#3c5f88"/></linearGradient>
	<linearGradient id="dark" x2="0.2" y2="1"><stop offset="0" stop-color="#8fb2cf"/><stop offset="0.5" stop-color="#4c6a8a"/><stop offset="1" stop-color="#2c3e58"/></linearGradient>
	<g id="tall"><rect width="128" height="192" fill="#e9e2d4"/><rect x="10" y="16" width="108" height="160" fill="#fbfaf5"/><rect x="20" y="26" width="88" height="140" fill="url(#dark)"/>
		<rect x="20" y="92" width="88" height="8" fill="#fbfaf5"/><rect x="0" y="176" width="128" height="16" fill="#cfc6b4"/><path d="M20 26H108V36H20Z" fill="#22324a" opacity="0.5"/></g>
	<g id="small"><rect width="128" height="192" fill="#fdfbf4"/><rect x="12" y="12" width="104" height="164" fill="url(#glass)"/><path d="M60 12H68V176H60ZM12 84H116V92H12Z" fill="#fdfbf4"/>
		<path d="M12 12H116V24H12Z" fill="#24405f" opacity="0.4"/><rect y="178" width="128" height="14" fill="#d9d2c2"/></g>
</defs>
<use xlink:href="#tall"/>
<g transform="translate(128)"><use xlink:href="#tall"/><rect x="20" y="26" width="88" height="50" fill="#f3ead2"/></g>
<g transform="translate(256)"><use xlink:href="#tall"/><path d="M20 26H52Q50 90 20 120ZM108 26H76Q78 90 108 120Z" fill="#e9a13c"/></g>
<g transform="translate(384)"><use xlink:href="#tall"/><rect x="14" y="150" width="100" height="26" fill="#8a4b2d"/><path d="M14 152Q20 132 30 148Q38 128 50 146Q62 126 72 146Q86 128 94 148Q106 132 114 152Z" fill="#3f9a46"/><circle cx="34" cy="142" r="7" fill="#f0576b"/><circle cx="62" cy="138" r="7" fill="#ffd23c"/><circle cx="92" cy="142" r="7" fill="#f0576b"/></g>
<g transform="translate(512)"><rect width="128" height="192" fill="#d8d4cc"/><rect x="10" y="10" width="108" height="182" fill="#3d4b60"/><path d="M16 30H112M16 52H112M16 74H112M16 96H112M16 118H112M16 140H112M16 162H112" stroke="#5d6d86" stroke-width="6"/></g>
<g transform="translate(640)"><rect width="128" height="192" fill="#cfd8e2"/><path d="M6 8H60V88H6ZM68 8H122V88H68ZM6 104H60V184H6ZM68 104H122V184H68Z" fill="url(#glass)"/></g>
<g transform="translate(768)"><rect width="128" height="192" fill="#b9c6d4"/><path d="M6 8H122V88H6ZM6 104H122V184H6Z" fill="url(#dark)"/><path d="M6 8H122V30H6Z" fill="#d7e6f2" opacity="0.5"/></g>
<g transform="translate(896)"><rect width="128" height="192" fill="#cfd8e2"/><path d="M6 8H60V88H6ZM68 8H122V88H68ZM6 104H60V184H6ZM68 104H122V184H68Z" fill="url(#glass)"/><rect x="68" y="8" width="54" height="80" fill="#ffe9a6"/></g>
<g transform="translate(0 192)"><use xlink:href="#small"/></g>
<g transform="translate(128 192)"><rect width="128" height="192" fill="#2f8f7a"/><path d="M8 12H120M8 30H120M8 48H120M8 66H120M8 84H120M8 102H120M8 120H120M8 138H120M8 156H120M8 174H120" stroke="#27735f" stroke-width="5"/><rect x="30" width="68" height="192" fill="#fdfbf4"/><rect x="38" y="10" width="52" height="168" fill="url(#glass)"/><path d="M61 10H67V178H61Z" fill="#fdfbf4"/></g>
<g transform="translate(256 192)"><rect width="128" height="192" fill="#2b5fb0"/><path d="M8 12H120M8 30H120M8 48H120M8 66H120M8 84H120M8 102H120M8 120H120M8 138H120M8 156H120M8 174H120" stroke="#234d90" stroke-width="5"/><rect x="30" width="68" height="192" fill="#fdfbf4"/><rect x="38" y="10" width="52" height="168" fill="url(#glass)"/><path d="M61 10H67V178H61Z" fill="#fdfbf4"/></g>
<g transform="translate(384 192)"><use xlink:href="#small"/><path d="M12 12H48Q46 100 12 140ZM116 12H80Q82 100 116 140Z" fill="#f5c14b"/></g>
<g transform="translate(512 192)"><use xlink:href="#small"/><rect x="4" y="120" width="120" height="60" fill="#d9dde2"/><circle cx="46" cy="150" r="22" fill="#8c95a3"/><path d="M84 132H116M84 144H116M84 156H116M84 168H116" stroke="#8c95a3" stroke-width="5"/></g>
<g transform="translate(640 192)"><rect width="128" height="192" fill="#fdfbf4"/><rect x="12" y="12" width="104" height="180" fill="#a3552f"/><path d="M24 26H58V90H24ZM70 26H104V90H70ZM24 104H58V178H24ZM70 104H104V178H70Z" fill="#8a4424"/><circle cx="64" cy="100" r="6" fill="#f5c14b"/></g>
<g transform="translate(768 192)"><rect width="128" height="192" fill="#fdfbf4"/><rect x="12" y="12" width="104" height="180" fill="#2f7fa3"/><path d="M24 26H58V90H24ZM70 26H104V90H70ZM24 104H58V178H24ZM70 104H104V178H70Z" fill="#25688a"/><circle cx="64" cy="100" r="6" fill="#f5c14b"/></g>
<g transform="translate(896 192)"><rect width="128" height="192" fill="#e9e5dc"/><path d="M0 24H128M0 60H128M0 96H128M0 132H128M0 168H128" stroke="#b9b3a6" stroke-width="8"/></g>
</svg>)svg";

Painting Trim::Picture()
{
	Painting picture(cPixels, cPixels, {1.0f, 1.0f, 1.0f, 1.0f});
	picture.Paint([](Vec2 p, Color inColor) {
		const Vec2 place = p / static_cast<float>(cPixels);
		// Strips are painted about 6 pixels beyond their bounds, so that smoothing at the edge of
		// a wall does not pull in the white beside them. The widened strips still do not touch, so
		// the order of the tests below does not matter.
		const auto within = [&](const Strip& inStrip) { return place.y >= inStrip.mLow - 0.006f && place.y < inStrip.mHigh + 0.006f; };
		const auto up = [&](const Strip& inStrip) { return (place.y - inStrip.mLow) / (inStrip.mHigh - inStrip.mLow); };
		if (within(cSeats))
		{
			// Fifteen seats share the strip; gap is the distance to the nearer side of a seat,
			// from 0 to 0.5. Over the top quarter corner grows from 0 to 1 and moves the dark edge
			// inwards by up to 0.06, which rounds the seat. The middle of a seat at half height
			// gets 1 * 0.9 * 1 = 0.9.
			const float seat = std::fmod(place.x * 15.0f, 1.0f), gap = std::min(seat, 1.0f - seat), corner = Clamp01((up(cSeats) - 0.75f) * 4.0f);
			const float shell = SmoothStep(0.03f, 0.07f, gap - 0.06f * corner * corner);
			return Shaded(inColor, (0.45f + 0.55f * shell) * (0.80f + 0.20f * up(cSeats)) * (1.0f - 0.15f * SmoothStep(0.25f, 0.0f, gap)));
		}
		if (within(cBricks))								// 12 courses a storey
		{
			// Odd courses are shifted by half a brick. Sixteen whole bricks fit the width, so the
			// pattern goes on where the strip repeats.
			const float course = up(cBricks) * 12.0f, along = place.x * 16.0f + 0.5f * std::fmod(std::floor(course), 2.0f);
			// The factors make both kinds of joint about equally thick: a course is 0.25 m high
			// and a brick 0.56 m long, so the limit of 0.10 comes to about 3.3 cm and 3.5 cm.
			// Adding 12 keeps the course positive in the margin below the strip.
			const float joint = std::min({std::fmod(course + 12.0f, 1.0f) * 0.75f, std::fmod(along, 1.0f) * 1.6f});
			// The remainder by 16 gives the two halves of a brick cut by the picture's edge the
			// same shade.
			const float brick = Hash(static_cast<uint32_t>(course + 12.0f), static_cast<uint32_t>(along) % 16u, 3);
			return Shaded(inColor, joint < 0.10f ? 0.99f : 0.80f + 0.16f * brick);
		}
		// The clouds must tile, since the strip repeats along a wall. The lowest fifth is darkened
		// towards the foot, and as walls repeat the strip per storey, this shows on each of them.
		if (within(cPlaster))
			return Shaded(inColor, 0.92f + 0.08f * TiledClouds(place, 10, 4, 9) - 0.10f * SmoothStep(0.2f, -0.05f, up(cPlaster)));
		return inColor;
	});
	// Comes last, to cover what was painted. Sticker 13 is column 5 of the upper row, so it shows
	// what is drawn at x = 640 in the first row of the SVG.
	picture.Lay(Painting::FromSvg(cStickerSource, cPixels, 384), 0, cPixels / 2);
	return picture;
}
