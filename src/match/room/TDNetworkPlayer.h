#pragma once

#include "platform/net/Room.h"

/// A player as a real-time service shows him. This one is a place that nobody has taken.
class TDNetworkPlayer : public Tracked
{
public:
	virtual int			ID() const									{ return 0; }
	virtual void		ID(int)										{ }
	virtual std::string	Name() const								{ return {}; }
	virtual void		Name(const std::string&)					{ }
	virtual bool		IsLocal() const								{ return false; }
	virtual void		IsLocal(bool)								{ }
	virtual bool		isInactive() const							{ return true; }
	virtual void		isInactive(bool)							{ }

	virtual const Value::Map& CustomProperties() const;
	virtual void		SetCustomProperties(Value::Map)				{ }
	Event<const Value::Map&> OnCustomProperties;					// what has changed
};

/// A member of a room, seen from one of its ends.
class TDRoomNetworkPlayer : public TDNetworkPlayer
{
public:
	TDRoomNetworkPlayer() = default;								// alone, for a match without a room
	TDRoomNetworkPlayer(Room& inRoom, int inMember) : mRoom(inRoom), mMember(inMember) { Init(); }

	int					ID() const override							{ return mMember; }
	std::string			Name() const override;
	bool				IsLocal() const override					{ return !mRoom || mRoom->pOwnId() == mMember; }
	bool				isInactive() const override					{ return !pMember(); }
	const Value::Map&	CustomProperties() const override;
	void				SetCustomProperties(Value::Map inChanges) override;
	bool				pIsMaster() const							{ return pMember() && pMember()->mIsMaster; }

protected:
	virtual void		Init();										// hears of his properties from now on

	const RoomMember*	pMember() const								{ return mRoom ? mRoom->Find(mMember) : nullptr; }
	Ref<Room> mRoom;
	int mMember = 0;

private:
	void				HandleOnMemberProperties(int inMember, const Value::Map& inChanges)	{ if (inMember == mMember) OnCustomProperties(inChanges); }
};

/// A bot's own end of a room, on the device that plays it.
class TDRoomNetworkBotPlayer : public TDRoomNetworkPlayer
{
public:
	/// False when the room is full.
	bool				CreateRoomPlayer(const std::string& inRoom, const std::string& inName);
	void				LeaveRoom()									{ mOwnEnd.reset(); }
	Room&				pRoom() const								{ return *mOwnEnd; }

private:
	std::unique_ptr<Room> mOwnEnd;
};
