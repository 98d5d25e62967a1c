#pragma once

#include "platform/render/card/RendererOnCard.h"

#include <filament/Camera.h>
#include <filament/Scene.h>
#include <filament/View.h>

class Camera;
struct BackgroundOnCard;
struct QualitySettings;

/// One camera's picture: what is in it and how it is drawn.
class ViewOnCard
{
public:
	ViewOnCard();
	~ViewOnCard();

	filament::View* pView() const									{ return mView.Get(); }
	filament::Scene* pScene() const									{ return mScene.Get(); }
	filament::Camera* pCamera() const								{ return mCamera; }

	/// What is behind everything, or none when the camera draws over other pictures.
	const Drawable* Background(const Camera& inCamera);

	/// Sets what the scene holds; cheap when nothing has come or gone.
	void SetContent(const std::vector<utils::Entity>& inContent);
	void SetQuality(const QualitySettings& inQuality);
	void SetPlain();												// colours as they are: for the UI

private:
	Kept<filament::View> mView;
	Kept<filament::Scene> mScene;
	utils::Entity mCameraEntity;
	filament::Camera* mCamera = nullptr;
	uint32_t mRun = 0;
	std::vector<utils::Entity> mContent;
	std::unique_ptr<BackgroundOnCard> mBackground;
	int mLevel = -1, mSamples = -1;
};
