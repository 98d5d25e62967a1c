#include "world/Stadium.h"

#include "common/Maker.h"
#include "common/Noise.h"
#include "world/Boards.h"
#include "world/Fans.h"
#include "world/Sky.h"

static Painting TrimPicture()
{
	Painting picture(1024, 1024, {1.0f, 1.0f, 1.0f, 1.0f});
	picture.Paint([](Vec2 p, Color inColor) {
		const float height = p.y / 1024.0f;
		if (height >= Trim::cSeats.mLow - 0.005f && height < Trim::cSeats.mHigh + 0.005f)
		{
			const float seat = std::fmod(p.x / 1024.0f * 15.0f, 1.0f), up = (height - Trim::cSeats.mLow) / (Trim::cSeats.mHigh - Trim::cSeats.mLow);
			const float gap = std::min(seat, 1.0f - seat), corner = Clamp01((up - 0.75f) * 4.0f);
			const float shell = SmoothStep(0.03f, 0.07f, gap - 0.06f * corner * corner);
			return Shaded(inColor, (0.45f + 0.55f * shell) * (0.80f + 0.20f * up) * (1.0f - 0.15f * SmoothStep(0.25f, 0.0f, gap)));
		}
		return inColor;
	});
	return picture;
}

void StadiumRecipe::Make(MadeAssets& outAssets) const
{
	Site site;
	site.mBoardPictures = BoardsHigh(_Boards.size());
	for (const Stand& stand : _Stands)
		Build(site, stand);
	for (const BoardRow& row : _BoardRows)
		Build(site, row);

	const std::string start = _Name + "/" + _Name + "_";
	outAssets.Add(site.mScenery.Finish(), start + "scenery_mesh");
	outAssets.Add(TrimPicture(), start + "trim_picture");
	outAssets.Add(site.mBoards.Finish(), start + "boards_mesh");
	outAssets.Add(BoardsPicture(_Boards), start + "boards_picture");
	outAssets.Add(site.mCrowd.Finish(), start + "crowd_mesh");
	outAssets.Add(FansPicture(_Skins, _Hair), start + "crowd_picture");
	outAssets.Add(SkyDome(), start + "sky_mesh");
	outAssets.Add(SkyPicture(_Sky), start + "sky_picture");
}
