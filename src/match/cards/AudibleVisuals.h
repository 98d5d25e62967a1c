#pragma once

#include "gameplay/scenario/AudibleType.h"
#include "platform/scene/Component.h"

#include <optional>

class FollowTransform;
class Particles;

/// What the cards in play look like on the pitch: rain and dust that go along with the camera, and air that leaves the ball.
class AudibleVisuals : public Component
{
public:
	enum class WindDirection { Forward, Left, Right, Back };

	void	RainVisuals()											{ Follow(mRainPivot); }
	void	StrongWindVisuals();
	void	OnDeflateActivated(SceneObject& inGhostBall);
	void	HandleAudibleSelected(const std::optional<AudibleType>& inType);
	void	ImplDeInit();											// takes all away
	void	DeInit()												{ ImplDeInit(); }
	void	HandleTurnBegins(bool)									{ ImplDeInit(); }
	static WindDirection GetGeneratWindDirection();					// as the wind was last set

	Ref<FollowTransform> mRainPivot, mDustPivot;
	Ref<SceneObject> mGusts;										// below the dust's pivot; they blow along their z
	Ref<Particles> mDeflateEffect;
	Ref<SceneObject> mMainCamera;

	DESCRIBE(AudibleVisuals, mRainPivot, mDustPivot, mGusts, mDeflateEffect, mMainCamera)

private:
	void	Follow(const Ref<FollowTransform>& inPivot) const;
};
