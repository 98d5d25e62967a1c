#include "match/hud/MultiplierPanel.h"

#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/TDWidget.h"

REGISTER(MultiplierPanel)

void MultiplierPanel::Started()
{
	if (_Multiplier)
		mMultiplierAnims = _Multiplier->AllBelow<Anim3D>(true);
	ScenarioLogic::OnGoal().AddOnce(*this, &MultiplierPanel::HandleOnGoal);
	ScenarioLogic::OnMiss().AddOnce(*this, &MultiplierPanel::HandleOnMiss);
	MatchLogic::StageLoaded().Add(*this, [this] { ShowMultiplier(1); });
	ShowMultiplier(1);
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
	if (std::exchange(mShown, inMultiplier) != inMultiplier && inMultiplier >= 1 && inMultiplier <= std::ssize(cNames))
		for (const Ref<Anim3D>& anim : mMultiplierAnims)
			if (anim)
				anim->pObject().pActiveInTree() ? anim->Play(cNames[static_cast<size_t>(inMultiplier - 1)]) : anim->ShowEnd(cNames[static_cast<size_t>(inMultiplier - 1)]);
	if (!_BkgSplash)
		return;
	const bool isVisible = inMultiplier > 1;
	if (isVisible || mSplashVisible)
		_BkgSplash->PlayAnim(isVisible ? "Show" : "Hide");
	mSplashVisible = isVisible;
}
