#include "platform/render/card/CanvasOnCard.h"

#include "platform/render/Canvas.h"

#include <filament/Viewport.h>

static constexpr float cDepth = 4000.0f;							// units before and behind the plane in which renderers may stand

static uint32_t Pixels(float inValue)
{
	return static_cast<uint32_t>(std::max(std::lround(inValue), 0l));
}

CanvasOnCard::Layer& CanvasOnCard::LayerAt(size_t inIndex)
{
	if (inIndex >= mLayers.size())
	{
		mLayers.push_back(std::make_unique<Layer>());
		mLayers.back()->mView.SetPlain();
	}
	return *mLayers[inIndex];
}

filament::MaterialInstance* CanvasOnCard::PrepareLook(size_t inIndex, const Canvas& inCanvas, const Place& inPlace, const LampList& inLamps)
{
	const Canvas::Part& part = inCanvas.pParts()[inIndex];
	if (inIndex >= mLooks.size())
		mLooks.resize(inIndex + 1);
	Look& look = mLooks[inIndex];
	if (!look.mMaterial)
		look.mMaterial = std::make_shared<Material>("Unlit/See-through", "Canvas");

	const Material* source = part.mMaterial.Get();
	if (source && (look.mSource != source || look.mSourceVersion != source->pVersion()))
		look.mMaterial->CopyFrom(*source);
	else if (!source && (look.mSource || look.mMaterial->pMainTexture() != part.mTexture))
	{
		look.mMaterial->pShader("Unlit/See-through");
		look.mMaterial->pColor({});
		look.mMaterial->pMainTexture(part.mTexture);
	}
	look.mSource = source;
	look.mSourceVersion = source ? source->pVersion() : 0;

	filament::MaterialInstance* instance = look.mMaterial->OnCard()->Prepare(*look.mMaterial, true, inLamps);
	instance->setDepthCulling(false);
	if (part.mClip)
	{
		const Rect view = inCanvas.pView();
		const Vec2 scale{inPlace.mPixels.mWidth / view.mWidth, inPlace.mPixels.mHeight / view.mHeight};
		const float left = std::round((part.mClip->x - view.x) * scale.x), low = std::round((part.mClip->y - view.y) * scale.y);
		const float right = std::round((part.mClip->Right() - view.x) * scale.x), top = std::round((part.mClip->Top() - view.y) * scale.y);
		const float x = std::max(left, 0.0f), y = std::max(low, 0.0f);
		instance->setScissor(Pixels(x), Pixels(y), Pixels(right - x), Pixels(top - y));
	}
	else
		instance->unsetScissor();
	return instance;
}

void CanvasOnCard::Prepare(const Canvas& inCanvas, const Place& inPlace, const LampList& inLamps, utils::Entity inSun, filament::IndirectLight* inSky)
{
	if (mRun != Card::pRun())										// the drawing was started anew
	{
		mLayers.clear();
		mVersion = 0;
		mRun = Card::pRun();
	}
	if (mVersion != inCanvas.pVersion() && !inCanvas.pIndices().empty())
	{
		static AirMesh mesh;
		mesh.Clear();
		for (const Canvas::Vertex& v : inCanvas.pVertices())
			mesh.mVertices.push_back({{v.mPosition.x, v.mPosition.y, 0.0f}, v.mUv, v.mColor, {}});
		mesh.mIndices = inCanvas.pIndices();
		mAir.Set(mesh);
	}
	mVersion = inCanvas.pVersion();

	mUsed = 0;
	const auto& parts = inCanvas.pParts();
	for (size_t i = 0; i < parts.size(); ++mUsed)
	{
		Layer& layer = LayerAt(mUsed);
		layer.mContent.clear();
		if (parts[i].mRenderers.empty())
		{
			layer.mParts.clear();
			for (; i < parts.size() && parts[i].mRenderers.empty(); ++i)
				layer.mParts.push_back({mAir.mVertices.Get(), mAir.mIndices.Get(), parts[i].mFirstIndex, parts[i].mIndexCount, PrepareLook(i, inCanvas, inPlace, inLamps)});
			layer.mTriangles.Set(layer.mParts, 0, false, false);
			const Rect view = inCanvas.pView();
			layer.mTriangles.SetBox(Bounds::Around({view.Centre().x, view.Centre().y, 0.0f}, {view.mWidth, view.mHeight, 1.0f}));
			layer.mContent.push_back(layer.mTriangles.pEntity());
		}
		else
		{
			layer.mContent.push_back(inSun);
			for (const Ref<Renderer>& renderer : parts[i++].mRenderers)
				if (renderer && renderer->pRuns() && renderer->OnCard()->Prepare(*renderer, inLamps, {}))
					layer.mContent.push_back(renderer->OnCard()->mDrawable.pEntity());
		}
		layer.mView.SetContent(layer.mContent);
		layer.mView.pScene()->setIndirectLight(inSky);

		const Rect view = inCanvas.pView();
		layer.mView.pCamera()->setProjection(filament::Camera::Projection::ORTHO, view.x, view.Right(), view.y, view.Top(), 0.0, 2.0 * cDepth);
		layer.mView.pCamera()->setModelMatrix(filament::math::mat4f::translation(filament::math::float3{0.0f, 0.0f, cDepth}));
		layer.mView.pView()->setRenderTarget(inPlace.mTarget);
		layer.mView.pView()->setViewport({static_cast<int32_t>(Pixels(inPlace.mPixels.x)), static_cast<int32_t>(Pixels(inPlace.mPixels.y)),
			std::max(Pixels(inPlace.mPixels.mWidth), 1u), std::max(Pixels(inPlace.mPixels.mHeight), 1u)});
	}
}

void CanvasOnCard::ForEachView(const std::function<void(const filament::View*)>& inCall) const
{
	for (size_t i = 0; i < mUsed; ++i)
		inCall(mLayers[i]->mView.pView());
}
