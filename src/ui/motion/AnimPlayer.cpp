#include "ui/motion/AnimPlayer.h"

#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"

REGISTER(AnimPlayer)

bool& NamedAnim::pDebugAll()
{
	struct Switch { bool mOn = false; };
	return State<Switch>().mOn;
}

void NamedAnim::Init(AnimPlayer& inOwner)
{
	mAnimObj = inOwner;
	Cache();
	CalculateLength();
}

void NamedAnim::CalculateLength()
{
	if (!mAnimObj)
		return;
	mLength = std::max(mLength, LongestChannel());
	if (_SnapToStart)
		SnapToStart();
	mLengthCalculated = true;
	mTime = _Mode == Mode::REVERSE_ONESHOT || _Mode == Mode::REVERSE_INFINITE ? mLength : 0.0f;
}

void NamedAnim::Play(bool inTriggerEvent)
{
	if ((pDebugAll() || _Debug) && mAnimObj)
		Trace("Playing : " + _Name + " anim on " + Utilities::GetObjectPath(*mAnimObj));

	mTriggerEvent = inTriggerEvent;
	mTime = _Mode == Mode::REVERSE_ONESHOT || _Mode == Mode::REVERSE_INFINITE ? mLength : 0.0f;
	mDone = mPlayInvoked = false;
	mDelay = _Delay;
	Update();
	if (mAnimObj && !_AudioClip.empty())
		AudioController::PlaySFX(_AudioClip, "SFX", {.mVolume = _Volume, .mDelay = _AudioDelay});
}

void NamedAnim::Stop()
{
	mDone = true;
	if (mAnimObj)
		mAnimObj->OnAnimationDone(_Name);
	if (mTriggerEvent || _TriggerEventOverride)
		SendEvent(false);
}

void NamedAnim::Update()
{
	if (mDone)
		return;
	const float seconds = _IgnoreTimeScale ? Time::pRealStep() : Time::pStep();
	if (mDelay > 0.0f)
	{
		mDelay -= seconds;
		return;
	}
	if (!std::exchange(mPlayInvoked, true) && (mTriggerEvent || _TriggerEventOverride))
		SendEvent(true);
	UpdateTime(seconds);
	if (mAnimObj)
		Write(mTime);												// also in the frame in which it ends
}

void NamedAnim::UpdateTime(float inSeconds)
{
	if (!mLengthCalculated)
		CalculateLength();
	const float step = _TimeMultiplier * inSeconds;
	switch (_Mode)
	{
		case Mode::FORWARD_ONESHOT:
			mTime = std::min(mTime + step, mLength);				// after a stall, too
			if (mTime >= mLength)
				Stop();
			break;
		case Mode::FORWARD_INFINITE:
			mTime += step;
			if (mTime >= mLength)
				mTime = 0.0f;
			break;
		case Mode::REVERSE_ONESHOT:
			mTime -= step;
			if (mTime <= 0.0f)
			{
				mTime = 0.0f;
				Stop();
			}
			break;
		case Mode::REVERSE_INFINITE:
			mTime -= step;
			if (mTime <= 0.0f)
				mTime = mLength;
			break;
		case Mode::PINGPONG:
			mTime = std::clamp(mTime + step, 0.0f, mLength);
			if (_TimeMultiplier > 0.0f && mTime >= mLength)
				_TimeMultiplier = -1.0f;
			else if (_TimeMultiplier < 0.0f && mTime <= 0.0f)
				_TimeMultiplier = 1.0f;
			break;
		case Mode::STOP:
			break;
	}
}

void NamedAnim::Trace(const std::string& inText) const
{
	Log::Error(inText);
}

void NamedAnim::TraceEvent(const std::vector<BoundCall>& inCalls, bool inStart) const
{
	if (!pDebugAll() && !_Debug)
		return;
	std::string text = Utilities::GetObjectPath(*mAnimObj) + (inStart ? ", Anim Name : " + _Name + " Started" : "Anim Name : " + _Name + " Completed");
	if (inCalls.empty())
		text += " No Listeners";
	for (const BoundCall& call : inCalls)
		text += "\n" + (call.mTarget ? call.mTarget->pName() : std::string()) + ":" + call.mMethod;
	Trace(text);
}

void AnimPlayer::Created()
{
	BaseBehaviour::Created();
	Init();
}

void AnimPlayer::Init()
{
	if (std::exchange(mInitialized, true))
		return;
	Prepare();
	for (NamedAnim* anim : Anims())
		anim->Init(*this);
}

void AnimPlayer::Enabled()
{
	if (_PlayOnAwake)
		PlayDefaultAnim();
}

void AnimPlayer::Frame()
{
	if (mCurrentAnim)
		mCurrentAnim->Update();
}

NamedAnim* AnimPlayer::Find(const std::string& inName)
{
	for (NamedAnim* anim : Anims())
		if (!anim->_Name.empty() && EqualsIgnoringCase(anim->_Name, inName))
			return anim;
	return nullptr;
}

void AnimPlayer::Play(const std::string& inName)
{
	Init();
	NamedAnim* anim = pObject().pActiveInTree() ? Find(inName) : nullptr;
	if (!anim)
		return TDDebug::LogWarning("Could not find anim : " + inName + " under " + pObject().pName());
	mCurrentAnim = anim;
	anim->Play(true);
}

bool AnimPlayer::SilentPlay(const std::string& inName)
{
	Init();
	NamedAnim* anim = Find(inName);
	if (!anim)
	{
		TDDebug::LogWarning("Could not find anim : " + inName + " under " + pObject().pName());
		return false;
	}
	mCurrentAnim = anim;
	anim->Play(false);
	return true;
}

void AnimPlayer::PlayReverse(const std::string& inName)
{
	Init();
	NamedAnim* anim = Find(inName);
	if (!anim)
		return TDDebug::LogWarning("Could not find anim : " + inName + " under " + Utilities::GetObjectPath(*this));
	anim->pMode(NamedAnim::Mode::REVERSE_ONESHOT);
	mCurrentAnim = anim;
	anim->Play(true);
}

bool AnimPlayer::IsPlaying(const std::string& inName) const
{
	return mCurrentAnim && !mCurrentAnim->pDone() && EqualsIgnoringCase(mCurrentAnim->_Name, inName);
}

void AnimPlayer::Stop()
{
	if (mCurrentAnim)
		mCurrentAnim->Stop();
	mCurrentAnim = nullptr;
}

void AnimPlayer::ShowEnd(const std::string& inName)
{
	mCurrentAnim = nullptr;
	if (NamedAnim* anim = Find(inName))
		anim->Write(anim->_Mode == NamedAnim::Mode::REVERSE_ONESHOT ? 0.0f : anim->mLength);
}

void AnimPlayer::StopAndReset(const std::string& inName, bool inToBeginning)
{
	NamedAnim* anim = Find(inName);
	if (!anim)
		return TDDebug::LogError("StopAndReset::Could not find anim : " + inName + " under " + Utilities::GetObjectPath(*this));
	ResetAnim(*anim, inToBeginning, false);
	anim->Stop();
}

void AnimPlayer::SilentReset(const std::string& inName, bool inToBeginning)
{
	Init();
	if (NamedAnim* anim = Find(inName))
		ResetAnim(*anim, inToBeginning, true);
}

void AnimPlayer::ReInitDefaultPosition(const std::string& inName, bool inUsePositionAsOffset)
{
	Init();
	if (NamedAnim* anim = Find(inName))
		TakePosition(*anim, inUsePositionAsOffset);
}

void AnimPlayer::OnAnimationDone(const std::string& inName)
{
	const NamedAnim* ended = mCurrentAnim;
	RaiseDone(inName);
	const bool isOneShot = ended && (ended->_Mode == NamedAnim::Mode::FORWARD_ONESHOT || ended->_Mode == NamedAnim::Mode::REVERSE_ONESHOT);
	if (isOneShot && ended->_DestroyOnComplete)
	{
		TDDebug::LogWarning("Object Destroyed :" + pObject().pName());
		pObject().Destroy();
	}
	if (mCurrentAnim == ended && (!ended || ended->pDone()))		// a listener may have started the next one
		mCurrentAnim = nullptr;
}
