#pragma once

#include "platform/scene/Component.h"

class Toggle;

/// The click of a button, toggle or any other object that is touched.
class TDSoundEventHandler : public Component
{
public:
	enum class EventType { Toggles_Buttons, AnyObjectClick, AnimatorEvent };		// the last one waits for an animation's calls

	void PlaySound();
	static void PlayDefault(SceneObject& inObject);					// for what is touched and has no sound of its own
	void PlaySoundCustom(const std::string& inSoundName);			// "Name" or "Name:0.5" with its volume

	DESCRIBE(TDSoundEventHandler, _ClickSound, AS_NAME(_EventType), _ForceButton, METHOD(PlaySound), METHOD(PlaySoundCustom))

protected:
	void Started() override;
	void OnPress(bool inDown) override;

private:
	void OnPlayValueChanged(Toggle& inToggle);						// sounds when it is switched on

	static constexpr const char* cClick = "Click_Small";

	std::string _ClickSound = cClick;
	EventType _EventType = EventType::Toggles_Buttons;
	bool _ForceButton = false;										// although there is a toggle
};
