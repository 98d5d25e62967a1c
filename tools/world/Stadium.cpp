#include "world/Stadium.h"

#include "common/Maker.h"
#include "world/Boards.h"
#include "world/Fans.h"
#include "world/Net.h"
#include "world/Pitch.h"
#include "world/Sky.h"
#include "world/Town.h"
#include "world/Trim.h"

void StadiumRecipe::Make(MadeAssets& outAssets) const
{
	Site site;
	site.mBoardPictures = BoardsHigh(_Boards.size());
	site.mScenery.mUv = Trim::cWhite.Centre();
	site.mScenery.mColor = _Around;
	site.mScenery.Face({-180, -0.04f, -200}, {-180, -0.04f, 180}, {180, -0.04f, 180}, {180, -0.04f, -200}, Trim::cWhite);
	const auto build = [&](const auto&... inParts) { (std::for_each(inParts.begin(), inParts.end(), [&](const auto& part) { Build(site, part); }), ...); };
	build(_HillTowns, _Houses, _Blocks, _Trees, _Buntings, _BoardRows, _Fences, _Stands);

	const std::string start = _Name + "/";
	outAssets.Add(GroundMesh(_Pitch), start + "ground_mesh");
	outAssets.Add(GroundPicture(_Pitch), start + "ground_picture");
	outAssets.Add(MarksMesh(), start + "marks_mesh");
	outAssets.Add(MarksPicture(_Pitch), start + "marks_picture");
	outAssets.Add(NetMesh(_Net), start + "net_mesh");
	outAssets.Add(NetPicture(_Net), start + "net_picture");
	outAssets.Add(site.mScenery.Finish(), start + "scenery_mesh");
	outAssets.Add(Trim::Picture(), start + "trim_picture");
	outAssets.Add(site.mBoards.Finish(), start + "boards_mesh");
	outAssets.Add(BoardsPicture(_Boards), start + "boards_picture");
	outAssets.Add(site.mCrowd.Finish(), start + "crowd_mesh");
	const Painting fans = FansPicture(_Skins, _Hair);
	outAssets.Add(fans, start + "crowd_picture");
	if (site.mRows.pTriangles() > 0)
	{
		outAssets.Add(site.mRows.Finish(), start + "rows_mesh");
		outAssets.Add(FansRowPicture(fans, _Skins, _Hair, _Shirts), start + "rows_picture");
	}
	if (!_Fences.empty())
	{
		outAssets.Add(site.mFence.Finish(), start + "fence_mesh");
		outAssets.Add(FencePicture(), start + "fence_picture");
	}
	outAssets.Add(SkyDome(), start + "sky_mesh");
	outAssets.Add(SkyPicture(_Sky), start + "sky_picture");
}
