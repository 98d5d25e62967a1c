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

/// What is drawn on the screen: the box around it, in units and in the texture, its area, and the lowest alpha.
struct Drawn
{
	Bounds mPlace, mUv;
	float mArea = 0.0f, mAlpha = 1.0f;

	Drawn()
	{
		const auto& vertices = Canvas::OnScreen().pVertices();
		const auto& indices = Canvas::OnScreen().pIndices();
		for (const Canvas::Vertex& v : vertices)
		{
			mPlace.Add(Vec3{v.mPosition.x, v.mPosition.y, 0.0f});
			mUv.Add(Vec3{v.mUv.x, v.mUv.y, 0.0f});
			mAlpha = std::min(mAlpha, static_cast<float>(v.mColor >> 24) / 255.0f);
		}
		for (size_t i = 0; i + 2 < indices.size(); i += 3)
		{
			const Vec2 a = vertices[indices[i]].mPosition, b = vertices[indices[i + 1]].mPosition - a, c = vertices[indices[i + 2]].mPosition - a;
			mArea += std::abs(b.x * c.y - b.y * c.x) * 0.5f;
		}
	}
};

TEST_F(DrawingTest, ASpriteFillsUpFromItsSide)
{
	// The picture "star" lies from 0.5 to 1 across the texture and from 0.75 to 1 in height.
	struct Case { FillFrom mFrom; float mAmount; Flip mFlip; float mLeft, mRight, mUvLeft, mUvRight; };
	Sprite& sprite = Object("Sprite").Add<Sprite>([](Sprite& s) { s.pAtlas(Shapes()); s.pName("star"); s.pWidth(200); s.pHeight(100); });
	for (const Case& c : std::initializer_list<Case>{
			 {FillFrom::Left, 1.0f, Flip::None, -100, 100, 0.5f, 1.0f},
			 {FillFrom::Left, 0.25f, Flip::None, -100, -50, 0.5f, 0.625f},
			 {FillFrom::Right, 0.25f, Flip::None, 50, 100, 0.875f, 1.0f},
			 {FillFrom::Left, 0.25f, Flip::Horizontally, -100, -50, 0.875f, 1.0f},
			 {FillFrom::Top, 0.5f, Flip::None, -100, 100, 0.5f, 1.0f}})
	{
		sprite.pFillFrom(c.mFrom);
		sprite.pFillAmount(c.mAmount);
		sprite.pFlip(c.mFlip);
		Engine::Advance();
		const Drawn drawn;
		EXPECT_NEAR(drawn.mPlace.mMin.x, c.mLeft, 0.01f);
		EXPECT_NEAR(drawn.mPlace.mMax.x, c.mRight, 0.01f);
		EXPECT_NEAR(drawn.mUv.mMin.x, c.mUvLeft, 0.001f);
		EXPECT_NEAR(drawn.mUv.mMax.x, c.mUvRight, 0.001f);
		EXPECT_NEAR(drawn.mArea, 20000.0f * c.mAmount, 1.0f);
	}
	sprite.pFlip(Flip::None);
	for (const FillFrom from : {FillFrom::Clockwise, FillFrom::CounterClockwise})
		for (const float amount : {0.25f, 0.5f, 0.75f, 1.0f})
		{
			sprite.pFillFrom(from);
			sprite.pFillAmount(amount);
			Engine::Advance();
			const Drawn drawn;
			EXPECT_NEAR(drawn.mArea, 20000.0f * amount, 1.0f);
			EXPECT_NEAR(drawn.mPlace.mMin.x, from == FillFrom::Clockwise && amount <= 0.5f ? 0.0f : -100.0f, 0.01f);
		}
}

TEST_F(DrawingTest, ABarWithRoundEndsKeepsThem)
{
	Sprite& bar = Object("Bar").Add<Sprite>([](Sprite& s) { s.pAtlas(Shapes()); s.pName("box"); s.pWidth(200); s.pHeight(16); });
	for (const float amount : {1.0f, 0.5f, 0.04f})
	{
		bar.pFillAmount(amount);
		Engine::Advance();
		const Drawn drawn;
		EXPECT_NEAR(drawn.mPlace.mMax.x, -100.0f + 200.0f * amount, 0.01f);
		EXPECT_NEAR(drawn.mUv.mMax.x, amount > 0.1f ? 0.5f : 0.125f, 0.001f) << "both ends, or as much of the first as is uncovered";
	}
	bar.pHeight(8);
	bar.pFillAmount(1.0f);
	Engine::Advance();
	EXPECT_TRUE(std::ranges::any_of(Canvas::OnScreen().pVertices(), [](const Canvas::Vertex& v) { return std::abs(v.mPosition.x + 96.0f) < 0.01f; })) << "a flat one has small corners";
}

TEST_F(DrawingTest, WhatLiesAboveFadesWhatLiesBelow)
{
	UiPanel& panel = Panel("Panel", 0);
	Sprite& sprite = Object("Sprite", {}, panel.pObject()).Add<Sprite>([](Sprite& s) { s.pAtlas(Shapes()); s.pName("star"); s.pAlpha(0.5f); });
	Engine::Advance();
	EXPECT_NEAR(Drawn().mAlpha, 0.5f, 0.01f);
	panel.pAlpha(0.5f);
	Engine::Advance();
	EXPECT_NEAR(Drawn().mAlpha, 0.25f, 0.01f);
	EXPECT_EQ(sprite.pAlpha(), 0.5f);
}

TEST_F(DrawingTest, LettersAtRestLieOnWholePixels)
{
	Screen::pSize({540, 960});
	SceneObject& object = Object("Label", {3.37f, 8.81f});
	object.Add<Label>().pText("Goal");
	Engine::Advance();
	const auto isSharp = [] {
		bool sharp = true;
		for (const Canvas::Vertex& v : Canvas::OnScreen().pVertices())
			for (const float pixel : {UiScreen::ToPixels(v.mPosition).x, UiScreen::ToPixels(v.mPosition).y})
				sharp = sharp && std::abs(pixel - std::round(pixel)) < 0.01f;
		return sharp;
	};
	EXPECT_TRUE(isSharp());
	object.pTransform().pLocalPosition({3.37f, 9.32f, 0});			// while it glides it doesn't jump from pixel to pixel
	Engine::Advance();
	EXPECT_FALSE(isSharp());
	Engine::Advance();
	EXPECT_TRUE(isSharp());
}
