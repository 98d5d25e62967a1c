#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/render/Texture.h"

class Camera;

/// The camera of a photo studio. It draws only when a picture is taken.
class AvPictureCamera : public BaseBehaviour
{
public:
	void	OnTakePicture(Ref<SceneObject> inTargetObject, bool inLookAtCamera = true);		// who then turns to the camera
	bool	OnCopyRenderBuffer(AssetOf<Texture> outSaveTexture);	// the last picture
	bool	OnCopyRenderBuffer()									{ return OnCopyRenderBuffer(mSendTexture()); }

	AssetOf<Texture> pPictTexture() const;							// into which the camera draws
	Ref<Camera> pCamera() const;

	static AssetOf<Texture>& mSendTexture();						// one for the whole run, made by the first camera

	float _Aspect = 0.0f;											// width by height; 0: as its picture is

	DESCRIBE(AvPictureCamera, BASE(BaseBehaviour), _Aspect)

protected:
	void	Created() override;
	void	Frame() override;

private:
	void	TakeAspect();

	float mLastAspect = 0.0f;
};
