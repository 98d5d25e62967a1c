#include "avatar/figure/AvPhotoManager.h"

#include "avatar/figure/AvPictureCamera.h"
#include "framework/log/TDDebug.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/render/Camera.h"
#include "platform/render/Light.h"

REGISTER(AvPhotoManager)

void AvPhotoManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
	const Ref<Camera> camera = _AvatarCam ? _AvatarCam->pCamera() : Ref<Camera>();
	if (!camera)
		return;
	if (!camera->pTarget())
		camera->pTarget(Picture::Create("Render Texture for " + pObject().pName(), _RenderTextureWidth, _RenderTextureHeight, 24));
	_RenderTextureWidth = camera->pTarget()->pWidth();
	_RenderTextureHeight = camera->pTarget()->pHeight();
}

Ref<AvPhotoManager> AvPhotoManager::Init(const std::string& inProfileName)
{
	const Ref<SceneObject> object = Scenes::Find(inProfileName);
	return object ? object->Get<AvPhotoManager>() : Ref<AvPhotoManager>();
}

AssetOf<Texture> AvPhotoManager::NewPicture(bool inMipMaps)
{
	const AssetOf<Texture> picture = Texture::Create("Avatar", 256, 256, TextureFormat::ARGB32, inMipMaps);
	picture->pSharpness(10);
	picture->pFilter(TextureFilter::Smooth);
	return picture;
}

void AvPhotoManager::SwitchLight(bool inIsOn)
{
	if (_AvatarLight)
		_AvatarLight->pEnabled(inIsOn);
}

// The profile's picture ----------------------------------------------------------------------------------------------

void AvPhotoManager::TakeAvatarPic(IAligner* inAligner, PicCallback inCallBack)
{
	if (!_IdleAnimation)
		TDDebug::LogError("[AvPhotoManager] -> Failed to take avatar picture because the idle animation clip is null");
	if (!_IdleAnimation || !inAligner)
		return inCallBack({});
	StartRoutine(PreparePlayerForPic(inAligner, std::move(inCallBack)));
}

void AvPhotoManager::TakeAvatarPicSetUp(IAligner* inAligner)		{ StartRoutine(PreparePlayerForPicSetUp(inAligner, {})); }

static bool Plays(IAligner& inAligner, const std::string& inClip)
{
	const Ref<ClipPlayer> player = inAligner.pAnimation();
	const ClipState* state = player ? (*player)[inClip] : nullptr;
	return state && state->pEnabled();
}

/// The frames around profile pictures are round.
static void CutRound(Texture& ioPicture)
{
	std::vector<uint8_t> pixels = ioPicture.Pixels();
	const int width = ioPicture.pWidth();
	const float radius = static_cast<float>(width) * 0.5f;
	for (int i = 0; i < width * ioPicture.pHeight(); ++i)
	{
		const Vec2 out{static_cast<float>(i % width) + 0.5f - radius, static_cast<float>(i / width) + 0.5f - radius};
		uint8_t& alpha = pixels[static_cast<size_t>(i) * 4 + 3];
		alpha = static_cast<uint8_t>(static_cast<float>(alpha) * Clamp01(radius - out.Length()));
	}
	ioPicture.SetPixels(std::move(pixels));
}

Routine AvPhotoManager::PreparePlayerForPic(IAligner* inModelAligner, PicCallback inCallBack)
{
	constexpr int cPatience = 30;									// frames until the pose counts as taken, whatever plays
	while (mCurrentSnapShotCount > 0)
		co_await NextFrame{};
	const Ref<SceneObject> avatar = inModelAligner ? inModelAligner->pObject() : Ref<SceneObject>();
	if (!avatar)
	{
		inCallBack({});
		co_return;
	}
	++mCurrentSnapShotCount;
	AssetOf<Texture> picture = NewPicture(false);
	const Pose place = avatar->pTransform().pPose();
	const std::string idle = _IdleAnimation.pName();
	inModelAligner->PlayAnimation(idle);
	if (_AvatarMarkerPostion)
		avatar->pTransform().pPose(_AvatarMarkerPostion->pTransform().pPose());
	avatar->pActive(true);
	const Vec3 studio = avatar->pTransform().pPosition();
	const auto poses = [&] { return avatar && avatar->pTransform().pPosition() == studio; };		// nobody has called it away
	co_await EndOfFrame{};
	for (int i = 0; i < cPatience && poses() && !Plays(*inModelAligner, idle); ++i)
		co_await NextFrame{};
	co_await EndOfFrame{};
	if (!poses())
		picture = {};
	else
	{
		inModelAligner->StopAnimation();
		picture = TakeAShot(avatar, picture, "", false);
		if (picture)
			CutRound(*picture.Get());
		avatar->pTransform().pPose(place);
		inModelAligner->PlayIdleAnimation();
	}
	--mCurrentSnapShotCount;
	inCallBack(picture);
}

Routine AvPhotoManager::PreparePlayerForPicSetUp(IAligner* inModelAligner, PicCallback inCallBack)
{
	const Ref<SceneObject> avatar = inModelAligner ? inModelAligner->pObject() : Ref<SceneObject>();
	if (!avatar)
	{
		inCallBack({});
		co_return;
	}
	const AssetOf<Texture> picture = NewPicture(true);
	inModelAligner->PlayAnimation("Idle3");
	if (_AvatarMarkerPostion)
		avatar->pTransform().pPose(_AvatarMarkerPostion->pTransform().pPose());
	co_await EndOfFrame{};
	if (avatar)
		inCallBack(TakeAShot(avatar, picture, "", false));
}

// Shots --------------------------------------------------------------------------------------------------------------

void AvPhotoManager::PlaceCamera(SceneObject& inHead)
{
	_AvatarCam->pTransform().pPosition(inHead.pTransform().ToWorld({_HeadShotCamOffset.x, _HeadShotCamOffset.y * scaleY, _HeadShotCamOffset.z}));
}

AssetOf<Texture> AvPhotoManager::TakeAShot(Ref<SceneObject> inAvatar, AssetOf<Texture> outTexture, const std::string&, bool inIsMovingAllowed)
{
	if (!inAvatar || !_AvatarCam)
		return {};
	scaleY = inAvatar->pTransform().pLocalScale().y;
	SwitchLight(true);
	if (inIsMovingAllowed)
		inAvatar->SetParent(pObject(), Placement::Zero);
	if (_IsHeadShot)
	{
		head = inAvatar->Child("ROOT");
		if (head)
			PlaceCamera(*head);
	}
	_AvatarCam->OnTakePicture(inAvatar, false);
	SwitchLight(false);
	if (!outTexture)
		return _AvatarCam->pPictTexture();
	_AvatarCam->OnCopyRenderBuffer(outTexture);
	return outTexture;
}

void AvPhotoManager::TakeAShot(Ref<SceneObject> inObject, AssetOf<Texture>& ioTexture, Ref<SceneObject> inHead)
{
	if (!inObject || !inHead || !_AvatarCam)
		return;
	if (!ioTexture)
		ioTexture = Texture::Create("Avatar", _RenderTextureWidth, _RenderTextureHeight, TextureFormat::ARGB32);
	Transform& place = inObject->pTransform();
	const Ref<SceneObject> parent = inObject->pParent();
	const Vec3 position = place.pLocalPosition();
	const Quat rotation = place.pLocalRotation();
	scaleY = place.pLocalScale().y;
	SwitchLight(true);
	inObject->SetParent(pObject(), Placement::KeepLocal);
	place.pLocalPosition({});
	place.pLocalRotation({});
	PlaceCamera(*inHead);
	_AvatarCam->pTransform().LookAt(inHead->pTransform().pPosition() + Vec3{_HeadShotCamOffset.x, _HeadShotCamOffset.y * scaleY, 0.0f});
	_AvatarCam->OnTakePicture(inObject, false);
	SwitchLight(false);
	_AvatarCam->OnCopyRenderBuffer(ioTexture);
	inObject->SetParent(parent, Placement::KeepLocal);
	place.pLocalPosition(position);
	place.pLocalRotation(rotation);
}

Routine AvPhotoManager::TakeAShot(Ref<SceneObject> inObject, Ref<SceneObject> inHead, AvPhotoCallback inCallback, Value inData, float inDelayTime, bool inIgnoreScale)
{
	co_await Seconds{inDelayTime};
	if (!inObject)
		co_return;
	inObject->pActive(true);
	const Vec3 scale = inObject->pTransform().pLocalScale();
	if (inIgnoreScale)
		inObject->pTransform().pLocalScale(Vec3::One());
	co_await EndOfFrame{};
	if (!inObject)
		co_return;
	AssetOf<Texture> picture;
	TakeAShot(inObject, picture, inHead);
	inObject->pTransform().pLocalScale(scale);
	inCallback(picture, inData);
}
