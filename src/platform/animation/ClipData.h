#pragma once

#include "platform/animation/Clip.h"
#include "platform/animation/KeyTable.h"

/// What a clip holds.
class ClipData : public AssetObject
{
public:
	explicit ClipData(Value inDescription);						// throws with what is wrong

	/// A field of the animated object or of one below it.
	struct FieldTrack
	{
		std::string mObject, mField;
		int mFirst = 0;												// number of the field with which the keys begin
		KeyTable mKeys;												// one to four numbers
	};
	struct Event
	{
		float mTime = 0.0f;
		std::string mMethod;
		Value mArgument;
	};

	// Times of a loop grow past the clip's length. Whether it loops is up to who plays it.

	/// Where to look in the keys; the end of a loop is its last key, not its first.
	float	TimeWithin(double inTime, bool inLoop) const;
	/// How the object moves from one time to a later one, seen from where it stands at the first.
	Pose	Way(double inFrom, double inTo, bool inLoop) const;
	/// Adds the events that are passed from one time to a later one; one that lies on the later is left for the next call,
	/// but at the clip's end.
	void	CollectEvents(double inFrom, double inTo, bool inLoop, std::vector<Event>& outEvents) const;

	void	AddEvent(Event inEvent);								// keeps them in order
	void	Mirror();												// left and right change places

	float mLength = 0.0f;
	bool mLoop = false;

	// Each row of the table has first the rotations (4 numbers), then the positions (3 numbers).
	KeyTable mKeys;
	std::vector<std::string> mTurned, mMoved;						// names of bones

	KeyTable mRoot;													// position and rotation, 7 numbers
	std::vector<FieldTrack> mFields;
	std::vector<Event> mEvents;										// by time

	size_t pMemory() const override;

private:
	void ReadKeys(const Value& inKeys);
	void ReadRoot(const Value& inKeys);
	void ReadField(const Value& inField);
	Pose RootAt(double inTime) const;
};
