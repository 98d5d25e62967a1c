#pragma once

#include "platform/animation/Clip.h"
#include "platform/core/Describe.h"
#include "platform/core/Ref.h"

class ClipPlayer;
class Face;
class SkinnedRenderer;

/// How faces move while the body plays a clip. One serves every face whose id contains its `_BlendID`.
struct FacialBlendBehaviour
{
	struct GenderInfo
	{
		std::string _Gender = "Male";
		Clip faceAnimation;
		DESCRIBE(GenderInfo, _Gender, faceAnimation)
	};
	struct BlendClipInfo
	{
		std::string animationType;									// "Loop" of "Win_Loop"
		std::vector<GenderInfo> _Gender;
		DESCRIBE(BlendClipInfo, animationType, _Gender)
	};
	struct BlendAnimationInfo
	{
		std::string animationCategory;								// "Win" of "Win_Loop"
		std::vector<BlendClipInfo> _BlendClipInfo;
		DESCRIBE(BlendAnimationInfo, animationCategory, _BlendClipInfo)
	};

	/// The face's part of a clip of the body, "Win_Loop"; none when no behaviour has one for this face and gender.
	static Clip Find(const std::vector<FacialBlendBehaviour>& inBehaviours, const Face& inFace, const std::string& inAnimName, const std::string& inGender);
	/// Without a clip the face goes back to its expression at rest.
	static void Play(const Clip& inClip, const Face& inFace, Ref<ClipPlayer> inPlayer, Ref<SkinnedRenderer> inHead);

	std::string _BlendID;
	std::vector<BlendAnimationInfo> _BlendAnimationInfo;
	DESCRIBE(FacialBlendBehaviour, _BlendID, _BlendAnimationInfo)
};
