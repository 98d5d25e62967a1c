#include "career/map/UIMapAvatar.h"

#include "career/map/MapSlot.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Service.h"
#include "player/profile/UserData.h"
#include "services/friends/UIProfilePictureBase.h"

REGISTER(UIFriendAvatar)
REGISTER(UIPlayerAvatar)
REGISTER(UIMapAvatarController)

static constexpr Vec3 cBesideStars{7.4f, 0.0f, 0.0f};				// metres; they would cover the face

static void Fail(const std::string& inText)							{ TDDebug::LogError(inText, TDDebug::Mask::None, TDDebug::Priority::High); }

// One avatar ---------------------------------------------------------------------------------------------------------

void UIMapAvatar::pSlot(Ref<MapSlot> inSlot)
{
	mSlot = inSlot;
	if (mSlot)
		pObject().SetParent(mSlot->pObject(), Placement::Zero);
}

std::string UIMapAvatar::pUserID() const							{ return mProfilePicture ? mProfilePicture->UserID() : std::string(); }

void UIMapAvatar::Set(Ref<MapSlot> inSlot, const std::string& inUserID, bool inShow)
{
	if (mProfilePicture)
		mProfilePicture->UserID(inUserID);
	SetSlot(inSlot, inShow);
}

void UIMapAvatar::SetSlot(Ref<MapSlot> inSlot, bool inShow)
{
	if (inSlot != mSlot)
		pSlot(inSlot);
	if (mSlot)
		pTransform().pLocalPosition(mSlot->pShowsStars() ? cBesideStars : Vec3{});
	Show(inShow);
}

void UIMapAvatar::Show(bool inShow)									{ pObject().pActive(inShow); }

void UIPlayerAvatar::Started()
{
	const auto show = [this] { mProfilePicture->ShowLocalPlayer(); };
	UserData::OnPlayerPicIsUpdated().Add(*this, [show](const AssetOf<Texture>&) { show(); });
	show();
}

Ref<AnimationController> UIPlayerAvatar::pAnimator()
{
	if (!mAnimator)
		mAnimator = Get<AnimationController>();
	return mAnimator;
}

StateInfo UIPlayerAvatar::pCurrentStateInfo()						{ return pAnimator() ? pAnimator()->State() : StateInfo(); }

void UIPlayerAvatar::ResetAnimatorState()
{
	if (pAnimator())
		pAnimator()->Trigger("Reset");
}

void UIPlayerAvatar::SetAnimatorState(int inState)
{
	ResetAnimatorState();
	if (pAnimator())
		pAnimator()->Set(AnimParamKey_SetState, inState);
}

void UIPlayerAvatar::Show(bool inShow)
{
	pObject().pActive(true);
	SetAnimatorState(inShow ? _InState : _OutState);
}

void UIPlayerAvatar::Frame()
{
	if (pAnimator() && pAnimator()->Get<int>(AnimParamKey_SetState) == _InState && pCurrentStateInfo().mNormalisedTime >= 1.0f)
		pAnimator()->Set(AnimParamKey_SetState, _IdleState);
}

void UIPlayerAvatar::Hide()
{
	if (const Ref<UIPlayerAvatar> player = UIMapAvatarController::pPlayer())
		player->Show(false);
}

// All of them --------------------------------------------------------------------------------------------------------

Ref<UIMapAvatarController> UIMapAvatarController::pInstance()
{
	struct Controller { Ref<UIMapAvatarController> mInstance; };
	Ref<UIMapAvatarController>& instance = State<Controller>().mInstance;
	if (!instance)
		instance = Scenes::First<UIMapAvatarController>();
	if (!instance)
		Fail("ERROR!! UIMapAvatarController not found in scene");
	return instance;
}

Ref<UIPlayerAvatar> UIMapAvatarController::pPlayer()
{
	const Ref<UIMapAvatarController> controller = pInstance();
	return controller ? controller->mPlayer : Ref<UIPlayerAvatar>();
}

template <class T>
void UIMapAvatarController::Make(const char* inPath, Ref<MapSlot> inSlot, std::function<void(T&)> inUse)
{
	ResourceManager::Load(inPath, {*this, [inSlot, inUse = std::move(inUse)](ResourceEvent inEvent, const std::string& inName, const Asset& inAvatar) {
		if (inEvent == ResourceEvent::ERROR)
			return Fail("UIMapAvatarController: Error loading prefab " + inName);
		if (inEvent != ResourceEvent::COMPLETE || !inAvatar || !inSlot)		// the map may have been left
			return;
		if (const Ref<T> avatar = Utilities::Instantiate<T>(inAvatar, inAvatar.pName()))
			inUse(*avatar);
	}});
}

void UIMapAvatarController::SetPlayer(Ref<MapSlot> inSlot, bool inShow)
{
	const Ref<UIMapAvatarController> controller = pInstance();
	if (!controller)
		return;
	const auto set = [inSlot, inShow](UIPlayerAvatar& ioPlayer) { ioPlayer.Set(inSlot, UserData::GetPlayerID(), inShow); };
	if (controller->mPlayer)
		return set(*controller->mPlayer);
	controller->Make<UIPlayerAvatar>(PfRes_PlayerAvatar, inSlot, [controller, set](UIPlayerAvatar& ioPlayer) {
		if (controller->mPlayer)									// asked for twice
			controller->mPlayer->pObject().Destroy();
		controller->mPlayer = ioPlayer;
		set(ioPlayer);
	});
}

void UIMapAvatarController::SetFriend(Ref<MapSlot> inSlot, const std::string& inUserID)
{
	const Ref<UIMapAvatarController> controller = pInstance();
	if (!controller)
		return;
	const auto known = std::ranges::find_if(controller->mFriends, [&](const Ref<UIFriendAvatar>& f) { return f && f->pUserID() == inUserID; });
	if (known != controller->mFriends.end())
		return (*known)->Set(inSlot, inUserID, true);
	controller->Make<UIFriendAvatar>(PfRes_FriendAvatar, inSlot, [controller, inSlot, inUserID](UIFriendAvatar& ioFriend) {
		controller->mFriends.push_back(ioFriend);
		ioFriend.Set(inSlot, inUserID, true);
	});
}
