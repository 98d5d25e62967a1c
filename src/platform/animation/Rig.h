#pragma once

#include "platform/animation/ClipData.h"
#include "platform/animation/FieldTarget.h"

/// An object by its path below another one ("./A/B"), or by its name alone.
Ref<SceneObject> FindBone(SceneObject& inRoot, std::string_view inPath);

/// The bones and fields that the clips of one object move. They are found once, and then written each frame:
/// `Add` the clips that play, `Lay` them over what lies below, `Write` the result.
class Rig
{
public:
	/// A clip with the places of its bones and fields in the rig.
	struct Binding
	{
		std::shared_ptr<const ClipData> mClip;
		std::vector<uint32_t> mChannels;							// of the turned bones, the moved ones, then the fields
	};
	using Mask = std::vector<uint8_t>;								// a flag for each bone and field; an empty one lets all pass

	explicit Rig(SceneObject& inObject) : mObject(inObject)			{ }

	Binding	Bind(const Clip& inClip);								// without a clip when it can't be read
	void	FindMissing();											// what was not there before, or is gone
	void	FindAll();												// what others may have taken the place of, too
	Mask	MaskOf(const std::vector<std::string>& inBones) const;	// these and what lies below them, of all that is bound by now

	/// Adds the clip's posture at one of its times. The weights of a layer add up to at most 1.
	void	Add(const Binding& inClip, float inTime, float inWeight);
	/// Ends a layer: what was added covers what lies below, or the place of rest, as far as its weights and this one reach.
	void	Lay(float inWeight = 1.0f, const Mask& inMask = {});
	/// Ends a layer that covers all it moves: its clips share each bone, whatever their weights add up to.
	void	LayWhole();
	/// What isn't moved any more goes back to its place of rest once, or stays.
	void	Write(bool inReturn);

	/// From now on the present posture is the place of rest. At first it is where things stood when they were found.
	void	RestHere();

private:
	struct Channel
	{
		std::string mPath, mField;									// how it is found; without a field it is the turn of a bone
		std::optional<FieldTarget> mTarget;
		float mRest[4] = {};
		float mNow[4] = {};											// of the layers so far
		float mSum[4] = {}, mWeights[4] = {};						// of this layer
		uint8_t mMoved = 0, mWasMoved = 0;							// a bit for each number
	};

	uint32_t ChannelOf(const std::string& inPath, const std::string& inField);
	void Find(Channel& ioChannel);
	static void Lay(Channel& ioChannel, float inWeight, bool inWhole);

	Ref<SceneObject> mObject;
	std::vector<Channel> mChannels;
	std::vector<float> mRow;
};
