#include "presentation/cutscene/CutSceneWarmup.h"

#include "avatar/articles/CatalogueManager.h"
#include "avatar/articles/OutfitData.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "platform/animation/AnimationController.h"
#include "presentation/cutscene/CutSceneAvatar.h"

REGISTER(CutSceneWarmup)

void CutSceneWarmup::Run(const CutsceneCast& inCast)
{
	TDDebug::Log("CutSceneWarmUp Run Called");
	for (const Ref<AnimationController>& controller : {mCameraController, mPlayerController})
		if (controller)
		{
			controller->Set(ANIM_PARAM_STAGE, static_cast<int>(inCast.mStage));
			controller->Set(ANIM_PARAM_TYPE, inCast.mPlayers);
		}
	Place(0, _LocalPlayerMarker, inCast.mPlayer);
	const Ref<SceneObject> markers[]{_Opponents1, _Opponents2, _Opponents3};
	for (size_t i = 0; i < std::min(inCast.mOpponents.size(), std::size(markers)); ++i)
		Place(i + 1, markers[i], inCast.mOpponents[i]);
}

void CutSceneWarmup::Place(size_t inPlayer, Ref<SceneObject> inMarker, const CutsceneCast::Outfit& inOutfit)
{
	if (!inMarker)
		return;
	const bool male = !inOutfit || inOutfit->_Gender != "Female";
	mPlayers[inPlayer] = Utilities::Instantiate<CutScenePlayer>(male ? _CutSceneMaleAvatar : _CutSceneFemaleAvatar, inMarker->pName(), inMarker);
	if (mPlayers[inPlayer])
		InitializePlayer(inOutfit, false, *mPlayers[inPlayer]);
}

void CutSceneWarmup::InitializePlayer(const CutsceneCast::Outfit& inOutfit, bool inHasPicture, CutScenePlayer& inPlayer)
{
	inPlayer._IsDefender = false;
	if (inOutfit)
		CatalogueManager::GetResolveOutfit(inOutfit.get());
	inPlayer.Initialize(inOutfit);
	if (inPlayer.ballRenderer)
		inPlayer.ballRenderer->pEnabled(true);
	if (inHasPicture && inPlayer._ProfilePicture)
		inPlayer._ProfilePicture->pActive(true);
	inPlayer.PlayWarmingUpAnim();
}

void CutSceneWarmup::NewBall(size_t inPlayer, const std::string& inId)
{
	TDDebug::Log(inPlayer == 0 ? std::string("Local player equipped new ball, Applying now!!")
							   : "Other player " + std::to_string(inPlayer) + " have changed the ball, Applying now!!", TDDebug::Mask::Gameplay);
	if (mPlayers[inPlayer])
		mPlayers[inPlayer]->EquipNewBall(inId);
}
