#include "AnimationTest.h"
#include "platform/animation/ClipData.h"
#include "platform/animation/Poses.h"
#include "platform/animation/Rig.h"

namespace
{
	class Badge : public Component
	{
	public:
		Color _Color;
		bool _Lit = false;
		int _Count = 0;
		std::vector<float> _Shapes{0, 0};
		int mWritten = 0;

		DESCRIBE(Badge, _Color, _Lit, _Count, _Shapes)

	protected:
		void FieldsWritten() override				{ ++mWritten; }
	};
	REGISTER(Badge)
}

TEST_F(AnimationTest, AClipGoesThroughItsKeysWithoutSwingingOverThem)
{
	ClipPlayer& player = mFigure.Add<ClipPlayer>();
	player.Add(MakeClip("Run", R"({"loop": true, "keys": [
		{"time": 0, "pose": {"Head": [0, 0, 0], "Hips": {"position": [0, 0.8, 0]}}},
		{"time": 0.3, "pose": {"Head": [60, 0, 0]}},
		{"time": 0.5, "pose": {"Head": [70, 0, 0], "Hips": {"position": [0, 1.2, 0]}}},
		{"time": 1, "pose": {"Hips": {"position": [0, 0.8, 0]}}}]})"), "Run");
	player["Run"]->pEnabled(true);
	const auto angleAt = [&](float inTime) {
		player["Run"]->pTime(inTime);
		player.Sample();
		return HeadAngle();
	};
	for (const auto& [time, angle] : {std::pair(0.0f, 0.0f), {0.3f, 60.0f}, {0.5f, 70.0f}, {1.0f, 0.0f}, {1.3f, 60.0f}})
		EXPECT_NEAR(angleAt(time), angle, 0.01f) << time;
	angleAt(0.3f);
	EXPECT_NEAR(mHips.pTransform().pLocalPosition().y, 1.04f, 1e-4f);		// on its way between the keys that say it

	float before = angleAt(0.0f), fastest = 0.0f;
	for (int i = 1; i <= 200; ++i)
	{
		const float angle = angleAt(static_cast<float>(i) * 0.01f);
		EXPECT_GT(angle, -0.1f);
		EXPECT_LT(angle, 70.1f);
		fastest = std::max(fastest, std::abs(angle - before));
		before = angle;
	}
	EXPECT_LT(fastest, 3.5f);						// an even way would take 2 degrees at most; no jump where the loop closes
}

TEST_F(AnimationTest, PosesAreNamedCombinedAndMirrored)
{
	const Value table = Json::Parse(R"({
		"Stand": {"Bip001": {"position": [0.1, 0.95, 0.2], "rotation": [0, 20, 5]}, "Bip001_R_Thigh": [-31, 0, 3]},
		"Nod": {"Bip001_Head": [10, 2, 0]}})");
	const Value clip = Json::Parse(R"({"keys": [
		{"time": 0, "pose": ["Stand", "Nod", {"Bip001_R_Thigh": [1, 2, 3]}], "mirror": true}, {"time": 1, "pose": "Nod"}]})");
	EXPECT_EQ(Poses::Resolve(clip, table), Json::Parse(R"({"keys": [
		{"time": 0, "pose": {"Bip001": {"position": [-0.1, 0.95, 0.2], "rotation": [0, -20.0, -5.0]}, "Bip001_L_Thigh": [1, -2.0, -3.0], "Bip001_Head": [10, -2.0, 0.0]}},
		{"time": 1, "pose": {"Bip001_Head": [10, 2, 0]}}]})"));
	EXPECT_THROW(Poses::Resolve(Json::Parse(R"({"pose": "Missing"})"), table), std::invalid_argument);
}

TEST_F(AnimationTest, ClipsWriteDescribedFieldsAndTellTheirComponents)
{
	Badge& badge = mHead.Add<Badge>();
	ClipPlayer& player = mFigure.Add<ClipPlayer>();
	player.Add(MakeClip("Light", R"({"length": 1, "fields": [
		{"object": "./Hips/Head", "field": "Badge._Color.a", "keys": [[0, 1], [1, 0]], "ease": "straight"},
		{"object": "Head", "field": "Badge._Lit", "keys": [[0, false], [0.5, true]]},
		{"object": "Head", "field": "Badge._Count", "keys": [[0, 0], [1, 10]], "ease": "straight"},
		{"object": "Head", "field": "Badge._Shapes.1", "keys": [[0, 100]]},
		{"object": "Hand", "field": "active", "keys": [[0, false]]},
		{"object": "Forearm", "field": "rotation.x", "keys": [[0, -30]]},
		{"object": "Head", "field": "Badge._Missing", "keys": [[0, 100]]},
		{"object": "Nobody", "field": "scale", "keys": [[0, [1, 1, 1]]]}]})"), "Light");
	player.Play("Light");
	player["Light"]->pTime(0.49f);
	player.Sample();
	EXPECT_NEAR(badge._Color.a, 0.51f, 1e-5f);
	EXPECT_EQ(badge._Color.r, 1.0f);
	EXPECT_FALSE(badge._Lit);
	EXPECT_EQ(badge._Count, 5);
	EXPECT_EQ(badge._Shapes, (std::vector<float>{0, 100}));
	EXPECT_FALSE(mHand.pActive());
	EXPECT_NEAR(mForearm.pTransform().pLocalEuler().x, 330.0f, 1e-3f);
	EXPECT_EQ(badge.mWritten, 1);
	player.Sample();								// nothing new
	EXPECT_EQ(badge.mWritten, 1);
	player["Light"]->pTime(0.5f);
	player.Sample();
	EXPECT_TRUE(badge._Lit);
}
