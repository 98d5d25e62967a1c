#include "ui/panels/TDSoundEventHandler.h"

#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "platform/core/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/Toggle.h"
#include "ui/panels/GuiButton.h"
#include "ui/panels/GuiPanel.h"

REGISTER(TDSoundEventHandler)

void TDSoundEventHandler::Started()
{
	if (_EventType != EventType::Toggles_Buttons)
		return;
	if (const Ref<Toggle> toggle = Get<Toggle>(); toggle && !_ForceButton)
		toggle->OnChange.Add(*this, &TDSoundEventHandler::OnPlayValueChanged);
	else if (const Ref<Button> button = Get<Button>())
		button->mClicks.Add(*this, &TDSoundEventHandler::PlaySound);
	else
		TDDebug::LogWarning(pObject().pPath() + " has no button or toggle component to sound for");
}

void TDSoundEventHandler::OnPress(bool inDown)
{
	if (inDown && _EventType == EventType::AnyObjectClick && GuiPanel::_ExclusiveCount() <= 0)
		PlaySound();
}

void TDSoundEventHandler::PlaySound()
{
	AudioController::PlaySFX(_ClickSound);
}

void TDSoundEventHandler::PlayDefault(SceneObject& inObject)
{
	if (!inObject.Get<TDSoundEventHandler>() && !inObject.Get<GuiButton>())
		AudioController::PlaySFX(cClick, "UI");						// screens that open stop the pitch's sounds
}

void TDSoundEventHandler::OnPlayValueChanged(Toggle& inToggle)
{
	if (inToggle.pValue())
		PlaySound();
}

void TDSoundEventHandler::PlaySoundCustom(const std::string& inSoundName)
{
	const std::vector<std::string> parts = Split(inSoundName, ":");
	const double volume = parts.size() < 2 ? 1.0 : ParseNumber(parts[1]).value_or(0.0);
	AudioController::PlaySFX(parts.front(), "SFX", {false, static_cast<float>(volume)});
}
