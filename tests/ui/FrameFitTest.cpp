#include "platform/ui/UiWorld.h"

#include "platform/ui/Layout.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Sprite.h"
#include "ui/panels/FrameFit.h"

/// A box 620 high with its head, a "Close", and whatever a test puts into it.
struct FrameFitTest : UiTest
{
	SceneObject& Part(const char* inName, float inY, int inHeight)	{ return Part(inName, inY, inHeight, mBox); }
	static SceneObject& Part(const char* inName, float inY, int inHeight, SceneObject& inTo)
	{
		SceneObject& part = Object(inName, {0.0f, inY}, inTo);
		part.Add<Sprite>([&](Sprite& s) { s.pWidth(400); s.pHeight(inHeight); });
		return part;
	}
	void Fit()
	{
		mBox.Add<FrameFit>();
		Engine::Advance(3);
	}
	float Top() const												{ return static_cast<float>(mSprite.pHeight()) * 0.5f; }
	static float Y(const SceneObject& inPart)						{ return inPart.pTransform().pLocalPosition().y; }

	SceneObject& mBox = Object("Frame", {}, Panel("Screen", 0).pObject());
	Sprite& mSprite = mBox.Add<Sprite>([](Sprite& s) { s.pWidth(520); s.pHeight(620); });
	SceneObject& mHead = Part("Head", 238, 120);					// down to 178
	SceneObject& mClose = Part("Close", 0, 80);
};

TEST_F(FrameFitTest, ABoxIsAsHighAsWhatItShows)
{
	SceneObject &text = Part("Text", 92, 100), &picture = Part("Picture", -36, 100), &button = Part("Button", -160, 100);
	Fit();
	EXPECT_EQ(mSprite.pHeight(), 560) << "40 below the button";
	EXPECT_NEAR(Top() - Y(mHead), 72.0f, 0.01f);
	EXPECT_NEAR(Y(mHead) - Y(text), 146.0f, 0.01f) << "small gaps stay";
	EXPECT_NEAR(Top() - Y(mClose), 20.0f, 0.01f);

	picture.pActive(false);
	Engine::Advance(3);
	EXPECT_NEAR(Y(text) - Y(button), 136.0f, 0.01f) << "36 between the two";
	EXPECT_EQ(mSprite.pHeight(), 560 - 116);

	picture.pActive(true);
	Engine::Advance(3);
	EXPECT_EQ(mSprite.pHeight(), 560);
	EXPECT_NEAR(Y(text) - Y(picture), 128.0f, 0.01f);
}

TEST_F(FrameFitTest, WhatStandsTooCloseToTheHeadMakesRoom)
{
	SceneObject &text = Part("Text", 123, 100), &button = Part("Button", 10, 100);		// 5 below the head, 13 between them
	Fit();
	EXPECT_NEAR(Y(mHead) - Y(text), 60.0f + 24.0f + 50.0f, 0.01f);
	EXPECT_NEAR(Y(text) - Y(button), 113.0f, 0.01f);
}

TEST_F(FrameFitTest, ABoxWithoutATitleBeginsWithItsText)
{
	SceneObject &text = Part("Text", 92, 100), &button = Part("Button", -160, 100);
	mHead.pActive(false);
	Fit();
	EXPECT_EQ(mSprite.pHeight(), 36 + 100 + 36 + 100 + 40);
	EXPECT_NEAR(Top() - Y(text), 86.0f, 0.01f);
	EXPECT_NEAR(Y(text) - Y(button), 136.0f, 0.01f);
}

TEST_F(FrameFitTest, AListScrollsInABoxThatStaysAsItIs)
{
	SceneObject& list = Object("List", {0.0f, 0.0f}, mBox);
	list.Add<UiPanel>([](UiPanel& p) { p.pClips(true); p.pClipSize({400, 200}); });
	ScrollView& view = list.Add<ScrollView>();
	Object("Rows", {0.0f, -300.0f}, list).Add<Sprite>([](Sprite& s) { s.pWidth(400); s.pHeight(800); });
	Fit();
	const int height = mSprite.pHeight();
	EXPECT_LT(height, 620);
	const float region = list.Get<UiPanel>()->pClipRegion()->y, before = Y(list);
	view.MoveBy({0.0f, 250.0f});
	Engine::Advance(3);
	EXPECT_EQ(mSprite.pHeight(), height);
	EXPECT_NEAR(Y(list), before + 250.0f, 0.01f);
	EXPECT_NEAR(list.Get<UiPanel>()->pClipRegion()->y, region, 0.01f);
}

TEST_F(FrameFitTest, ARowThatComesIsFittedBeforeItIsSeen)
{
	SceneObject& rows = Object("Rows", {0.0f, 100.0f}, mBox);
	Table& table = rows.Add<Table>([](Table& t) { t.pPivot(Pivot::Top); });
	SceneObject& first = Part("First", 0, 100, rows);
	Part("Second", 0, 100, rows);
	first.pActive(false);
	table.LayOutLater();
	Fit();
	first.pActive(true);
	table.LayOutLater();
	Engine::Advance();
	const int height = mSprite.pHeight();
	const float top = Top() - Y(rows);
	Engine::Advance(3);
	EXPECT_EQ(mSprite.pHeight(), height);
	EXPECT_NEAR(Top() - Y(rows), top, 0.01f);
}

TEST_F(FrameFitTest, OnALongPhoneTheWholeCloseButtonIsSeen)
{
	Screen::pSize({1080, 2520});
	mSprite.pWidth(560);
	mClose.Get<Sprite>()->pWidth(84);
	Fit();
	EXPECT_LE(mClose.pTransform().pLocalPosition().x + 42.0f, UiScreen::pBounds().Right() + 0.01f);
}
