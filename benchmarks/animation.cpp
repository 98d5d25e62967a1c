#include "platform/animation/Animations.h"
#include "platform/animation/AnimationController.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/animation/ControllerData.h"
#include "platform/core/Engine.h"
#include "platform/core/Time.h"
#include "platform/scene/Scenes.h"

#include <benchmark/benchmark.h>

namespace
{
	constexpr int cFigures = 10, cBones = 25;

	struct World
	{
		World()										{ Clock::UseVirtual({}); Scenes::Install(); Animations::Install(); }
		~World()									{ Engine::Reset(); }
	};

	/// A figure whose bones hang on one another in five chains.
	SceneObject& MakeFigure()
	{
		SceneObject& figure = SceneObject::Create("Figure");
		SceneObject& hips = SceneObject::Create("Bone0", figure);
		Ref<SceneObject> above = hips;
		for (int i = 1; i < cBones; ++i)
			above = SceneObject::Create("Bone" + std::to_string(i), i % 5 == 1 ? hips : *above);
		return figure;
	}

	/// Runs a frame, and reads where the bones are, as drawing and colliders do.
	void ShowFrame()
	{
		Engine::Advance();
		for (SceneObject* figure : Scenes::Roots())
			for (SceneObject* chain : figure->pChildren()[0]->pChildren())
				for (SceneObject* bone = chain; bone; bone = bone->pChildren().empty() ? nullptr : bone->pChildren()[0])
					benchmark::DoNotOptimize(bone->pTransform().pMatrix());
	}

	Value Run(float inLength)
	{
		Value::List keys;
		for (int key = 0; key <= 8; ++key)
		{
			Value::Map pose;
			for (int bone = 0; bone < cBones; ++bone)
				pose["Bone" + std::to_string(bone)] = Value::List{30.0 * std::sin(key * cPi / 4.0f + static_cast<float>(bone)), 5, key % 8};
			keys.push_back(Value::Map{{"time", inLength * static_cast<float>(key) / 8.0f}, {"pose", pose}});
		}
		return Value::Map{{"loop", true}, {"keys", keys}};
	}
}

static void FrameWith10FiguresThatPlayAClip(benchmark::State& ioState)
{
	World world;
	const Clip clip = Clip::Make("Run", Run(0.7f));
	for (int i = 0; i < cFigures; ++i)
		MakeFigure().Add<ClipPlayer>([&](ClipPlayer& p) { p._Clip = clip; p._PlayAtStart = true; });
	for (auto _ : ioState)
		ShowFrame();
}
BENCHMARK(FrameWith10FiguresThatPlayAClip)->Unit(benchmark::kMicrosecond);

static void FrameWith10FiguresThatBlendTwoStates(benchmark::State& ioState)
{
	World world;
	const auto data = std::make_shared<ControllerData>(Value::Map{{"layers", Value::List{Value::Map{
		{"states", Value::Map{{"Run", Value::Map{{"clip", Run(0.7f)}}}, {"Sprint", Value::Map{{"clip", Run(0.5f)}}}}},
		{"transitions", Value::List{Value::Map{{"from", "Run"}, {"to", "Sprint"}, {"blend", 1e9}}}}}}}});
	for (int i = 0; i < cFigures; ++i)
		MakeFigure().Add<AnimationController>([&](AnimationController& c) { c._Controller = Asset("Figure", AssetKind::Controller, data); });
	for (auto _ : ioState)
		ShowFrame();
}
BENCHMARK(FrameWith10FiguresThatBlendTwoStates)->Unit(benchmark::kMicrosecond);
