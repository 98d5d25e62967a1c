#include "framework/log/KDebug.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Engine.h"

#include <gtest/gtest.h>

namespace
{
	struct LogTest : testing::Test
	{
		LogTest()							{ Log::AddListener([this](const std::string& inText, LogKind) { mLines.push_back(inText); }); }
		~LogTest() override					{ Engine::Reset(); }

		std::vector<std::string> mLines;
	};
}

TEST_F(LogTest, OnlyErrorsAndWantedTopicsAreWritten)
{
	using Mask = TDDebug::Mask;
	TDDebug::Log("hidden", Mask::Gameplay);
	TDDebug::LogWarning("hidden");
	TDDebug::LogError("an error");
	TDDebug::AddMask("gameplay, ui,nothing,Sound");						// ends at the wrong one
	TDDebug::AddMaskFromArray("1,64");
	TDDebug::Log("seen", Mask::Gameplay | Mask::Sound, LogPriority::Always);
	TDDebug::RemoveMask(Mask::Gameplay);
	TDDebug::Log("hidden", Mask::Gameplay);
	TDDebug::pPriority(LogPriority::None);
	TDDebug::LogError("hidden");
	TDDebug::LogException("always");

	ASSERT_EQ(mLines.size(), 4u);
	EXPECT_EQ(mLines[0], "an error");
	EXPECT_TRUE(mLines[1].starts_with("AddMask:: Failed to Add mask : ")) << mLines[1];
	EXPECT_EQ(mLines[2], "Sound, Gameplay - Log : seen");
	EXPECT_EQ(mLines[3], "always");
	EXPECT_EQ(TDDebug::MaskText(TDDebug::pMask()), "Resources, UI");
}

TEST_F(LogTest, TheFrameworksLogHasTopicsOfItsOwn)
{
	KDebug::pPriority(LogPriority::Always);
	KDebug::Log("all of ", std::vector{3, 7});
	EXPECT_EQ(mLines, std::vector<std::string>{"all of 3, 7, "});
	EXPECT_TRUE(KDebug::CanLog(KDebug::Mask::None));
	EXPECT_FALSE(TDDebug::CanLog(TDDebug::Mask::None));
}
