#include "avatar/figure/ChallengerModelAligner.h"

#include "framework/log/TDDebug.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/render/Renderer.h"

REGISTER(ChallengerModelAligner)

void ChallengerModelAligner::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
	Component::pObject().pActive(false);
	PlayWarmingUp();
}

void ChallengerModelAligner::SetPositionMode(PositionMode inMode)
{
	_curPositionMode = inMode;
	if (_Animation)
		_Animation->pEnabled(true);
	mIsLockerWarmUp = false;
	SceneObject& figure = Component::pObject();
	figure.pActive(true);
	switch (inMode)
	{
		case PositionMode::Home:
			PlayNextIdle();
			mIsIdle = true;
			break;
		case PositionMode::PostChallenge:
			Show("Win_Loop", "Win_Loop");
			mIsWarmingUp = true;
			mIsIdle = false;
			break;
		case PositionMode::FailChallenge:
			StartRoutine(StartAnimLoop(inMode, "Loss_Loop", "Loss", "Loss"));
			break;
		case PositionMode::ChallengeAcceptedFromLeft:
			mIsWarmingUp = true;
			PlayWarmingUp();
			break;
		default:
			pTransform().pLocalPosition({});
			pTransform().pLocalRotation({});
			figure.pActive(false);
	}
}

void ChallengerModelAligner::PlayFace(const std::string& inClip)
{
	if (!playerGeoAnimation)
		return;
	const auto link = std::ranges::find(faceAnimations, inClip, &PositionModeFaceLink::animationName);
	if (link != faceAnimations.end())
	{
		TDDebug::Log("Playing " + inClip + " Blendshape Animation");
		playerGeoAnimation->_Clip = link->faceAnimation;
		playerGeoAnimation->Play();
		return;
	}
	playerGeoAnimation->Stop();
	playerGeoAnimation->_Clip = {};
	if (const Ref<SkinnedRenderer> head = playerGeoAnimation->Get<SkinnedRenderer>())
		for (int i = 0; i < 4; ++i)
			head->BlendShape(i, 0.0f);
}
