#include "screens/menu/UiMainMenu.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PlayerModelAligner.h"
#include "avatar/figure/PrototypePlayer.h"
#include "avatar/figure/SwipeRotator.h"
#include "framework/core/TarrowFSM.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Time.h"
#include "platform/render/Camera.h"
#include "platform/render/Renderer.h"
#include "platform/render/Texture.h"
#include "player/profile/PlayerCard.h"

/// The menu has a world of its own: its camera takes the place of the pitch's.
void UiMainMenu::ShowStage(bool inShow)
{
	if (cameraSetup && cameraSetup->pActive() != inShow)
	{
		if (inShow)
		{
			const Ref<Camera> pitch = Camera::pMain();
			mHiddenCamera = pitch ? Ref<SceneObject>(pitch->pObject()) : nullptr;
		}
		if (mHiddenCamera)
			if (const Ref<Camera> pitch = mHiddenCamera->Get<Camera>())
				pitch->pEnabled(!inShow);
		cameraSetup->pActive(inShow);
	}
	if (!inShow)
		return;
	ShowAvatar(true);
	TarrowFSM* machine = TarrowFSM::pInstance().Get();
	const TarrowFiniteState* previous = machine ? machine->pPreviousState() : nullptr;
	if (machine && (!previous || previous->name() != States::LockerRoom))
		PlacePlayer();
	BlendBackground();
}

void UiMainMenu::ShowAvatar(bool inShow)
{
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	if (!player)
		return;
	player->pObject().pActive(inShow);
	if (inShow && player->pAnimator)
		player->pAnimator->PlayState(PrototypePlayer::MainMenuState);
}

void UiMainMenu::PlacePlayer()
{
	if (isShown && !mIsPosing)										// on the pitch it stands where the shot needs it
		TakeFigure();
}

void UiMainMenu::TakeFigure()
{
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	if (!player)
		return;
	if (PlayerModelAligner::HasInstance())
	{
		PlayerModelAligner::Instance().SetPositionMode(PositionMode::Home);
		PlayerModelAligner::Instance().SetSwipingOnPlayer(false);
	}
	if (_PlayerPosition_9_16)
		player->pTransform().pPose(_PlayerPosition_9_16->pTransform().pPose());
	mCurrentRotation = player->pTransform().pEuler();
}

void UiMainMenu::CheckForSwipeReset()
{
	const Ref<PrototypePlayer> player = isShown ? AvatarManager::pCurrentPlayer() : Ref<PrototypePlayer>();
	if (!player)
		return;
	Transform& figure = player->pTransform();
	const Ref<SwipeRotator> finger = player->Get<SwipeRotator>();
	const bool isDragged = finger && finger->pState() == SwipeRotator::SwipeState::Tracking;
	if (isDragged || (figure.pEuler() - mCurrentRotation).Length() <= 0.05f)
		mResetDelayForSwipe = _ResetDelayForSwipe;
	else if (mResetDelayForSwipe > 0.0f)
		mResetDelayForSwipe -= Time::pStep();
	else if (_PlayerPosition_9_16)
		figure.pRotation(Slerp(figure.pRotation(), _PlayerPosition_9_16->pTransform().pRotation(), _ResetSwipeSpeed * Time::pStep()));
}

// The background -----------------------------------------------------------------------------------------------------

/// The stadium that is named on "Versus", if there is a picture of it.
static AssetOf<Texture> OwnStadium(const char* inLook, const AssetOf<Texture>& inElse)
{
	const Asset picture = Assets::Find("stagebackgrounds/" + PlayerCard::StageName() + inLook, AssetKind::Texture);
	return picture ? AssetOf<Texture>(picture) : inElse;
}

AssetOf<Texture> UiMainMenu::BackgroundOf(MainScreenType inType) const
{
	switch (inType)
	{
		case MainScreenType::MAINMENU:		return OwnStadium("", _BackgroundTexture);
		case MainScreenType::LOCKERROOM:	return _LockerRoomTexture;
		case MainScreenType::NONE:			return {};
		default:							return OwnStadium("_Blurred", _BlurredBackgroundTexture);
	}
}

void UiMainMenu::BlendBackground()
{
	const AssetOf<Texture> start = BackgroundOf(mStartScreenType), end = BackgroundOf(mEndScreenType);
	if (const AssetOf<Material> ground = _BottomGroundShadow ? _BottomGroundShadow->OwnMaterial() : AssetOf<Material>())
		ground->pMainTexture(end && end == _LockerRoomTexture ? _LockerRoomGroundTexture : _BackgroundGroundTexture);
	const AssetOf<Material> background = _BackgroundMesh ? _BackgroundMesh->OwnMaterial() : AssetOf<Material>();
	if (!background)
		return;
	if (start)
		background->Set("_StartTexture", start);
	background->Set("_EndTexture", end);
	pObject().pActive(true);
	StartRoutine(BlendTextures());
}

/// The picture is made for an upright window. A broad one sees it larger, so that it never sees past its sides.
void UiMainMenu::FillView()
{
	const Ref<Camera> camera = Camera::pMain();
	if (!_BackgroundMesh || !camera || !cameraSetup || !cameraSetup->pActive())
		return;
	Transform& picture = _BackgroundMesh->pTransform();
	if (mBackgroundSize == Vec3())
		mBackgroundSize = picture.pLocalScale();
	const Ray corner = camera->ViewportRay({});						// it looks down a little, so that it sees most at the bottom
	const Vec3 seen = corner.At((picture.pPosition().z - corner.mOrigin.z) / corner.mDirection.z) - picture.pPosition();
	picture.pLocalScale(mBackgroundSize * std::max(1.0f, 2.0f * std::abs(seen.x) / mBackgroundSize.x));
}

Routine UiMainMenu::BlendTextures()
{
	for (float elapsed = 0.0f; elapsed <= animationTime;)
	{
		elapsed += Time::pStep();
		_BackgroundMesh->OwnMaterial()->Set("_LerpValue", Clamp01(elapsed / animationTime));
		co_await NextFrame{};
	}
	if (mEndScreenType < MainScreenType::MAINMENU)					// a room that slides in covers him only now
		ShowAvatar(false);
}
