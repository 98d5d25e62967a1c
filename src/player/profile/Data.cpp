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
}

void		Data::Init()											{ _persistent = StateStorage::LoadData<PersistentData>(cKey); }
void		Data::Save()											{ StateStorage::SaveData(cKey, Persistent(), true); }
std::string	Data::GetPersistantData()								{ return StateStorage::GetData(cKey); }

void Data::Clear()
{
	Persistent() = {};
	StateStorage::ClearData(cKey);
	Save();
}

void PlayerPrefsHelper::Created()
{
	TDDebug::LogException("The script PlayerPrefsHelper is supposed to be used in IDE only.");
}
