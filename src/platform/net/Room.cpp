#include "platform/net/Room.h"

#include "platform/core/Engine.h"
#include "platform/core/Service.h"

#include <algorithm>
#include <functional>

namespace
{
	class RoomEnd;

	/// A room as it will be once everything is delivered.
	struct OpenRoom
	{
		std::string mName;
		int mLastId = 0;
		std::vector<RoomMember> mMembers;
		Value::Map mProperties;
		std::vector<Ref<RoomEnd>> mEnds;
	};

	struct OpenRooms
	{
		std::vector<std::shared_ptr<OpenRoom>> mRooms;
		std::vector<std::function<void()>> mDeliveries;
	};

	void Change(Value::Map& ioProperties, const Value::Map& inChanges)
	{
		for (const auto& [key, value] : inChanges)
			ioProperties[key] = value;
	}

	RoomMember* MemberOf(std::vector<RoomMember>& ioMembers, int inId)
	{
		const auto found = std::ranges::find(ioMembers, inId, &RoomMember::mId);
		return found == ioMembers.end() ? nullptr : &*found;
	}

	void Remove(std::vector<RoomMember>& ioMembers, int inId)
	{
		std::erase_if(ioMembers, [&](const RoomMember& m) { return m.mId == inId; });
		if (!ioMembers.empty())
			ioMembers.front().mIsMaster = true;
	}

	class RoomEnd : public Room
	{
	public:
		RoomEnd(std::shared_ptr<OpenRoom> inRoom, int inId) : mRoom(std::move(inRoom)), mId(inId)
		{
			mMembers = mRoom->mMembers;
			mProperties = mRoom->mProperties;
		}

		~RoomEnd() override
		{
			Remove(mRoom->mMembers, mId);
			std::erase_if(mRoom->mEnds, [&](const Ref<RoomEnd>& end) { return end == this; });
			ToOthers([id = mId](RoomEnd& end) {
				Remove(end.mMembers, id);
				end.OnLeft(id);
			});
			if (mRoom->mMembers.empty())
				std::erase(State<OpenRooms>().mRooms, mRoom);
		}

		int pOwnId() const override									{ return mId; }

		void SetMemberProperties(int inId, Value::Map inChanges) override
		{
			RoomMember* member = MemberOf(mRoom->mMembers, inId);
			if (!member)
				return;
			Change(member->mProperties, inChanges);
			ToAll([inId, changes = std::move(inChanges)](RoomEnd& end) {
				RoomMember* known = MemberOf(end.mMembers, inId);
				if (!known)
					return;
				Change(known->mProperties, changes);
				end.OnMemberProperties(inId, changes);
			});
		}

		void SetProperties(Value::Map inChanges) override
		{
			Change(mRoom->mProperties, inChanges);
			ToAll([changes = std::move(inChanges)](RoomEnd& end) {
				Change(end.mProperties, changes);
				end.OnRoomProperties(changes);
			});
		}

		void Send(int inCode, Value inContent) override
		{
			ToOthers([id = mId, inCode, content = std::move(inContent)](RoomEnd& end) { end.OnMessage(id, inCode, content); });
		}

		void TellJoined()
		{
			ToOthers([member = *MemberOf(mRoom->mMembers, mId)](RoomEnd& end) {
				end.mMembers.push_back(member);
				end.OnJoined(member.mId);
			});
		}

	private:
		template <class Work>
		void ToAll(const Work& inWork)
		{
			for (const Ref<RoomEnd>& end : mRoom->mEnds)
				State<OpenRooms>().mDeliveries.push_back([end, inWork] { if (end) inWork(*end); });
		}
		template <class Work>
		void ToOthers(const Work& inWork)
		{
			for (const Ref<RoomEnd>& end : mRoom->mEnds)
				if (!(end == this))
					State<OpenRooms>().mDeliveries.push_back([end, inWork] { if (end) inWork(*end); });
		}

		std::shared_ptr<OpenRoom> mRoom;
		int mId;
	};
}

const RoomMember* Room::Find(int inId) const
{
	const auto found = std::ranges::find(mMembers, inId, &RoomMember::mId);
	return found == mMembers.end() ? nullptr : &*found;
}

std::unique_ptr<Room> Rooms::Join(const std::string& inRoom, const std::string& inMemberName, int inMostMembers)
{
	auto& rooms = State<OpenRooms>().mRooms;
	auto found = std::ranges::find(rooms, inRoom, [](const auto& room) { return room->mName; });
	if (found == rooms.end())
	{
		rooms.push_back(std::make_shared<OpenRoom>(inRoom));
		found = rooms.end() - 1;
	}
	OpenRoom& room = **found;
	if (std::ssize(room.mMembers) >= inMostMembers)
		return nullptr;
	room.mMembers.push_back({++room.mLastId, inMemberName, room.mMembers.empty(), {}});
	auto end = std::make_unique<RoomEnd>(*found, room.mLastId);
	room.mEnds.push_back(*end);
	end->TellJoined();
	return end;
}

void Rooms::Install()
{
	Engine::Do(Phase::Input, [] {
		for (const auto& deliver : std::exchange(State<OpenRooms>().mDeliveries, {}))
			deliver();
	});
}
