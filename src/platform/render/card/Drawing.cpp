#include "platform/render/card/Drawing.h"

#include "platform/core/Log.h"
#include "platform/core/Screen.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/render/AllOf.h"
#include "platform/render/Camera.h"
#include "platform/render/Canvas.h"
#include "platform/render/Renderer.h"
#include "platform/render/card/CanvasOnCard.h"
#include "platform/render/card/QualitySettings.h"
#include "platform/render/card/SceneLight.h"
#include "platform/render/card/TextureOnCard.h"
#include "platform/render/card/ViewOnCard.h"

#include <filament/Fence.h>
#include <filament/Renderer.h>
#include <filament/SwapChain.h>
#include <filament/Viewport.h>

#include <array>
#include <chrono>
#include <cstdlib>
#include <future>

namespace
{
	struct DrawingState
	{
		filament::Engine* mEngine = nullptr;
		filament::Renderer* mRenderer = nullptr;
		filament::SwapChain* mSwapChain = nullptr;
		std::promise<void*> mStarted;								// the graphics driver takes its time; meanwhile the game loads
		std::future<void*> mStarting;
		void* mWindow = nullptr;
		bool mHasScreen = false;
		std::array<filament::Fence*, 2> mPicturesUnderWay{};		// the older one first
		std::unique_ptr<SceneLight> mLight;
		std::vector<std::pair<Renderer*, uint32_t>> mDrawn;			// of this frame, with their layers
		Drawing::Numbers mNumbers;

		bool IsReady();												// waits for the end of the start, if there was one
		void Stop();
		~DrawingState()												{ Stop(); }
	};

	DrawingState& Now()		{ return State<DrawingState>(); }

	std::shared_ptr<ViewOnCard>& ViewOf(Camera& inCamera)
	{
		auto& view = inCamera.OnCard();
		if (!view || !view->pView())
			view = std::make_shared<ViewOnCard>();
		return view;
	}

	/// The pictures of a fresh scene are decoded side by side.
	void DecodeFreshPictures()
	{
		for (Renderer* renderer : AllOf<Renderer>::Get())
			if (renderer->pRuns() && renderer->OnCard()->pIsFresh())
				for (const AssetOf<Material>& material : renderer->SharedMaterials())
					if (const Material* look = material.Get())
						look->DecodeAhead();
		for (const Canvas::Part& part : Canvas::OnScreen().pParts())
			if (Texture* texture = part.mTexture.Get())
				texture->DecodeAhead();
	}

	/// Hands over all renderers that one of the layers shows.
	void PrepareRenderers(uint32_t inLayers, const Camera* inMain)
	{
		DrawingState& now = Now();
		DetailChoice detail;
		if (inMain)
		{
			detail.mEye = inMain->pTransform().pPosition();
			if (!inMain->pFlatHeight())								// where a grown-up fills so much of the picture's height
				detail.mCoarseFrom = 1.8f / (2.0f * inMain->HalfPicture().y * State<QualitySettings>().mCoarseBelow);
		}
		DecodeFreshPictures();
		now.mDrawn.clear();
		now.mNumbers.mTriangles = 0;
		for (Renderer* renderer : AllOf<Renderer>::Get())
			if (renderer->pRuns() && (renderer->pObject().pLayerBit() & inLayers))
				Guarded("Drawing", [&] {
					if (!renderer->OnCard()->Prepare(*renderer, now.mLight->pLamps(), detail))
						return;
					now.mDrawn.emplace_back(renderer, renderer->pObject().pLayerBit());
					now.mNumbers.mTriangles += renderer->OnCard()->mDrawable.pTriangles();
				});
		now.mNumbers.mRenderers = static_cast<int>(now.mDrawn.size());
	}

	void PrepareCanvas(Canvas& inCanvas, const CanvasOnCard::Place& inPlace)
	{
		const SceneLight& light = *Now().mLight;
		inCanvas.OnCard().Prepare(inCanvas, inPlace, light.pLamps(), light.pSun(), light.pSky());
	}

	void PrepareView(Camera& inCamera)
	{
		DrawingState& now = Now();
		ViewOnCard& view = *ViewOf(inCamera);
		const Rect pixels = inCamera.pPixels();
		view.pView()->setViewport({static_cast<int32_t>(std::lround(pixels.x)), static_cast<int32_t>(std::lround(pixels.y)),
			static_cast<uint32_t>(std::max(std::lround(pixels.mWidth), 1l)), static_cast<uint32_t>(std::max(std::lround(pixels.mHeight), 1l))});

		const Vec2 half = inCamera.HalfPicture();
		const double nearPlane = inCamera.pNear(), farPlane = std::max(inCamera.pFar(), inCamera.pNear() * 1.01f);
		if (inCamera.pFlatHeight())
			view.pCamera()->setProjection(filament::Camera::Projection::ORTHO, -half.x, half.x, -half.y, half.y, nearPlane, farPlane);
		else
			view.pCamera()->setProjection(filament::Camera::Projection::PERSPECTIVE, -half.x * nearPlane, half.x * nearPlane,
				-half.y * nearPlane, half.y * nearPlane, nearPlane, farPlane);
		const Pose pose = inCamera.pTransform().pPose();
		view.pCamera()->setModelMatrix(Card::Mirrored(Matrix::From(pose.mPosition, pose.mRotation)));

		static std::vector<utils::Entity> content;
		content.clear();
		content.push_back(now.mLight->pSun());
		for (const auto& [renderer, layer] : now.mDrawn)
			if (layer & inCamera.pMask())
				content.push_back(renderer->OnCard()->mDrawable.pEntity());
		const Drawable* background = view.Background(inCamera);
		if (background)
			content.push_back(background->pEntity());
		view.pView()->setBlendMode(background ? filament::View::BlendMode::OPAQUE : filament::View::BlendMode::TRANSLUCENT);
		view.SetContent(content);
		view.pScene()->setIndirectLight(now.mLight->pSky());
		Picture* target = inCamera.pTarget().Get();
		QualitySettings quality = State<QualitySettings>();
		if (target)													// effects would fill what is see-through in it
		{
			quality.mEffects = false;
			quality.mSamples = 1;
		}
		view.SetQuality(quality);

		filament::RenderTarget* const place = target ? target->OnCard()->PrepareTarget(*target) : nullptr;
		view.pView()->setRenderTarget(place);
		Canvas::FillFor(inCamera);
		if (const auto& canvas = inCamera.OwnCanvas())
			PrepareCanvas(*canvas, {place, pixels});
	}

	void RenderView(Camera& inCamera, void (filament::Renderer::*inRender)(const filament::View*))
	{
		DrawingState& now = Now();
		(now.mRenderer->*inRender)(ViewOf(inCamera)->pView());
		if (const auto& canvas = inCamera.OwnCanvas())
			canvas->OnCard().ForEachView([&](const filament::View* inView) { (now.mRenderer->*inRender)(inView); });
	}

	std::vector<Camera*> RunningCameras()
	{
		std::vector<Camera*> cameras;
		for (Camera* camera : AllOf<Camera>::Get())					// few: each goes behind those of the same order
			if (camera->pRuns() && (camera->pMask() || camera->pClear() != ClearMode::Nothing || camera->OwnCanvas()))
				cameras.insert(std::find_if(cameras.begin(), cameras.end(), [&](const Camera* c) { return c->pOrder() > camera->pOrder(); }), camera);
		return cameras;
	}

	/// What a later camera paints over isn't seen, and doesn't tell how finely figures are drawn.
	void DropCovered(std::vector<Camera*>& ioCameras)
	{
		Camera* cover = nullptr;
		for (Camera* camera : ioCameras)
			if (!camera->pTarget() && (camera->pClear() == ClearMode::Sky || camera->pClear() == ClearMode::Color) && camera->pViewport() == Rect{0.0f, 0.0f, 1.0f, 1.0f})
				cover = camera;
		bool isCovered = cover != nullptr;
		std::erase_if(ioCameras, [&](const Camera* camera) {
			isCovered = isCovered && camera != cover;
			return isCovered && !camera->pTarget();
		});
	}

	filament::backend::PixelBufferDescriptor Into(std::vector<uint8_t>& outPixels)
	{
		return {outPixels.data(), outPixels.size(), filament::backend::PixelDataFormat::RGBA, filament::backend::PixelDataType::UBYTE};
	}

	void TurnUpsideDown(std::vector<uint8_t>& ioPixels, size_t inWidth)
	{
		const size_t row = inWidth * 4, rows = ioPixels.size() / row;
		for (size_t i = 0; i < rows / 2; ++i)
			std::swap_ranges(ioPixels.begin() + static_cast<std::ptrdiff_t>(i * row), ioPixels.begin() + static_cast<std::ptrdiff_t>((i + 1) * row),
							 ioPixels.begin() + static_cast<std::ptrdiff_t>((rows - 1 - i) * row));
	}

	/// Two pictures may be under way. While the card is late, nothing is made ready for a third; virtual time can wait for it.
	bool CardIsLate()
	{
		filament::Fence*& oldest = Now().mPicturesUnderWay.front();
		const uint64_t patience = Clock::pIsVirtual() ? filament::Fence::FENCE_WAIT_FOR_EVER : 0;
		if (oldest && oldest->wait(filament::Fence::Mode::DONT_FLUSH, patience) == filament::Fence::FenceStatus::TIMEOUT_EXPIRED)
			return true;
		if (oldest)
			Now().mEngine->destroy(std::exchange(oldest, nullptr));
		return false;
	}

	/// Draws all cameras and the UI; reads the picture before it goes to the screen.
	void DrawAll(std::vector<uint8_t>* outPixels)
	{
		DrawingState& now = Now();
		std::vector<Camera*> cameras = RunningCameras();
		DropCovered(cameras);
		uint32_t layers = 0;
		const Camera* main = nullptr;
		for (const Camera* camera : cameras)
		{
			layers |= camera->pMask();
			if (!camera->pTarget() && !main)
				main = camera;
		}
		now.mLight->Prepare(State<QualitySettings>());
		PrepareRenderers(layers, main);
		for (Camera* camera : cameras)
			PrepareView(*camera);
		Canvas& canvas = Canvas::OnScreen();
		PrepareCanvas(canvas, {nullptr, {0.0f, 0.0f, Screen::pSize().x, Screen::pSize().y}});

		int tries = outPixels || Clock::pIsVirtual() ? 100 : 1;		// the library skips frames when the card is late
		while (!now.mRenderer->beginFrame(now.mSwapChain))
			if (--tries == 0)
				return;
			else
				now.mEngine->flushAndWait();
		for (Camera* camera : cameras)
			RenderView(*camera, &filament::Renderer::render);
		canvas.OnCard().ForEachView([&](const filament::View* inView) { now.mRenderer->render(inView); });
		if (outPixels)
		{
			const Vec2 size = Screen::pSize();
			now.mRenderer->readPixels(0, 0, static_cast<uint32_t>(size.x), static_cast<uint32_t>(size.y), Into(*outPixels));
		}
		now.mRenderer->endFrame();
		auto& underWay = now.mPicturesUnderWay;
		if (underWay.front())										// a picture out of turn has overtaken it
			now.mEngine->destroy(underWay.front());
		underWay = {underWay.back(), now.mEngine->createFence()};
		++now.mNumbers.mPictures;
	}
}

void Drawing::Start(void* inNativeWindow)
{
	Stop();
	DrawingState& now = Now();
	// Mesa's software driver draws coloured garbage in full-screen effects that read the picture they write.
	setenv("MESA_EXTENSION_OVERRIDE", "-GL_EXT_shader_framebuffer_fetch", 0);
	now.mWindow = inNativeWindow;
	now.mHasScreen = inNativeWindow != nullptr;
	now.mStarted = {};
	now.mStarting = now.mStarted.get_future();
	const auto tell = [](void* inStarted, void* inToken) { static_cast<std::promise<void*>*>(inStarted)->set_value(inToken); };
	filament::Engine::createAsync(tell, &now.mStarted, now.mHasScreen ? filament::Engine::Backend::OPENGL : filament::Engine::Backend::NOOP);
}

bool DrawingState::IsReady()
{
	if (!mStarting.valid())
		return mEngine != nullptr;
	void* const token = mStarting.get();
	mEngine = token ? filament::Engine::getEngine(token) : nullptr;
	if (!mEngine)
	{
		mHasScreen = false;											// the driver lacks OpenGL 4.1
		return false;
	}
	Card::SetEngine(mEngine);
	mSwapChain = mEngine->createSwapChain(mWindow);
	mRenderer = mEngine->createRenderer();
	mRenderer->setClearOptions({{0.0f, 0.0f, 0.0f, 1.0f}, true, true});
	mRenderer->setDisplayInfo({0.0f});								// the frame loop paces itself
	mLight = std::make_unique<SceneLight>();
	return true;
}

void DrawingState::Stop()
{
	if (!IsReady())
		return;
	mLight.reset();
	mPicturesUnderWay = {};											// they end with the engine
	mEngine->destroy(mRenderer);
	mEngine->destroy(mSwapChain);
	Card::SetEngine(nullptr);
	filament::Engine::destroy(&mEngine);
	mHasScreen = false;
}

void Drawing::Stop()							{ Now().Stop(); }

bool Drawing::pIsStarted()						{ return Now().mEngine || Now().mStarting.valid(); }
bool Drawing::pHasScreen()						{ return Now().mHasScreen; }
const Drawing::Numbers& Drawing::pLastFrame()	{ return Now().mNumbers; }

void Drawing::Frame()
{
	const std::future<void*>& starting = Now().mStarting;
	if (starting.valid() && !Clock::pIsVirtual() && starting.wait_for(std::chrono::seconds(0)) != std::future_status::ready)
	{
		DecodeFreshPictures();
		return;
	}
	if (!Now().IsReady() || CardIsLate())
		return;
	const auto start = std::chrono::steady_clock::now();
	DrawAll(nullptr);
	Now().mNumbers.mMilliseconds = std::chrono::duration<float, std::milli>(std::chrono::steady_clock::now() - start).count();
}

bool Drawing::ReadScreen(std::vector<uint8_t>& outPixels)
{
	const Vec2 size = Screen::pSize();
	outPixels.assign(static_cast<size_t>(size.x) * static_cast<size_t>(size.y) * 4, 0);
	if (!Now().IsReady() || !pHasScreen())
		return false;
	DrawAll(&outPixels);
	Now().mEngine->flushAndWait();
	TurnUpsideDown(outPixels, static_cast<size_t>(size.x));
	return true;
}

void Drawing::DrawNow(Camera& inCamera)
{
	if (!Now().IsReady() || !inCamera.pTarget())
		return;
	Now().mLight->Prepare(State<QualitySettings>());
	PrepareRenderers(inCamera.pMask(), &inCamera);
	PrepareView(inCamera);
	RenderView(inCamera, &filament::Renderer::renderStandaloneView);
}

void Drawing::Clear(Picture& inPicture)
{
	if (!Now().IsReady())
		return;
	inPicture.OnCard()->Prepare(inPicture);
	inPicture.OnCard()->Upload(inPicture.PlainPixels(), false);
}

bool Drawing::Read(const Picture& inPicture, std::vector<uint8_t>& outPixels)
{
	if (!Now().IsReady() || !pHasScreen())
		return false;
	auto& picture = const_cast<Picture&>(inPicture);				// reading may be the first thing that needs it on the card
	filament::RenderTarget* target = picture.OnCard()->PrepareTarget(picture);
	Now().mRenderer->readPixels(target, 0, 0, static_cast<uint32_t>(inPicture.pWidth()), static_cast<uint32_t>(inPicture.pHeight()), Into(outPixels));
	Now().mEngine->flushAndWait();
	TurnUpsideDown(outPixels, static_cast<size_t>(inPicture.pWidth()));
	return true;
}
