#include "career/map/LevelRequirements.h"

#include "career/map/CareerMap.h"
#include "career/map/UnlockGatePanel.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "platform/render/Text3D.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/UserInput.h"

REGISTER(LevelRequirements)

static constexpr const char* cPanel = "unlockgate/Panel - TierUnlockPopup";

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
	mStageData = inStageData;
	SetRequiredSheilds(inStageData.RequiredBalls);
}

void LevelRequirements::SetRequiredSheilds(int inBalls)				{ Write(_TextMeshes, std::to_string(inBalls)); }
void LevelRequirements::SetRequiredText(const std::string& inText)	{ Write(_RequiredMeshes, inText); }

void LevelRequirements::HandleOnTap()
{
	const Ref<CareerMap> map = CareerMap::pInstance();
	if (map && map->_MapCamera && Utilities::IsMouseOverGameObject(*map->_MapCamera, pObject()))
		ShowLevelRequirementsPanel();
}

void LevelRequirements::ShowLevelRequirementsPanel()
{
	if (GuiPanel::_ExclusiveCount() != 0 || std::exchange(mLoadingUI, true))
		return;
	ResourceManager::Load(cPanel, CallbackTo<&LevelRequirements::HandleOnPanelLoaded>(*this));
}

void LevelRequirements::HandleOnPanelLoaded(ResourceEvent inEvent, const std::string&, const Asset& inPanel)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	mLoadingUI = false;												// after a failure another tap tries again
	const Ref<UnlockGatePanel> panel = inEvent == ResourceEvent::COMPLETE ? Utilities::Instantiate<UnlockGatePanel>(inPanel, "TierUnlockPopup", GuiManager::Instance()._StatePanels) : nullptr;
	if (!panel)
		return;
	panel->_DestroyOnHide = true;
	panel->InitGatePanel(mStage);
	panel->OnSkipUnlockGate.Add(*this, [this](bool inSkipped) { OnSkip(inSkipped); });
	panel->OnUnlockGate.Add(*this, [this] { OnUnlockGate(); });
	panel->Show(true);
}
