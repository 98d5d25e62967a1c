#include "career/chapters/GateSlot.h"

#include "career/chapters/MatchSlot.h"
#include "match/StageManager.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Button.h"
#include "platform/ui/UiListener.h"
#include "ui/panels/ScreenParts.h"

REGISTER(GateSlot)

void GateSlot::Created()
{
	BaseBehaviour::Created();
	UiListener::Of(*this).OnClick.AddOnce(*this, &GateSlot::HandleButtonPress);
}

std::string GateSlot::GateName() const								{ return EnumName(StageManager::GetNextStage(gateOwner)); }

void GateSlot::Init()
{
	ShowPart(firework, false);
	if (!StageManager::IsGateUnlocked(GateName()))
		locked = true;
	UpdateUI();
}

void GateSlot::UpdateUI()
{
	ShowPart(lockedSprite, locked);
	ShowPart(unlockedSprite, !locked);
	if (const Ref<Button> button = Get<Button>())
		button->pEnabled(locked);
}

void GateSlot::UnlockGate(const std::string& inGateName)
{
	StageManager::UnlockGate(inGateName);
	OnGateUnlocked(inGateName);
	StageManager::SaveGates();
}

bool GateSlot::UnlockGate()
{
	const StageDatabase* database = StageManager::Database();
	const StageData* data = database ? database->GetStageDataFromID(EnumName(gateOwner)) : nullptr;
	if (!locked || !data || StageManager::GetBallsEarned() < data->RequiredBalls)
		return false;
	locked = false;
	UnlockGate(GateName());
	Celebrate();
	return true;
}

void GateSlot::SkipUnlockedClicked()
{
	locked = false;
	UnlockGate(GateName());
	Init();
	Celebrate();
}

void GateSlot::Celebrate()
{
	UpdateUI();
	for (const Ref<MatchSlot>& slot : Scenes::All<MatchSlot>())
		slot->UpdateUI(StageManager::GetNextStage(gateOwner));
	ShowPart(firework, true);
}
