#include "platform/core/Describe.h"

#include <gtest/gtest.h>

namespace
{
	enum class Side : uint8_t { Left, Right = 200 };

	struct Bone
	{
		std::string mName;
		std::vector<Bone> mChildren;
		int mNotDescribed = 0;
		DESCRIBE(Bone, mName, mChildren)
	};

	struct Figure
	{
		OrderedMap<Side, std::vector<Bone>> mHands;
		std::optional<Bone> mTail, mCrest;
		std::vector<std::function<int()>> mCallbacks;
		DESCRIBE(Figure, mHands, mTail, mCrest, mCallbacks)
	};
}

TEST(FieldsTest, CopiesReachDownToTheLastRecord)
{
	Figure from, to;
	from.mHands[Side::Right] = {{"palm", {{"thumb", {}}, {"finger", {{"tip", {}, 5}}}}}};
	from.mTail = Bone{"tail", {}};
	from.mCallbacks.resize(2);
	to.mHands[Side::Left] = {{"old", {}}};
	to.mCrest = Bone{"old", {}};

	Fields::Copy(&to, &from, Figure::StaticClass());
	ASSERT_EQ(to.mHands.size(), 1u);
	const Bone& tip = to.mHands.at(Side::Right).at(0).mChildren.at(1).mChildren.at(0);
	EXPECT_EQ(tip.mName, "tip");
	EXPECT_EQ(tip.mNotDescribed, 0);
	EXPECT_EQ(to.mTail->mName, "tail");
	EXPECT_FALSE(to.mCrest);
	EXPECT_TRUE(to.mCallbacks.empty());
}

TEST(FieldsTest, EnumerationsKnowTheirNames)
{
	EXPECT_EQ(EnumName(Side::Left), "Left");
	EXPECT_EQ(EnumName(Side::Right), "Right");
	EXPECT_EQ(EnumName(static_cast<Side>(7)), "7");
	EXPECT_EQ(EnumValue<Side>("Left"), Side::Left);
	EXPECT_FALSE(EnumValue<Side>("left"));
}
