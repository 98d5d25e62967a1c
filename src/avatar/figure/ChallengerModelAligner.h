#pragma once

#include "avatar/figure/PlacedFigure.h"
#include "framework/core/Singleton.h"
#include "platform/animation/Clip.h"

/// The one opponent that a scene brings along.
class ChallengerModelAligner : public Singleton<ChallengerModelAligner>, public PlacedFigure
{
public:
	/// The face's part of a clip of the body.
	struct PositionModeFaceLink
	{
		std::string animationName;
		Clip faceAnimation;
		DESCRIBE(PositionModeFaceLink, animationName, faceAnimation)
	};

	void			SetPositionMode(PositionMode inMode) override;
	Ref<ClipPlayer>	pAnimation() override							{ return _Animation; }
	Ref<SceneObject> pObject() override								{ return Component::pObject(); }
	void			PlayFirstMatchingFaceAnim(const std::string& inAnimName)	{ PlayFace(inAnimName); }

protected:
	void			Created() override;
	void			PlayFace(const std::string& inClip) override;

private:
	Ref<ClipPlayer> _Animation;
	Ref<ClipPlayer> playerGeoAnimation;								// of the face
	std::vector<PositionModeFaceLink> faceAnimations;

	DESCRIBE(ChallengerModelAligner, BASE(BaseBehaviour), _Animation, playerGeoAnimation, faceAnimations, METHOD(PlayAnim))
};
