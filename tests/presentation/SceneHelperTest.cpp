#include "platform/audio/SoundSource.h"
#include "platform/desktop/Headless.h"
#include "platform/render/Light.h"
#include "presentation/lights/LightMapUtilities.h"
#include "presentation/sound/VUController.h"
#include "presentation/stadium/Billboards.h"
#include "presentation/stadium/MeshJoining.h"
#include "presentation/stadium/RendererMaterialsFlipper.h"
#include "presentation/stadium/SceneMotions.h"

#include <gtest/gtest.h>

namespace
{
	MeshRenderer& Board(const std::string& inName)
	{
		return SceneObject::Create(inName).Add<MeshRenderer>([](MeshRenderer& r) { r.SetMaterial(Material::Standard("Unlit")); });
	}
}

TEST(BillboardTest, NeighboursShowDifferentPicturesAndTakeTurns)
{
	Headless world;
	for (const char* name : {"tea", "tyres", "jelly"})
		BillboardCycler::pattern().push_back(Texture::Create(name, 4, 4));
	std::vector<MeshRenderer*> boards{&Board("left"), &Board("right")};
	for (MeshRenderer* board : boards)
		board->pObject().Add<BillboardCycler>([&](BillboardCycler& c) { c.billboardGroups = {{{board}}}; }).FinishStarting();
	const auto shown = [&](int inBoard) { return boards[static_cast<size_t>(inBoard)]->OwnMaterial()->pMainTexture().pName(); };
	std::set<std::string> seen;
	for (int turn = 0; turn < 3; ++turn)
	{
		EXPECT_NE(shown(0), shown(1));
		seen.insert(shown(0));
		for (MeshRenderer* board : boards)
			board->Get<BillboardCycler>()->CycleBillboards();
	}
	EXPECT_EQ(seen.size(), 3u);
}

TEST(LightMapTest, TheSceneGetsTheMapsThatItsRenderersName)
{
	Headless world;
	MeshRenderer& house = Board("house");
	const AssetOf<Texture> baked = Texture::Create("baked", 4, 4);
	house.pObject().Add<LightmapParams>([&](LightmapParams& p) { p.lightmapIndex = 3; p.lightmapFar = baked; });
	LightMapUtilities::RestoreAll(house.pObject());
	EXPECT_EQ(house.pLightMap(), 3);
	ASSERT_EQ(Lighting::pMaps().size(), 4u);
	EXPECT_EQ(Lighting::pMaps()[3], baked);
	EXPECT_FALSE(Lighting::pMaps()[0]);
}

TEST(MeshJoiningTest, PartsKeepTheirPlaceAndTheirFront)
{
	MeshData corner;
	corner.mVertices = {{{0, 0, 0}, {0, 0, -1}}, {{0, 1, 0}, {0, 0, -1}}, {{1, 0, 0}, {0, 0, -1}}};
	corner.mIndices = {0, 1, 2};
	corner.mSections = {{"a", 0, 3}};
	const MeshData joined = JoinMeshes({{&corner, Matrix::From({5, 0, 0}, {})}, {&corner, Matrix::From({}, {}, {-2, 1, 1})}});
	ASSERT_EQ(joined.mIndices.size(), 6u);
	EXPECT_EQ(joined.mVertices[0].mPosition, (Vec3{5, 0, 0}));
	for (size_t i = 0; i < joined.mIndices.size(); i += 3)
	{
		const auto at = [&](size_t inCorner) { return joined.mVertices[joined.mIndices[i + inCorner]].mPosition; };
		EXPECT_LT((at(1) - at(0)).Cross(at(2) - at(0)).z, 0.0f) << "clockwise from the front";
	}
}

TEST(FlipperTest, SlowsDownAndStopsAtTheChosenLook)
{
	Headless world;
	MeshRenderer& wheel = Board("wheel");
	auto& flipper = wheel.pObject().Add<RendererMaterialsFlipper>();
	flipper._MatTextureMapping = {wheel, {Material::Create("Unlit", "a"), Material::Create("Unlit", "b")}};
	const AssetOf<Material> won = Material::Create("Unlit", "won");
	bool ended = false;
	flipper.OnFlippingStopped.Add(flipper, [&](Ref<Tracked> inData) { ended = inData == Ref<Tracked>(wheel); });
	flipper.Play();
	world.Advance(0.5f);
	flipper.StopAfterSlowingDown(won, wheel);
	world.Advance(1.4f);
	EXPECT_NE(wheel.SharedMaterials().front(), won);
	world.Advance(0.2f);
	EXPECT_EQ(wheel.SharedMaterials().front(), won);
	EXPECT_FALSE(ended);
	world.Advance(0.5f);
	EXPECT_TRUE(ended);
}

TEST(LevelMeterTest, ShowsTheSumOfAllSourcesAndClipsIt)
{
	Headless world;
	const Sound silence = Asset("silence", AssetKind::Sound, SoundClip::Make(std::vector<float>(48000, 0.0f), 1, 48000));
	const Sound tone = Asset("tone", AssetKind::Sound, SoundClip::Make(std::vector<float>(48000, 0.7f), 1, 48000));
	const auto source = [](const char* inName, const Sound& inClip) -> SoundSource& {
		return SceneObject::Create(inName).Add<SoundSource>([&](SoundSource& s) { s.pClip(inClip); });
	};
	for (const char* name : {"one", "two"})
	{
		SoundSource& meter = source(name, tone);
		meter.pObject().Add<VUMeter>();
		meter.Play();
	}
	SoundSource& output = source("meter", silence);
	auto& controller = output.pObject().Add<VUController>();
	output.Play();
	world.Frames(2);
	std::vector<float> samples(2 * 2048);
	Mixer::Fill(samples.data(), 2048);
	world.Advance(0.25f);
	EXPECT_NEAR(controller.decibelLevelMeter, 0.0f, 0.01f);
	world.Advance(0.25f);
	EXPECT_TRUE(std::isinf(controller.decibelLevelMeter));
}
