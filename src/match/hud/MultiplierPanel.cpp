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
	ScenarioLogic::OnScenarioStart().Add(*this, [this](const std::string&, bool inBonusShot) {
		mIsBonusShot = inBonusShot;
		const Ref<ScenarioLogic> scenario = Scenes::First<ScenarioLogic>();
		const int multiplier = scenario && !inBonusShot ? scenario->pMultiplier() : 1;
		if (multiplier != mShown)									// a new match, or a shot taken back
			ShowMultiplier(multiplier);
	});
	ShowMultiplier(1);
}

void MultiplierPanel::HandleOnGoal(ScenarioLogic&, float inMultiplier, Vec2, int)
{
	if (!mIsBonusShot)
		ShowMultiplier(static_cast<int>(inMultiplier));
}

void MultiplierPanel::HandleOnMiss(ScenarioLogic& inScenario)
{
	if (!mIsBonusShot)
		ShowMultiplier(inScenario.pMultiplier());
}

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
