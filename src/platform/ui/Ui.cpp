#include "platform/ui/Ui.h"

#include "platform/core/Engine.h"
#include "platform/core/Service.h"
#include "platform/data/Json.h"
#include "platform/render/Camera.h"
#include "platform/render/Text3D.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Atlas.h"
#include "platform/ui/GlyphCache.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Spring.h"
#include "platform/ui/TextLayout.h"
#include "platform/ui/Touches.h"
#include "platform/ui/UiScreen.h"
#include "platform/ui/UiTree.h"

namespace
{
	struct UiState
	{
		Ref<Camera> mCamera;
		bool mLookedForCamera = false;								// in this scene
		GlyphCache mSceneGlyphs{"Glyphs in the scene", 1024};
	};

	/// Texts that stand in the scene are seen from near and far: large glyphs, which the card makes smaller.
	Text3D::Layout LayOutInScene(const std::string& inText)
	{
		constexpr float cPixels = 64.0f;
		GlyphCache& glyphs = State<UiState>().mSceneGlyphs;
		const TextLayout text = LayOut(inText, {FaceOf({}), 1.0f / TextLayout::cLine});
		Text3D::Layout layout{{}, glyphs.pTexture()};
		const float unit = text.mSize / cPixels;
		const float top = text.pExtent().y * 0.5f;
		for (size_t l = 0; l < text.mLines.size(); ++l)
			for (size_t g = text.mLines[l].mFirst; g < text.mLines[l].mEnd; ++g)
			{
				const TextLayout::Glyph& glyph = text.mGlyphs[g];
				const GlyphCache::Place& place = glyphs.Find(*glyph.mFace, glyph.mId, cPixels);
				const Vec2 pen = (glyph.mPen - Vec2{text.mLines[l].mWidth * 0.5f, 0.0f}) * text.mSize + Vec2{0.0f, top - static_cast<float>(l) - 0.957f * text.mSize};
				layout.mGlyphs.push_back({{pen.x + place.mLeft * unit, pen.y + (place.mTop - place.mHeight) * unit, place.mWidth * unit, place.mHeight * unit}, place.mUv});
			}
		return layout;
	}
}

Ref<SceneObject> Ui::Under(Vec2 inPixels, const std::function<bool(const SceneObject&)>& inLeftOut)
{
	const HitBox* box = UiTree::Get().Hit(UiScreen::FromPixels(inPixels), inLeftOut);
	return box ? &box->pObject() : nullptr;
}

static void Adopt(Camera& ioCamera)
{
	State<UiState>().mCamera = ioCamera;
	ioCamera.pEnabled(false);										// the canvas is drawn without it
	ioCamera.pFlatHeight(UiScreen::pBounds().mHeight);
	ioCamera.pNear(0.0f);
	ioCamera.pFar(2000.0f);
	ioCamera.pTransform().pPose({{0.0f, 0.0f, -1000.0f}, {}});
}

static Ref<Camera> FindCamera()
{
	UiState& state = State<UiState>();
	if (!std::exchange(state.mLookedForCamera, true))
		for (const Ref<Camera>& camera : Camera::All())
			if (camera->pObject().pTag() == "UICamera")
				Adopt(*camera);
	return state.mCamera;
}

Ref<Camera> Ui::pCamera()
{
	if (const Ref<Camera> camera = FindCamera())
		return camera;
	SceneObject& object = SceneObject::Create("UI camera");
	object.pPersistent(true);
	Adopt(object.Add<Camera>([](Camera& c) { c.pEnabled(false); }));
	return State<UiState>().mCamera;
}

uint32_t Ui::pLayers()
{
	const Ref<Camera> camera = FindCamera();
	return camera ? camera->pMask() : ~0u;
}

float Ui::pClickThreshold()					{ return Touches::Get().mClickThreshold.value_or(40.0f * UiScreen::pPixelsPerUnit()); }
void Ui::pClickThreshold(float inPixels)	{ Touches::Get().mClickThreshold = inPixels; }
float Ui::pDragThreshold()					{ return Touches::Get().mDragThreshold.value_or(20.0f * UiScreen::pPixelsPerUnit()); }
void Ui::pDragThreshold(float inPixels)		{ Touches::Get().mDragThreshold = inPixels; }
int Ui::pTouchId()							{ return Touches::Get().mCurrent.mId; }
Vec2 Ui::pTouchPosition()					{ return Touches::Get().mCurrent.mPosition; }
Ref<SceneObject> Ui::pFallThrough()			{ return Touches::Get().mFallThrough; }
void Ui::pFallThrough(Ref<SceneObject> inReceiver)	{ Touches::Get().mFallThrough = inReceiver; }

void Ui::Install()
{
	Assets::RegisterLoader(AssetKind::Atlas, [](const std::string& inName, const Bytes& inBytes) {
		ReadContext context;
		context.mFile = inName;
		auto atlas = std::make_shared<Atlas>();
		if (!Json::Read({reinterpret_cast<const char*>(inBytes.data()), inBytes.size()}, cFieldType<Atlas>, atlas.get(), context))
			throw std::runtime_error("expected the JSON text of an atlas");
		return atlas;
	});
	Assets::RegisterLoader(AssetKind::Font, [](const std::string& inName, const Bytes& inBytes) { return std::make_shared<Typeface>(inBytes); });
	Text3D::SetLayout(&LayOutInScene);
	Canvas::SetFiller([](Camera& inCamera) { UiTree::Get().Film(inCamera); });

	Scenes::OnLoaded().Add(Callback<const std::string&>::Free([](const std::string&) { State<UiState>().mLookedForCamera = false; }));
	Input::SetTargeting([](const Touch& inTouch) { return Touches::Get().FindTarget(inTouch.mPosition); });
	Engine::Do(Phase::Input, [] { Touches::Get().Deliver(); });
	Engine::Do(Phase::Layout, [] {
		if (const Ref<Camera> camera = FindCamera())
			camera->pFlatHeight(UiScreen::pBounds().mHeight);
		Localization::TellComponents();
		Spring::PullAll();
		UiTree::Get().HoldAnchors();
		Layout::DoPending();
		UiTree::Get().HoldAnchors();
		UiTree::Get().Draw();
	});
	Engine::Do(Phase::Draw, [] { UiTree::Get().NotifyDrawn(); });
}
