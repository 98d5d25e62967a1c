#pragma once

#include "presentation/cutscene/CutSceneBase.h"

class AnimationController;
class CutScenePlayer;

/// The players warm up while the camera goes around them. The match ends it when the camera has gone far enough.
class CutSceneWarmup : public CutSceneBase
{
public:
	static constexpr const char* ANIM_PARAM_STAGE = "Stages", *ANIM_PARAM_TYPE = "Players";

	void	Run(const CutsceneCast& inCast) override;
	void	InitializePlayer(const CutsceneCast::Outfit& inOutfit, bool inHasPicture, CutScenePlayer& inPlayer);

	// Somebody has chosen another ball.
	void	OnLocalPlayerNewBallEquipped(const std::string& inId)	{ NewBall(0, inId); }
	void	OnOtherPlayerNewBallEquipped_1(const std::string& inId)	{ NewBall(1, inId); }
	void	OnOtherPlayerNewBallEquipped_2(const std::string& inId)	{ NewBall(2, inId); }
	void	OnOtherPlayerNewBallEquipped_3(const std::string& inId)	{ NewBall(3, inId); }

	Ref<AnimationController> mCameraController;						// its states run for each stage

	DESCRIBE(CutSceneWarmup, BASE(CutSceneBase), _CutSceneMaleAvatar, _CutSceneFemaleAvatar, mCameraController, mPlayerController, _LocalPlayerMarker, _Opponents1,
		_Opponents2, _Opponents3, METHOD(OnLocalPlayerNewBallEquipped), METHOD(OnOtherPlayerNewBallEquipped_1), METHOD(OnOtherPlayerNewBallEquipped_2),
		METHOD(OnOtherPlayerNewBallEquipped_3))

private:
	void	Place(size_t inPlayer, Ref<SceneObject> inMarker, const CutsceneCast::Outfit& inOutfit);
	void	NewBall(size_t inPlayer, const std::string& inId);

	Ref<SceneObject> _CutSceneMaleAvatar, _CutSceneFemaleAvatar;	// templates
	Ref<AnimationController> mPlayerController;
	Ref<SceneObject> _LocalPlayerMarker, _Opponents1, _Opponents2, _Opponents3;
	Ref<CutScenePlayer> mPlayers[4];								// the local one first
};
