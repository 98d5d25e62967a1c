#include "ui/messages/PlayerCardButton.h"

#include "platform/ui/HitBox.h"
#include "ui/panels/ScreenParts.h"

REGISTER(PlayerCardButton)

void PlayerCardButton::SetPlayer(const std::string& inName)
{
	mName = inName;
	ShowPart(_Mark, !inName.empty());
	if (const Ref<HitBox> box = Get<HitBox>())
		box->pEnabled(!inName.empty());
}
