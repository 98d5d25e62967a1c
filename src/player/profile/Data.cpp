#include "player/profile/Data.h"

#include "framework/core/StateStorage.h"
#include "framework/log/TDDebug.h"

REGISTER(Data)
REGISTER(PlayerPrefsHelper)

static constexpr const char* cKey = DefaultData::PERSISTENT_DATA_PLAYERPREFS_KEY;

void Data::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
	Init();
	Preferences::Keep(cKey, [] { return HasInstance() ? std::optional(Xml::Write(Persistent())) : std::nullopt; });
}

void		Data::Init()											{ _persistent = StateStorage::LoadData<PersistentData>(cKey); }
std::string	Data::GetPersistantData()								{ return StateStorage::GetData(cKey); }

void Data::Clear()
{
	Persistent() = {};
}

void PlayerPrefsHelper::Created()
{
	TDDebug::LogException("The script PlayerPrefsHelper is supposed to be used in IDE only.");
}
