#include "figures/Motion.h"
#include "figures/Part.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

namespace fs = std::filesystem;

namespace
{
	const fs::path cRecipes = "content/recipes/figures";

	struct Moves
	{
		Skeleton mSkeleton{cRecipes / "skeleton.txt"};
		std::map<std::string, Stance> mStances = ReadStances(cRecipes / "poses.txt", mSkeleton);
		std::map<std::string, Motion> mMotions = ReadMotions(cRecipes / "motions.txt", mStances, mSkeleton, {"Smile", "Blink", "Shout", "Sad", "Wince"});

		std::vector<Pose> At(const std::string& inMotion, float inTime) const	{ return mSkeleton.Stand(mMotions.at(inMotion).At(inTime, mSkeleton)); }
		Vec3 Place(const std::vector<Pose>& inBones, const char* inBone) const	{ return inBones[mSkeleton.Find(inBone)].mPosition; }
	};
}

TEST(Figures, EachKickEndsWhereFootOrBrowMeetsTheBall)
{
	const Moves moves;
	for (const auto& [style, bone] : std::map<const char*, const char*>{{"Volley", "R_Toe0"}, {"Low_Volley", "L_Toe0"}, {"High_Volley", "L_Toe0"}, {"Header", "centerBrow"},
																	  {"Bicycle_Kick", "R_Toe0"}, {"Scissor_Kick", "R_Toe0"}})
	{
		const std::string kick = std::string(style) + "Kick";
		const auto bones = moves.At(kick, moves.mMotions.at(kick).mLength);
		const Vec3 ball = moves.Place(bones, "Ball_root"), touch = moves.Place(bones, bone);
		EXPECT_NEAR(Distance(ball, touch) - 0.11f, 0.02f, 0.02f) << style << ": " << touch.x << ' ' << touch.y << ' ' << touch.z;
		EXPECT_EQ(ball.Flat(), Vec3{}) << style;
		EXPECT_LT(touch.z, 0.02f) << style << " from the wrong side";
	}
}

TEST(Figures, OnlyTheKickingLegIsFarFromTheStrikeWhileThePlayerAims)
{
	const Moves moves;
	const auto strike = moves.At("VolleyFollowthrough", 0.0f);
	for (const auto& [clip, time] : std::map<const char*, float>{{"VolleyApproach", 1.2f}, {"VolleyHold", 0.0f}, {"VolleyHold", 2.5f}, {"VolleyKick", 0.0f}, {"VolleyKick", 0.1f}})
	{
		const auto bones = moves.At(clip, time);
		for (const auto& [bone, most] : std::map<const char*, float>{{"L_Toe0", 0.02f}, {"Bip001", 0.18f}, {"Head", 0.25f}})
			EXPECT_LT(Distance(moves.Place(bones, bone), moves.Place(strike, bone)), most) << clip << " at " << time << ", " << bone;
		EXPECT_GT(Distance(moves.Place(bones, "R_Toe0"), moves.Place(strike, "R_Toe0")), 0.5f) << clip;
	}
}

TEST(Figures, NobodySinksIntoTheGround)
{
	const Moves moves;
	for (const auto& [name, motion] : moves.mMotions)
		for (float time = 0.0f; time <= motion.mLength; time += 1.0f / 30.0f)
		{
			const auto bones = moves.At(name, time);
			for (const auto& [bone, thickness] : std::map<const char*, float>{{"R_Toe0", 0.025f}, {"L_Toe0", 0.025f}, {"R_Foot", 0.03f}, {"L_Foot", 0.03f},
																			 {"R_Calf", 0.04f}, {"L_Calf", 0.04f}, {"R_Hand", 0.0f}, {"L_Hand", 0.0f}, {"Head", 0.05f}})
				EXPECT_GE(moves.Place(bones, bone).y, thickness) << name << " at " << time << ", " << bone;
		}
}

TEST(Figures, AFootThatStandsStaysWhileTheFigureIsMoved)
{
	const Moves moves;
	const Motion& run = moves.mMotions.at("DefenderRun");
	const auto toe = [&](float inTime) { return moves.Place(moves.At("DefenderRun", inTime), "R_Toe0") + run.mSpeed * inTime; };
	for (float time = 0.02f; time < 0.17f; time += 0.02f)
		EXPECT_LT(Distance(toe(0.0f).Flat(), toe(time).Flat()), 0.005f) << time;
}

TEST(Figures, PaintedAndThinnedSurfacesStayClosed)
{
	const fs::path recipe = fs::temp_directory_path() / "figures_test.txt";
	std::ofstream(recipe) << "ball Spine1 0 0 0  14 20 11\nbox Spine1 0 4 0  30 3 30 0\n";
	const Moves moves;
	std::vector<RecipeLine> lines = ReadRecipe(recipe);
	fs::remove(recipe);
	PartRecipe part;
	part.mCell = 0.01f;
	part.mTriangles = 300;
	part.mCoarseTriangles = 120;
	part.mPaints.push_back({"Stripe"});
	ASSERT_TRUE(part.mShape.Read(lines[0].Word("a solid"), lines[0], moves.mSkeleton, {}));
	ASSERT_TRUE(part.mPaints[0].mRegion.Read(lines[1].Word("a solid"), lines[1], moves.mSkeleton, {}));

	const Part built = BuildPart(part, moves.mSkeleton, {});
	for (const auto& [indices, most] : {std::pair{built.mMesh.mIndices, 300}, std::pair{built.mMesh.mCoarseIndices, 120}})
	{
		std::map<std::pair<std::array<float, 3>, std::array<float, 3>>, int> edges;			// each is there once in both directions
		const auto place = [&](uint32_t inIndex) { const Vec3& p = built.mMesh.mVertices[inIndex].mPosition; return std::array{p.x, p.y, p.z}; };
		for (size_t i = 0; i < indices.size(); ++i)
		{
			const auto a = place(indices[i]), b = place(indices[i % 3 == 2 ? i - 2 : i + 1]);
			edges[{std::min(a, b), std::max(a, b)}] += a < b ? 1 : -1;
		}
		EXPECT_THAT(edges, testing::Each(testing::Pair(testing::_, 0)));
		EXPECT_LE(indices.size() / 3, static_cast<size_t>(most));
	}
}

TEST(Figures, AFaultInARecipeIsToldWithFileAndLine)
{
	const fs::path recipe = fs::temp_directory_path() / "figures_fault.txt";
	std::ofstream(recipe) << "pose Stand\n\nfoot X 0 0 0\n";
	const Moves moves;
	try
	{
		ReadStances(recipe, moves.mSkeleton);
		FAIL();
	}
	catch (const SourceError& error)
	{
		EXPECT_THAT(error.what(), testing::HasSubstr("figures_fault.txt:3: expected R or L, found \"X\""));
	}
	fs::remove(recipe);
}
