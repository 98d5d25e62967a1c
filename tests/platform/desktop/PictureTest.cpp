#include "platform/desktop/VirtualScreen.h"

#include "../../../tools/pictures/Samples.h"

#include "platform/core/Engine.h"
#include "platform/core/Screen.h"
#include "platform/desktop/Desktop.h"
#include "platform/render/Camera.h"
#include "platform/render/Canvas.h"
#include "platform/render/Graphics.h"
#include "platform/render/Renderer.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <iterator>

/// Asked by the leak check: the graphics driver keeps some memory when a window closes, and is unloaded before it could be told apart.
extern "C" int __lsan_is_turned_off()								{ return 1; }

namespace
{
	struct PictureTest : testing::Test
	{
		static void SetUpTestSuite()				{ sScreen = std::make_unique<VirtualScreen>(); }
		static void TearDownTestSuite()				{ sScreen.reset(); }

		static void Open(int inQuality = 0, int inWidth = 180, int inHeight = 320)
		{
			Desktop::Options options;
			options.mWidth = inWidth;
			options.mHeight = inHeight;
			options.mQuality = inQuality;
			options.mFixedFrame = 1.0f / 60.0f;
			ASSERT_TRUE(Desktop::Start(options));
			Engine::Advance();										// the UI has cleared the canvas
		}
		~PictureTest() override						{ Desktop::Stop(); }

		static std::unique_ptr<VirtualScreen> sScreen;
	};
	std::unique_ptr<VirtualScreen> PictureTest::sScreen;

	void ExpectColor(Color inSeen, Color inWanted, const char* inWhere, float inTolerance = 0.012f)
	{
		EXPECT_NEAR(inSeen.r, inWanted.r, inTolerance) << inWhere;
		EXPECT_NEAR(inSeen.g, inWanted.g, inTolerance) << inWhere;
		EXPECT_NEAR(inSeen.b, inWanted.b, inTolerance) << inWhere;
	}

	void AddBox(Canvas& outCanvas, Rect inPlace, Color inColor, const std::optional<Rect>& inClip = {})
	{
		const uint32_t color = Canvas::Packed(inColor);
		const Canvas::Vertex corners[] = {{{inPlace.x, inPlace.y}, {}, color}, {{inPlace.Right(), inPlace.y}, {}, color},
										  {{inPlace.Right(), inPlace.Top()}, {}, color}, {{inPlace.x, inPlace.Top()}, {}, color}};
		const uint32_t indices[] = {0, 1, 2, 0, 2, 3};
		outCanvas.Add(corners, indices, AssetOf<Texture>(), inClip);
	}
}

/// Samples look as they did when somebody last looked at them.
TEST_F(PictureTest, SamplesLookAsTheyDid)
{
	for (const Sample& sample : Samples())
	{
		const std::string file = "tests/platform/desktop/pictures/" + sample.mName + ".png";
		std::ifstream stream(file, std::ios::binary);
		if (!stream)												// samples of shipped content change with it
			continue;
		const AssetOf<Texture> wanted = Texture::FromBytes(file, Bytes(std::istreambuf_iterator<char>(stream), {}));
		Open(3, wanted->pWidth(), wanted->pHeight());
		sample.mBuild();
		Engine::Advance(sample.mFrames);
		const AssetOf<Texture> seen = Graphics::ReadScreen();

		int different = 0;
		for (int y = 0; y < wanted->pHeight(); ++y)
			for (int x = 0; x < wanted->pWidth(); ++x)
			{
				const Color a = wanted->At(x, y), b = seen->At(x, y);
				different += std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) > 0.15f;
			}
		const float share = static_cast<float>(different) / static_cast<float>(wanted->pWidth() * wanted->pHeight());
		if (share > 0.01f)
		{
			const std::string fresh = (std::filesystem::temp_directory_path() / (sample.mName + ".png")).string();
			const Bytes png = seen->ToPng();
			std::ofstream(fresh, std::ios::binary).write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
			ADD_FAILURE() << share * 100.0f << " % of " << sample.mName << " look different. See " << fresh << "; if it is better, copy it over " << file;
		}
		Desktop::Stop();
	}
}

TEST_F(PictureTest, FlatColoursReachTheScreenAsWritten)
{
	for (const int quality : {0, 5})
	{
		SCOPED_TRACE("quality " + std::to_string(quality));
		Open(quality);
		SceneObject& eye = SceneObject::Create("Camera");			// its effects stop below the canvas
		eye.Add<Camera>();
		Canvas& canvas = Canvas::OnScreen();
		canvas.pView({-360.0f, -640.0f, 720.0f, 1280.0f});
		const Color red = Color::FromHex(0xDB2129), blue = Color::FromHex(0x1A388C);
		AddBox(canvas, {-360.0f, 0.0f, 720.0f, 640.0f}, red);
		AddBox(canvas, {-360.0f, 320.0f, 360.0f, 320.0f}, {blue.r, blue.g, blue.b, 0.5f});
		AddBox(canvas, {-360.0f, -640.0f, 720.0f, 640.0f}, blue, Rect{0.0f, -640.0f, 360.0f, 320.0f});
		const AssetOf<Texture> seen = Graphics::ReadScreen();
		ExpectColor(seen->At(150, 200), red, "plain");
		ExpectColor(seen->At(40, 280), Blend(red, blue, 0.5f), "half see-through");
		ExpectColor(seen->At(150, 40), blue, "inside the clip region");
		EXPECT_GT(seen->At(40, 40).r, 0.5f) << "outside of it: sky";
		Desktop::Stop();
	}
}

TEST_F(PictureTest, WithoutACameraTheUiStandsOnAClearedPicture)
{
	Open();
	AddBox(Canvas::OnScreen(), {-360.0f, 0.0f, 720.0f, 640.0f}, {});
	ExpectColor(Graphics::ReadScreen()->At(90, 240), {1.0f, 1.0f, 1.0f}, "drawn before");
	Canvas::OnScreen().Clear();
	AddBox(Canvas::OnScreen(), {-360.0f, -640.0f, 720.0f, 640.0f}, {});
	const AssetOf<Texture> seen = Graphics::ReadScreen();
	ExpectColor(seen->At(90, 240), {0.0f, 0.0f, 0.0f}, "cleared");
	ExpectColor(seen->At(90, 80), {1.0f, 1.0f, 1.0f}, "drawn");
}

/// Cameras draw over one another by their order, also in a part of the screen, and into pictures.
TEST_F(PictureTest, CamerasShareTheScreenAndTakePictures)
{
	for (const int quality : {0, 4})
	{
		SCOPED_TRACE("quality " + std::to_string(quality));
		Open(quality);
		const auto add = [](int inOrder, Rect inPart, uint32_t inColor) -> Camera& {
			auto& camera = SceneObject::Create("Camera").Add<Camera>();
			camera.pOrder(inOrder);
			camera.pViewport(inPart);
			camera.pClear(ClearMode::Color);
			camera.pClearColor(Color::FromHex(inColor));
			return camera;
		};
		add(2, {0.5f, 0.0f, 0.5f, 0.5f}, 0x2154D1);
		add(1, {0.0f, 0.0f, 1.0f, 1.0f}, 0x5CB340);
		Camera& filming = add(0, {0.0f, 0.0f, 1.0f, 1.0f}, 0xDB2129);
		const AssetOf<Picture> photo = Picture::Create("Photo", 64, 64);
		filming.pTarget(photo);
		const AssetOf<Texture> seen = Graphics::ReadScreen();
		ExpectColor(seen->At(45, 80), Color::FromHex(0x5CB340), "the whole screen", 0.03f);
		ExpectColor(seen->At(135, 80), Color::FromHex(0x2154D1), "its lower right part", 0.03f);
		ExpectColor(photo->At(32, 32), Color::FromHex(0xDB2129), "the picture", 0.03f);

		filming.pEnabled(false);
		filming.pClearColor(Color::FromHex(0xFACC1A));
		filming.DrawNow();
		ExpectColor(photo->At(32, 32), Color::FromHex(0xFACC1A), "drawn by hand", 0.03f);
		const AssetOf<Texture> copy = Texture::Create("Copy", 1, 1);
		photo->CopyTo(copy);
		EXPECT_EQ(copy->pSize(), (Vec2{64.0f, 64.0f}));
		photo->Clear({0.0f, 0.0f, 0.0f, 1.0f});
		ExpectColor(photo->At(32, 32), {0.0f, 0.0f, 0.0f}, "cleared");
		ExpectColor(copy->At(32, 32), Color::FromHex(0xFACC1A), "the copy stays", 0.03f);
		Desktop::Stop();
	}
}

/// A camera that only wipes the depth shows its things over all that others have drawn, however near that is.
TEST_F(PictureTest, ALaterCameraDrawsOverNearerThings)
{
	for (const int quality : {0, 4})
	{
		SCOPED_TRACE("quality " + std::to_string(quality));
		Open(quality);
		const auto add = [](int inLayer, float inDistance, float inHalf, uint32_t inColor, ClearMode inClear) {
			MeshData wall;
			wall.mName = "Wall";
			for (const Vec2 corner : {Vec2{-1, -1}, Vec2{-1, 1}, Vec2{1, 1}, Vec2{1, -1}})
				wall.mVertices.push_back({{corner.x * inHalf, corner.y * inHalf, 0.0f}, {0, 0, -1}, {}, {}});
			wall.mIndices = {0, 1, 2, 0, 2, 3};
			SceneObject& object = SceneObject::Create("Wall");
			object.pLayer(inLayer);
			object.pTransform().pPosition({0.0f, 0.0f, inDistance});
			auto& renderer = object.Add<MeshRenderer>();
			renderer.pMesh(Mesh::Create(wall));
			renderer.SetMaterial(Material::Create("Unlit"));
			renderer.OwnMaterial()->pColor(Color::FromHex(inColor));

			auto& camera = SceneObject::Create("Camera").Add<Camera>();
			camera.pMask(1u << inLayer);
			camera.pOrder(inLayer);
			camera.pClear(inClear);
		};
		add(1, 2.0f, 5.0f, 0xDB2129, ClearMode::Sky);
		add(2, 10.0f, 2.0f, 0x2154D1, ClearMode::Depth);
		const AssetOf<Texture> seen = Graphics::ReadScreen();
		ExpectColor(seen->At(90, 160), Color::FromHex(0x2154D1), "far, but later", 0.03f);
		ExpectColor(seen->At(90, 20), Color::FromHex(0xDB2129), "beside it", 0.03f);
		Desktop::Stop();
	}
}
