/*
 * Builds a stadium as assets. The recipe's lists are first turned into a few shared meshes in a
 * Site, then Parts writes these with their pictures and materials, and one template places them.
 * All building has to be over before the meshes are finished. Parts collects the template's
 * objects as text while parts and colliders are added, so the template is written last. The boards
 * also get a second picture in another order.
 */
#include "world/Stadium.h"

#include "common/Maker.h"
#include "world/Boards.h"
#include "world/Fans.h"
#include "world/Net.h"
#include "world/Pitch.h"
#include "world/Sky.h"
#include "world/Town.h"
#include "world/Trim.h"

#include <fmt/format.h>

namespace
{
	struct PartLook
	{
		// The properties are members of a JSON object without its braces. They follow a comma in
		// the material, so they can't be empty and must not end with a comma.
		std::string mShader, mProperties;
		int mOrder = 0;										// of see-through parts
		// Pasted right before "components", so it has to end with a comma unless it is empty.
		const char* mBase = "";								// what the part is besides a picture
		bool mIsWhole = false;								// else it is cut where the camera's view ends
	};

	/// Each part is a mesh, a picture and a material; a template places them all. None throws shadows: the finer are those of
	/// ball and figures, which share one map with everything that does.
	class Parts
	{
	public:
		Parts(const std::string& inBundle, MadeAssets& outAssets) : mBundle(inBundle), mAssets(outAssets) { }

		void Add(const std::string& inName, const MeshData& inMesh, const Painting& inPicture, const PartLook& inLook)
		{
			const std::string path = mBundle + "/" + inName;
			mAssets.Add(inPicture, path + "_picture");
			mAssets.Add(fmt::format("{{\"shader\": \"{}\", \"_MainTex\": \"{}_picture\", {}}}\n", inLook.mShader, path, inLook.mProperties), path + ".material.json");
			if (inLook.mIsWhole)
				return AddObject(inName, path, inMesh, inLook);
			// The sides share one picture and one material; only the mesh is cut. Side 0 adds
			// nothing to the name.
			for (const auto& [side, mesh] : Split(inMesh, &SideOf))
				AddObject(inName + cSides[side], path, mesh, inLook);
		}
		/// What a ball can strike from the pitch, between two corners.
		void AddThing(const char* inName, Vec3 inLow, Vec3 inHigh, const char* inSurface, const char* inSound)
		{
			// The first corner has to be the lower one on each axis, else a size is negative. From
			// (-8, 0, 11) to (8, 1.1, 11.15) the centre is (0, 0.55, 11.075) and the size (16,
			// 1.1, 0.15).
			const Vec3 centre = (inLow + inHigh) * 0.5f, size = inHigh - inLow;
			mObjects += fmt::format(R"({}
	{{"name": "{}", "components": [{{"class": "BoxCollider", "_Centre": [{}, {}, {}], "_Size": [{}, {}, {}], "_Surface": {{{}}}}}, {{"class": "CollisionAudioController", "audioID": "{}"}}]}})",
									mObjects.empty() ? "" : ",", inName, centre.x, centre.y, centre.z, size.x, size.y, size.z, inSurface, inSound);
		}
		// Takes what has been collected so far; a part added later would be missing from the
		// template.
		void AddTemplate()									{ mAssets.Add("{\"name\": \"" + mBundle + "\", \"children\": [" + mObjects + "\n]}\n", mBundle + "/parts.object.json"); }

	private:
		/// What the kicker's camera doesn't see lies in meshes of its own, which are left out as a whole.
		static constexpr const char* cSides[] = {"", "_left", "_right", "_behind"};
		// Far behind the kicker is tested first, whatever x is. Then (-40, 0, 0) is left, but
		// (-40, 0, 20) belongs to the front, since from z = 8 on the full width counts as seen.
		static int SideOf(Vec3 inPlace)						{ return inPlace.z < -60.0f ? 3 : std::abs(inPlace.x) < 30.0f || inPlace.z > 8.0f ? 0 : inPlace.x < 0.0f ? 1 : 2; }

		void AddObject(const std::string& inName, const std::string& inMaterial, const MeshData& inMesh, const PartLook& inLook)
		{
			const std::string mesh = mBundle + "/" + inName + "_mesh";
			mAssets.Add(inMesh, mesh);
			mObjects += fmt::format("{}\n\t{{\"name\": \"{}\", {}\"components\": [{{\"class\": \"{}\", \"_Mesh\": \"{}\", \"_Materials\": [\"{}\"], \"_CastsShadows\": false, \"_Order\": {}}}]}}",
									mObjects.empty() ? "" : ",", inName, inLook.mBase, inMesh.mBlendShapes.empty() ? "MeshRenderer" : "SkinnedRenderer", mesh, inMaterial, inLook.mOrder);
		}

		std::string mBundle, mObjects;
		MadeAssets& mAssets;
	};
}

void StadiumRecipe::Make(MadeAssets& outAssets) const
{
	Site site;
	site.mBoardPictures = BoardsHigh(_Boards.size());
	// One point in the white strip, so that geometry without a strip of its own shows its plain
	// colour.
	site.mScenery.mUv = Trim::cWhite.Centre();
	site.mScenery.mColor = _Around;
	site.mScenery.Face({-180, -0.04f, -200}, {-180, -0.04f, 180}, {180, -0.04f, 180}, {180, -0.04f, -200}, Trim::cWhite);
	// Goes through the lists in the order given; the element's type chooses the Build. An empty
	// list adds nothing.
	const auto build = [&](const auto&... inParts) { (std::for_each(inParts.begin(), inParts.end(), [&](const auto& part) { Build(site, part); }), ...); };
	build(_HillTowns, _Houses, _Blocks, _Trees, _Buntings, _BoardRows, _Fences, _Stands);

	Parts parts(_Name, outAssets);
	parts.Add("ground", GroundMesh(_Pitch), GroundPicture(_Pitch), {"Lit", "\"repeat\": true, \"sharpness\": 4, \"_Gloss\": 0"});
	// The orders rise from the marks (-4) over rows, crowd and fence to the net (0).
	parts.Add("marks", MarksMesh(), MarksPicture(_Pitch), {"Lit/See-through", "\"repeat\": true, \"sharpness\": 8, \"_Gloss\": 0", -4});
	parts.Add("scenery", site.mScenery.Finish(), Trim::Picture(), {"Lit", "\"repeat\": true, \"sharpness\": 2, \"_Gloss\": 0.05"});
	parts.Add("boards", site.mBoards.Finish(), BoardsPicture(_Boards), {"Lit", "\"sharpness\": 2, \"_Gloss\": 0.1"});
	AddAdverts(outAssets);
	parts.Add("sky", SkyDome(), SkyPicture(_Sky), {"Unlit", "\"repeat\": true", 0, "", true});
	const Painting fans = FansPicture(_Skins, _Hair);
	// Only stands with pieces before their _LivelyFrom fill this mesh, so it may well be empty.
	if (site.mRows.pTriangles() > 0)
		parts.Add("rows", site.mRows.Finish(), FansRowPicture(fans), {"Tarrow!/Unlit/SpriteRampColor", "\"repeat\": true, \"_Speed\": 10", -3});
	parts.Add("crowd", site.mCrowd.Finish(), fans, {"Tarrow!/Unlit/SpriteRampColor", "\"_Speed\": 10", -2});
	if (!_Fences.empty())
		parts.Add("fence", site.mFence.Finish(), FencePicture(), {"Lit/See-through", "\"repeat\": true, \"sharpness\": 2", -1});
	parts.Add("net", NetMesh(_Net), NetPicture(_Net), {"Lit/See-through", "\"repeat\": true, \"sharpness\": 4, \"_Color\": [1, 1, 1, 2.2]", 0, "\"base\": \"match/Net\", ", true});

	constexpr float cBoard = 1.1f, cDeep = 0.15f;				// metres
	for (const BoardRow& row : _BoardRows)
		parts.AddThing("Hoardings", {row._From.x, 0, row._From.y}, {row._To.x, cBoard, row._To.y + cDeep}, R"("name": "Wood", "bounce": 0.45, "friction": 0.5)", "Wood_Hit");
	for (const Fence& fence : _Fences)
		parts.AddThing("Wire", {fence._From.x, fence._Low, fence._From.y}, {fence._To.x, fence._High, fence._To.y + cDeep}, R"("name": "Wire", "bounce": 0.2, "friction": 0.5)", "Fence_Hit");
	// Blocks without a banner are mere scenery and get no collider.
	for (const Block& block : _Blocks)
		if (!block._Banners.empty())
			parts.AddThing("Wall", block._Low, block._High, R"("name": "Stone", "bounce": 0.5, "friction": 0.5)", "Stone_Hit");
	parts.AddTemplate();
}

/// The boards change places, so that others are seen at the next free kick.
void StadiumRecipe::AddAdverts(MadeAssets& outAssets) const
{
	std::vector<Board> moved = _Boards;
	// Turned by half the list: of five boards 0 1 2 3 4 come 2 3 4 0 1. A single board stays where
	// it is. The number of boards doesn't change, only which picture is where.
	std::rotate(moved.begin(), moved.begin() + std::ssize(moved) / 2, moved.end());
	outAssets.Add(BoardsPicture(moved), _Name + "/boards_moved_picture");
	outAssets.Add(fmt::format("{{\"class\": \"BillboardConfig\", \"textures\": [\"{0}/boards_picture\", \"{0}/boards_moved_picture\"]}}\n", _Name), _Name + "/adverts.data.json");
}
