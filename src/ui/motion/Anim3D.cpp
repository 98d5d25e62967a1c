#include "ui/motion/Anim3D.h"

#include "platform/render/Text3D.h"
#include "platform/ui/Widget.h"

REGISTER(Anim3D)

namespace
{
	bool IsActive(const Curve& inCurve)								{ return inCurve.mKeys.size() > 1; }

	template <class V>
	V ValueAt(const V& inFrom, const V& inTo, const Curve& inEasing, float inTime, float inDuration)
	{
		return BlendUnclamped(inFrom, inTo, inEasing.At(inDuration > 0.0f ? inTime / inDuration : 1.0f));
	}
}

void AnimBase::Cache()
{
	const SceneObject& object = mAnimObj->pObject();
	if (IsActive(_Position) && _UsePositionAsOffset)
		mDefaultPosition = object.pTransform().pLocalPosition();
	if (IsActive(_Alpha) || IsActive(_Color))
		mWidget = object.Get<Widget>();
	if (!IsActive(_Alpha))
		return;
	if (!mWidget)
		mTextMesh = object.Get<Text3D>();
	if (mMaterials.empty())
		for (Component* component : object.pComponents())
			if (Renderer* renderer = dynamic_cast<Renderer*>(component))
				for (const AssetOf<Material>& shared : renderer->SharedMaterials())
					if (shared && shared->Has("_TintColor"))
					{
						std::ranges::copy_if(renderer->Materials(), std::back_inserter(mMaterials), [](const auto& m) { return m && m->Has("_TintColor"); });
						break;
					}
}

float AnimBase::LongestChannel() const
{
	float longest = 0.0f;
	const auto add = [&](const Curve& inCurve, float inDuration) { longest = IsActive(inCurve) ? std::max(longest, inDuration) : longest; };
	add(_Scale, _ScaleDuration);
	add(_Position, _PositionDuration);
	add(_Rotation, _RotationDuration);
	add(_Alpha, _AlphaDuration);
	add(_Color, _ColorDuration);
	return longest;
}

void AnimBase::SnapToStart()
{
	Reset(true);
}

void AnimBase::Write(float inTime)
{
	Transform& place = mAnimObj->pTransform();
	if (IsActive(_Position))
		place.pLocalPosition(ValueAt(_FromPosition, _ToPosition, _Position, inTime, _PositionDuration) + (_UsePositionAsOffset ? mDefaultPosition : Vec3()));
	if (IsActive(_Rotation))
		place.pEuler(ValueAt(_FromRotation, _ToRotation, _Rotation, inTime, _RotationDuration));
	if (IsActive(_Scale))
		place.pLocalScale(ValueAt(_FromScale, _ToScale, _Scale, inTime, _ScaleDuration));
	if (IsActive(_Alpha))
		SetAlpha(ValueAt(_FromAlpha, _ToAlpha, _Alpha, inTime, _AlphaDuration));
	if (IsActive(_Color) && mWidget)
		mWidget->pColor(ValueAt(_FromColor, _ToColor, _Color, inTime, _ColorDuration));
}

void AnimBase::SetAlpha(float inAlpha)
{
	if (mWidget)
		mWidget->pAlpha(inAlpha);
	const auto faded = [&](Color inColor) { inColor.a = inAlpha; return inColor; };
	if (mTextMesh)
		mTextMesh->pColor(faded(mTextMesh->pColor()));
	for (const AssetOf<Material>& material : mMaterials)
		material->Set("_TintColor", faded(material->GetColor("_TintColor")));
}

void AnimBase::Reset(bool inToBeginning)
{
	if (!mAnimObj)
		return;
	Transform& place = mAnimObj->pTransform();
	if (IsActive(_Scale))
		place.pLocalScale(inToBeginning ? _FromScale : _ToScale);
	if (IsActive(_Position))										// without the offset
		place.pLocalPosition(inToBeginning ? _FromPosition : _ToPosition);
	if (IsActive(_Rotation))
		place.pEuler(inToBeginning ? _FromRotation : _ToRotation);
	if (IsActive(_Alpha))
		SetAlpha(ValueAt(_FromAlpha, _ToAlpha, _Alpha, inToBeginning ? 0.0f : _AlphaDuration, _AlphaDuration));
	if (IsActive(_Color) && mWidget)
		mWidget->pColor(inToBeginning ? _FromColor : _ToColor);
}

void AnimBase::ReInitDefaultPosition(bool inUsePositionAsOffset)
{
	if (!IsActive(_Position) || !mAnimObj)
		return;
	_UsePositionAsOffset = inUsePositionAsOffset;
	mDefaultPosition = mAnimObj->pTransform().pLocalPosition();
}

void AnimBase::SendEvent(bool inStart)
{
	const TDAnim3DEvent& event = inStart ? _OnAnimationStart : _OnAnimationDone;
	if (!mAnimObj)
		return;
	TraceEvent(event.mCalls, inStart);
	event(static_cast<Anim3D&>(*mAnimObj), _Name);
}

std::vector<NamedAnim*> Anim3D::Anims()
{
	std::vector<NamedAnim*> anims;
	for (AnimBase& anim : _Anims)
		anims.push_back(&anim);
	return anims;
}

void Anim3D::ResetAnim(NamedAnim& ioAnim, bool inToBeginning, bool)
{
	static_cast<AnimBase&>(ioAnim).Reset(inToBeginning);
}

void Anim3D::TakePosition(NamedAnim& ioAnim, bool inUseAsOffset)
{
	static_cast<AnimBase&>(ioAnim).ReInitDefaultPosition(inUseAsOffset);
}
