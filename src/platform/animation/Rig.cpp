#include "platform/animation/Rig.h"

#include <algorithm>
#include <cstring>

Ref<SceneObject> FindBone(SceneObject& inRoot, std::string_view inPath)
{
	if (inPath.empty() || inPath == ".")
		return inRoot;
	if (inPath.starts_with("./"))
		return inRoot.Child(inPath.substr(2));
	return inPath.find('/') == std::string_view::npos ? inRoot.Descendant(inPath) : inRoot.Child(inPath);
}

void Rig::Find(Channel& ioChannel)
{
	const Ref<SceneObject> before = ioChannel.mTarget ? ioChannel.mTarget->pObject() : nullptr;
	const Ref<SceneObject> object = FindBone(*mObject, ioChannel.mPath);
	ioChannel.mTarget.reset();
	if (!object)
		return;
	ioChannel.mTarget = ioChannel.pIsTurn() ? FieldTarget::Turn(*object) : FieldTarget::Find(*object, ioChannel.mField);
	if (!ioChannel.mTarget)
		Log::Warning("An animation of \"" + mObject->pPath() + "\" moves \"" + ioChannel.mField + "\", which \"" + object->pPath() + "\" doesn't have");
	else if (object != before)
		ioChannel.mTarget->Read(ioChannel.mRest);
}

void Rig::FindMissing()
{
	for (Channel& channel : mChannels)
		if (!channel.mTarget || !channel.mTarget->pLives())
			Find(channel);
}

void Rig::FindAll()
{
	for (Channel& channel : mChannels)
		Find(channel);
}

uint32_t Rig::ChannelOf(const std::string& inPath, const std::string& inField)
{
	auto found = std::find_if(mChannels.begin(), mChannels.end(), [&](const Channel& c) { return c.mPath == inPath && c.mField == inField; });
	if (found == mChannels.end())
	{
		found = mChannels.insert(found, Channel{inPath, inField});
		Find(*found);
	}
	return static_cast<uint32_t>(found - mChannels.begin());
}

Rig::Binding Rig::Bind(const Clip& inClip)
{
	Binding binding;
	binding.mClip = inClip ? std::dynamic_pointer_cast<const ClipData>(inClip.Load()) : nullptr;
	if (!binding.mClip)
		return binding;
	for (const std::string& bone : binding.mClip->mTurned)
		binding.mChannels.push_back(ChannelOf(bone, ""));
	for (const std::string& bone : binding.mClip->mMoved)
		binding.mChannels.push_back(ChannelOf(bone, "position"));
	for (const ClipData::FieldTrack& track : binding.mClip->mFields)
		binding.mChannels.push_back(ChannelOf(track.mObject, track.mField));
	return binding;
}

Rig::Mask Rig::MaskOf(const std::vector<std::string>& inBones) const
{
	if (inBones.empty())
		return {};
	Mask mask(mChannels.size());
	for (const std::string& bone : inBones)
		if (const Ref<SceneObject> top = FindBone(*mObject, bone))
			for (size_t i = 0; i < mChannels.size(); ++i)
				for (Ref<SceneObject> object = FindBone(*mObject, mChannels[i].mPath); object && !mask[i]; object = object->pParent())
					mask[i] = object == top;
	return mask;
}

static float Dot(const float (&a)[4], const float* b)
{
	return a[0] * b[0] + a[1] * b[1] + a[2] * b[2] + a[3] * b[3];
}

void Rig::Add(const Binding& inClip, float inTime, float inWeight)
{
	const ClipData& clip = *inClip.mClip;
	const auto add = [inWeight](Channel& ioChannel, int inFirst, int inCount, const float* inNumbers, float inSign) {
		for (int i = 0; i < inCount; ++i)
		{
			ioChannel.mSum[inFirst + i] += inNumbers[i] * inWeight * inSign;
			ioChannel.mWeights[inFirst + i] += inWeight;
		}
	};

	mRow.resize(std::max<size_t>(clip.mKeys.pWidth(), 4));
	clip.mKeys.At(inTime, mRow.data());
	const float* numbers = mRow.data();
	const uint32_t* place = inClip.mChannels.data();
	for (size_t i = 0; i < clip.mTurned.size(); ++i, numbers += 4)
	{
		Channel& channel = mChannels[*place++];
		add(channel, 0, 4, numbers, Dot(channel.mSum, numbers) < 0.0f ? -1.0f : 1.0f);	// the same turn has two signs
	}
	for (size_t i = 0; i < clip.mMoved.size(); ++i, numbers += 3)
		add(mChannels[*place++], 0, 3, numbers, 1.0f);
	for (const ClipData::FieldTrack& track : clip.mFields)
	{
		track.mKeys.At(inTime, mRow.data());
		add(mChannels[*place++], track.mFirst, static_cast<int>(track.mKeys.pWidth()), mRow.data(), 1.0f);
	}
}

void Rig::Lay(Channel& ioChannel, float inWeight) const
{
	const bool isTurn = ioChannel.pIsTurn(), isWhole = mFieldsStay && !isTurn;
	const float* below = ioChannel.mMoved ? ioChannel.mNow : ioChannel.mRest;
	const float sign = isTurn && Dot(ioChannel.mSum, below) < 0.0f ? -1.0f : 1.0f;
	for (int i = 0; i < 4; ++i)
		if (const float weight = ioChannel.mWeights[i]; weight > 0.0f)
		{
			const float value = ioChannel.mSum[i] / weight * sign, share = (isWhole ? 1.0f : std::min(weight, 1.0f)) * inWeight;
			ioChannel.mSum[i] = ioChannel.mWeights[i] = 0.0f;
			if (share <= 0.0f)
				continue;
			const float base = ioChannel.mMoved >> i & 1 ? ioChannel.mNow[i] : ioChannel.mRest[i];
			ioChannel.mNow[i] = share > 0.9999f ? value : BlendUnclamped(base, value, share);
			ioChannel.mMoved |= 1 << i;
		}
	if (isTurn && ioChannel.mMoved)
	{
		const float length = std::sqrt(Dot(ioChannel.mNow, ioChannel.mNow));
		for (float& number : ioChannel.mNow)
			number /= length;
	}
}

void Rig::Lay(float inWeight, const Mask& inMask)
{
	for (size_t i = 0; i < mChannels.size(); ++i)
		Lay(mChannels[i], i < inMask.size() && !inMask[i] ? 0.0f : inWeight);
}

void Rig::Write()
{
	std::vector<std::pair<FieldTarget, float>> switches;			// hooks may change the rig: they run at the end
	std::vector<Ref<Component>> written;
	for (Channel& channel : mChannels)
	{
		const uint8_t moved = std::exchange(channel.mMoved, 0), left = mFieldsStay && !channel.pIsTurn() ? 0 : channel.mWasMoved & ~moved;
		channel.mWasMoved = moved;
		if (!(moved | left) || !channel.mTarget || !channel.mTarget->pLives())
			continue;

		float numbers[4] = {};
		if (!channel.pIsTurn())								// an animation may move only some of a field's numbers
			channel.mTarget->Read(numbers);
		for (int i = 0; i < 4; ++i)
			if (moved >> i & 1)
				numbers[i] = channel.mNow[i];
			else if (left >> i & 1)
				numbers[i] = channel.mRest[i];
		if (channel.mTarget->pIsSwitch())
			switches.emplace_back(*channel.mTarget, numbers[0]);
		else if (!channel.mTarget->Write(numbers))
			continue;
		if (const Ref<Component> component = channel.mTarget->pComponent(); component && Hooks::Has(*component, Hook::FieldsWritten))
			if (std::find(written.begin(), written.end(), component) == written.end())
				written.push_back(component);
	}
	for (const auto& [target, isOn] : switches)
		if (target.pLives())
			target.Write({isOn});
	for (const Ref<Component>& component : written)
		if (component)
			Guarded(component->GetClass().mName, [&] { Hooks::FieldsWritten(*component); });
}

void Rig::Hold()
{
	for (Channel& channel : mChannels)
		if (channel.mTarget && channel.mTarget->pLives())
			channel.mTarget->Read(channel.mHeld);
}

void Rig::AddHeld(float inWeight)
{
	for (Channel& channel : mChannels)
	{
		const float sign = channel.pIsTurn() && Dot(channel.mSum, channel.mHeld) < 0.0f ? -1.0f : 1.0f;
		for (int i = 0; i < 4; ++i)
			if (channel.pIsTurn() || channel.mWeights[i] > 0.0f)	// a field that no clip moves stays anyway
			{
				channel.mSum[i] += channel.mHeld[i] * inWeight * sign;
				channel.mWeights[i] += inWeight;
			}
	}
}
