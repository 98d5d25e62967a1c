#include "avatar/figure/AvPictureCamera.h"

#include "platform/core/Service.h"
#include "platform/render/Camera.h"

REGISTER(AvPictureCamera)

AssetOf<Texture>& AvPictureCamera::mSendTexture()
{
	struct SendTexture { AssetOf<Texture> mTexture; };
	return State<SendTexture>().mTexture;
}

Ref<Camera> AvPictureCamera::pCamera() const						{ return Get<Camera>(); }
AssetOf<Texture> AvPictureCamera::pPictTexture() const				{ return pCamera() ? AssetOf<Texture>(pCamera()->pTarget()) : AssetOf<Texture>(); }

void AvPictureCamera::Created()
{
	BaseBehaviour::Created();
	if (_Aspect != 0.0f)
		TakeAspect();
	if (const AssetOf<Texture> target = pPictTexture(); target && !mSendTexture())
		mSendTexture() = Texture::Create("Send Texture", target->pWidth(), target->pHeight(), TextureFormat::RGB24);
}

void AvPictureCamera::Frame()
{
	if (_Aspect != mLastAspect)
		TakeAspect();
}

void AvPictureCamera::TakeAspect()
{
	mLastAspect = _Aspect;
	if (const Ref<Camera> camera = pCamera())
		camera->pAspect(_Aspect != 0.0f ? std::optional(_Aspect) : std::nullopt);
}

void AvPictureCamera::OnTakePicture(Ref<SceneObject> inTargetObject, bool inLookAtCamera)
{
	if (!inTargetObject)
		return Log::Error("ERROR: TARGET OBJECT IS NULL!!");
	if (!pPictTexture())
		return Log::Error("ERROR: FAILED TO GET RENDER TEXTURE!!");
	if (inLookAtCamera)
		inTargetObject->pTransform().LookAt(pTransform().pPosition());
	pCamera()->DrawNow();
}

bool AvPictureCamera::OnCopyRenderBuffer(AssetOf<Texture> outSaveTexture)
{
	const Ref<Camera> camera = pCamera();
	const AssetOf<Picture> picture = camera ? camera->pTarget() : AssetOf<Picture>();
	if (!picture || !outSaveTexture)
	{
		Log::Error(picture ? "ERROR: FAILED TO GET SEND TEXTURE!!" : "ERROR: FAILED TO GET RENDER TEXTURE!!");
		return false;
	}
	try
	{
		picture->CopyTo(outSaveTexture);
		return true;
	}
	catch (const std::exception& error)
	{
		Log::Error(error.what());
		return false;
	}
}
