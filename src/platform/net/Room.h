#pragma once

#include "platform/core/Event.h"
#include "platform/core/Value.h"

/// A player as his room knows him.
struct RoomMember
{
	int mId = 0;													// counted from 1, in the order of joining
	std::string mName;
	bool mIsMaster = false;											// the one who has been there longest
	Value::Map mProperties;
};

/// One player's end of a room in which a few play together.
///
/// All share properties, of the members and of the room, and send each other messages. What is changed or sent reaches every
/// end in the same order, the own one too, in the input phase of a later frame.
class Room : public Tracked
{
public:
	Event<int> OnJoined, OnLeft;									// another member's id
	Event<int, const Value::Map&> OnMemberProperties;				// whose, and what has changed
	Event<const Value::Map&> OnRoomProperties;						// what has changed
	Event<int, int, const Value&> OnMessage;						// sender, code, content

	virtual int		pOwnId() const = 0;
	const std::vector<RoomMember>& pMembers() const					{ return mMembers; }
	const RoomMember* Find(int inId) const;							// or none
	const Value::Map& pProperties() const							{ return mProperties; }

	virtual void	SetMemberProperties(int inId, Value::Map inChanges) = 0;
	virtual void	SetProperties(Value::Map inChanges) = 0;
	virtual void	Send(int inCode, Value inContent) = 0;			// to the others

protected:
	std::vector<RoomMember> mMembers;
	Value::Map mProperties;
};

/// Where rooms are opened. Who lets go of his end leaves the room.
namespace Rooms
{
	/// Enters the room of this name, or opens it. None when it is full. The rooms are in this process: their members play on one
	/// device.
	std::unique_ptr<Room> Join(const std::string& inRoom, const std::string& inMemberName, int inMostMembers = 2);

	/// Registers the delivery with the frame. Call once after `Engine::Reset()`.
	void Install();
}
