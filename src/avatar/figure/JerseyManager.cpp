#include "avatar/figure/JerseyManager.h"

#include "avatar/articles/Shirt.h"
#include "avatar/figure/CustomJerseyColorStrings.h"
#include "avatar/figure/JerseyLogic.h"
#include "framework/device/GameDataConfig.h"
#include "platform/ui/Names.h"
#include "player/backend/GSUserData.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"

REGISTER(JerseyManager)

namespace
{
	struct Jersey
	{
		std::string _jerseyName, _jerseyNumber;
		CustomJerseyColor _jerseyColor = CustomJerseyColor::BLACK;
	};

	std::string Coloured(const std::string& inText)					{ return CustomJerseyColorStrings::GetMarkupString(Names::AsWritten(inText), JerseyManager::jerseyColor()); }
}

std::string JerseyManager::jerseyName()								{ return State<Jersey>()._jerseyName; }
std::string JerseyManager::jerseyNumber()							{ return State<Jersey>()._jerseyNumber; }
CustomJerseyColor JerseyManager::jerseyColor()						{ return State<Jersey>()._jerseyColor; }

void JerseyManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
}

Ref<JerseyLogic> JerseyManager::Rig()								{ return HasInstance() ? Instance().jerseyLogic : Ref<JerseyLogic>(); }

void JerseyManager::SetJerseyTexture(Ref<Shirt> inJersey)
{
	if (const Ref<JerseyLogic> rig = Rig())
		rig->SetJerseyTexture(inJersey);
}

void JerseyManager::ToggleCaptureSystem(bool inToggle)
{
	if (const Ref<JerseyLogic> rig = Rig())
		rig->ToggleCapture(inToggle);
}

void JerseyManager::RefreshJerseyText()
{
	if (const Ref<JerseyLogic> rig = Rig())
		rig->Refresh();
}

void JerseyManager::UpdateJerseyName(const std::string& inName)
{
	State<Jersey>()._jerseyName = inName;
	if (const Ref<JerseyLogic> rig = Rig())
		rig->UpdateJerseyName(Coloured(inName));
}

void JerseyManager::UpdateJerseyNumber(const std::string& inNumber)
{
	State<Jersey>()._jerseyNumber = inNumber.empty() ? "00" : inNumber;
	if (const Ref<JerseyLogic> rig = Rig())
		rig->UpdateJerseyNumber(Coloured(jerseyNumber()));
}

void JerseyManager::SetJerseyColor(CustomJerseyColor inColor)
{
	State<Jersey>()._jerseyColor = inColor;
	if (const Ref<JerseyLogic> rig = Rig())
		rig->UpdateJerseyColor(inColor);
	UpdateJerseyName(jerseyName());
	UpdateJerseyNumber(jerseyNumber());
}

void JerseyManager::SetJerseyTextureWithData(Ref<Shirt> inJersey, const std::string& inName, const std::string& inNumber, CustomJerseyColor inColor, float inDelay)
{
	State<Jersey>() = {inName, inNumber, inColor};
	Instance().StartRoutine(Instance().DelayedJerseySet(inJersey, inDelay));
}

Routine JerseyManager::DelayedJerseySet(Ref<Shirt> inJersey, float inDelay)
{
	co_await Seconds{inDelay};
	if (!jerseyLogic)
		co_return;
	jerseyLogic->SetJerseyTextureWithData(inJersey, jerseyName(), jerseyNumber());
	SetJerseyColor(jerseyColor());
}

void JerseyManager::SaveToDatabase()
{
	PlayerIOManager::UserData().SetJersyInfo(jerseyName(), jerseyNumber(), jerseyColor(), {});
	GSUserData::SavePlayerData({{JERSEY_NAME_KEY, jerseyName()}, {JERSEY_NUMBER_KEY, jerseyNumber()}, {JERSEY_COLOR_KEY, static_cast<int>(jerseyColor())}});
}

bool JerseyManager::IsDefaultJerseyName()							{ return jerseyName() == GameDataConfig::GetString("DefaultPlayerName", "PLAYER"); }
