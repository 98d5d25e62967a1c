#include "platform/core/Engine.h"
#include "platform/core/Time.h"
#include "platform/input/Input.h"
#include "platform/render/Texture.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/Ui.h"
#include "platform/ui/UiPanel.h"

#include <benchmark/benchmark.h>

namespace
{
	/// Panels with cards of a box, an icon and three texts each.
	struct Screens
	{
		std::vector<Label*> mLabels;
		std::vector<SceneObject*> mPanels;

		explicit Screens(int inWidgets)
		{
			Engine::Reset();
			Clock::UseVirtual({});
			Input::Install();
			Scenes::Install();
			Ui::Install();

			const auto atlas = std::make_shared<Atlas>();
			atlas->mTexture = Texture::Create("Shapes", 256, 256);
			atlas->mSprites = {{"box", 0, 0, 64, 64, {16, 16, 16, 16}}, {"star", 64, 0, 64, 64, {}}};
			const AssetOf<Atlas> shapes = Asset("Shapes", AssetKind::Atlas, atlas);
			for (int i = 0; i < inWidgets / 5; ++i)
			{
				if (i % 25 == 0)
				{
					mPanels.push_back(&SceneObject::Create("Panel"));
					mPanels.back()->Add<UiPanel>([&](UiPanel& p) { p.pDepth(i); });
				}
				SceneObject& card = Put(*mPanels.back(), {-280.0f + 140.0f * static_cast<float>(i % 5), 500.0f - 200.0f * static_cast<float>(i / 5 % 5)});
				card.Add<Sprite>([&](Sprite& s) { s.pAtlas(shapes); s.pName("box"); s.pWidth(130); s.pHeight(190); });
				card.Add<HitBox>();
				Put(card, {0, 40}).Add<Sprite>([&](Sprite& s) { s.pAtlas(shapes); s.pName("star"); s.pWidth(60); s.pHeight(60); });
				for (int line = 0; line < 3; ++line)
					mLabels.push_back(&Put(card, {0, -10.0f - 25.0f * static_cast<float>(line)}).Add<Label>([](Label& l) { l.pText("Longest shot 31"); l.pWidth(120); l.pHeight(24); l.pFontSize(20); }));
			}
			Engine::Advance(3);
		}

		static SceneObject& Put(SceneObject& inParent, Vec2 inUnits)
		{
			SceneObject& object = SceneObject::Create("Part", inParent);
			object.pTransform().pLocalPosition({inUnits.x, inUnits.y, 0.0f});
			return object;
		}
	};
}

// A whole frame without drawing. The bar: 500 widgets, 20 of them changed, in 0.5 ms.
static void UiFrame(benchmark::State& ioState)
{
	Screens screens(static_cast<int>(ioState.range(0)));
	const int changes = static_cast<int>(ioState.range(1));
	int frame = 0;
	for (auto _ : ioState)
	{
		++frame;
		for (int i = 0; i < changes; ++i)
			screens.mLabels[static_cast<size_t>(i * 7) % screens.mLabels.size()]->pText("Points " + std::to_string(frame * 13 + i));
		Engine::Advance();
	}
	Engine::Reset();
}
BENCHMARK(UiFrame)->ArgNames({"widgets", "changed"})->Args({500, 0})->Args({500, 20})->Args({60, 5})->Unit(benchmark::kMicrosecond);

// A panel that moves, as every screen does when it opens.
static void UiMovingPanel(benchmark::State& ioState)
{
	Screens screens(500);
	float x = 0.0f;
	for (auto _ : ioState)
	{
		screens.mPanels[0]->pTransform().pLocalPosition({x += 0.3f, 0.0f, 0.0f});
		Engine::Advance();
	}
	Engine::Reset();
}
BENCHMARK(UiMovingPanel)->Unit(benchmark::kMicrosecond);

// Something elsewhere in the scene comes and goes in each frame: the order of widgets is found anew.
static void UiWhileTheSceneChanges(benchmark::State& ioState)
{
	Screens screens(500);
	SceneObject& other = SceneObject::Create("Other");
	for (auto _ : ioState)
	{
		other.pActive(!other.pActive());
		Engine::Advance();
	}
	Engine::Reset();
}
BENCHMARK(UiWhileTheSceneChanges)->Unit(benchmark::kMicrosecond);

// The first frame of a screen with 500 widgets.
static void UiOpenScreen(benchmark::State& ioState)
{
	Screens screens(500);
	for (auto _ : ioState)
	{
		for (const bool active : {false, true})
		{
			for (SceneObject* panel : screens.mPanels)
				panel->pActive(active);
			Engine::Advance();
		}
	}
	Engine::Reset();
}
BENCHMARK(UiOpenScreen)->Unit(benchmark::kMicrosecond);

static void LabelLayout(benchmark::State& ioState)
{
	Screens screens(5);
	Label& label = *screens.mLabels[0];
	int i = 0;
	for (auto _ : ioState)
	{
		label.pText("Longest shot " + std::to_string(++i));
		benchmark::DoNotOptimize(label.pTextSize());
	}
	Engine::Reset();
}
BENCHMARK(LabelLayout)->Unit(benchmark::kMicrosecond);
