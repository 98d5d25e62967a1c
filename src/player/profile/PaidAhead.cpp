#include "player/profile/PaidAhead.h"

#include "platform/data/Json.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"

static constexpr const char* cNoted = "PaidAhead";					// in the profile

static PaidAhead Noted()											{ return Json::Read<PaidAhead>(UserData::GetData(cNoted, {}).AsText("{}")).value_or(PaidAhead()); }

void PaidAhead::Note() const
{
	const PaidAhead before = Noted();								// there may be another price that no kick has come for
	UserData::AddData(cNoted, Json::Write(PaidAhead{before.cash + cash, before.gems + gems, before.energy + energy, before.lives + lives}));
}

void PaidAhead::Spend()
{
	if (UserData::HasKey(cNoted))
		UserData::RemoveKey(cNoted);
}

void PaidAhead::GiveBack()
{
	if (!UserData::HasKey(cNoted))
		return;
	const PaidAhead paid = Noted();
	Spend();
	for (const auto& [type, amount] : {std::pair{CurrencyType::SoftCurrency, paid.cash}, {CurrencyType::HardCurrency, paid.gems}, {CurrencyType::Energy, paid.energy}})
		PlayerIOManager::UserData().AddCurrency(type, amount);
	SwazzleManager::Instance().userData.AddLives(paid.lives);
}
