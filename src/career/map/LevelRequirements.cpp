#include "career/map/LevelRequirements.h"

#include "career/map/CareerMap.h"
#include "career/map/UnlockGatePanel.h"
#include "framework/sound/AudioController.h"
#include "platform/render/Text3D.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/UserInput.h"

REGISTER(LevelRequirements)

static void Write(const std::vector<Ref<Text3D>>& inTexts, const std::string& inText)
{
	for (const Ref<Text3D>& text : inTexts)
		if (text)
			text->pText(inText);
}

void LevelRequirements::Enabled()									{ UserInput::OnClickEvent().AddOnce(*this, &LevelRequirements::HandleOnTap); }
void LevelRequirements::Disabled()									{ UserInput::OnClickEvent().Remove(*this, &LevelRequirements::HandleOnTap); }

void LevelRequirements::SetStageData(Stage inStage, const StageData& inStageData)
{
	mStage = inStage;
	SetRequiredSheilds(inStageData.RequiredBalls);
}

void LevelRequirements::SetRequiredSheilds(int inBalls)				{ Write(_TextMeshes, std::to_string(inBalls)); }
void LevelRequirements::SetRequiredText(const std::string& inText)	{ Write(_RequiredMeshes, inText); }

void LevelRequirements::HandleOnTap()
{
	const Ref<CareerMap> map = CareerMap::pInstance();
	if (!map || !map->_MapCamera || GuiPanel::_ExclusiveCount() != 0 || !Utilities::IsMouseOverGameObject(*map->_MapCamera, pObject()))
		return;
	AudioController::PlaySFX("UnlockClicked");
	ShowLevelRequirementsPanel();
}

void LevelRequirements::ShowLevelRequirementsPanel()
{
	if (GuiPanel::_ExclusiveCount() != 0 || std::exchange(mLoadingUI, true))
		return;
	OpenScreen<UnlockGatePanel>("unlockgate/Panel - TierUnlockPopup", GuiManager::Instance()._StatePanels, Callback<UnlockGatePanel&>(*this, [this](UnlockGatePanel& inPanel) {
		mLoadingUI = false;
		inPanel._DestroyOnHide = true;
		inPanel.InitGatePanel(mStage);
		inPanel.OnSkipUnlockGate.Add(*this, [this](bool inSkipped) { OnSkip(inSkipped); });
		inPanel.OnUnlockGate.Add(*this, [this] { OnUnlockGate(); });
		inPanel.Show(true);
	}), {*this, [this] { mLoadingUI = false; }});					// another tap tries again
}
