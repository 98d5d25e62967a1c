#pragma once

#include "devtools/PlayedGame.h"

#include "framework/core/TarrowFSM.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Label.h"
#include "platform/ui/Ui.h"

/// A player who taps what he reads and waits for what he sees.
struct Walk : StartedGame
{
	template <class Test>
	static bool Wait(Test inTest, float inSeconds = 25)
	{
		for (int frame = 0; frame < static_cast<int>(inSeconds * 60) && !inTest(); ++frame)
			Engine::Advance();
		return static_cast<bool>(inTest());
	}
	/// A walk ends at the first step that can't be taken.
	static void Need(bool inIsThere, const std::string& inWhat)
	{
		if (!inIsThere)
			throw std::runtime_error(inWhat + ", in " + TarrowFSM::pCurrentStateName());
	}
	/// A button by its text, or by the end of its path. It must lie on top when it has come to rest.
	static void Tap(const std::string& inWhat)						{ Rap(inWhat, 1, 4); }
	/// Several times on the same place, whatever comes there.
	static void Rap(const std::string& inWhat, int inTimes = 4, int inFrames = 5)
	{
		std::string above = "nothing of that name is on show";
		Wait([&] { return Find(inWhat, above).has_value(); }, 5);
		Engine::Advance(30);
		const auto place = Find(inWhat, above);
		Need(place.has_value(), inWhat + ": " + above);
		for (int i = 0; i < inTimes; ++i)
		{
			Input::FeedPress(1, *place);
			Engine::Advance();
			Input::FeedRelease(1, *place);
			Engine::Advance(inFrames - 1);
		}
	}
	static void Press(Key inKey)									{ Input::FeedKey(inKey, true); Engine::Advance(2); Input::FeedKey(inKey, false); Engine::Advance(2); }
	static void Await(const std::string& inState)					{ Need(Wait([&] { return TarrowFSM::pCurrentStateName() == inState; }), "never in " + inState); }
	static void See(const std::string& inPanel)						{ Need(Wait([&] { return Scenes::Find(inPanel); }), "never saw " + inPanel); }
	static bool WaitForSwipes()
	{
		return Wait([] { const auto logic = Scenes::First<ScenarioLogic>(); return logic && MatchLogic::pIsMatchOngoing() && logic->AcceptingSwipes(); });
	}
	/// Swipes at a place on the goal line, and waits for the verdict.
	static void Shoot(Vec2 inAim)
	{
		Need(WaitForSwipes(), "no swipes");
		Engine::Advance(30);
		const Ref<ScenarioLogic> logic = Scenes::First<ScenarioLogic>();
		const Camera& eye = *Camera::pMain();
		Input::Script({ScriptedTouch::Swipe({eye.WorldToScreen(logic->pScenarioData()->playerPosition + Vec3{0, 0.11f, 0}).XY(), eye.WorldToScreen({inAim.x, inAim.y, 0}).XY()}, 0.2f)});
		Need(Wait([&] { return logic->GoalMissHappened(); }), "no verdict");
	}

	static void GiveUp()
	{
		Tap("Hud/Pause");
		Tap("Give up");
	}
	/// From the middle of a match.
	static void GiveUpForMenu()
	{
		GiveUp();
		Tap("Menu");
		Await("MainMenu");
	}

	static constexpr Vec2 cGoal{2.9f, 1.2f}, cOver{0.0f, 4.5f};

protected:
	static std::string PathOf(const SceneObject& inObject)
	{
		std::string path = inObject.pName();
		for (Ref<SceneObject> at = inObject.pParent(); at; at = at->pParent())
			path = at->pName() + "/" + path;
		return path;
	}
	static std::optional<Vec2> Find(const std::string& inWhat, std::string& outAbove)
	{
		for (const Ref<HitBox>& box : Scenes::All<HitBox>())
		{
			const auto labels = box->pObject().AllBelow<Label>();
			if (!("/" + PathOf(box->pObject())).ends_with("/" + inWhat) && std::ranges::none_of(labels, [&](const Ref<Label>& l) { return l->pText() == inWhat; }))
				continue;
			const Vec2 centre = box->pCentre(), place = Ui::pCamera()->WorldToScreen(box->pTransform().ToWorld({centre.x, centre.y, 0})).XY();
			const Ref<SceneObject> top = Ui::Under(place);
			if (top == Ref<SceneObject>(box->pObject()))
				return place;
			outAbove = top ? "covered by " + PathOf(*top) : "off the screen";
		}
		return {};
	}
};
