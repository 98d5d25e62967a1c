#pragma once

#include "ui/motion/AnimPlayer.h"

class UiAnim;

using TDUiAnimEvent = AnimEvent<UiAnim>;

/// The way of one property: its values, one after another at even distances in time, with the same easing between each two.
struct AnimData
{
	float _Duration = 0.0f;											// seconds, for all keys
	std::vector<Vec3> _Keys;
	Curve _Curve;													// over 0 to 1, from key to key; none is a straight line

	DESCRIBE(AnimData, _Duration, _Keys, _Curve)
};

struct PositionAnimData : AnimData
{
	bool _UsePositionAsOffset = true;								// positions count from where the object stood when it was created

	DESCRIBE(PositionAnimData, BASE(AnimData), _UsePositionAsOffset)
};

struct ColorData
{
	float _Duration = 0.0f;
	std::vector<Color> _Keys;
	Curve _Curve;

	DESCRIBE(ColorData, _Duration, _Keys, _Curve)
};

/// An animation of a screen's object by lists of values. It may take its settings from the library.
class UiAnimBase : public NamedAnim
{
public:
	void	Reset(bool inToBeginning, bool inTriggerEvent);			// shows the start or the end
	void	ReInitDefaultPosition(bool inUsePositionAsOffset);
	void	TakeFrom(const UiAnimBase& inOther);					// all but volume and events

	bool _Reference = false;										// settings come from `UiAnimLibrary`
	PositionAnimData _PositionData;									// local
	AnimData _RotationData;											// degrees, in the world
	AnimData _ScaleData;
	ColorData _ColorData;											// of the widget
	TDUiAnimEvent _OnAnimationStart, _OnAnimationDone;

	DESCRIBE(UiAnimBase, BASE(NamedAnim), _Reference, _PositionData, _RotationData, _ScaleData, _ColorData, _OnAnimationStart, _OnAnimationDone)

protected:
	void	Cache() override;
	float	LongestChannel() const override;
	void	SnapToStart() override;
	void	Write(float inTime) override;
	void	SendEvent(bool inStart) override;
};

/// Named animations of a screen: "In" when it shows, "Out" when it hides, and others.
class UiAnim : public AnimPlayer
{
public:
	int		Count(NamedAnim::Category inCategory) const;

	std::vector<UiAnimBase> _Anims;
	TDUiAnimEvent _OnAnimationDone;									// any of them has ended, silent ones too

	DESCRIBE(UiAnim, BASE(AnimPlayer), _Anims, _OnAnimationDone)

protected:
	void	Destroyed() override;									// tells the panel above by `OnAnimDestroy`
	void	Prepare() override;
	std::vector<NamedAnim*> Anims() override;
	void	RaiseDone(const std::string& inName) override			{ _OnAnimationDone(*this, inName); }
	void	ResetAnim(NamedAnim& ioAnim, bool inToBeginning, bool inSilently) override;
	void	TakePosition(NamedAnim& ioAnim, bool inUseAsOffset) override;
};

/// Animations that many screens share: the built-in object "AnimLib".
namespace UiAnimLibrary
{
	void				Init();										// before the first screen that needs it; the screens see to it
	Ref<UiAnim>			Load();
	Ref<UiAnim>			pAnims();
	UiAnimBase*			GetAnim(const std::string& inName);			// none, with a log line, when there is none
	UiAnimBase&			GetAnim(const std::string& inName, UiAnimBase& ioAnim);		// writes the found one's settings into the given one
	bool				Exists(const std::string& inName);
	std::vector<std::string> pAnimNames();							// sorted, behind "Load" and "None"
}
