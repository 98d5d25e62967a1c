#include "platform/animation/ClipPlayer.h"

#include "platform/animation/AnimationPass.h"
#include "platform/animation/Rig.h"

REGISTER(ClipPlayer)

struct ClipPlayer::Playback
{
	struct Entry
	{
		std::unique_ptr<ClipState> mState;
		std::optional<Rig::Binding> mBinding;						// found at the first posing
	};
	struct Waiting { std::string mName; float mSeconds; };

	explicit Playback(SceneObject& inObject) : mRig(inObject, true)	{ }

	void BindAll()
	{
		for (Entry& entry : mEntries)
			if (!entry.mBinding)
				entry.mBinding = mRig.Bind(entry.mState->pClip());
	}

	Rig mRig;
	std::vector<Entry> mEntries;
	std::vector<ClipState*> mStates;								// the same ones
	std::vector<Waiting> mQueue;
	bool mFromStill = false;										// a clip fades in over the posture that the last one left
};

ClipState::ClipState(std::string inName, Clip inClip) : mName(std::move(inName)), mClip(std::move(inClip))
{
	if (mClip.Get())
	{
		mLength = mClip.pLength();
		mLoop = mClip.pLoop();
	}
}

ClipPlayer::ClipPlayer() = default;
ClipPlayer::~ClipPlayer() = default;

ClipPlayer::Playback& ClipPlayer::Loaded()
{
	if (!mPlayback)
	{
		mPlayback = std::make_unique<Playback>(pObject());
		for (const Clip& clip : _Clips)
			if (clip)
				Add(clip, clip.pName());
		if (_Clip && !(*this)[_Clip.pName()])
			Add(_Clip, _Clip.pName());
	}
	return *mPlayback;
}

ClipState* ClipPlayer::operator[](std::string_view inName)
{
	for (ClipState* state : Loaded().mStates)
		if (state->mName == inName)
			return state;
	return nullptr;
}

const std::vector<ClipState*>& ClipPlayer::States()
{
	return Loaded().mStates;
}

void ClipPlayer::Add(Clip inClip, std::string inName)
{
	Playback& play = Loaded();
	const auto old = std::find_if(play.mStates.begin(), play.mStates.end(), [&](const ClipState* s) { return s->mName == inName; });
	const auto place = old - play.mStates.begin();
	if (old == play.mStates.end())
	{
		play.mStates.emplace_back();
		play.mEntries.emplace_back();
	}
	play.mEntries[place] = {std::unique_ptr<ClipState>(new ClipState(std::move(inName), std::move(inClip))), {}};
	play.mStates[place] = play.mEntries[place].mState.get();
}

bool ClipPlayer::pPlaying() const
{
	return mPlayback && std::any_of(mPlayback->mStates.begin(), mPlayback->mStates.end(), [](const ClipState* s) { return s->mEnabled; });
}

void ClipPlayer::Begin(ClipState& ioState, float inSeconds)
{
	Playback& play = *mPlayback;
	play.mRig.FindMissing();
	if (inSeconds <= 0.0f)
	{
		for (ClipState* other : play.mStates)
			if (other != &ioState)
				other->End();
		play.mFromStill = false;
		ioState.pWeight(1.0f);
	}
	else
	{
		if (!pPlaying())
		{
			play.BindAll();
			play.mRig.Hold();
			play.mFromStill = true;
		}
		for (ClipState* other : play.mStates)
			other->mFade = -other->mWeight / inSeconds;
		ioState.mWeight = ioState.mEnabled ? ioState.mWeight : 0.0f;
		ioState.mFade = (1.0f - ioState.mWeight) / inSeconds;
	}
	ioState.mEnabled = true;
}

void ClipPlayer::Play()
{
	if (_Clip)
		Play(_Clip.pName());
}

void ClipPlayer::Play(std::string_view inName)
{
	CrossFade(inName, 0.0f);
}

void ClipPlayer::CrossFade(std::string_view inName, float inSeconds, bool inQueued)
{
	ClipState* const state = (*this)[inName];
	if (!state)
		return;
	if (inQueued)
	{
		mPlayback->mQueue.push_back({state->mName, inSeconds});
		return;
	}
	mPlayback->mQueue.clear();
	Begin(*state, inSeconds);
}

void ClipPlayer::Stop()
{
	for (ClipState* state : Loaded().mStates)
		state->End();
	mPlayback->mQueue.clear();
}

void ClipPlayer::Sample()
{
	Playback& play = Loaded();
	play.BindAll();
	float sum = 0.0f;
	for (const Playback::Entry& entry : play.mEntries)
		if (const ClipState& state = *entry.mState; state.mEnabled && state.mWeight > 0.0f && entry.mBinding->mClip)
		{
			play.mRig.Add(*entry.mBinding, entry.mBinding->mClip->TimeWithin(state.mTime, state.mLoop), state.mWeight);
			sum += state.mWeight;
		}
	if (play.mFromStill && sum < 1.0f)
		play.mRig.AddHeld(1.0f - sum);
	play.mRig.Lay();
	play.mRig.Write();
}

void ClipPlayer::Advance(float inSeconds)
{
	if (!pPlaying() && (!mPlayback || mPlayback->mQueue.empty()))
		return;

	Playback& play = *mPlayback;
	play.BindAll();
	std::vector<ClipData::Event> events;
	for (const Playback::Entry& entry : play.mEntries)
		if (ClipState* const state = entry.mState.get(); state->mEnabled)
		{
			const float before = std::exchange(state->mTime, state->mTime + inSeconds * state->mSpeed);
			if (entry.mBinding->mClip)
				entry.mBinding->mClip->CollectEvents(before, state->mTime, state->mLoop, events);
			state->mWeight = std::max(state->mWeight + state->mFade * inSeconds, 0.0f);
			if (state->mFade > 0.0f && state->mWeight >= 1.0f)
			{
				state->pWeight(1.0f);
				play.mFromStill = false;
			}
		}
	Sample();

	for (ClipState* state : play.mStates)
		if (state->mEnabled && (state->mFade < 0.0f ? state->mWeight <= 0.0f : state->pHasEnded()))
			state->End();
	if (!pPlaying() && !play.mQueue.empty())
	{
		const Playback::Waiting next = play.mQueue.front();
		play.mQueue.erase(play.mQueue.begin());
		if (ClipState* state = (*this)[next.mName])
			Begin(*state, next.mSeconds);
	}

	const Ref<SceneObject> object = pObject();
	for (const ClipData::Event& event : events)						// they may destroy this player
		if (object)
			object->Call(event.mMethod, event.mArgument);
}

void ClipPlayer::Created()
{
	AnimationPass::Get().Join(*this);
}

void ClipPlayer::Enabled()
{
	if (mPlayback)
		mPlayback->mRig.FindMissing();
	if (_PlayAtStart && !pPlaying())
		Play();
}

void ClipPlayer::Disabled()
{
	if (mPlayback && !pObject().pActiveInTree())					// the object comes back with the clip's beginning
		Stop();
}

void ClipPlayer::Destroyed()
{
	AnimationPass::Get().Leave(*this);
}
