#include "Samples.h"

#include "platform/data/Bundle.h"
#include "platform/render/Camera.h"
#include "platform/render/Light.h"
#include "platform/render/Picture.h"
#include "platform/render/Text3D.h"
#include "platform/scene/SceneFile.h"
#include "platform/ui/Atlas.h"
#include "platform/ui/Button.h"
#include "platform/ui/DeveloperPanels.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/ProgressBar.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextInput.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/Toggle.h"
#include "platform/ui/Ui.h"
#include "platform/ui/UiPanel.h"

namespace
{
	constexpr uint32_t cNight = 0x16264F, cBlue = 0x2154D1, cRed = 0xDB2129, cYellow = 0xFACC1A, cGreen = 0x3FA535, cWhite = 0xF7F7F7;

	SceneObject& Put(const std::string& inName, SceneObject& inParent, Vec2 inPlace)
	{
		SceneObject& object = SceneObject::Create(inName, inParent);
		object.pTransform().pLocalPosition({inPlace.x, inPlace.y, 0.0f});
		return object;
	}

	Sprite& Show(SceneObject& inParent, const std::string& inSprite, Vec2 inPlace, int inWidth, int inHeight, uint32_t inColor = 0xFFFFFF, float inAlpha = 1.0f)
	{
		return Put(inSprite, inParent, inPlace).Add<Sprite>([&](Sprite& s) {
			s.pAtlas(Assets::Find("ui/shapes"));
			s.pName(inSprite);
			s.pWidth(inWidth);
			s.pHeight(inHeight);
			s.pColor(Color::FromHex(inColor, inAlpha));
		});
	}

	Label& Write(SceneObject& inParent, const std::string& inText, Vec2 inPlace, int inWidth, float inSize, uint32_t inColor = cWhite, Pivot inPivot = Pivot::Centre)
	{
		return Put("Text", inParent, inPlace).Add<Label>([&](Label& l) {
			l.pText(inText);
			l.pWidth(inWidth);
			l.pHeight(static_cast<int>(inSize * 1.2f));
			l.pFontSize(inSize);
			l.pColor(Color::FromHex(inColor));
			l.pPivot(inPivot);
		});
	}

	Button& AddButton(SceneObject& inParent, const std::string& inText, Vec2 inPlace, int inWidth, uint32_t inColor)
	{
		Sprite& back = Show(inParent, "button", inPlace, inWidth, 96, inColor);
		back.pObject().Add<HitBox>();
		Write(back.pObject(), inText, {0, 5}, inWidth - 48, 40);
		return back.pObject().Add<Button>();
	}

	/// A screen that fills the window, whatever its shape.
	SceneObject& OpenScreen(uint32_t inTop, uint32_t inBottom)
	{
		static std::shared_ptr<Bundle> sBundle;
		sBundle = Bundle::Open("ui", {Place::Shipped, "Data/ui"});
		SceneObject& screen = SceneObject::Create("Screen");
		screen.Add<UiPanel>();
		Sprite& back = Show(screen, "square", {}, 100, 100);
		back.pGradientTop(Color::FromHex(inTop));
		back.pGradientBottom(Color::FromHex(inBottom));
		back.pDepth(-10);
		back.pAnchors().mLeft = back.pAnchors().mBottom = AnchorSide{{}, 0.0f, -10.0f};
		back.pAnchors().mRight = back.pAnchors().mTop = AnchorSide{{}, 1.0f, 10.0f};
		return screen;
	}

	void BuildWidgets()
	{
		SceneObject& screen = OpenScreen(0x94C2F9, 0x53A23A);

		Sprite& bar = Show(screen, "panel", {0, 580}, 680, 96, cNight, 0.85f);
		bar.pAnchors().mLeft = {{}, 0.0f, 16.0f};
		bar.pAnchors().mRight = {{}, 1.0f, -16.0f};
		bar.pAnchors().mTop = {{}, 1.0f, -16.0f};
		Sprite& coin = Show(bar.pObject(), "coin", {}, 64, 64);
		coin.pAnchors().mLeft = {bar, 0.0f, 20.0f};
		Label& coins = Write(bar.pObject(), "12,450", {}, 150, 40, cYellow, Pivot::Left);
		coins.pAnchors().mLeft = {coin, 1.0f, 10.0f};
		Sprite& settings = Show(bar.pObject(), "icon_settings", {}, 56, 56);
		settings.pAnchors().mRight = {bar, 1.0f, -20.0f};
		Label& name = Write(bar.pObject(), "Free kick", {}, 260, 40, cWhite, Pivot::Right);
		name.pAnchors().mRight = {settings, 0.0f, -14.0f};

		Label& title = Write(screen, "Top corner!", {0, 440}, 560, 88);
		title.pOutline(6.0f);
		title.pOutlineColor(Color::FromHex(cNight));
		title.pHeight(110);

		// Bars
		int row = 0;
		for (const float value : {0.04f, 0.35f, 1.0f})
		{
			SceneObject& track = Show(screen, "bar_track", {-145, 350.0f - 48.0f * static_cast<float>(row)}, 270, 36, cNight).pObject();
			Sprite& fill = Show(track, "bar_fill", {}, 262, 28, row == 0 ? cRed : row == 1 ? cYellow : cGreen);
			ProgressBar& progress = track.Add<ProgressBar>();
			progress.pForeground(fill);
			progress.pValue(value);
			++row;
		}
		int i = 0;
		for (const float value : {0.2f, 0.65f, 0.9f})
		{
			Sprite& turning = Show(screen, "ball", {60.0f + 90.0f * static_cast<float>(i), 302}, 84, 84);
			turning.pFillFrom(i == 1 ? FillFrom::CounterClockwise : FillFrom::Clockwise);
			turning.pFillAmount(value);
			++i;
		}

		// Buttons: as it is, pressed, disabled
		AddButton(screen, "Play", {-195, 170}, 170, cGreen);
		AddButton(screen, "Einstellungen", {0, 170}, 200, cBlue).pObject().Get<Widget>()->pTint(Color::FromHex(0xC8C8C8));
		AddButton(screen, "Buy", {195, 170}, 170, cRed).pEnabled(false);

		// Toggles and a line to write in
		for (int t = 0; t < 2; ++t)
		{
			SceneObject& box = Show(screen, "panel_small", {-244.0f + 84.0f * static_cast<float>(t), 60}, 72, 72, cNight).pObject();
			Sprite& mark = Show(box, "icon_check", {}, 56, 56, cYellow);
			box.Add<HitBox>();
			box.Add<Toggle>([&](Toggle& toggle) { toggle.pValue(t == 0); toggle.pMark(mark); });
		}
		SceneObject& line = Show(screen, "panel_small", {90, 60}, 380, 72, cWhite).pObject();
		Label& typed = Write(line, "", {-166, 0}, 340, 36, cNight, Pivot::Left);
		line.Add<HitBox>();
		line.Add<TextInput>([&](TextInput& input) { input.pLabel(typed); input.pText("Zoë Müller"); }).pFocus(true);

		// A list that is cut off
		Show(screen, "panel", {-135, -285}, 290, 570, cNight, 0.85f);
		SceneObject& list = Put("List", screen, {-135, -285});
		list.Add<UiPanel>([](UiPanel& p) { p.pClips(true); p.pClipSize({270, 546}); p.pDepth(1); });
		ScrollView& view = list.Add<ScrollView>();
		for (int k = 0; k < 9; ++k)
		{
			SceneObject& item = Show(list, "panel_small", {0, 215.0f - 106.0f * static_cast<float>(k)}, 254, 96, k % 2 ? 0x2B4480 : 0x35539B).pObject();
			Show(item, k % 3 ? "star" : "trophy", {-82, 0}, 64, 64);
			Write(item, "Player " + std::to_string(k + 1), {-42, 14}, 160, 34, cWhite, Pivot::Left);
			Write(item, "[FACC1A]" + std::to_string(1500 - 130 * k) + "[94C2F9] points", {-42, -22}, 160, 24, cWhite, Pivot::Left);
			item.Add<HitBox>();
			item.Add<DragToScroll>();
		}
		view.MoveBy({0, 60});

		// A text that wraps, a table, pictures
		SceneObject& card = Show(screen, "panel", {150, -140}, 260, 280, cWhite).pObject();
		Show(card, "frame", {}, 260, 280, cBlue);
		Label& wrapped = Write(card, "Bend the ball past the [DB2129]wall[16264F] and into the [DB2129]top corner[16264F]. A late curl fools the keeper.", {0, 112}, 220, 30, cNight, Pivot::Top);
		wrapped.pFit(TextFit::Grow);
		SceneObject& table = Put("Table", screen, {20, -305});
		table.Add<Table>([](Table& t) { t.pColumns(2); t.pPadding({5, 6}); });
		for (const char* text : {"Goals", "12", "Longest shot", "31.4 m", "Streak", "5"})
			Put("Cell", table, {}).Add<Label>([&](Label& l) { l.pText(text); l.pFit(TextFit::Free); l.pFontSize(27); l.pOutline(3); });

		const AssetOf<Texture> picture = Texture::Create("Stripes", 64, 64);
		for (int y = 0; y < 64; ++y)
			for (int x = 0; x < 64; ++x)
				picture->Set(x, y, Color::FromHex((x + y) / 8 % 2 ? cRed : cWhite));
		for (const Flip flip : {Flip::None, Flip::Horizontally})
			Put("Picture", screen, {flip == Flip::None ? 90.0f : 210.0f, -520}).Add<TextureWidget>([&](TextureWidget& t) { t.pTexture(picture); t.pFlip(flip); t.pHeight(90); });
	}

	void BuildTexts()
	{
		SceneObject& screen = OpenScreen(cNight, cNight);
		const char* texts[] = {
			"Bend the ball past the wall! Zwölf Schüsse übrig. Próximo nível: três gols. ¡Qué golazo! Ça tourne à l'extérieur.",
			"フリーキックで壁を越えて、ゴールの右上隅を狙え。「すごい！」あと3本。",
			"任意球绕过人墙，射入球门右上角！还剩三次机会。",
			"수비벽을 넘겨 골문 구석으로 감아 차세요! 남은 기회는 세 번입니다."};
		float y = 600.0f;
		for (const char* text : texts)
		{
			Label& label = Write(screen, text, {0, y}, 660, 44, cWhite, Pivot::Top);
			label.pFit(TextFit::Grow);
			label.pAlign(TextAlign::Left);
			y -= static_cast<float>(label.pHeight()) + 24.0f;
		}
		for (const float size : {16.0f, 20.0f, 24.0f, 30.0f, 38.0f, 48.0f, 60.0f, 76.0f})
		{
			Write(screen, "Goal 0123 골 ゴール", {-330, y - size * 0.6f}, 660, size, cYellow, Pivot::Left).pHeight(100);
			y -= size * 1.25f;
		}
		Label& turned = Write(screen, "Curl", {230, -420}, 200, 70, cRed);
		turned.pOutline(5);
		turned.pOutlineColor(Color::FromHex(cWhite));
		turned.pHeight(100);
		turned.pTransform().pLocalEuler({0, 0, 20});
	}

	/// A card that one camera films into a picture, and the picture on the screen.
	void BuildFilmed()
	{
		SceneObject& screen = OpenScreen(cNight, cBlue);
		constexpr int cFilmed = 9;
		Ui::pCamera()->pMask(~(1u << cFilmed));

		SceneObject& studio = SceneObject::Create("Studio");
		studio.pLayer(cFilmed);
		studio.pTransform().pLocalPosition({2000, 0, 0});
		studio.Add<UiPanel>();
		Show(studio, "panel", {}, 280, 280, cGreen);
		Show(studio, "trophy", {0, 30}, 140, 140);
		Write(studio, "Champion", {0, -90}, 240, 44);

		const AssetOf<Picture> picture = Picture::Create("Photo", 300, 300);
		SceneObject& eye = SceneObject::Create("Camera", studio);
		eye.pTransform().pLocalPosition({0, 0, -10});
		eye.Add<Camera>([&](Camera& c) {
			c.pFlatHeight(300.0f);
			c.pTarget(picture);
			c.pMask(1u << cFilmed);
			c.pClear(ClearMode::Color);
			c.pClearColor(Color::FromHex(cYellow));
		});
		for (int i = 0; i < 3; ++i)
		{
			SceneObject& photo = Put("Photo", screen, {-170.0f + 170.0f * static_cast<float>(i), 100});
			photo.Add<TextureWidget>([&](TextureWidget& t) { t.pTexture(picture); t.pWidth(240); t.pHeight(240); });
			photo.pTransform().pLocalEuler({0, 0, 12.0f - 12.0f * static_cast<float>(i)});
		}
	}

	/// A ball and a text of the scene stand in one panel; another one covers half of them.
	void BuildMeshes()
	{
		SceneObject& screen = OpenScreen(cNight, cBlue);
		SceneObject& sun = SceneObject::Create("Sun");
		sun.pTransform().pRotation(Quat::Look({0.5f, -0.8f, 0.9f}));
		sun.Add<Light>();
		Show(screen, "panel", {0, 100}, 500, 400, cWhite);

		static std::shared_ptr<Bundle> sBalls;
		sBalls = Bundle::Open("balls", {Place::Shipped, "Data/balls"});
		SceneObject& ball = SceneObject::Copy(Assets::Find("balls/classic_ball", AssetKind::Template).As<Template>()->pRoot(), screen);
		ball.pTransform().pLocalPosition({0, 120, 0});
		ball.pTransform().pLocalScale(Vec3::One() * 1300.0f);
		ball.pTransform().pLocalEuler({20, 30, 0});
		Put("Text in the scene", screen, {0, -40}).Add<Text3D>([](Text3D& t) { t.pText("Ball of the day"); t.pSize(50); t.pColor(Color::FromHex(cRed)); });

		SceneObject& above = SceneObject::Create("Above");
		above.Add<UiPanel>([](UiPanel& p) { p.pDepth(10); });
		Show(above, "panel", {150, 200}, 300, 260, cGreen);
		Write(above, "New!", {150, 200}, 260, 80);
	}

	class StagePanel : public Component
	{
		void Frame() override
		{
			if (DeveloperPanels::Begin("Stages", {40, 60, 420, 640}))
			{
				DeveloperPanels::Text("Wind blows from the left with 12 mph");
				DeveloperPanels::InputLine("Name", mName);
				DeveloperPanels::Toggle("Slow motion", mSlow);
				DeveloperPanels::Slider("Speed", mSpeed, 0.0f, 2.0f);
				DeveloperPanels::Button("Next");
				DeveloperPanels::SameLine();
				DeveloperPanels::PictureButton("Shapes", Assets::Find("ui/shapes_picture"), {60, 100});
				DeveloperPanels::DragHandle("Move the wall", {200, 40});
				DeveloperPanels::Rows("Levels", 200, 24.0f, [](int inRow) { DeveloperPanels::Text("Level " + std::to_string(inRow + 1)); });
			}
			DeveloperPanels::End();
		}

		std::string mName = "street";
		bool mSlow = true;
		float mSpeed = 0.75f;

		DESCRIBE(StagePanel)
	};

	void BuildDeveloperPanels()
	{
		BuildWidgets();
		SceneObject::Create("Tools").Add<StagePanel>();
	}
}

const std::vector<Sample>& UiSamples()
{
	static const std::vector<Sample> samples{
		{"widgets", &BuildWidgets, 4, {720, 1280}}, {"widgets_tall", &BuildWidgets, 4, {540, 1170}}, {"widgets_square", &BuildWidgets, 4, {900, 900}},
		{"texts", &BuildTexts, 4, {720, 1280}}, {"texts_small", &BuildTexts, 4, {360, 640}}, {"filmed", &BuildFilmed, 4}, {"meshes", &BuildMeshes, 4}, {"developer_panels", &BuildDeveloperPanels, 4, {720, 1280}}};
	return samples;
}
