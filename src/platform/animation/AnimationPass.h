#pragma once

#include "platform/core/Service.h"

#include <algorithm>
#include <vector>

class AnimationController;
class ClipPlayer;
class Tween;

/// Who takes part in the frame's animation, in order of creation: clip players, then controllers, then tweens.
class AnimationPass
{
public:
	static AnimationPass& Get()										{ return State<AnimationPass>(); }

	template <class T> void Join(T& inComponent)					{ ListOf<T>().push_back(&inComponent); }
	template <class T> void Leave(T& inComponent)					// also while the pass runs
	{
		std::replace(ListOf<T>().begin(), ListOf<T>().end(), &inComponent, static_cast<T*>(nullptr));
	}
	void Run();

	bool mFinishing = false;										// a tween's finish events are running

private:
	template <class T> std::vector<T*>& ListOf();
	template <class T, class Call> void ForAll(Call inCall);

	std::vector<ClipPlayer*> mPlayers;
	std::vector<AnimationController*> mControllers;
	std::vector<Tween*> mTweens;
};

template <> inline std::vector<ClipPlayer*>& AnimationPass::ListOf()			{ return mPlayers; }
template <> inline std::vector<AnimationController*>& AnimationPass::ListOf()	{ return mControllers; }
template <> inline std::vector<Tween*>& AnimationPass::ListOf()					{ return mTweens; }
