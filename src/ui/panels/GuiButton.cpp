#include "ui/panels/GuiButton.h"

#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Label.h"
#include "platform/ui/Sprite.h"

REGISTER(GuiButton)

void GuiButton::Created()
{
	BaseBehaviour::Created();
	if (!sprite)
		sprite = Get<Sprite>();
	if (label)
		originalLabelColor = label->pColor();
	GetOrAdd<HitBox>();
	if (!sprite)
		return;
	originalSpriteColor = sprite->pColor();
	originalSpriteName = sprite->pName();

	const Atlas* atlas = sprite->pAtlas().Get();
	const auto check = [&](std::string& ioName, const char* inState) {
		if (ioName.empty() || (atlas && atlas->Find(ioName)))
			return;
		TDDebug::LogError(std::string("Supplied sprite name for ") + inState + " state was not found in this sprite's atlas. Error from " + pObject().pName());
		ioName.clear();
	};
	check(downSpriteName, "down");
	check(toggleSpriteName, "toggle");
}

void GuiButton::TakeTouches(bool inTakes)
{
	if (const Ref<HitBox> box = Get<HitBox>())
		box->pEnabled(inTakes);
}

void GuiButton::ShowSprite(const std::string& inName)
{
	if (sprite)
		sprite->pName(inName);
}

void GuiButton::OnPress(bool inDown)
{
	const bool isTinted = downSpriteName.empty() && toggleSpriteName.empty();
	if (isTinted)
	{
		if (sprite)
			sprite->pColor(inDown ? spriteDownColorTint : originalSpriteColor);
		if (label)
			label->pColor(inDown ? labelDownColorTint : originalLabelColor);
	}
	else if (!downSpriteName.empty())
		ShowSprite(inDown ? downSpriteName : originalSpriteName);
	if (!inDown)
		return;

	if (!mute)
		AudioController::PlaySFX(sound.empty() ? defaultSoundID : sound);
	if (!isTinted && downSpriteName.empty())
	{
		isToggled = !isToggled;
		ShowSprite(isToggled ? toggleSpriteName : originalSpriteName);
		OnToggle(*this, isToggled);
	}
	OnPressed(*this);
}

void GuiButton::OnClick()
{
	if (fireOnce)
		TakeTouches(false);
	if (toggleSpriteName.empty())
		OnClicked(*this);
}

void GuiButton::SetToggledState(bool inToggle)
{
	if (!toggleSpriteName.empty())
		ShowSprite(inToggle ? toggleSpriteName : originalSpriteName);
	if (label)
		label->pColor(inToggle ? labelDownColorTint : originalLabelColor);
	TakeTouches(!inToggle);
}
