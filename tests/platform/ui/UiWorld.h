#pragma once

#include "platform/core/Engine.h"
#include "platform/core/Screen.h"
#include "platform/core/Time.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Label.h"
#include "platform/ui/Ui.h"
#include "platform/ui/UiPanel.h"
#include "platform/ui/UiScreen.h"

#include <gtest/gtest.h>

/// Writes down the touches of its object.
struct Recorder : Component
{
	std::string mCalls;

	void Note(const std::string& inCall)							{ mCalls += (mCalls.empty() ? "" : " ") + inCall; }
	void OnPress(bool inDown) override								{ Note(inDown ? "press" : "release"); }
	void OnClick() override											{ Note("click"); }
	void OnDoubleClick() override									{ Note("double"); }

	DESCRIBE(Recorder)
};

struct UiTest : testing::Test
{
	UiTest()
	{
		Clock::UseVirtual({});
		Input::Install();
		Scenes::Install();
		Ui::Install();
	}
	~UiTest() override												{ Engine::Reset(); }

	static SceneObject& Object(const std::string& inName, Vec2 inUnits = {}, Ref<SceneObject> inParent = {})
	{
		SceneObject& object = SceneObject::Create(inName, inParent);
		object.pTransform().pLocalPosition({inUnits.x, inUnits.y, 0.0f});
		return object;
	}

	/// A box that can be touched and writes down how.
	static Recorder& Box(const std::string& inName, Vec2 inUnits, Ref<SceneObject> inParent = {}, int inWidth = 100, int inHeight = 100)
	{
		SceneObject& object = Object(inName, inUnits, inParent);
		object.Add<Widget>([&](Widget& w) { w.pWidth(inWidth); w.pHeight(inHeight); });
		object.Add<HitBox>();
		return object.Add<Recorder>();
	}

	static UiPanel& Panel(const std::string& inName, int inDepth)
	{
		return Object(inName).Add<UiPanel>([&](UiPanel& p) { p.pDepth(inDepth); });
	}

	/// Fingers between UI units: down at the first point, up at the last, a frame for each.
	static void Swipe(const std::vector<Vec2>& inUnits)
	{
		Input::FeedPress(1, UiScreen::ToPixels(inUnits.front()));
		Engine::Advance();
		for (const Vec2 point : inUnits)
		{
			Input::FeedMove(1, UiScreen::ToPixels(point));
			Engine::Advance();
		}
		Input::FeedRelease(1, UiScreen::ToPixels(inUnits.back()));
		Engine::Advance();
	}
	static void Tap(Vec2 inUnits)									{ Swipe({inUnits}); }

	static void Seconds(float inSeconds)							{ Engine::Advance(static_cast<int>(inSeconds * 60.0f + 0.5f)); }
};
