#include "platform/render/card/ViewOnCard.h"

#include "platform/core/Service.h"
#include "platform/render/Camera.h"
#include "platform/render/card/QualitySettings.h"
#include "platform/render/card/ShaderPrograms.h"

#include <filament/ColorGrading.h>
#include <utils/EntityManager.h>

namespace
{
	/// Surfaces are lit and softened already: full-screen effects only encode them for the screen.
	struct NoGrading
	{
		Kept<filament::ColorGrading> mGrading;

		filament::ColorGrading* Get()
		{
			if (!mGrading)
				mGrading = filament::ColorGrading::Builder().toneMapping(filament::ColorGrading::ToneMapping::LINEAR).build(*Card::pEngine());
			return mGrading.Get();
		}
	};
}

/// One triangle that covers the whole picture from the far end.
struct BackgroundOnCard
{
	AirOnCard mTriangle;
	Kept<filament::MaterialInstance> mMaterial;
	Drawable mDrawable;
};

ViewOnCard::ViewOnCard() : mRun(Card::pRun())
{
	filament::Engine& engine = *Card::pEngine();
	mView = engine.createView();
	mScene = engine.createScene();
	mCameraEntity = utils::EntityManager::get().create();
	mCamera = engine.createCamera(mCameraEntity);
	mCamera->setExposure(1.0f);
	mView->setScene(mScene.Get());
	mView->setCamera(mCamera);
	mView->setDithering(filament::View::Dithering::NONE);
	mView->setAntiAliasing(filament::View::AntiAliasing::NONE);
}

ViewOnCard::~ViewOnCard()
{
	if (mRun != Card::pRun())
		return;
	mView = {};
	Card::pEngine()->destroyCameraComponent(mCameraEntity);
	utils::EntityManager::get().destroy(mCameraEntity);
}

const Drawable* ViewOnCard::Background(const Camera& inCamera)
{
	if (inCamera.pClear() != ClearMode::Sky && inCamera.pClear() != ClearMode::Color)
		return nullptr;
	if (!mBackground)
	{
		mBackground = std::make_unique<BackgroundOnCard>();
		AirMesh triangle;
		triangle.mVertices = {{{-1.0f, -1.0f, -1.0f}, {}, 0, {}}, {{3.0f, -1.0f, -1.0f}, {}, 0, {}}, {{-1.0f, 3.0f, -1.0f}, {}, 0, {}}};
		triangle.mIndices = {0, 1, 2};
		mBackground->mTriangle.Set(triangle);
		mBackground->mMaterial = ShaderPrograms::Get(ShaderFile::Sky)->createInstance();
		mBackground->mDrawable.Set({{mBackground->mTriangle.mVertices.Get(), mBackground->mTriangle.mIndices.Get(), 0, 3, mBackground->mMaterial.Get()}}, 0, false, false);
		mBackground->mDrawable.DrawLast();
	}
	const Color zenith = inCamera.pClearColor();
	const Color horizon = inCamera.pClear() == ClearMode::Sky ? Blend(zenith, Color{1.0f, 1.0f, 1.0f, zenith.a}, 0.55f) : zenith;
	mBackground->mMaterial->setParameter("zenith", filament::math::float4{zenith.r, zenith.g, zenith.b, zenith.a});
	mBackground->mMaterial->setParameter("horizon", filament::math::float4{horizon.r, horizon.g, horizon.b, horizon.a});
	return &mBackground->mDrawable;
}

void ViewOnCard::SetContent(const std::vector<utils::Entity>& inContent)
{
	if (inContent == mContent)
		return;
	mScene->removeEntities(mContent.data(), mContent.size());
	mScene->addEntities(inContent.data(), inContent.size());
	mContent = inContent;
}

void ViewOnCard::SetPlain()
{
	mView->setPostProcessingEnabled(false);
	mView->setShadowingEnabled(false);
}

void ViewOnCard::SetQuality(const QualitySettings& inQuality)
{
	if (mLevel == inQuality.mLevel && mSamples == inQuality.mSamples)
		return;
	mLevel = inQuality.mLevel;
	mSamples = inQuality.mSamples;
	mView->setShadowingEnabled(inQuality.mSunShadows);
	mView->setPostProcessingEnabled(inQuality.mEffects);

	filament::View::AmbientOcclusionOptions occlusion;
	occlusion.enabled = inQuality.mEffects;
	occlusion.upsampling = inQuality.mEffects ? filament::View::QualityLevel::HIGH : filament::View::QualityLevel::LOW;		// tells screen.glsl
	occlusion.radius = 0.35f;
	occlusion.power = 1.2f;
	mView->setAmbientOcclusionOptions(occlusion);
	if (!inQuality.mEffects)
		return;

	mView->setColorGrading(State<NoGrading>().Get());
	mView->setSampleCount(static_cast<uint8_t>(inQuality.mSamples));
	mView->setAntiAliasing(inQuality.mSamples > 1 ? filament::View::AntiAliasing::NONE : filament::View::AntiAliasing::FXAA);
	filament::View::BloomOptions bloom;
	bloom.enabled = true;
	bloom.strength = 0.06f;
	bloom.threshold = false;
	bloom.blendMode = filament::View::BloomOptions::BlendMode::INTERPOLATE;		// even areas stay as they are
	mView->setBloomOptions(bloom);
}
