#pragma once

#include "platform/data/Asset.h"
#include "ui/motion/AnimPlayer.h"

class Anim3D;
class Material;
class Text3D;

using TDAnim3DEvent = AnimEvent<Anim3D>;

/// An animation from one value to another, for up to five properties of its object. Each has its time and its easing: a
/// curve over 0 to 1. A curve with less than two keys leaves the property alone.
class AnimBase : public NamedAnim
{
public:
	void	Reset(bool inToBeginning);								// shows the start or the end
	void	ReInitDefaultPosition(bool inUsePositionAsOffset);

	bool _UsePositionAsOffset = true;								// positions count from where the object stood when it was created
	float _PositionDuration = 0.0f;									// seconds
	Vec3 _FromPosition, _ToPosition;								// local
	Curve _Position;
	float _RotationDuration = 0.0f;
	Vec3 _FromRotation, _ToRotation;								// degrees, in the world
	Curve _Rotation;
	float _ScaleDuration = 0.0f;
	Vec3 _FromScale, _ToScale;
	Curve _Scale;
	float _AlphaDuration = 0.0f;
	float _FromAlpha = 0.0f, _ToAlpha = 1.0f;						// of the widget, the 3-D text, and materials with a "_TintColor"
	Curve _Alpha;
	float _ColorDuration = 0.0f;
	Color _FromColor, _ToColor;										// of the widget
	Curve _Color;

	TDAnim3DEvent _OnAnimationStart, _OnAnimationDone;

	DESCRIBE(AnimBase, BASE(NamedAnim), _UsePositionAsOffset, _PositionDuration, _FromPosition, _ToPosition, _Position, _RotationDuration, _FromRotation,
		_ToRotation, _Rotation, _ScaleDuration, _FromScale, _ToScale, _Scale, _AlphaDuration, _FromAlpha, _ToAlpha, _Alpha, _ColorDuration,
		_FromColor, _ToColor, _Color, _OnAnimationStart, _OnAnimationDone)

protected:
	void	Cache() override;
	float	LongestChannel() const override;
	void	SnapToStart() override;
	void	Write(float inTime) override;
	void	SendEvent(bool inStart) override;

private:
	void	SetAlpha(float inAlpha);

	Ref<Text3D> mTextMesh;
	std::vector<AssetOf<Material>> mMaterials;
};

/// Named animations of a scene object or widget: `mAnim3D->Play("Pop")`.
class Anim3D : public AnimPlayer
{
public:
	std::vector<AnimBase> _Anims;
	TDAnim3DEvent _OnAnimationDone;									// any of them has ended, silent ones too

	DESCRIBE(Anim3D, BASE(AnimPlayer), _Anims, _OnAnimationDone)

protected:
	std::vector<NamedAnim*> Anims() override;
	void	RaiseDone(const std::string& inName) override			{ _OnAnimationDone(*this, inName); }
	void	ResetAnim(NamedAnim& ioAnim, bool inToBeginning, bool inSilently) override;
	void	TakePosition(NamedAnim& ioAnim, bool inUseAsOffset) override;
};
