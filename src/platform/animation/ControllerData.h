#pragma once

#include "platform/animation/Clip.h"

#include <optional>

/// What a controller's text file says: parameters, and layers of states with the ways between them.
class ControllerData : public AssetObject
{
public:
	explicit ControllerData(Value inDescription);				// throws with what is wrong

	enum class ParameterKind { Bool, Int, Float, Trigger };
	struct Parameter
	{
		std::string mName;
		ParameterKind mKind;
		double mStart = 0.0;
	};

	struct Motion
	{
		Clip mClip;
		Vec2 mAt;													// place in the blend
	};
	struct State
	{
		std::string mName;
		std::vector<Motion> mMotions;								// none: it leaves everything at rest
		int mBlendX = -1, mBlendY = -1;								// parameters
		float mSpeed = 1.0f;
		std::optional<float> mLength;								// seconds; else the clip's
		bool mLoop = false;
		Vec3 mVelocity;												// of the object, in its own frame
	};

	enum class Comparison { Equal, Unequal, Less, AtMost, Greater, AtLeast };
	struct Condition
	{
		int mParameter;
		Comparison mComparison;
		double mValue;

		bool Holds(double inValue) const;
	};
	struct Transition
	{
		std::vector<int> mFrom;										// states; none: from any
		int mTo = 0;
		std::vector<Condition> mWhen;
		float mExit = 0.0f;											// normalised time from which on it is open
		float mBlend = 0.0f;										// seconds
		bool mUsesTrigger = false;
	};

	struct Layer
	{
		std::string mName;
		float mWeight = 1.0f;
		std::vector<std::string> mBones;							// none: all
		std::vector<State> mStates;
		std::vector<Transition> mTransitions;
		int mStart = 0;

		int Find(std::string_view inState) const;					// -1 for an unknown one
	};

	int Find(std::string_view inParameter) const;					// -1 for an unknown one

	std::vector<Parameter> mParameters;
	std::vector<Layer> mLayers;
	std::string mHead, mHands[2];									// bones, left hand first

private:
	void ReadLayer(const Value& inLayer);
	State ReadState(const std::string& inName, const Value& inState) const;
	Transition ReadTransition(const Value& inTransition, const Layer& inLayer) const;
	Condition ReadCondition(const std::string& inText) const;
	int KnownParameter(const std::string& inName) const;			// throws on an unknown one
};

/// How much each of several places counts for a point between them; they add up to 1.
void BlendWeights(const std::vector<ControllerData::Motion>& inMotions, Vec2 inPoint, std::vector<float>& outWeights);
