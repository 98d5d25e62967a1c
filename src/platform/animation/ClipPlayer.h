#pragma once

#include "platform/animation/Clip.h"
#include "platform/scene/Component.h"

/// One clip of a player, and how it is played.
class ClipState
{
public:
	const std::string& pName() const								{ return mName; }
	const Clip&		pClip() const									{ return mClip; }
	float			pLength() const									{ return mLength; }			// seconds

	/// It plays while it is enabled, also when code enabled it by hand.
	bool			pEnabled() const								{ return mEnabled; }
	void			pEnabled(bool inEnabled)						{ mEnabled = inEnabled; }
	bool			pLoop() const									{ return mLoop; }
	void			pLoop(bool inLoop)								{ mLoop = inLoop; }
	float			pTime() const									{ return mTime; }			// seconds; grows past the length in a loop
	void			pTime(float inTime)								{ mTime = inTime; }
	float			pNormalisedTime() const							{ return mLength > 0.0f ? mTime / mLength : 0.0f; }
	void			pNormalisedTime(float inTime)					{ mTime = inTime * mLength; }		// 1 is the last key
	float			pSpeed() const									{ return mSpeed; }
	void			pSpeed(float inSpeed)							{ mSpeed = inSpeed; }
	float			pWeight() const									{ return mWeight; }
	void			pWeight(float inWeight)							{ mWeight = inWeight; mFade = 0.0f; }

private:
	friend class ClipPlayer;

	ClipState(std::string inName, Clip inClip);
	bool pHasEnded() const											{ return !mLoop && (mSpeed < 0.0f ? mTime <= 0.0f : mTime >= mLength); }
	void End()														{ mEnabled = false; mTime = 0.0f; pWeight(1.0f); }

	std::string mName;
	Clip mClip;
	float mLength = 0.0f;
	float mTime = 0.0f;
	float mSpeed = 1.0f;
	float mWeight = 1.0f;
	float mFade = 0.0f;												// change of the weight in a second
	bool mEnabled = false;
	bool mLoop = false;
};

/// Plays clips by name on the bones below its object. Clips that play at the same time are blended by their weights.
class ClipPlayer : public Component
{
public:
	ClipPlayer();
	~ClipPlayer() override;

	ClipState*		operator[](std::string_view inName);			// none when missing
	const std::vector<ClipState*>& States();						// in order of adding

	void			Add(Clip inClip, std::string inName);			// replaces a state of the same name

	/// Stops the others and plays from the state's current time at weight 1. A missing name does nothing.
	void			Play(std::string_view inName);
	void			Play();											// the default clip
	void			Stop();											// stops and rewinds all; the pose stays
	void			Queue(std::string_view inName)					{ CrossFade(inName, 0.0f, true); }
	/// Blends from what plays, or from the posture that stayed. Queued: once all others have ended, so never after a loop.
	void			CrossFade(std::string_view inName, float inSeconds = 0.3f, bool inQueued = false);

	bool			pPlaying() const;								// any state is enabled

	/// Poses the bones at once as the enabled states say.
	void			Sample();

	std::vector<Clip> _Clips;										// each is a state under its own name
	Clip			_Clip;											// the default one; needn't stand in the list
	bool			_PlayAtStart = false;							// the default clip, whenever the object is switched on

protected:
	void			Created() override;
	void			Enabled() override;
	void			Disabled() override;
	void			Destroyed() override;

private:
	friend class AnimationPass;
	struct Playback;

	Playback& Loaded();												// with the states of the listed clips
	void Begin(ClipState& ioState, float inSeconds);				// of the fade
	void Advance(float inSeconds);

	std::unique_ptr<Playback> mPlayback;

	DESCRIBE(ClipPlayer, _Clips, _Clip, _PlayAtStart, METHOD(Stop))
};
