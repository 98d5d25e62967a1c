#pragma once

#include "platform/animation/AnimationController.h"
#include "platform/animation/ControllerData.h"
#include "platform/animation/Rig.h"

/// Plays the states of a controller on the bones and fields below an object, and changes between them.
class StatePlayer
{
public:
	StatePlayer(SceneObject& inObject, std::shared_ptr<const ControllerData> inData);

	void		ResetParameters();
	void		Restart();											// finds all bones anew and puts each layer into its start state
	void		FindMissingBones()									{ mRig.FindMissing(); }
	void		Enter(int inLayer, int inState, float inTime, float inBlend);	// normalised time, seconds
	void		Advance(float inSeconds);							// transitions, then times, then the posture

	StateInfo	Info(int inLayer) const								{ return InfoOf(mLayers[inLayer], mLayers[inLayer].mPlaying.back()); }
	void		pWeight(int inLayer, float inWeight)				{ mLayers[inLayer].mWeight = inWeight; }

	// Of the last advance.
	Pose		Way() const;										// how the object moves, in its own frame
	void		CollectEvents(std::vector<ClipData::Event>& outEvents) const;

	struct Change
	{
		StateInfo mState;
		int mLayer;
		bool mEntered;												// or left
	};
	std::vector<Change> TakeChanges()								{ return std::exchange(mChanges, {}); }

	std::shared_ptr<const ControllerData> const mData;
	std::vector<double> mValues;									// of the parameters

private:
	using State = ControllerData::State;

	/// A state that is shown, or that still fades out below a newer one.
	struct Playing
	{
		int mState = 0;
		double mTime = 0.0, mBefore = 0.0;							// normalised; before the last advance
		float mShown = 1.0f;										// how far it has faded in
		float mFade = 0.0f;											// a second
		float mShare = 0.0f;										// of the layer's posture: what newer states leave to it
		std::vector<float> mWeights;								// of its motions
	};
	struct Layer
	{
		const ControllerData::Layer* mData;
		float mWeight;
		std::vector<std::vector<Rig::Binding>> mBindings;			// of each state's motions
		Rig::Mask mMask;
		std::vector<Playing> mPlaying;								// the newest last

		const State& StateOf(const Playing& inPlaying) const		{ return mData->mStates[inPlaying.mState]; }
	};

	void Decide();
	void Move(float inSeconds);
	void PoseBones();
	void DropCovered(int inLayer);
	void Weigh(const Layer& inLayer, Playing& ioPlaying) const;
	static float LengthOf(const Layer& inLayer, const Playing& inPlaying);
	static StateInfo InfoOf(const Layer& inLayer, const Playing& inPlaying);

	Rig mRig;
	std::vector<Layer> mLayers;
	std::vector<Change> mChanges;									// still to be told
};
