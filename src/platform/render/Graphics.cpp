#include "platform/render/Graphics.h"

#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Screen.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/render/AllOf.h"
#include "platform/render/MaterialReader.h"
#include "platform/render/Particles.h"
#include "platform/render/Trail.h"
#include "platform/render/Visibility.h"
#include "platform/render/card/Drawing.h"

#include <fstream>

namespace
{
	struct ScreenshotOrder
	{
		std::string mPath;											// empty: none
	};
	struct Eyes
	{
		bool mAreOpen = true;										// frames are drawn
	};

	void AdvanceAir()
	{
		const std::vector<Renderer*>& all = AllOf<Renderer>::Get();
		const size_t count = all.size();							// what a touch of particles brings in joins the next frame
		for (size_t i = 0; i < std::min(count, all.size()); ++i)
			if (Renderer* renderer = all[i]; renderer->pRuns())
			{
				if (auto* particles = dynamic_cast<Particles*>(renderer))
					particles->Advance();
				else if (auto* trail = dynamic_cast<Trail*>(renderer))
					trail->Advance();
			}
	}

	void TakeScreenshot()
	{
		const std::string path = std::exchange(State<ScreenshotOrder>().mPath, {});
		if (path.empty())
			return;
		const Bytes png = Graphics::ReadScreen()->ToPng();
		std::ofstream file(path, std::ios::binary);
		file.write(reinterpret_cast<const char*>(png.data()), static_cast<std::streamsize>(png.size()));
		if (!file.flush())
			Log::Error("The picture of the screen can't be written to " + path);
	}
}

void Graphics::Install()
{
	Engine::Do(Phase::Particles, AdvanceAir);
	Engine::Do(Phase::Draw, [] {
		if (State<Eyes>().mAreOpen)
			Drawing::Frame();
		TakeScreenshot();
		Visibility::Update();
	});
	Assets::RegisterLoader(AssetKind::Texture, [](const std::string& inName, const Bytes& inBytes) { return Texture::Read(inName, inBytes); });
	Assets::RegisterLoader(AssetKind::Mesh, [](const std::string&, const Bytes& inBytes) { return std::make_shared<Mesh>(MeshData::FromBytes(inBytes)); });
	Assets::RegisterLoader(AssetKind::Material, ReadMaterial);
}

void Graphics::StartInWindow(void* inNativeWindow)	{ Drawing::Start(inNativeWindow); }
void Graphics::StartWithoutScreen()					{ Drawing::Start(nullptr); }
void Graphics::Stop()								{ Drawing::Stop(); }
bool Graphics::pHasScreen()							{ return Drawing::pHasScreen(); }
void Graphics::pDrawsFrames(bool inDraws)			{ State<Eyes>().mAreOpen = inDraws; }
void Graphics::SaveScreen(std::string inPath)		{ State<ScreenshotOrder>().mPath = std::move(inPath); }

Graphics::Numbers Graphics::pNumbers()
{
	const Drawing::Numbers& numbers = Drawing::pLastFrame();
	return {numbers.mPictures, numbers.mRenderers, numbers.mTriangles, numbers.mMilliseconds};
}

std::vector<Graphics::LoadedAsset> Graphics::Loaded(AssetKind inKind)
{
	std::vector<LoadedAsset> loaded;
	if (inKind == AssetKind::Texture)
		for (const Texture* t : AllOf<Texture>::Get())
			loaded.push_back({t->pName(), EnumName(t->pFormat()), Format("{0} x {1}", t->pWidth(), t->pHeight()), {}, t->pMemory()});
	else if (inKind == AssetKind::Mesh)
		for (const Mesh* m : AllOf<Mesh>::Get())
			loaded.push_back({m->pName(), m->pIsSkinned() ? "skinned" : "still", Format("{0} triangles", m->pData().mIndices.size() / 3), {}, m->pMemory()});
	else if (inKind == AssetKind::Material)
		for (const Material* m : AllOf<Material>::Get())
			loaded.push_back({m->pName(), {}, {}, m->pShader(), m->pMemory()});
	return loaded;
}

AssetOf<Texture> Graphics::ReadScreen()
{
	const Vec2 size = Screen::pSize();
	const AssetOf<Texture> picture = Texture::Create("Screen", static_cast<int>(size.x), static_cast<int>(size.y), TextureFormat::RGB24);
	std::vector<uint8_t> pixels;
	Drawing::ReadScreen(pixels);
	for (size_t i = 3; i < pixels.size(); i += 4)					// what the card keeps there means nothing on a screen
		pixels[i] = 255;
	picture->SetPixels(std::move(pixels));
	return picture;
}
