#pragma once

#include "avatar/figure/IAligner.h"
#include "framework/core/Singleton.h"
#include "platform/animation/Clip.h"
#include "platform/core/OrderedMap.h"
#include "platform/core/Value.h"
#include "platform/render/Texture.h"

class AvPictureCamera;
class Light;

/// The texture, and what the caller gave to travel with it.
using AvPhotoCallback = Callback<const AssetOf<Texture>&, const Value&>;

/// A photo studio: takes pictures of dressed figures, such as the one of the profile. One figure stands in it at a time.
class AvPhotoManager : public Singleton<AvPhotoManager>
{
public:
	using PicCallback = Callback<AssetOf<Texture>>;

	/// Calls the figure into the studio, and sends it back. The answer is none when there is no figure.
	void				TakeAvatarPic(IAligner* inAligner, PicCallback inCallBack);
	void				TakeAvatarPicSetUp(IAligner* inAligner);	// it stays there
	Routine				PreparePlayerForPic(IAligner* inModelAligner, PicCallback inCallBack);
	Routine				PreparePlayerForPicSetUp(IAligner* inModelAligner, PicCallback inCallBack);

	/// Where it stands, or in the studio's middle. Without a texture the camera's own picture is the answer.
	virtual AssetOf<Texture> TakeAShot(Ref<SceneObject> inAvatar, AssetOf<Texture> outTexture, const std::string& inUserID, bool inIsMovingAllowed);
	/// Of a head, after some seconds.
	virtual Routine		TakeAShot(Ref<SceneObject> inObject, Ref<SceneObject> inHead, AvPhotoCallback inCallback, Value inData, float inDelayTime, bool inIgnoreScale);
	/// Of a head, at once. Makes the texture when there is none.
	virtual void		TakeAShot(Ref<SceneObject> inObject, AssetOf<Texture>& ioTexture, Ref<SceneObject> inHead);

	static Ref<AvPhotoManager> Init(const std::string& inProfileName);		// that of the object with this name, or none

	DESCRIBE(AvPhotoManager, BASE(BaseBehaviour), _AvatarCam, _AvatarLight, _IsHeadShot, _WaitFrames, _RenderTextureWidth, _RenderTextureHeight, _HeadShotCamOffset,
		_DefaultPicture, _AvatarMarkerPostion, _MipMasBiasValue, _IdleAnimation)

protected:
	void				Created() override;

private:
	static AssetOf<Texture> NewPicture(bool inMipMaps);
	void				SwitchLight(bool inIsOn);
	void				PlaceCamera(SceneObject& inHead);

	Ref<AvPictureCamera> _AvatarCam;
	Ref<Light> _AvatarLight;										// on for the moment of a picture
	bool _IsHeadShot = false;										// the camera goes to the figure
	int _WaitFrames = 3;
	int _RenderTextureWidth = 256, _RenderTextureHeight = 256;
	Vec3 _HeadShotCamOffset{0.0f, 0.1f, 1.3f};						// from the head or root, metres
	AssetOf<Texture> _DefaultPicture;
	Ref<SceneObject> _AvatarMarkerPostion;							// where the figure stands
	float _MipMasBiasValue = -0.5f;
	Clip _IdleAnimation;											// its pose

	int mCurrentSnapShotCount = 0;
	Ref<SceneObject> head;
	float scaleY = 1.0f;
};
