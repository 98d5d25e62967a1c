#pragma once

#include "avatar/figure/MannequinLimb.h"
#include "framework/assets/ResourceTypes.h"
#include "platform/render/Renderer.h"
#include "presentation/cutscene/CutSceneBase.h"

class AnimationController;
class ClipPlayer;

/// Somebody who is seen in a cutscene, dressed in an outfit. Extras keep the clothes of their template, and only get hair.
class CutSceneAvatar : public Component
{
public:
	virtual void Initialize(const CutsceneCast::Outfit& inOutfit);	// none: as the template is
	void	TakeNameAndNumber();									// the player's, for the shirt that comes next
	void	EquipNewBall(const std::string& inId);
	void	PlayWalkAnim();											// one of its ways to walk

	bool _IsDefender = true;										// an extra
	Ref<MeshRenderer> ballRenderer;									// of the ball that it carries

	DESCRIBE(CutSceneAvatar, _IsDefender, skinRenderer, shirtRenderer, shortsRenderer, shoesRenderer, socksRenderer, hairRenderer, eyewearRenderer, limbs, meshInfos, defaultHairInfo,
		ballRenderer, _Animator, _Animation, _StartAnims, _RootBone, _BlobShadow, _ShadowOffset)

protected:
	void	AfterFrame() override;
	void	PlayClip(const std::string& inName);

	Ref<AnimationController> _Animator;								// of the face
	Ref<ClipPlayer> _Animation;

private:
	void	LoadOutfit(OutfitData& ioOutfit);
	void	LoadHair(const OutfitData& inOutfit);
	void	HandleHairLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inHair);
	void	ApplyFace(OutfitData& ioOutfit);

	Ref<SkinnedRenderer> skinRenderer, shirtRenderer, shortsRenderer, shoesRenderer, socksRenderer, hairRenderer, eyewearRenderer;
	std::vector<MannequinLimb> limbs;
	std::vector<Ref<SkinnedRenderer>> meshInfos;					// whose bones fit the mesh of the same name
	Ref<SkinnedRenderer> defaultHairInfo;							// whose bones fit all hair
	std::vector<std::string> _StartAnims;
	Ref<SceneObject> _RootBone, _BlobShadow;
	Vec3 _ShadowOffset;

	Ref<SceneObject> hairObj;
	Ref<SceneObject> mBipSpineCenter;								// "Bip001" of the skeleton
};

/// A player who warms up. Those of one scene go through the exercises in turn.
class CutScenePlayer : public CutSceneAvatar
{
public:
	/// How its clips go over into each other: kept for authors.
	struct InAndOutTransitionData
	{
		struct InData
		{
			std::string _Category, _AnimationName;
			float _AnimationDelay = 0.0f;							// seconds
			DESCRIBE(InData, _Category, _AnimationName, _AnimationDelay)
		};
		std::vector<InData> _Data;
		DESCRIBE(InAndOutTransitionData, _Data)
	};

	void	PlayWarmingUpAnim();
	void	PlayNextIdle()											{ }		// called by clips
	void	PlayAnim()												{ }

	Ref<SceneObject> _ProfilePicture;								// shows the player's face

	DESCRIBE(CutScenePlayer, BASE(CutSceneAvatar), _ProfilePicture, _WarmupAnims, _InAndOutTransitionData, METHOD(PlayNextIdle), METHOD(PlayAnim))

protected:
	void	Destroyed() override;

private:
	static int& pWarmupAnimIndex();									// of the last one; -1: the next begins anywhere

	std::vector<std::string> _WarmupAnims;
	InAndOutTransitionData _InAndOutTransitionData;
};
