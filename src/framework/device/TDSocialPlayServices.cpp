#include "framework/device/TDSocialPlayServices.h"

#include "framework/assets/ProductSettings.h"

static std::string Setting(std::string ProductSettings::* inName)
{
	const Ref<ProductSettings> product = ProductSettings::pInstance();
	return product ? (*product).*inName : std::string();
}

std::string PLSocialPlayServicesConst::TotalCashEarnedLeagueGP()	{ return Setting(&ProductSettings::_TotalCashLeaderboard); }
std::string PLSocialPlayServicesConst::TotalMedalsEanedLeagueGP()	{ return Setting(&ProductSettings::_TotalMedalsLeaderboard); }
