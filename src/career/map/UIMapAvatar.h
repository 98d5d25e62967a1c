#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/core/BaseBehaviour.h"

class AnimationController;
class MapSlot;
class UIProfilePictureBase;
struct StateInfo;

/// Somebody's picture at his level of the career map.
class UIMapAvatar : public BaseBehaviour
{
public:
	Ref<MapSlot>	pSlot() const									{ return mSlot; }
	void			pSlot(Ref<MapSlot> inSlot);						// moves there
	std::string		pUserID() const;
	void			Set(Ref<MapSlot> inSlot, const std::string& inUserID, bool inShow);
	void			SetSlot(Ref<MapSlot> inSlot, bool inShow);
	virtual void	Show(bool inShow);

	DESCRIBE(UIMapAvatar, BASE(BaseBehaviour), mProfilePicture)

protected:
	Ref<UIProfilePictureBase> mProfilePicture;
	Ref<MapSlot> mSlot;
};

class UIFriendAvatar : public UIMapAvatar
{
	DESCRIBE(UIFriendAvatar, BASE(UIMapAvatar))
};

/// The player's own: comes, stays and goes by its animations.
class UIPlayerAvatar : public UIMapAvatar
{
public:
	static constexpr const char* AnimParamKey_SetState = "SetState";

	Ref<AnimationController> pAnimator();
	StateInfo		pCurrentStateInfo();
	void			ResetAnimatorState();
	void			SetAnimatorState(int inState);
	void			Show(bool inShow) override;
	static void		Hide();

	DESCRIBE(UIPlayerAvatar, BASE(UIMapAvatar), _InState, _IdleState, _OutState)

protected:
	void			Started() override;
	void			Frame() override;

private:
	int _InState = 0, _IdleState = 1, _OutState = 2;
	Ref<AnimationController> mAnimator;
};

/// All avatars on the map. They are made when they are first needed.
class UIMapAvatarController : public BaseBehaviour
{
public:
	static constexpr const char* PfRes_PlayerAvatar = "uimapavatar/Pf-AvatarPlayer";
	static constexpr const char* PfRes_FriendAvatar = "uimapavatar/Pf-AvatarFriend";

	static Ref<UIMapAvatarController> pInstance();					// or none, with an error line
	static Ref<UIPlayerAvatar> pPlayer();
	static void		SetPlayer(Ref<MapSlot> inSlot, bool inShow);
	static void		SetFriend(Ref<MapSlot> inSlot, const std::string& inUserID);

	DESCRIBE(UIMapAvatarController, BASE(BaseBehaviour))

private:
	template <class T> void Make(const char* inPath, Ref<MapSlot> inSlot, std::function<void(T&)> inUse);

	Ref<UIPlayerAvatar> mPlayer;
	std::vector<Ref<UIFriendAvatar>> mFriends;
};
