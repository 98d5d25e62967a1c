#pragma once

#include "avatar/figure/FacialBlendBehaviour.h"
#include "avatar/figure/PlacedFigure.h"
#include "framework/core/Singleton.h"

class PrototypePlayer;
class SwipeRotator;

/// Sets the player's figure up for each screen and moment, and plays its clips there.
class PlayerModelAligner : public Singleton<PlayerModelAligner>, public PlacedFigure
{
public:
	static constexpr const char* _LockerRoomOutClipName = "LockerRoomLeftOut";

	static Event<PositionMode>& OnPositionModeChanges();			// after every placement

	void			Init();											// binds the current figure; it can be turned in menus
	void			SetSwipingOnPlayer(bool inIsOn);
	void			SetPositionMode(PositionMode inMode) override;
	Ref<ClipPlayer>	pAnimation() override;
	Ref<SceneObject> pObject() override;							// the player's figure

	void			PlayAnim();
	void			PlayerInMatchMaking();
	void			PlayLockerRoomOutAnimation()					{ Show(_LockerRoomOutClipName); }
	void			PlayFTUEWinAnimation();
	void			PlayWarmingUpForFTUE();
	void			SetAnimationSpeed(const std::string& inName, float inSpeed);
	float			GetClipLengthFor(const std::string& inName);	// seconds; 0 for an unknown one
	void			PlayFacialBlendAnimation(const std::string& inAnimName)		{ PlayFace(inAnimName); }

protected:
	void			Created() override;
	void			PlayFace(const std::string& inClip) override;

private:
	static Ref<PrototypePlayer> pPlayer();
	void			PlayOutcome(const std::string& inName);			// and its loop
	static std::string NextOf(const std::vector<std::string>& inNames, int& ioIndex);
	static std::string AnyOf(const std::vector<std::string>& inNames);
	void			StandAt(Ref<SceneObject> inPlace);
	Routine			LookAtFailCam(Ref<SceneObject> inPlayer);
	Routine			StartWarmupLoop(std::string inLoop);

	Ref<SceneObject> playerModelPosRef, playerModelFTUERef, playerModelPosRefLockerRoom;	// where it stands
	std::vector<FacialBlendBehaviour> faceAnimations;
	std::vector<std::string> _WinAnims, _LostAnims;					// each a clip, with "_Loop" another
	int mCurrentWinLoopAnimIndex = 0, mCurrentLoseLoopAnimIndex = 0;
	bool mOverRideAnimEvent = false;								// a placement plays a loop of its own
	Ref<SwipeRotator> mSwipeRotator;

	DESCRIBE(PlayerModelAligner, BASE(BaseBehaviour), playerModelPosRef, playerModelFTUERef, playerModelPosRefLockerRoom, faceAnimations, _WinAnims, _LostAnims,
		METHOD(PlayAnim))
};
