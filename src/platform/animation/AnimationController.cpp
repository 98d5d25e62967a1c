#include "platform/animation/AnimationController.h"

#include "platform/animation/AnimationPass.h"
#include "platform/animation/Bending.h"
#include "platform/animation/StatePlayer.h"

#include <cmath>

REGISTER(AnimationController)

struct AnimationController::Playback
{
	/// Where a head or hand shall go in this frame.
	struct Aim
	{
		std::string mBone;
		Ref<SceneObject> mObject;
		Vec3 mPoint;
		float mWeight = 0.0f;
	};

	Playback(SceneObject& inObject, std::shared_ptr<const ControllerData> inData) : mStates(inObject, std::move(inData))
	{
		mLook.mBone = mStates.mData->mHead;
		mReach[0].mBone = mStates.mData->mHands[0];
		mReach[1].mBone = mStates.mData->mHands[1];
	}

	StatePlayer mStates;
	Aim mLook, mReach[2];
	std::vector<std::pair<Ref<SceneObject>, Quat>> mBent;			// how bones stood before they were bent
};

AnimationController::AnimationController() = default;
AnimationController::~AnimationController() = default;

AnimationController::Playback* AnimationController::Loaded() const
{
	if (!mPlayback && _Controller)
		if (auto data = std::dynamic_pointer_cast<const ControllerData>(_Controller.Load()))
			mPlayback = std::make_unique<Playback>(pObject(), std::move(data));
	return mPlayback.get();
}

StatePlayer* AnimationController::PlayerOf(int inLayer) const
{
	Playback* const play = Loaded();
	return play && inLayer >= 0 && inLayer < static_cast<int>(play->mStates.mData->mLayers.size()) ? &play->mStates : nullptr;
}

void AnimationController::SetNumber(std::string_view inName, double inValue)
{
	Playback* const play = Loaded();
	const int index = play ? play->mStates.mData->Find(inName) : -1;
	if (index < 0)
		return;
	double& value = play->mStates.mValues[index];
	using Kind = ControllerData::ParameterKind;
	switch (play->mStates.mData->mParameters[index].mKind)
	{
		case Kind::Bool:
		case Kind::Trigger:	value = inValue != 0.0; break;
		case Kind::Int:		value = std::trunc(inValue); break;
		case Kind::Float:	value = static_cast<float>(inValue); break;
	}
}

double AnimationController::GetNumber(std::string_view inName) const
{
	const Playback* const play = Loaded();
	const int index = play ? play->mStates.mData->Find(inName) : -1;
	return index < 0 ? 0.0 : play->mStates.mValues[index];
}

void AnimationController::Trigger(const std::string& inName)		{ SetNumber(inName, 1.0); }
void AnimationController::ClearTrigger(const std::string& inName)	{ SetNumber(inName, 0.0); }

void AnimationController::PlayState(std::string_view inState, int inLayer, float inTime)
{
	if (StatePlayer* const states = PlayerOf(inLayer))
		if (const int state = states->mData->mLayers[inLayer].Find(inState); state >= 0)
			states->Enter(inLayer, state, inTime, 0.0f);
}

StateInfo AnimationController::State(int inLayer) const
{
	const StatePlayer* const states = PlayerOf(inLayer);
	return states ? states->Info(inLayer) : StateInfo{};
}

void AnimationController::SetLayerWeight(int inLayer, float inWeight)
{
	if (StatePlayer* const states = PlayerOf(inLayer))
		states->pWeight(inLayer, Clamp01(inWeight));
}

bool AnimationController::pReady() const
{
	return pObject().pActiveInTree() && Loaded();
}

void AnimationController::Rebind()
{
	if (Playback* const play = Loaded())
	{
		play->mStates.Restart();
		play->mLook.mObject = play->mReach[0].mObject = play->mReach[1].mObject = {};
	}
}

void AnimationController::Advance(float inSeconds)
{
	Playback* const play = Loaded();
	if (!play)
		return;
	for (const auto& [bone, turn] : std::exchange(play->mBent, {}))
		if (bone)
			bone->pTransform().pLocalRotation(turn);
	play->mStates.Advance(inSeconds * _Speed);
	if (_RootMotion)
		MoveRoot(play->mStates.Way());
	Bend();

	std::vector<ClipData::Event> events;
	play->mStates.CollectEvents(events);
	const auto changes = play->mStates.TakeChanges();
	const Ref<AnimationController> self = this;						// a listener may destroy it
	for (const ClipData::Event& event : events)
		if (self)
			pObject().Call(event.mMethod, event.mArgument);
	for (const StatePlayer::Change& change : changes)
		if (self)
			(change.mEntered ? OnStateEntered : OnStateLeft)(*this, change.mState, change.mLayer);
}

void AnimationController::MoveRoot(const Pose& inWay)
{
	if (inWay == Pose{})
		return;
	Transform& transform = pTransform();
	const Pose pose = Pose{transform.pLocalPosition(), transform.pLocalRotation()} * inWay;
	transform.pLocalPosition(pose.mPosition);
	transform.pLocalRotation(pose.mRotation.Normalised());
}

void AnimationController::LookAt(Vec3 inPoint, float inWeight)
{
	if (Playback* const play = Loaded())
	{
		play->mLook.mPoint = inPoint;
		play->mLook.mWeight = inWeight;
	}
}

void AnimationController::Reach(Hand inHand, Vec3 inPoint, float inWeight)
{
	if (Playback* const play = Loaded())
	{
		play->mReach[static_cast<int>(inHand)].mPoint = inPoint;
		play->mReach[static_cast<int>(inHand)].mWeight = inWeight;
	}
}

void AnimationController::Bend()
{
	Playback& play = *mPlayback;
	play.mLook.mWeight = play.mReach[0].mWeight = play.mReach[1].mWeight = 0.0f;
	const auto& components = pObject().pComponents();
	for (size_t i = 0; i < components.size(); ++i)					// a hook may add some
		if (Component& component = *components[i]; component.pRuns() && Hooks::Has(component, Hook::Posed))
			Guarded(component.GetClass().mName, [&] { Hooks::Posed(component, *this); });

	const auto bend = [&](Playback::Aim& ioAim, int inBones, auto inBend) {
		if (ioAim.mWeight <= 0.0f || ioAim.mBone.empty())
			return;
		if (!ioAim.mObject)
			ioAim.mObject = FindBone(pObject(), ioAim.mBone);
		if (!ioAim.mObject)
			return;
		Ref<SceneObject> bone = ioAim.mObject;
		for (int i = 0; i < inBones && bone; ++i, bone = bone->pParent())
			play.mBent.emplace_back(bone, bone->pTransform().pLocalRotation());
		inBend(ioAim.mObject->pTransform(), ioAim.mPoint, ioAim.mWeight);
	};
	bend(play.mLook, 1, &BendHead);
	bend(play.mReach[0], 3, &BendArm);
	bend(play.mReach[1], 3, &BendArm);
}

void AnimationController::Created()
{
	AnimationPass::Get().Join(*this);
}

void AnimationController::Enabled()
{
	if (mPlayback)
		mPlayback->mStates.FindMissingBones();
}

void AnimationController::Disabled()
{
	if (mPlayback && !pObject().pActiveInTree())					// the object comes back as it was at its beginning
	{
		mPlayback->mStates.ResetParameters();
		mPlayback->mStates.Restart();
	}
}

void AnimationController::Destroyed()
{
	AnimationPass::Get().Leave(*this);
}
