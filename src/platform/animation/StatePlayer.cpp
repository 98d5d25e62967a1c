#include "platform/animation/StatePlayer.h"

StatePlayer::StatePlayer(SceneObject& inObject, std::shared_ptr<const ControllerData> inData) : mData(std::move(inData)), mRig(inObject, false)
{
	for (const ControllerData::Layer& data : mData->mLayers)
	{
		Layer& layer = mLayers.emplace_back(Layer{&data, data.mWeight});
		for (const State& state : data.mStates)
		{
			auto& bindings = layer.mBindings.emplace_back();
			for (const ControllerData::Motion& motion : state.mMotions)
				bindings.push_back(mRig.Bind(motion.mClip));
		}
	}
	for (Layer& layer : mLayers)
		layer.mMask = mRig.MaskOf(layer.mData->mBones);
	ResetParameters();
	Restart();
}

void StatePlayer::ResetParameters()
{
	mValues.clear();
	for (const ControllerData::Parameter& parameter : mData->mParameters)
		mValues.push_back(parameter.mStart);
}

void StatePlayer::Restart()
{
	mRig.FindAll();
	for (int i = 0; i < static_cast<int>(mLayers.size()); ++i)
	{
		mLayers[i].mPlaying.clear();
		Enter(i, mLayers[i].mData->mStart, 0.0f, 0.0f);
	}
}

void StatePlayer::Enter(int inLayer, int inState, float inTime, float inBlend)
{
	Layer& layer = mLayers[inLayer];
	Playing playing{inState, inTime, inTime};
	if (inBlend > 0.0f && !layer.mPlaying.empty())
	{
		playing.mShown = 0.0f;
		playing.mFade = 1.0f / inBlend;
	}
	Weigh(layer, playing);
	layer.mPlaying.push_back(std::move(playing));
	DropCovered(inLayer);
	mChanges.push_back({InfoOf(layer, layer.mPlaying.back()), inLayer, true});
}

/// States below one that has faded in wholly are left.
void StatePlayer::DropCovered(int inLayer)
{
	auto& playing = mLayers[inLayer].mPlaying;
	size_t bottom = playing.size() - 1;
	while (bottom > 0 && playing[bottom].mShown < 1.0f)
		--bottom;
	for (size_t i = 0; i < bottom; ++i)
		mChanges.push_back({InfoOf(mLayers[inLayer], playing[i]), inLayer, false});
	playing.erase(playing.begin(), playing.begin() + static_cast<std::ptrdiff_t>(bottom));
}

void StatePlayer::Weigh(const Layer& inLayer, Playing& ioPlaying) const
{
	const State& state = inLayer.StateOf(ioPlaying);
	const auto value = [&](int inParameter) { return inParameter < 0 ? 0.0f : static_cast<float>(mValues[inParameter]); };
	BlendWeights(state.mMotions, {value(state.mBlendX), value(state.mBlendY)}, ioPlaying.mWeights);
}

/// Seconds at speed 1.
float StatePlayer::LengthOf(const Layer& inLayer, const Playing& inPlaying)
{
	const State& state = inLayer.StateOf(inPlaying);
	if (state.mLength)
		return *state.mLength;
	float length = 0.0f;
	for (size_t i = 0; i < state.mMotions.size(); ++i)
		length += inPlaying.mWeights[i] * inLayer.mBindings[inPlaying.mState][i].mClip->mLength;
	return length > 0.0f ? length : 1.0f;						// single poses
}

StateInfo StatePlayer::InfoOf(const Layer& inLayer, const Playing& inPlaying)
{
	const State& state = inLayer.StateOf(inPlaying);
	return {state.mName, LengthOf(inLayer, inPlaying), state.mSpeed, static_cast<float>(inPlaying.mTime)};
}

void StatePlayer::Advance(float inSeconds)
{
	Decide();
	Move(inSeconds);
	PoseBones();
}

/// Takes the first open transition of each layer.
void StatePlayer::Decide()
{
	std::vector<int> used;											// triggers; other layers still see them in this frame
	for (int i = 0; i < static_cast<int>(mLayers.size()); ++i)
	{
		const Playing& now = mLayers[i].mPlaying.back();
		for (const ControllerData::Transition& transition : mLayers[i].mData->mTransitions)
		{
			const bool fromHere = transition.mFrom.empty()
				? transition.mTo != now.mState || transition.mUsesTrigger
				: std::find(transition.mFrom.begin(), transition.mFrom.end(), now.mState) != transition.mFrom.end();
			if (!fromHere || now.mTime < transition.mExit)
				continue;
			if (!std::all_of(transition.mWhen.begin(), transition.mWhen.end(), [&](const auto& c) { return c.Holds(mValues[c.mParameter]); }))
				continue;

			for (const ControllerData::Condition& condition : transition.mWhen)
				if (mData->mParameters[condition.mParameter].mKind == ControllerData::ParameterKind::Trigger)
					used.push_back(condition.mParameter);
			Enter(i, transition.mTo, 0.0f, transition.mBlend);
			break;
		}
	}
	for (const int trigger : used)
		mValues[trigger] = 0.0;
}

void StatePlayer::Move(float inSeconds)
{
	for (int i = 0; i < static_cast<int>(mLayers.size()); ++i)
	{
		for (Playing& playing : mLayers[i].mPlaying)
		{
			const State& state = mLayers[i].StateOf(playing);
			Weigh(mLayers[i], playing);
			playing.mBefore = playing.mTime;
			playing.mTime += inSeconds * state.mSpeed / LengthOf(mLayers[i], playing);
			if (!state.mLoop)
				playing.mTime = std::min(playing.mTime, 1.0);
			playing.mShown = std::min(playing.mShown + playing.mFade * inSeconds, 1.0f);
		}
		DropCovered(i);

		float left = 1.0f;
		auto& playing = mLayers[i].mPlaying;
		for (size_t newest = playing.size(); newest-- > 0;)
		{
			playing[newest].mShare = left * playing[newest].mShown;
			left -= playing[newest].mShare;
		}
	}
}

void StatePlayer::PoseBones()
{
	for (const Layer& layer : mLayers)
	{
		for (const Playing& playing : layer.mPlaying)
			for (size_t i = 0; i < playing.mWeights.size(); ++i)
				if (const float weight = playing.mShare * playing.mWeights[i]; weight > 0.0f)
				{
					const Rig::Binding& binding = layer.mBindings[playing.mState][i];
					mRig.Add(binding, binding.mClip->TimeWithin(playing.mTime * binding.mClip->mLength, layer.StateOf(playing).mLoop), weight);
				}
		mRig.Lay(layer.mWeight, layer.mMask);
	}
	mRig.Write();
}

Pose StatePlayer::Way() const
{
	Pose way;
	const Layer& layer = mLayers[0];
	for (const Playing& playing : layer.mPlaying)
	{
		const State& state = layer.StateOf(playing);
		const float seconds = static_cast<float>(playing.mTime - playing.mBefore) * LengthOf(layer, playing);
		way.mPosition += state.mVelocity * (seconds * playing.mShare);
		for (size_t i = 0; i < playing.mWeights.size(); ++i)
		{
			const ClipData& clip = *layer.mBindings[playing.mState][i].mClip;
			const Pose own = clip.Way(playing.mBefore * clip.mLength, playing.mTime * clip.mLength, state.mLoop);
			way.mPosition += own.mPosition * (playing.mShare * playing.mWeights[i]);
			way.mRotation = way.mRotation * Slerp({}, own.mRotation, playing.mShare * playing.mWeights[i]);
		}
	}
	return way;
}

/// Of the newest states only, and of the clip that counts most in them: a blend of two runs has one footstep.
void StatePlayer::CollectEvents(std::vector<ClipData::Event>& outEvents) const
{
	for (const Layer& layer : mLayers)
	{
		const Playing& playing = layer.mPlaying.back();
		if (playing.mWeights.empty())
			continue;
		const auto first = playing.mWeights.begin();
		const auto most = static_cast<size_t>(std::max_element(first, playing.mWeights.end()) - first);
		const ClipData& clip = *layer.mBindings[playing.mState][most].mClip;
		clip.CollectEvents(playing.mBefore * clip.mLength, playing.mTime * clip.mLength, layer.StateOf(playing).mLoop, outEvents);
	}
}
