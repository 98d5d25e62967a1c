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

	/// What no clip moves any more goes back to its place of rest: bones always, fields unless they stay as they were left.
	Rig(SceneObject& inObject, bool inFieldsStay) : mObject(inObject), mFieldsStay(inFieldsStay)	{ }

	Binding	Bind(const Clip& inClip);								// without a clip when it can't be read
	void	FindMissing();											// what was not there before, or is gone
	void	FindAll();												// what others may have taken the place of, too
	Mask	MaskOf(const std::vector<std::string>& inBones) const;	// these and what lies below them, of all that is bound by now

	/// Adds the clip's posture at one of its times. The weights of a layer add up to 1.
	void	Add(const Binding& inClip, float inTime, float inWeight);
	/// Ends a layer: what was added covers what lies below, or the place of rest, as far as its weights and this one reach.
	void	Lay(float inWeight = 1.0f, const Mask& inMask = {});
	void	Write();

	void	Hold();													// remembers the present posture
	void	AddHeld(float inWeight);								// after the layer's clips

private:
	struct Channel
	{
		std::string mPath, mField;									// how it is found; without a field it is the turn of a bone
		std::optional<FieldTarget> mTarget;
		float mRest[4] = {};										// where it stood when it was found
		float mHeld[4] = {};
		float mNow[4] = {};											// of the layers so far
		float mSum[4] = {}, mWeights[4] = {};						// of this layer
		uint8_t mMoved = 0, mWasMoved = 0;							// a bit for each number

		bool pIsTurn() const										{ return mField.empty(); }
	};

	uint32_t ChannelOf(const std::string& inPath, const std::string& inField);
	void Find(Channel& ioChannel);
	void Lay(Channel& ioChannel, float inWeight) const;

	Ref<SceneObject> mObject;
	bool mFieldsStay;
	std::vector<Channel> mChannels;
	std::vector<float> mRow;
};
