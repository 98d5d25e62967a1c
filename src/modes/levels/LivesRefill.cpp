#include "modes/levels/LivesRefill.h"

#include "app/configuration/CommonData.h"
#include "app/configuration/ServerTime.h"
#include "economy/energy/EnergyRefill.h"
#include "modes/levels/SwazzleManager.h"
#include "platform/device/RemoteSettings.h"

namespace
{
	constexpr const char* cLastCredited = "LastLifeCredited";		// Unix seconds

	SwazzleUserData& Profile()										{ return SwazzleManager::Instance().userData; }
	int Max()														{ return RemoteSettings::Get(SwazzleManager::REMOTE_REVIVE_KEY, 3); }
	int SecondsPerLife()											{ return CommonData::GetInt("energyCooldownTime", 900); }
}

bool LivesRefill::Spend()
{
	Update();
	if (Profile().Lives <= 0)
		return false;
	if (Profile().Lives >= Max())
		Profile().SetMiscUserData(cLastCredited, ServerTime::pEpochTime());		// the first one takes its whole time
	Profile().AddLives(-1);
	Profile().Save();
	return true;
}

int64_t LivesRefill::Update()
{
	const int64_t now = ServerTime::pEpochTime();
	const EnergyRefill before{Profile().Lives, Profile().GetMiscUserData(cLastCredited).AsWhole()};
	const EnergyRefill after = before.At(now, Max(), SecondsPerLife());
	if (after.mLastCredited != before.mLastCredited)
	{
		Profile().SetMiscUserData(cLastCredited, after.mLastCredited);
		Profile().AddLives(after.mBalance - before.mBalance);
		Profile().Save();
	}
	return after.mBalance >= Max() ? 0 : after.mLastCredited + SecondsPerLife() - now;
}
