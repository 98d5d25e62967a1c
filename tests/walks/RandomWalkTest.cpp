#include "monkey/Monkey.h"
#include "walks/Walk.h"

struct RandomWalk : Walk, testing::WithParamInterface<int>
{
};

/// `tools/monkey` walks for hours.
TEST_P(RandomWalk, EndsNearAKick)
{
	Engine::Advance(120);
	Monkey monkey(static_cast<uint64_t>(GetParam()));
	std::string done;
	while (Time::pFrame() < 60 * 90)
	{
		const Look look = Look::Now();
		const Action action = monkey.Next(look);
		done += action.ToText() + "\n";
		Do(action, look);
	}
	const std::string end = Look::Now().mWhere;
	std::string touched;
	EXPECT_TRUE(Homeward::IsNear(touched)) << "from " << end << " by\n" << touched << "after\n" << done;
}

INSTANTIATE_TEST_SUITE_P(Seeds, RandomWalk, testing::Values(1, 2, 3));
