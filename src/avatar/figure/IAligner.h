#pragma once

#include "platform/core/Ref.h"

#include <string>

class ClipPlayer;
class SceneObject;

/// A place and a moment for which a figure is set up.
enum class PositionMode
{
	SinglePlayer, LockerRoom, Home, PostMatch, FailMatch, PostChallenge, FailChallenge, ChallengeAcceptedFromLeft, ChallengeAcceptedFromRight, MatchMakingIn, FTUE
};

/// A figure that films and photographs can place and move, whoever's it is.
class IAligner
{
public:
	virtual void			SetPositionMode(PositionMode inMode) = 0;
	virtual Ref<ClipPlayer>	pAnimation() = 0;						// of its body
	virtual PositionMode	pCurrentPositionMode() const = 0;
	virtual void			pCurrentPositionMode(PositionMode inMode) = 0;
	virtual void			PlayAnimation(const std::string& inName) = 0;
	virtual void			PlayIdleAnimation() = 0;
	virtual void			StopAnimation() = 0;
	virtual Ref<SceneObject> pObject() = 0;							// none when there is no figure

protected:
	~IAligner() = default;
};
