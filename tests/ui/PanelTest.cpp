#include "framework/util/RectTransformExtensions.h"
#include "platform/core/Time.h"
#include "platform/desktop/Headless.h"
#include "platform/input/Input.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Ui.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/PauseManager.h"

#include <gtest/gtest.h>

namespace
{
	/// "In" and "Out", each of half a second.
	void AddAnims(SceneObject& ioObject)
	{
		UiAnimBase in, out;
		in._Name = "In";
		in._Category = NamedAnim::Category::In;
		in._ScaleData._Duration = 0.5f;
		in._ScaleData._Keys = {{0.0f, 0.0f, 1.0f}, {1.0f, 1.0f, 1.0f}};
		out = in;
		out._Name = "Out";
		out._Category = NamedAnim::Category::Out;
		std::ranges::reverse(out._ScaleData._Keys);
		ioObject.Add<UiAnim>([&](UiAnim& a) { a._Anims = {in, out}; });
	}

	GenericGuiPanel& MakePanel(const char* inName, bool inAnimated = true)
	{
		SceneObject& object = SceneObject::Create(inName);
		if (inAnimated)
		{
			AddAnims(object);
			AddAnims(SceneObject::Create("Frame", object));
		}
		return object.Add<GenericGuiPanel>([](GenericGuiPanel& p) { p._CanSetToExclusive = true; });
	}

	struct Box
	{
		PopupPanel& mPanel;
		Label& mText;
	};

	Box MakeHub()
	{
		SceneObject& object = SceneObject::Create("Popup");
		Label& text = SceneObject::Create("Text", object).Add<Label>();
		PopupPanel& popup = object.Add<PopupPanel>([&](PopupPanel& p) { p.lblInfo = text; });
		SceneObject::Create("Gui").Add<GuiManager>([&](GuiManager& g) { g.popupPanel = popup; });
		return {popup, text};
	}
}

TEST(PanelTest, ShowsAndHidesOnceAllItsAnimationsAreOver)
{
	Headless world;
	GuiPanel& panel = MakePanel("Panel");
	int shown = 0, hidden = 0;
	panel.OnDidShow.Add(panel, [&](GuiPanel&) { ++shown; });
	panel.OnDidHide.Add(panel, [&](GuiPanel&) { ++hidden; });
	EXPECT_FALSE(panel.pObject().pActive());

	panel.Show(true);
	world.Advance(0.3f);
	EXPECT_EQ(shown, 0);
	world.Advance(0.4f);
	EXPECT_EQ(shown, 1);

	panel.Hide(true);
	world.Advance(0.2f);
	EXPECT_TRUE(panel.pObject().pActive());
	panel.Show(false);												// changes its mind on the way out
	world.Advance(1.0f);
	EXPECT_TRUE(panel.pObject().pActive());
	EXPECT_EQ(panel.pTransform().pLocalScale(), Vec3::One());

	panel.Hide(true);
	world.Advance(0.7f);
	EXPECT_FALSE(panel.pObject().pActive());
	EXPECT_EQ(hidden, 1);

	panel.Show(true);
	world.Advance(0.2f);
	panel.pObject().pActive(false);									// another one takes its place while it comes
	panel.Show(true);
	EXPECT_TRUE(panel.pObject().pActive());
}

TEST(PanelTest, TheCountOfModalPanelsFitsWhateverTheOrderOfCalls)
{
	Headless world;
	GuiPanel& first = MakePanel("First", false);
	first.Show(false);
	first.Show(false);
	GuiPanel& second = MakePanel("Second", false);					// hides itself first
	EXPECT_EQ(GuiPanel::_ExclusiveCount(), 1);
	second.Show(false);
	EXPECT_EQ(GuiPanel::_ExclusiveCount(), 2);
	second.pObject().Destroy();
	world.Frames(2);
	first.Hide(false);
	first.Hide(false);
	EXPECT_EQ(GuiPanel::_ExclusiveCount(), 0);
}

TEST(PanelTest, TheBackKeyPressesTheButtonOfTheTopPanelOnly)
{
	Headless world;
	std::string pressed;
	std::vector<GuiPanel*> panels;
	for (const char* name : {"Lower", "Upper"})
	{
		GuiPanel& panel = MakePanel(name, false);
		Button& back = SceneObject::Create("Back", panel.pObject()).Add<Button>();
		back.mClicks.Add(panel, [&pressed, &panel] {
			pressed += panel.pObject().pName() + " ";
			if (pressed != "Upper ")								// its first press only opens what lies in it
				panel.Hide(false);
		});
		panel._BackButton = back;
		panel.Show(false);
	}
	for (int i = 0; i < 3; ++i)
	{
		Input::FeedKey(Key::Escape, true);
		world.Frames(2);
		Input::FeedKey(Key::Escape, false);
		world.Frames(2);
	}
	EXPECT_EQ(pressed, "Upper Upper Lower ");
}

TEST(PopupTest, TheLastMessageOfAFrameIsShownAndItsAnswerComesOnce)
{
	Headless world;
	const Box box = MakeHub();
	int answers = 0;
	box.mPanel.ShowPanel("first", true);
	box.mPanel.ShowPanel("Wait; then try again", Callback<>(box.mPanel, [&] { ++answers; }), false);
	EXPECT_FALSE(box.mPanel.pObject().pActive());
	world.Frames(1);
	EXPECT_TRUE(box.mPanel.pObject().pActive());
	EXPECT_EQ(box.mText.pText(), "Wait, then try again");

	box.mPanel.OkayPanel();
	box.mPanel.OkayPanel();
	EXPECT_EQ(answers, 1);
	EXPECT_FALSE(box.mPanel.pObject().pActive());
}

TEST(PopupTest, AnAnswerMayAskForTheNextMessage)
{
	Headless world;
	const Box box = MakeHub();
	box.mPanel.ShowPanel("first", Callback<>(box.mPanel, [&] { box.mPanel.ShowPanel("second", false); }), false);
	world.Frames(1);
	box.mPanel.OkayPanel();
	world.Frames(2);
	EXPECT_TRUE(box.mPanel.pObject().pActive());
	EXPECT_EQ(box.mText.pText(), "second");
}

TEST(PopupTest, AMessageWaitsWhileAQuestionIsOnShow)
{
	Headless world;
	const Box box = MakeHub();
	PopupPanel& popup = box.mPanel;
	Button& okay = SceneObject::Create("Okay", popup.pObject()).Add<Button>();
	okay.mClicks.Add(popup, &PopupPanel::OkayPanel);
	popup.btnOkay = okay.pObject();
	std::string answers;
	SceneObject& screen = SceneObject::Create("Screen");
	const auto note = [&](const char* inAnswer) { return Callback<>(popup, [&answers, inAnswer] { answers += inAnswer; }); };
	const auto tap = [&] {
		Ui::Click(okay.pObject());
		world.Frames(1);
		Ui::Click(okay.pObject());									// a second tap means the same message
		world.Advance(0.5f);
	};

	popup.ShowPanel({.message = "leave?", .onOkayClicked = Callback<>(popup, [&] {
		answers += "left ";
		popup.ShowPanel("farewell", note("read "), false);			// what follows from the answer comes first
	}), .showOk = true, .showCancel = true}, false);
	for (int i = 0; i < 2; ++i)
		popup.ShowPanel({.message = "saved", .showOk = true}, false);
	popup.ShowPanel({.message = "try again?", .onOkayClicked = {screen, [&] { answers += "tried "; }}, .showOk = true, .showCancel = true}, false);
	popup.ShowPanel({.message = "please wait"}, false);				// by its turn nobody would take it away
	popup.ShowPanel({.message = "thanks", .onOkayClicked = note("thanked "), .showOk = true}, false);
	screen.Destroy();
	world.Advance(0.5f);
	for (const char* message : {"leave?", "farewell", "saved", "thanks"})
	{
		EXPECT_TRUE(popup.pWantsAnswer());
		EXPECT_EQ(box.mText.pText(), message);
		tap();
	}
	EXPECT_FALSE(popup.pWantsAnswer());
	EXPECT_FALSE(popup.pObject().pActive());
	EXPECT_EQ(answers, "left read thanked ");
}

TEST(PauseTest, TimeGoesOnAsItWentOnceNobodyPauses)
{
	Headless world;
	Time::pScale(0.5f);
	PauseManager::Pause();
	PauseManager::Pause();
	PauseManager::Unpause();
	EXPECT_EQ(Time::pScale(), 0.0f);
	PauseManager::Unpause();
	EXPECT_EQ(Time::pScale(), 0.5f);
	PauseManager::Unpause();										// once too often
	EXPECT_EQ(PauseManager::PauseCallCount(), 0);
	EXPECT_EQ(Time::pScale(), 0.5f);
}

TEST(TransitionTest, StaysUntilAllWhoShowedItHaveHiddenIt)
{
	Headless world;
	auto& panel = SceneObject::Create("Transition").Add<UiTransitionPanel>();
	SceneObject::Create("Gui").Add<GuiManager>([&](GuiManager& g) { g._TransitionPanel = panel; });
	GuiManager::ShowTransitionPanel("loading");
	GuiManager::ShowTransitionPanel("connecting");
	GuiManager::HideTransitionPanel();
	EXPECT_TRUE(GuiManager::IsTransitionPanelActive());
	GuiManager::HideTransitionPanel();
	GuiManager::HideTransitionPanel();
	EXPECT_FALSE(GuiManager::IsTransitionPanelActive());
	GuiManager::ShowTransitionPanel("loading");
	EXPECT_TRUE(GuiManager::IsTransitionPanelActive());
}

TEST(BoxTest, IsHeldWhereItsPresetSays)
{
	using namespace RectTransformExtensions;
	Headless world;													// the screen is 720 x 1280 units
	SceneObject& outer = SceneObject::Create("Outer");
	outer.Add<Widget>([](Widget& w) { w.pWidth(400); w.pHeight(200); });
	Widget& box = SceneObject::Create("Box", outer).Add<Widget>([](Widget& w) { w.pWidth(100); w.pHeight(40); });
	struct Case { AnchorPresets mAnchor; PivotPresets mPivot; Vec2 mOffset; Rect mBounds; };
	for (const Case& c : {Case{AnchorPresets::TopRight, PivotPresets::TopRight, {-10, -20}, {90, 40, 100, 40}}, {AnchorPresets::MiddleCenter, PivotPresets::MiddleCenter, {}, {-50, -20, 100, 40}},
			{AnchorPresets::BottomStretch, PivotPresets::MiddleCenter, {5, 5}, {-45, -15, 100, 40}}, {AnchorPresets::VertStretchLeft, PivotPresets::MiddleLeft, {}, {-200, -120, 100, 240}},
			{AnchorPresets::StretchAll, PivotPresets::MiddleCenter, {}, {-200, -100, 400, 200}}})
	{
		SetPivot(box, c.mPivot);
		SetAnchor(box, c.mAnchor, c.mOffset.x, c.mOffset.y);
		EXPECT_EQ(GetPivot(box), c.mPivot);
		const Rect bounds = box.Bounds();
		EXPECT_TRUE(bounds == c.mBounds) << static_cast<int>(c.mAnchor) << ": " << bounds.x << " " << bounds.y << " " << bounds.mWidth << " " << bounds.mHeight;
	}
}
