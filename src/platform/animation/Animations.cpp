#include "platform/animation/Animations.h"

#include "platform/animation/AnimationController.h"
#include "platform/animation/AnimationPass.h"
#include "platform/animation/ClipData.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/animation/ControllerData.h"
#include "platform/animation/Tween.h"
#include "platform/core/Engine.h"
#include "platform/core/Time.h"
#include "platform/data/Json.h"

template <class T, class Call>
void AnimationPass::ForAll(Call inCall)
{
	auto& list = ListOf<T>();
	std::erase(list, nullptr);
	const size_t count = list.size();								// who comes now joins the next pass
	for (size_t i = 0; i < count; ++i)
		if (T* component = list[i]; component && component->pRuns())
			Guarded(component->GetClass().mName, [&] { inCall(*component); });
}

void AnimationPass::Run()
{
	const float game = Time::pStep(), real = Time::pRealStep();
	ForAll<ClipPlayer>([&](ClipPlayer& p) { p.Advance(game); });
	ForAll<AnimationController>([&](AnimationController& c) { c.Advance(c.pRealTime() ? real : game); });
	ForAll<Tween>([&](Tween& t) { t.Advance(t._RealTime ? real : game); });
}

template <class Data>
static std::shared_ptr<AssetObject> Load(const std::string& inName, const Bytes& inBytes)
{
	return std::make_shared<Data>(Json::Parse({reinterpret_cast<const char*>(inBytes.data()), inBytes.size()}, inName));
}

void Animations::Install()
{
	Assets::RegisterLoader(AssetKind::Clip, &Load<ClipData>);
	Assets::RegisterLoader(AssetKind::Controller, &Load<ControllerData>);
	Engine::Do(Phase::Animate, [] { AnimationPass::Get().Run(); });
	AtReset([] {
		AnimationController::OnStateEntered.Clear();
		AnimationController::OnStateLeft.Clear();
	});
}
