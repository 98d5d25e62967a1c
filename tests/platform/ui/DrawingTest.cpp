#include "UiWorld.h"

#include "platform/render/Canvas.h"
#include "platform/render/Texture.h"
#include "platform/ui/Sprite.h"

using DrawingTest = UiTest;

static AssetOf<Atlas> Shapes()
{
	auto atlas = std::make_shared<Atlas>();
	atlas->mTexture = Texture::Create("Shapes", 64, 64);
	atlas->mSprites = {{"box", 0, 0, 32, 32, {8, 8, 8, 8}}, {"star", 32, 0, 32, 16, {}}};
	return Asset("Shapes", AssetKind::Atlas, atlas);
}

TEST_F(DrawingTest, AHudOfButtonsNeedsFewDrawCalls)
{
	const AssetOf<Atlas> shapes = Shapes();
	SceneObject& hud = Panel("HUD", 0).pObject();
	for (int i = 0; i < 30; ++i)
	{
		SceneObject& button = Object("Button", {-300.0f + 120.0f * static_cast<float>(i % 6), 400.0f - 100.0f * static_cast<float>(i / 6)}, hud);
		button.Add<Sprite>([&](Sprite& s) { s.pAtlas(shapes); s.pName("box"); s.pHeight(60); });
		Object("Text", {}, button).Add<Label>([](Label& l) { l.pText("Play"); l.pWidth(80); });
	}
	Engine::Advance();
	EXPECT_EQ(Canvas::OnScreen().pDrawCalls(), 2) << "all boxes, then all texts";

	Sprite& cover = Object("Cover", {}, hud).Add<Sprite>([&](Sprite& s) { s.pAtlas(shapes); s.pName("star"); s.pWidth(700); s.pHeight(900); });
	Engine::Advance();
	EXPECT_EQ(Canvas::OnScreen().pDrawCalls(), 3) << "what lies over texts is drawn after them";
	cover.pName("nothing");
	Engine::Advance();
	EXPECT_EQ(Canvas::OnScreen().pDrawCalls(), 2);
	hud.pActive(false);
	Engine::Advance();
	EXPECT_EQ(Canvas::OnScreen().pDrawCalls(), 0);
}

TEST_F(DrawingTest, AWidgetTellsWhenItIsFirstDrawn)
{
	Sprite& sprite = Object("Sprite").Add<Sprite>();
	int told = 0;
	sprite.OnFirstDrawn.Add(sprite, [&](Widget&) { ++told; });
	Engine::Advance(2);
	EXPECT_EQ(told, 0);
	sprite.pAtlas(Shapes());
	sprite.pName("star");
	sprite.FitPicture();
	EXPECT_EQ(sprite.pHeight(), 16);
	Engine::Advance(2);
	EXPECT_EQ(told, 1);
}
