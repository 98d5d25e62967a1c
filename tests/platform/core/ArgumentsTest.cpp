#include "platform/core/Arguments.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

static Arguments Started(std::vector<const char*> inWith)
{
	inWith.insert(inWith.begin(), "program");
	return {static_cast<int>(inWith.size()), inWith.data()};
}

TEST(ArgumentsTest, WhatNobodyTakesIsTold)
{
	Arguments all = Started({"--size", "540x960", "folder", "--fast", "--size", "1x1"});
	EXPECT_EQ(all.Value("--size"), "540x960");
	EXPECT_TRUE(all.Flag("--fast"));
	EXPECT_EQ(all.Next(), "folder");
	EXPECT_EQ(all.Value("--size"), "1x1");
	EXPECT_EQ(all.Next(), std::nullopt);
	EXPECT_TRUE(all.AllKnown());

	Arguments left = Started({"--sise", "--size"});
	EXPECT_EQ(left.Value("--size"), std::nullopt) << "it has none";
	testing::internal::CaptureStderr();
	EXPECT_FALSE(left.AllKnown());
	EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::AllOf(testing::HasSubstr("--sise"), testing::HasSubstr("--size")));
}

TEST(ArgumentsTest, ThingsAreWantedByPartsOfTheirNames)
{
	EXPECT_TRUE(Started({}).Wants("shirt_home"));
	Arguments some = Started({"home", "hat"});
	EXPECT_TRUE(some.Wants("shirt_home"));
	EXPECT_FALSE(some.Wants("ball"));
	testing::internal::CaptureStderr();
	EXPECT_FALSE(some.AllKnown()) << "there was no hat";
	EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::AllOf(testing::HasSubstr("hat"), testing::Not(testing::HasSubstr("home"))));
}
