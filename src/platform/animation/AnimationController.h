#pragma once

#include "platform/data/Asset.h"
#include "platform/scene/Component.h"

class ControllerData;
class StatePlayer;

/// What a layer of a controller is doing.
struct StateInfo
{
	std::string mName;
	float mLength = 0.0f;											// seconds, at speed 1
	float mSpeed = 1.0f;
	float mNormalisedTime = 0.0f;									// grows past 1 in a loop; a state that doesn't loop stops at exactly 1
};

/// Shows states of figures, faces and widgets, and changes between them as parameters say. States, parameters and
/// transitions stand in a text file, see docs/animation.md.
class AnimationController : public Component
{
public:
	enum class Hand { Left, Right };

	AnimationController();
	~AnimationController() override;

	// Parameters. Unknown names do nothing. What is set after this frame's pass is seen in the next one.
	template <class V> requires std::is_arithmetic_v<V>
	void			Set(std::string_view inName, V inValue)			{ SetNumber(inName, static_cast<double>(inValue)); }	// becomes the parameter's kind
	template <class T>
	T				Get(std::string_view inName) const				{ return static_cast<T>(GetNumber(inName)); }
	void			Trigger(const std::string& inName);			// stays set until a transition uses it
	void			ClearTrigger(const std::string& inName);

	/// The state is entered at once, without a blend; an unknown one does nothing. The time is normalised.
	void			PlayState(std::string_view inState, int inLayer = 0, float inTime = 0.0f);
	/// From the first frame of a blend on, the state that is being entered.
	StateInfo		State(int inLayer = 0) const;

	float			pSpeed() const									{ return _Speed; }			// 0 holds the frame
	void			pSpeed(float inSpeed)							{ _Speed = inSpeed; }
	bool			pRootMotion() const								{ return _RootMotion; }		// states move the object
	void			pRootMotion(bool inRootMotion)					{ _RootMotion = inRootMotion; }
	bool			pRealTime() const								{ return _RealTime; }		// runs on whatever the time scale
	void			pRealTime(bool inRealTime)						{ _RealTime = inRealTime; }
	bool			pReady() const;									// it has states to play, and its object is active
	void			SetLayerWeight(int inLayer, float inWeight);

	/// Finds the bones anew and puts each layer into its start state. Parameters and set triggers keep their values.
	void			Rebind();
	/// Does the work of a frame at once; 0 seconds pose the bones.
	void			Advance(float inSeconds);

	// For the hook `Posed` of components on the same object, anew in each frame. Points are in world space.
	void			LookAt(Vec3 inPoint, float inWeight);
	void			Reach(Hand inHand, Vec3 inPoint, float inWeight);

	static inline Event<AnimationController&, const StateInfo&, int> OnStateEntered, OnStateLeft;	// with the layer

	AssetOf<ControllerData> _Controller;
	float			_Speed = 1.0f;
	bool			_RootMotion = true;
	bool			_RealTime = false;								// for screens, which go on over a paused game

protected:
	void			Created() override;
	void			Enabled() override;
	void			Disabled() override;
	void			Destroyed() override;

private:
	struct Playback;

	Playback* Loaded() const;										// none while there is no readable controller
	StatePlayer* PlayerOf(int inLayer) const;						// none without such a layer
	void SetNumber(std::string_view inName, double inValue);
	double GetNumber(std::string_view inName) const;
	void MoveRoot(const Pose& inWay);
	void Bend();													// asks the object's components where head and hands shall go

	mutable std::unique_ptr<Playback> mPlayback;					// made at the first use

	DESCRIBE(AnimationController, _Controller, _Speed, _RootMotion, _RealTime, METHOD(Trigger), METHOD(ClearTrigger), METHOD(Rebind))
};
