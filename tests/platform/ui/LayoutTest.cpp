#include "UiWorld.h"

#include "platform/core/Log.h"
#include "platform/render/Camera.h"
#include "platform/scene/SceneFile.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ProgressBar.h"
#include "platform/ui/Spring.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/WidgetTweens.h"

using LayoutTest = UiTest;

TEST_F(LayoutTest, ATableFollowsItsTextsWithinTheCall)
{
	Table& table = Object("Table").Add<Table>([](Table& t) { t.pColumns(0); t.pPadding({10, 0}); });
	std::vector<Label*> labels;
	for (int i = 0; i < 3; ++i)
		labels.push_back(&Object("Label", {}, table.pObject()).Add<Label>([](Label& l) { l.pFit(TextFit::Free); l.pText("Goal"); }));
	const auto left = [&](int i) { return labels[static_cast<size_t>(i)]->Bounds().x; };
	table.LayOutNow();
	const float width = labels[0]->Bounds().mWidth;
	EXPECT_NEAR(left(0), 10.0f, 0.01f);
	EXPECT_NEAR(left(1), width + 30.0f, 0.01f);

	labels[0]->pText("Golden goal");
	table.LayOutNow();
	const float longer = labels[0]->Bounds().mWidth;
	EXPECT_GT(longer, width * 1.5f);
	EXPECT_NEAR(left(2), longer + width + 50.0f, 0.01f);

	labels[0]->pAlpha(0.0f);										// keeps its place
	table.LayOutNow();
	EXPECT_NEAR(left(1), longer + 30.0f, 0.01f);
	labels[0]->pObject().pActive(false);
	table.pTransform().pLocalScale({});								// will grow from nothing
	table.LayOutNow();
	table.pTransform().pLocalScale(Vec3::One());
	EXPECT_NEAR(left(1), 10.0f, 0.01f);
}

TEST_F(LayoutTest, InnerLayoutsGoFirstAndALayoutRunsOnceWhenItIsEnabled)
{
	Table& outer = Object("Outer").Add<Table>();
	std::string order;
	outer.OnLaidOut.Add(outer, [&] { order += "outer "; });
	for (int i = 0; i < 2; ++i)
	{
		Grid& grid = Object("Grid", {}, outer.pObject()).Add<Grid>([](Grid& g) { g.pCellHeight(50); g.pPerRow(1); });
		grid.OnLaidOut.Add(grid, [&] { order += "inner "; });
		for (int k = 0; k < 3; ++k)
			Object("Row", {}, grid.pObject()).Add<Widget>([](Widget& w) { w.pHeight(50); });
	}
	Engine::Advance(3);
	EXPECT_EQ(order, "inner inner outer ");
	EXPECT_NEAR(outer.pObject().pChildren()[1]->pTransform().pLocalPosition().y, -175.0f, 0.01f);
	EXPECT_FALSE(outer.pEnabled());
	outer.LayOutLater();
	outer.LayOutLater();
	Engine::Advance(2);
	EXPECT_EQ(order, "inner inner outer outer ");
}

TEST_F(LayoutTest, AnchoredSidesHoldInEveryWindow)
{
	UiPanel& panel = Panel("Screen", 0);
	Widget& bar = Object("Bar", {}, panel.pObject()).Add<Widget>([](Widget& w) {
		w.pAnchors().mLeft = {{}, 0.0f, 20.0f};
		w.pAnchors().mRight = {{}, 1.0f, -20.0f};
		w.pAnchors().mTop = {{}, 1.0f, 0.0f};
	});
	Widget& badge = Object("Badge", {}, panel.pObject()).Add<Widget>([&](Widget& w) {
		w.pAnchors().mRight = {bar, 1.0f, 0.0f};
		w.pAnchors().mTop = {bar, 0.0f, 0.0f};
	});
	Widget& cover = Panel("Cover", 1).pObject().Add<Widget>([](Widget& w) {	// the panel itself
		w.pAnchors().mLeft = {{}, 0.0f, 0.0f};
		w.pAnchors().mRight = {{}, 1.0f, 0.0f};
	});
	for (const Vec2 window : {Vec2{720, 1280}, {500, 1000}, {900, 900}, {1000, 960}})
	{
		Screen::pSize(window);
		Engine::Advance(60);
		EXPECT_NEAR(cover.Bounds().x, UiScreen::pBounds().x, 0.6f);
		const float half = 640.0f * window.x / window.y;
		EXPECT_EQ(UiScreen::pHeight(), 1280);
		EXPECT_EQ(UiScreen::pWidth(), static_cast<int>(std::ceil(half * 2.0f)));
		EXPECT_NEAR(bar.Bounds().x, 20.0f - half, 0.6f);
		EXPECT_NEAR(bar.Bounds().Right(), half - 20.0f, 0.6f);
		EXPECT_NEAR(bar.Bounds().Top(), 640.0f, 0.01f);
		EXPECT_NEAR(badge.Bounds().Right(), bar.Bounds().Right(), 0.02f);
		EXPECT_NEAR(badge.Bounds().Top(), bar.Bounds().y, 0.02f);
	}

	Screen::pSize({295, 960});										// a narrow one shows as much from left to right as a long phone
	Engine::Advance();
	EXPECT_EQ(UiScreen::pWidth(), 590);
	EXPECT_NEAR(bar.Bounds().Right(), 275.0f, 0.6f);
	EXPECT_NEAR(bar.Bounds().Top(), 960.0f, 0.01f);
	const Vec2 place = UiScreen::ToPixels({100, 700}), seen = Ui::pCamera()->WorldToScreen({100, 700, 0}).XY();
	EXPECT_NEAR(place.x, seen.x, 0.1f);
	EXPECT_NEAR(place.y, seen.y, 0.1f);

	panel.pTransform().pLocalPosition({-400, 0, 0});				// the screen slides in: all slide along
	const float before = bar.Bounds().x;
	Engine::Advance();
	EXPECT_NEAR(bar.Bounds().x, before, 0.01f);

	const Rect whole = bar.Bounds();								// an animation lets it shrink where it stands
	bar.pTransform().pLocalScale({0.5f, 0.5f, 1.0f});
	Engine::Advance(2);
	EXPECT_NEAR(bar.Bounds().mWidth, whole.mWidth / 2, 0.6f);
	EXPECT_NEAR(bar.Bounds().x, whole.x + whole.mWidth / 4, 0.6f);
}

TEST_F(LayoutTest, ASpringTellsOnceAndNeverInsideItsBeginning)
{
	SceneObject& object = Object("Strip", {5, 5});
	int ends = 0;
	const Callback<> done(object, [&] { ++ends; });
	Time::pScale(0.0f);
	Spring::Begin(object, {5, 5, 0}, 8.0f, done);
	EXPECT_EQ(ends, 0);
	Engine::Advance(3);
	EXPECT_EQ(ends, 1);

	Spring::Begin(object, {1005, 5, 0}, 8.0f, done);
	Seconds(0.5f);
	EXPECT_NEAR(1005.0f - object.pTransform().pLocalPosition().x, 1000.0f * std::exp(-4.0f), 0.5f);
	Spring::Begin(object, {0, 0, 0}, 800.0f);						// replaces the first, whose call is dropped
	Seconds(3.0f);
	EXPECT_EQ(object.pTransform().pLocalPosition(), Vec3());
	EXPECT_EQ(ends, 1);
}

TEST_F(LayoutTest, AlphaMultipliesWhenDrawnAndReadsBackAsSet)
{
	UiPanel& panel = Panel("Panel", 0);
	panel.pAlpha(0.5f);
	Label& label = Object("Label", {}, panel.pObject()).Add<Label>();
	label.pAlpha(0.5f);
	EXPECT_EQ(label.pAlpha(), 0.5f);
	EXPECT_EQ(label.pDrawnAlpha(), 0.25f);
	EXPECT_TRUE(label.pVisible());
	panel.pClips(true);
	panel.pClipCentre({500, 0});
	EXPECT_FALSE(label.pVisible());
}

TEST_F(LayoutTest, OpenScreensChangeTheirLanguageAtOnceAndHiddenOnesWhenTheyAreShown)
{
	Localization::pText([](const std::string& inKey) { return inKey == "yes" ? (Localization::pLanguage() == "German" ? "Ja" : "Yes") : ""; });
	std::vector<Label*> labels;
	for (const char* key : {"yes", "yes", "lost key"})
	{
		labels.push_back(&Object("Label").Add<Label>());
		labels.back()->pObject().Add<LocalizedLabel>([&](LocalizedLabel& l) { l.pKey(key); });
	}
	labels[1]->pObject().pActive(false);
	Engine::Advance();
	EXPECT_EQ(labels[0]->pText(), "Yes");
	EXPECT_EQ(labels[2]->pText(), "lost key");

	int changes = 0;
	Localization::OnChanged().Add(*labels[0], [&] { ++changes; });
	Localization::pLanguage("German");
	Localization::pLanguage("German");
	Engine::Advance();
	EXPECT_EQ(changes, 1);
	EXPECT_EQ(labels[0]->pText() + labels[1]->pText(), "JaYes");
	labels[1]->pObject().pActive(true);
	Engine::Advance();
	EXPECT_EQ(labels[1]->pText(), "Ja");
}

TEST_F(LayoutTest, AProgressBarTakesOnlyWhatMakesSense)
{
	ProgressBar& bar = Object("Bar").Add<ProgressBar>();
	Sprite& front = Object("Front").Add<Sprite>();
	bar.pForeground(front);
	int changes = 0;
	bar.OnChange.Add(bar, [&](ProgressBar&) { ++changes; });
	for (const auto& [given, shown] : {std::pair{0.5f, 0.5f}, {2.0f, 1.0f}, {-1.0f, 0.0f}, {0.3f, 0.3f}, {std::nanf(""), 0.0f}})
	{
		bar.pValue(given);
		EXPECT_EQ(bar.pValue(), shown);
		EXPECT_EQ(front.pFillAmount(), shown);
	}
	EXPECT_EQ(changes, 5);
	bar.SetQuietly(0.7f);
	EXPECT_EQ(changes, 5);
}

TEST_F(LayoutTest, AScreenComesFromItsFile)
{
	const std::unique_ptr<SceneObject> source = SceneFiles::ReadTemplate("Panel", R"({
		"name": "Panel",
		"components": [{"class": "UiPanel", "_Depth": 100}],
		"children": [
			{"name": "Bar", "components": [{"class": "Widget", "_Width": 300, "_Pivot": "Top",
				"_Anchors": {"top": {"part": 1}, "left": {"offset": 10}, "right": {"part": 1, "offset": -10}}}, {"class": "TweenAlpha", "enabled": false, "_From": 1, "_To": 0}]},
			{"name": "Close", "components": [
				{"class": "Label", "_Text": "Close", "_Color": "#FACC1A", "_Fit": "Free",
					"_Anchors": {"top": {"target": "../Bar", "offset": -5}}},
				{"class": "HitBox"},
				{"class": "Button", "mClicks": {"calls": [{"target": "../Bar", "method": "PlayForward"}]}}]}
		]})");
	ASSERT_EQ(Log::pErrors(), 0);
	SceneObject& panel = SceneObject::Copy(*source);
	Engine::Advance();
	const Ref<Widget> bar = panel.Child("Bar")->Get<Widget>(), close = panel.Child("Close")->Get<Widget>();
	EXPECT_EQ(bar->Bounds(), (Rect{-350, 540, 700, 100}));
	EXPECT_NEAR(close->Bounds().Top(), 535.0f, 0.01f) << "it holds on to the copy's bar";
	EXPECT_EQ(close->pColor(), Color::FromHex(0xFACC1A));
	Tap(close->Bounds().Centre());
	EXPECT_TRUE(bar->Get<TweenAlpha>()->pEnabled());
}
