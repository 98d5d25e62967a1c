#include "platform/desktop/AdvertCard.h"

#include "platform/core/Screen.h"
#include "platform/desktop/Headless.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Ui.h"

#include <gtest/gtest.h>

TEST(AdvertCardTest, TheGameIsCoveredUntilTheAdvertEnds)
{
	Headless world;
	PlaceholderAdverts& adverts = Adverts::Use<PlaceholderAdverts>();
	ShowAdvertCards(adverts);
	adverts.Load();
	world.Advance(0.2f);

	adverts.ShowRewarded({}, {});
	world.Advance(2.9f);
	for (const Vec2 place : {Vec2{0.01f, 0.01f}, Vec2{0.5f, 0.5f}, Vec2{0.99f, 0.99f}})
	{
		const Ref<SceneObject> under = Ui::Under(Screen::At(place));
		EXPECT_EQ(under ? under->pName() : "nothing", "Advert");
	}
	world.Advance(0.2f);
	EXPECT_FALSE(Ui::Under(Screen::At({0.5f, 0.5f})));
	EXPECT_FALSE(Scenes::Find("Advert"));
}
