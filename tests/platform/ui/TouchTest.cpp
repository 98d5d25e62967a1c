#include "UiWorld.h"

#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "platform/render/Camera.h"
#include "platform/ui/Button.h"
#include "platform/ui/DeveloperPanels.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/TextInput.h"
#include "platform/ui/Toggle.h"
#include "platform/ui/UiListener.h"

using TouchTest = UiTest;

TEST_F(TouchTest, AClickNeedsPressAndReleaseOnOneObject)
{
	Recorder& a = Box("A", {-100, 0});
	Recorder& b = Box("B", {100, 0});
	Swipe({{-100, 0}, {100, 0}});
	EXPECT_EQ(a.mCalls, "press release");
	EXPECT_EQ(b.mCalls, "");

	Tap({100, 0});
	EXPECT_EQ(b.mCalls, "press release click");
	Tap({100, 0});
	EXPECT_EQ(b.mCalls, "press release click press release click double");
	Seconds(0.5f);
	b.mCalls.clear();
	Tap({100, 0});
	EXPECT_EQ(b.mCalls, "press release click");

	b.mCalls.clear();
	Input::FeedPress(1, UiScreen::ToPixels({100, 0}));
	Engine::Advance();
	Input::ReleaseAll();
	Engine::Advance();
	EXPECT_EQ(b.mCalls, "press release") << "a call came in while the finger lay on it";
}

TEST_F(TouchTest, TheSecondOfTwoQuickTapsIsNotForWhatTheFirstHasUncovered)
{
	Recorder& below = Box("Below", {});
	Recorder& back = Box("Back", {}, Panel("Screen", 10).pObject());
	UiListener::Of(back.pObject()).OnClick.Add(back, [&](SceneObject&) { back.pObject().pActive(false); });
	Tap({});
	Tap({});
	EXPECT_EQ(below.mCalls, "");
	Seconds(0.5f);
	Tap({});
	Tap({});
	Tap({});
	EXPECT_EQ(below.mCalls, "press release click press release click double press release click");

	Recorder& pitch = Object("Pitch").Add<Recorder>();
	Ui::pFallThrough(pitch.pObject());
	UiListener::Of(below.pObject()).OnClick.Add(below, [&](SceneObject&) { below.pObject().pActive(false); });
	Seconds(0.5f);
	Tap({});
	Tap({});
	EXPECT_EQ(pitch.mCalls, "") << "nor for the ground";
}

TEST_F(TouchTest, TwoFingersClickTwoButtons)
{
	Recorder& a = Box("A", {-100, 0});
	Recorder& b = Box("B", {100, 0});
	Input::FeedPress(1, UiScreen::ToPixels({-100, 0}));
	Input::FeedPress(2, UiScreen::ToPixels({100, 0}));
	Input::FeedRelease(1, UiScreen::ToPixels({-100, 0}));
	Input::FeedRelease(2, UiScreen::ToPixels({100, 0}));
	Engine::Advance();
	EXPECT_EQ(a.mCalls, "press") << "a tap between two frames ends in the next one";
	Engine::Advance();
	EXPECT_EQ(a.mCalls, "press release click");
	EXPECT_EQ(b.mCalls, "press release click");
}

TEST_F(TouchTest, AListMovesUnderTheFingerAndItsItemsAreNotClicked)
{
	UiPanel& list = Panel("List", 0);
	list.pClips(true);
	list.pClipSize({400, 400});
	ScrollView& view = list.pObject().Add<ScrollView>();
	std::vector<Recorder*> items;
	for (int i = 0; i < 10; ++i)
	{
		items.push_back(&Box("Item", {0.0f, 150.0f - 100.0f * static_cast<float>(i)}, list.pObject(), 400));
		items.back()->pObject().Add<DragToScroll>();
	}
	int stops = 0;
	view.OnStopped.Add(view, [&] { ++stops; });
	const std::optional<Rect> region = list.pClipRegion();

	Input::FeedPress(1, UiScreen::ToPixels({0, 0}));
	Engine::Advance();
	EXPECT_TRUE(Input::pTouches()[0].mOnWidget) << "a swipe on a list is none on the pitch";
	for (int i = 1; i <= 10; ++i)
	{
		Input::FeedMove(1, UiScreen::ToPixels({0.0f, 20.0f * static_cast<float>(i)}));
		Engine::Advance();
	}
	EXPECT_NEAR(view.pTransform().pLocalPosition().y, 180.0f, 21.0f);
	EXPECT_EQ(list.pClipRegion(), region);
	Input::FeedRelease(1, UiScreen::ToPixels({0, 200}));
	Seconds(5.0f);
	EXPECT_GT(view.pTransform().pLocalPosition().y, 250.0f) << "it coasts";
	EXPECT_EQ(stops, 1);
	for (const Recorder* item : items)
		EXPECT_EQ(item->mCalls.find("click"), std::string::npos);

	Swipe({{0, -100}, {0, 100}, {0, 180}});							// far beyond its end
	Seconds(5.0f);
	EXPECT_NEAR(view.pTransform().pLocalPosition().y, 600.0f, 0.6f);
	view.ResetPosition();
	EXPECT_NEAR(view.pTransform().pLocalPosition().y, 0.0f, 0.01f);

	int arrived = 0;
	view.CentreOn(items[4]->pObject(), Callback<>(view, [&] { ++arrived; }));
	Seconds(3.0f);
	EXPECT_EQ(arrived, 1);
	EXPECT_NEAR(items[4]->pTransform().pPosition().y, 0.0f, 0.01f);

	items[4]->mCalls.clear();
	Tap({0, 0});
	EXPECT_EQ(items[4]->mCalls, "press release click");
	items[0]->mCalls.clear();
	EXPECT_GT(items[0]->pTransform().pPosition().y, 250.0f);
	Tap(items[0]->pTransform().pPosition().XY());
	EXPECT_EQ(items[0]->mCalls, "") << "it lies outside the clip region";
}

TEST_F(TouchTest, ADragEndsAlsoWhenItsItemGoes)
{
	UiPanel& list = Panel("List", 0);
	list.pClips(true);
	list.pClipSize({400, 400});
	ScrollView& view = list.pObject().Add<ScrollView>();
	Recorder& item = Box("Item", {}, list.pObject(), 400, 900);
	item.pObject().Add<DragToScroll>();
	Input::FeedPress(1, UiScreen::ToPixels({0, 0}));
	Engine::Advance();
	Input::FeedMove(1, UiScreen::ToPixels({0, 100}));
	Engine::Advance();
	ASSERT_TRUE(view.pDragging());
	item.pObject().pActive(false);
	Input::FeedRelease(1, UiScreen::ToPixels({0, 100}));
	Seconds(0.1f);
	EXPECT_FALSE(view.pDragging());
}

TEST_F(TouchTest, TheFreePitchBelowATopBarIsNoWidget)
{
	Recorder& bar = Box("Bar", {0, 590}, {}, 720);
	SceneObject& pitch = Object("Pitch");
	Recorder& receiver = pitch.Add<Recorder>();
	Ui::pFallThrough(pitch);

	Input::FeedPress(1, UiScreen::ToPixels({0, -300}));
	Engine::Advance();
	EXPECT_FALSE(Input::pTouches()[0].mOnWidget);
	EXPECT_EQ(Input::pTouches()[0].pOwner(), &pitch);
	Input::FeedMove(1, UiScreen::ToPixels({0, 590}));
	Input::FeedRelease(1, UiScreen::ToPixels({0, 590}));
	Engine::Advance(2);
	EXPECT_EQ(receiver.mCalls, "press release");
	EXPECT_EQ(bar.mCalls, "");
	EXPECT_EQ(Ui::Under(UiScreen::ToPixels({0, 590})), &bar.pObject());
	EXPECT_EQ(Ui::Under(UiScreen::ToPixels({0, 0})), nullptr);
}

TEST_F(TouchTest, ABallInTheSceneIsTouchedThroughItsCamera)
{
	Physics::Install();
	SceneObject& eye = Object("Camera");
	eye.Add<Camera>();
	eye.Add<TouchCamera>();
	SceneObject& ball = Object("Ball");
	ball.pTransform().pPosition({0, 0, 20});
	ball.Add<SphereCollider>().pRadius(1.0f);
	Recorder& recorder = ball.Add<Recorder>();
	Engine::Advance();
	Tap({0, 0});
	EXPECT_EQ(recorder.mCalls, "press release click");
	EXPECT_FALSE(Input::pTouches()[0].mOnWidget);
	Tap({300, 0});
	Box("Button", {0, 0});
	Tap({0, 0});
	EXPECT_EQ(recorder.mCalls, "press release click");
}

TEST_F(TouchTest, WhatIsDrawnLastIsTouched)
{
	UiPanel& screen = Panel("Screen", 100);
	UiPanel& message = Panel("Message box", 500);
	Recorder& blocker = Box("Blocker", {}, message.pObject(), 720, 1280);
	Recorder& okay = Box("Okay", {}, message.pObject());
	Recorder& play = Box("Play", {0, 300}, screen.pObject());

	Tap({0, 300});
	Tap({0, 0});
	EXPECT_EQ(play.mCalls, "");
	EXPECT_EQ(blocker.mCalls, "press release click");
	EXPECT_EQ(okay.mCalls, "press release click");

	message.pAlpha(0.0f);											// faded out
	Tap({0, 300});
	EXPECT_EQ(play.mCalls, "press release click");

	message.pAlpha(1.0f);
	blocker.Get<Widget>()->pDepth(5);								// now before the button
	Tap({0, 0});
	EXPECT_EQ(blocker.mCalls, "press release click press release click");
}

TEST_F(TouchTest, AfterAHandlerHidesItsScreenTheOthersRunAndThenNothingMore)
{
	UiPanel& screen = Panel("Screen", 0);
	Recorder& first = Box("Close", {}, screen.pObject());
	Button& button = first.pObject().Add<Button>();
	std::string calls;
	button.mClicks.Add(button, [&] {
		calls += Button::pCurrent() == &button ? "hide " : "?";
		screen.pObject().pActive(false);
		button.pObject().Destroy();
	});
	button.mClicks.Add(button, [&] { calls += "second "; });
	UiListener::Of(button).OnClick.Add(button, [&](SceneObject&) { calls += "listener"; });
	Tap({});
	EXPECT_EQ(calls, "hide second listener");
	EXPECT_FALSE(Button::pCurrent());
	Tap({});
	EXPECT_EQ(calls, "hide second listener");

	Seconds(0.5f);
	Recorder& other = Box("Other", {});
	UiListener::Of(other).OnPressBegan.Add(other, [&](SceneObject& o) { o.Get<HitBox>()->pEnabled(false); });
	Tap({});
	EXPECT_EQ(other.mCalls, "press") << "neither release nor click once the box is off";
}

TEST_F(TouchTest, ADisabledButtonIsSilentButStillInTheWay)
{
	Recorder& below = Box("Below", {});
	Recorder& above = Box("Above", {});
	Button& button = above.pObject().Add<Button>();
	button.pEnabled(false);
	Tap({});
	EXPECT_EQ(above.mCalls + below.mCalls, "");
	button.pEnabled(true);
	Tap({});
	EXPECT_EQ(above.mCalls, "press release click");
}

TEST_F(TouchTest, OfAGroupOneToggleIsOn)
{
	std::vector<Toggle*> toggles;
	std::string changes;
	for (int i = 0; i < 2; ++i)
	{
		toggles.push_back(&Box("Toggle", {200.0f * static_cast<float>(i), 0}).pObject().Add<Toggle>([](Toggle& t) { t.pGroup(3); }));
		toggles.back()->OnChange.Add(*toggles.back(), [&changes, i](Toggle& t) { changes += std::to_string(i) + (t.pValue() ? "+" : "-"); });
	}
	toggles[0]->pValue(true);										// before the first frame: a start value
	Engine::Advance();
	EXPECT_EQ(changes, "");
	Tap({200, 0});
	EXPECT_EQ(changes, "0-1+");
	Tap({200, 0});
	EXPECT_EQ(changes, "0-1+") << "one stays on";
	EXPECT_EQ(Toggle::Active(3), toggles[1]);
}

TEST_F(TouchTest, ATextIsTypedIntoTheLineThatWasTouched)
{
	Label& label = Object("Text").Add<Label>();
	TextInput& input = Box("Name", {}).pObject().Add<TextInput>([&](TextInput& t) { t.pMostLength(5); t.pLabel(label); });
	Input::FeedText("lost");
	Tap({});
	Input::FeedText("Zo\u00eb");
	Engine::Advance();
	EXPECT_EQ(input.pText(), "Zo\u00eb");
	const float width = label.pTextSize().x;
	for (int i = 0; i < 10; ++i)									// the text stands still beside the blinking line
	{
		Seconds(0.1f);
		EXPECT_EQ(label.pTextSize().x, width);
	}
	Input::FeedKey(Key::Backspace, true);
	Engine::Advance();
	EXPECT_EQ(input.pText(), "Zo");
	Input::FeedText("\U0001F600\U0001F600");						// two units each: the second doesn't fit whole
	Engine::Advance();
	EXPECT_EQ(input.pText(), "Zo\U0001F600");
	EXPECT_EQ(input.pLength(), 4);
	Tap({300, 300});
	EXPECT_FALSE(input.pFocus());
}

struct Tools : Component
{
	bool mClicked = false;

	void Frame() override
	{
		if (DeveloperPanels::Begin("Tools", {100, 100, 300, 300}))
			mClicked = DeveloperPanels::Button("A wide button that is easy to hit") || mClicked;
		DeveloperPanels::End();
	}
	DESCRIBE(Tools)
};

TEST_F(TouchTest, TheGameDoesNotSeeTouchesOnDeveloperPanels)
{
	Tools& tools = Object("Tools").Add<Tools>();
	Recorder& below = Box("Screen", {}, {}, 720, 1280);
	Engine::Advance(2);
	const Vec2 button{160, 1280 - 138};								// pixels
	Input::FeedMove(Input::cMouse, button);
	Engine::Advance();
	Input::FeedPress(Input::cMouse, button);
	Engine::Advance();
	EXPECT_TRUE(Input::pTouches().empty());
	Input::FeedRelease(Input::cMouse, button);
	Engine::Advance(2);
	EXPECT_TRUE(tools.mClicked);
	EXPECT_EQ(below.mCalls, "");

	tools.pEnabled(false);
	Engine::Advance();
	Tap({-200, 500});
	EXPECT_EQ(below.mCalls, "press release click");
}
