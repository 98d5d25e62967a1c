#include "match/hud/MultiplierPanel.h"

#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/scene/Scenes.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/TDWidget.h"

REGISTER(MultiplierPanel)

void MultiplierPanel::Started()
{
	if (_Multiplier)
		mMultiplierAnims = _Multiplier->AllBelow<Anim3D>(true);
	ScenarioLogic::OnGoal().AddOnce(*this, &MultiplierPanel::HandleOnGoal);
	ScenarioLogic::OnMiss().AddOnce(*this, &MultiplierPanel::HandleOnMiss);
	ScenarioLogic::OnScenarioStart().Add(*this, [this](const std::string&, bool) {
		const Ref<ScenarioLogic> scenario = Scenes::First<ScenarioLogic>();
		if (scenario && scenario->pMultiplier() != mShown)			// a new match, or a shot taken back
			ShowMultiplier(scenario->pMultiplier());
	});
	ShowMultiplier(1);
}

void MultiplierPanel::HandleOnMiss(ScenarioLogic& inScenario)		{ ShowMultiplier(inScenario.pMultiplier()); }

void MultiplierPanel::OnShown()
{
	GuiPanel::OnShown();
	if (!mMultiplierAnims.empty())									// else the start shows it
		ShowMultiplier(1);
}

void MultiplierPanel::ShowMultiplier(int inMultiplier)
{
	static constexpr std::array cNames{"OriginalP", "2X", "3X", "4X", "5X"};
	const auto play = [](Anim3D& ioAnim, const std::string& inName) { ioAnim.pObject().pActiveInTree() ? ioAnim.Play(inName) : ioAnim.ShowEnd(inName); };
	if (std::exchange(mShown, inMultiplier) != inMultiplier && inMultiplier >= 1 && inMultiplier <= std::ssize(cNames))
		for (const Ref<Anim3D>& anim : mMultiplierAnims)
			if (anim)
				play(*anim, cNames[static_cast<size_t>(inMultiplier - 1)]);
	const Ref<Anim3D> splash = _BkgSplash ? _BkgSplash->Get<Anim3D>() : Ref<Anim3D>();
	const bool isVisible = inMultiplier > 1;
	if (splash && (isVisible || mSplashVisible))
		play(*splash, isVisible ? "Show" : "Hide");
	mSplashVisible = isVisible;
}
