#include "platform/core/Time.h"
#include "platform/desktop/Headless.h"
#include "ui/motion/Anim3D.h"
#include "ui/motion/UiAnim.h"

#include <gtest/gtest.h>

namespace
{
	/// Moves along x by 10 units in one second.
	AnimBase Move(const std::string& inName)
	{
		AnimBase anim;
		anim._Name = inName;
		anim._PositionDuration = 1.0f;
		anim._ToPosition = {10.0f, 0.0f, 0.0f};
		anim._Position = Curve::Straight(0.0f, 0.0f, 1.0f, 1.0f);
		return anim;
	}

	float X(const Component& inOn)									{ return inOn.pTransform().pLocalPosition().x; }
}

TEST(AnimTest, ADelayHoldsTheStartAndTheSpeedShortensTheWay)
{
	Headless world;
	auto& player = SceneObject::Create("Card").Add<Anim3D>([](Anim3D& a) {
		a._Anims = {Move("Slide")};
		a._Anims[0]._Delay = 0.5f;
		a._Anims[0]._TimeMultiplier = 2.0f;
	});
	player.Play("slide");											// in any case
	world.Advance(0.45f);
	EXPECT_EQ(X(player), 0.0f);
	world.Advance(0.3f);
	EXPECT_NEAR(X(player), 5.0f, 0.8f);
	world.Advance(0.5f);
	EXPECT_FALSE(player.IsPlaying("Slide"));
	EXPECT_NEAR(X(player), 10.0f, 0.01f);
}

TEST(AnimTest, SilentPlaysTellOnlyTheComponentsListeners)
{
	Headless world;
	auto& player = SceneObject::Create("Card").Add<Anim3D>([](Anim3D& a) { a._Anims = {Move("Slide")}; });
	int ofAnim = 0, ofPlayer = 0;
	player._Anims[0]._OnAnimationDone.Add(player, [&](Anim3D&, const std::string&) { ++ofAnim; });
	player._OnAnimationDone.Add(player, [&](Anim3D&, const std::string&) { ++ofPlayer; });

	EXPECT_TRUE(player.SilentPlay("Slide"));
	EXPECT_FALSE(player.SilentPlay("Jump"));
	EXPECT_TRUE(player.IsPlaying("Slide"));
	world.Advance(1.2f);
	EXPECT_EQ(ofAnim, 0);
	EXPECT_EQ(ofPlayer, 1);

	player.PlayReverse("Slide");									// and so from now on
	player.Play("Slide");
	world.Advance(0.5f);
	EXPECT_NEAR(X(player), 5.0f, 0.5f);
	world.Advance(0.7f);
	EXPECT_EQ(X(player), 0.0f);
	EXPECT_EQ(ofAnim, 1);
}

TEST(AnimTest, AListOfKeysPassesEachAtEvenTimes)
{
	Headless world;
	UiAnimBase way;
	way._Name = "In";
	way._PositionData._Duration = 1.0f;
	way._PositionData._Keys = {{0.0f, 0.0f, 0.0f}, {8.0f, 0.0f, 0.0f}, {2.0f, 0.0f, 0.0f}};
	auto& player = SceneObject::Create("Panel").Add<UiAnim>([&](UiAnim& a) { a._Anims = {way}; });
	player.Play("In");
	world.Advance(0.5f);
	EXPECT_NEAR(X(player), 8.0f, 0.5f);
	world.Advance(0.6f);
	EXPECT_NEAR(X(player), 2.0f, 0.3f);
}
