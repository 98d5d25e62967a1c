#include "player/profile/PlayerUtilities.h"

#include "framework/assets/ProductSettings.h"
#include "framework/util/MobileUtilities.h"
#include "platform/device/Device.h"
#include "platform/ui/Localization.h"
#include "player/configuration/CommonData.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/UserData.h"

bool Utilities::IsLocalPlayerID(const std::string& inId)			{ return inId == UserData::GetPlayerID(); }

std::string Utilities::GetLanguage()
{
	const std::string code = GetDeviceLanguageCode();
	const auto& supported = GSConfiguration::mCatalog().supportedLanguages;
	const auto found = supported.find(code);
	const std::string language = found != supported.end() && !found->second.language.empty() ? found->second.language : Localization::pLanguage();
	Log::Info(std::string("System Language: ") + GetDeviceLanguageName() + ", Selected Localisation Language:  " + language + ", LangID: " + code);
	return language;
}

void Utilities::SendEmail()
{
	const auto settings = ProductSettings::pInstance();
	const std::string address = CommonData::GetString("SupportMailID", settings ? settings->_SupportMail : "");
	const std::string subject = CommonData::GetString("SupportMailSub", "Strikora Support");
	const SwazzleUserData& level = SwazzleManager::Instance().userData;
	const std::string body = Format("\nAdditional Info : \n\n{0}\nDevice : {1}\nOS : {2}\nVersion : {3}\nCash : {4}\nCompleted Level : {5}", std::string(37, '-'),
									PlatformUtilities::GetDeviceModel(), MobileUtilities::GetDeviceOSVersion(), ProductSettings::GetProductVersion(),
									level.mTotalCurrency, level.LevelCompleted);
	Device::Get().OpenAddress("mailto:" + address + "?subject=" + GetEscapeURL(subject) + "&body=" + GetEscapeURL(body));
}
