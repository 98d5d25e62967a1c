#include "player/profile/PaidAhead.h"

#include "platform/data/Json.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"

static constexpr const char* cNoted = "PaidAhead";					// in the profile

void PaidAhead::Note() const										{ UserData::AddData(cNoted, Json::Write(*this)); }

void PaidAhead::Spend()
{
	if (UserData::HasKey(cNoted))
		UserData::RemoveKey(cNoted);
}

void PaidAhead::GiveBack()
{
	if (!UserData::HasKey(cNoted))
		return;
	const PaidAhead paid = Json::Read<PaidAhead>(UserData::GetString(cNoted, "")).value_or(PaidAhead());
	Spend();
	for (const auto& [type, amount] : {std::pair{CurrencyType::SoftCurrency, paid.cash}, {CurrencyType::HardCurrency, paid.gems}, {CurrencyType::Energy, paid.energy}})
		PlayerIOManager::UserData().AddCurrency(type, amount);
	SwazzleManager::Instance().userData.AddLives(paid.lives);
}
