#include "avatar/figure/FacialBlendBehaviour.h"

#include "avatar/articles/Face.h"
#include "framework/log/TDDebug.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/core/Text.h"
#include "platform/render/Renderer.h"

/// The entry for a clip of the body, "Win_Loop", in one behaviour; none when it has nothing for it.
static const FacialBlendBehaviour::BlendClipInfo* FindClip(const FacialBlendBehaviour& inBehaviour, const std::string& inCategory, const std::string& inType)
{
	for (const auto& animation : inBehaviour._BlendAnimationInfo)
		if (inCategory.find(animation.animationCategory) != std::string::npos)
		{
			const auto clip = std::ranges::find(animation._BlendClipInfo, inType, &FacialBlendBehaviour::BlendClipInfo::animationType);
			return clip == animation._BlendClipInfo.end() ? nullptr : &*clip;
		}
	return nullptr;
}

Clip FacialBlendBehaviour::Find(const std::vector<FacialBlendBehaviour>& inBehaviours, const Face& inFace, const std::string& inAnimName, const std::string& inGender)
{
	const std::vector<std::string> parts = Split(inAnimName, "_");
	if (inAnimName.empty())
		return {};
	for (const FacialBlendBehaviour& behaviour : inBehaviours)
	{
		const BlendClipInfo* info = inFace.ID.find(behaviour._BlendID) != std::string::npos ? FindClip(behaviour, parts[0], parts.size() > 1 ? parts[1] : "") : nullptr;
		if (!info)
			continue;
		const auto gender = std::ranges::find(info->_Gender, inGender, &GenderInfo::_Gender);
		if (gender != info->_Gender.end() && gender->faceAnimation)
		{
			TDDebug::Log("Now playing facial blend animation " + inAnimName + " and clip" + gender->faceAnimation.pName());
			return gender->faceAnimation;
		}
		TDDebug::Log("Clip not found for animation " + inAnimName + ", and for gender " + inGender);
	}
	return {};
}

void FacialBlendBehaviour::Play(const Clip& inClip, const Face& inFace, Ref<ClipPlayer> inPlayer, Ref<SkinnedRenderer> inHead)
{
	if (inClip && inPlayer)
	{
		inPlayer->_Clip = inClip;
		inPlayer->Add(inClip, inClip.pName());
		return inPlayer->Play(inClip.pName());
	}
	if (inPlayer)
	{
		inPlayer->Stop();
		inPlayer->_Clip = {};
	}
	if (inHead)
		inHead->ResetBlendShapes();
	for (size_t i = 0; inHead && i < std::min(inFace._BlendNames.size(), inFace._BlendWeights.size()); ++i)
		inHead->BlendShape(inFace._BlendNames[i], inFace._BlendWeights[i]);
}
