#include "devtools/Visitor.h"

#include "avatar/figure/PrototypePlayer.h"
#include "framework/core/TarrowFSM.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Label.h"
#include "platform/ui/Ui.h"
#include "ui/panels/Price.h"

void Visitor::Need(bool inIsThere, const std::string& inWhat)
{
	if (!inIsThere)
		throw std::runtime_error(inWhat + ", in " + TarrowFSM::pCurrentStateName());
}

std::optional<Vec2> Visitor::Find(const std::string& inWhat, std::string& outAbove)
{
	for (const Ref<HitBox>& box : Scenes::All<HitBox>())
	{
		const auto labels = box->pObject().AllBelow<Label>();
		if (!("/" + box->pObject().pPath()).ends_with("/" + inWhat) && std::ranges::none_of(labels, [&](const Ref<Label>& l) { return l->pText() == inWhat; }))
			continue;
		const Vec2 centre = box->pCentre(), place = Ui::pCamera()->WorldToScreen(box->pTransform().ToWorld({centre.x, centre.y, 0})).XY();
		const Ref<SceneObject> top = Ui::Under(place);
		if (top == Ref<SceneObject>(box->pObject()))
			return place;
		outAbove = top ? "covered by " + top->pPath() : "off the screen";
	}
	return {};
}

void Visitor::Rap(const std::string& inWhat, int inTimes, int inFrames)
{
	std::string above = "nothing of that name is on show";
	Wait([&] { return Find(inWhat, above).has_value(); }, 5);
	Engine::Advance(30);
	const auto place = Find(inWhat, above);
	Need(place.has_value(), inWhat + ": " + above);
	if (const Ref<SceneObject> button = Ui::Under(*place); button->Get<Price>() && Ui::ClickBefore(*button))
		Engine::Advance(30);										// it came under his finger: he reads first what it costs
	for (int i = 0; i < inTimes; ++i)
	{
		Input::FeedPress(1, *place);
		Engine::Advance();
		Input::FeedRelease(1, *place);
		Engine::Advance(inFrames - 1);
	}
}

void Visitor::Press(Key inKey)
{
	for (const bool isDown : {true, false})
	{
		Input::FeedKey(inKey, isDown);
		Engine::Advance(2);
	}
}

void Visitor::Await(const std::string& inState)
{
	Need(Wait([&] { return TarrowFSM::pCurrentStateName() == inState; }), "never in " + inState);
}

void Visitor::See(const std::string& inPanel)
{
	Need(Wait([&] { return Scenes::Find(inPanel); }), "never saw " + inPanel);
}

bool Visitor::WaitForSwipes()
{
	return Wait([] { const auto logic = Scenes::First<ScenarioLogic>(); return logic && MatchLogic::pIsMatchOngoing() && logic->AcceptingSwipes(); });
}

void Visitor::Kick(Vec2 inAim)
{
	Need(WaitForSwipes(), "no swipes");
	Engine::Advance(30);
	const Ref<ScenarioLogic> logic = Scenes::First<ScenarioLogic>();
	const Camera& eye = *Camera::pMain();
	Input::Script({ScriptedTouch::Swipe({eye.WorldToScreen(logic->player->GhostBallPosition()).XY(), eye.WorldToScreen({inAim.x, inAim.y, 0}).XY()}, 0.2f)});
	Need(Wait([&] { return logic->Kicked(); }), "no kick");
}

void Visitor::Shoot(Vec2 inAim)
{
	Kick(inAim);
	Need(Wait([] { return Scenes::First<ScenarioLogic>()->GoalMissHappened(); }), "no verdict");
}

void Visitor::GiveUp()
{
	Tap("Hud/Pause");
	Tap("Buttons/GiveUp");
}

void Visitor::GiveUpForMenu()
{
	GiveUp();
	Tap("Menu");
	Await("MainMenu");
}
