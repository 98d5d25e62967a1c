#include "world/Boards.h"

#include "world/Trim.h"

#include <fmt/format.h>

static constexpr int cWidth = 1024, cHeight = 128;
static constexpr float cLength = 8.0f, cUp = 1.0f;			// metres

static std::string Hex(Color inColor)
{
	const auto whole = [](float inValue) { return static_cast<int>(std::lround(Clamp01(inValue) * 255.0f)); };
	return fmt::format("#{:02x}{:02x}{:02x}", whole(inColor.r), whole(inColor.g), whole(inColor.b));
}

static std::string Escaped(const std::string& inText)
{
	std::string text;
	for (const char c : inText)
		text += c == '&' ? "&amp;" : c == '<' ? "&lt;" : std::string(1, c);
	return text;
}

static Painting BoardPicture(const Board& inBoard)
{
	const std::string mark = inBoard._Mark.empty() ? "" : fmt::format(
		R"svg(<g transform="translate(34 14)"><path fill="{}" fill-rule="evenodd" d="{}"/></g><g transform="translate(890 14)"><path fill="{}" fill-rule="evenodd" d="{}"/></g>)svg",
		Hex(inBoard._Accent), inBoard._Mark, Hex(inBoard._Accent), inBoard._Mark);
	return Painting::FromSvg(fmt::format(
		R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {0} {1}" width="{0}" height="{1}">
		<rect width="{0}" height="{1}" fill="{2}"/>
		<path d="M0 {1}L0 96L{0} 112L{0} {1}Z" fill="{3}" opacity="0.9"/>
		<text x="512" y="{4}" font-family="{5}" font-weight="900" font-size="{6}" text-anchor="middle" fill="{7}">{8}</text>{9}</svg>)svg",
		cWidth, cHeight, Hex(inBoard._Back), Hex(inBoard._Accent), 56.0f + inBoard._Size * 0.36f, inBoard._Font, inBoard._Size, Hex(inBoard._Front), Escaped(inBoard._Text), mark),
		cWidth, cHeight);
}

int BoardsHigh(size_t inBoards)
{
	int rows = 1;
	while (rows < static_cast<int>(inBoards))
		rows *= 2;
	return rows;
}

Painting BoardsPicture(const std::vector<Board>& inBoards)
{
	Painting picture(cWidth, cHeight * BoardsHigh(inBoards.size()), {1.0f, 1.0f, 1.0f, 1.0f});
	for (size_t i = 0; i < inBoards.size(); ++i)
		picture.Lay(BoardPicture(inBoards[i]), 0, static_cast<int>(i) * cHeight);
	return picture;
}

void AddBanner(Site& outSite, Vec3 inCorner, Vec3 inAlong, Vec3 inUp, int inBoard)
{
	const float share = 1.0f / static_cast<float>(outSite.mBoardPictures);
	outSite.mBoards.mColor = {1.0f, 1.0f, 1.0f, 1.0f};
	outSite.mBoards.Face(inCorner, inCorner + inUp, inCorner + inUp + inAlong, inCorner + inAlong, {0.001f, (static_cast<float>(inBoard) + 0.01f) * share, 0.998f, share * 0.98f});
}

void Build(Site& outSite, const BoardRow& inRow)
{
	const Vec3 from{inRow._From.x, 0.0f, inRow._From.y}, to{inRow._To.x, 0.0f, inRow._To.y};
	const Vec3 along = (to - from).Normalised(), out = Vec3{-along.z, 0.0f, along.x};
	const int boards = std::max(1, static_cast<int>(std::lround(Distance(from, to) / cLength)));
	const float length = Distance(from, to) / static_cast<float>(boards);
	const float lean = 0.14f, foot = 0.06f;
	for (int i = 0; i < boards; ++i)
	{
		const Vec3 left = from + along * (length * static_cast<float>(i) + 0.03f), right = from + along * (length * static_cast<float>(i + 1) - 0.03f);
		const Vec3 low = Vec3{0.0f, foot, 0.0f}, high = Vec3{0.0f, foot + cUp, 0.0f} + out * lean;
		AddBanner(outSite, left + low, right - left, high - low, inRow._Boards[static_cast<size_t>(i) % inRow._Boards.size()]);

		// A frame behind it, seen as a rim on top and at the sides.
		const Vec3 rim = Vec3{0.0f, 0.05f, 0.0f}, back = out * 0.12f;
		outSite.mScenery.mColor = Color::FromHex(0xD7DBE2);
		outSite.mScenery.Face(left + high, left + high + rim + back, right + high + rim + back, right + high, Trim::cWhite);
		outSite.mScenery.mColor = Color::FromHex(0x3A4150);
		outSite.mScenery.Face(right + back, right + high + rim + back, left + high + rim + back, left + back, Trim::cWhite);
		outSite.mScenery.Face(left - along * 0.03f, left + low, right + low, right + along * 0.03f, Trim::cWhite);
	}
}
