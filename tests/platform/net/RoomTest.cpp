/*
 * Joins two members to one room in the same process and checks that changes and messages reach
 * both ends in one order. Each call is queued until Engine::Advance, which delivers to the
 * listeners, and dropping the pointer from Join leaves the room.
 */
#include "platform/net/Room.h"

#include "platform/core/Engine.h"

#include <gtest/gtest.h>

struct RoomTest : testing::Test
{
	RoomTest()														{ Engine::Reset(); Rooms::Install(); }
	~RoomTest() override											{ Engine::Reset(); }
};

TEST_F(RoomTest, BothEndsSeeTheSameInTheSameOrderAFrameLater)
{
	const auto home = Rooms::Join("pitch", "Ana"), away = Rooms::Join("pitch", "Ben");
	ASSERT_TRUE(home && away);
	EXPECT_FALSE(Rooms::Join("pitch", "Cem")) << "it is full";
	std::string heard[2];
	int end = 0;
	for (Room* room : {home.get(), away.get()})
	{
		std::string& line = heard[end++];
		room->OnMemberProperties.Add(*room, [&line](int inWho, const Value::Map& inChanges) { line += std::to_string(inWho) + inChanges.begin()->first + " "; });
		room->OnMessage.Add(*room, [&line](int inWho, int inCode, const Value& inContent) { line += std::to_string(inWho) + std::to_string(inCode) + inContent.AsText() + " "; });
	}
	home->SetMemberProperties(1, {{"a", 1}});
	away->SetMemberProperties(2, {{"b", 2}});
	away->Send(7, "kick");
	home->SetMemberProperties(1, {{"c", 3}});
	// Even the sender's own change isn't applied before the frame, so both ends stay equal.
	EXPECT_TRUE(heard[0].empty());
	EXPECT_TRUE(home->pMembers().front().mProperties.empty());
	Engine::Advance();
	// "27kick" is member 2, code 7 and the content. The sender doesn't hear its own message, so it
	// is missing from the other line.
	EXPECT_EQ(heard[0], "1a 2b 27kick 1c ");
	EXPECT_EQ(heard[1], "1a 2b 1c ");
	EXPECT_EQ(home->Find(1)->mProperties, away->Find(1)->mProperties);
	EXPECT_EQ(home->Find(2)->mName, "Ben");
}

TEST_F(RoomTest, WhoLeavesIsMissedAndTheNextOneIsMaster)
{
	auto home = Rooms::Join("pitch", "Ana");
	const auto away = Rooms::Join("pitch", "Ben");
	int left = 0;
	away->OnLeft.Add(*away, [&](int inWho) { left = inWho; });
	EXPECT_FALSE(away->Find(2)->mIsMaster);
	home->SetProperties({{"unheard", true}});
	// The change above is still delivered, though its sender is gone before the frame.
	home.reset();
	Engine::Advance();
	EXPECT_EQ(left, 1);
	EXPECT_TRUE(away->Find(2)->mIsMaster);
	EXPECT_TRUE(away->pProperties().contains("unheard"));
	EXPECT_TRUE(Rooms::Join("pitch", "Cem")) << "there is a place again";
}
