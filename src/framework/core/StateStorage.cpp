#include "framework/core/StateStorage.h"

#include "framework/log/TDDebug.h"
#include "platform/data/Preferences.h"

std::string	StateStorage::GetData(const std::string& inKey)			{ return Preferences::Text(inKey); }
void		StateStorage::SaveData()								{ Preferences::Save(); }
void		StateStorage::CommitData()								{ Preferences::Save(); }

void StateStorage::ClearData(const std::string& inKey)
{
	Preferences::Delete(inKey);
	Preferences::Save();
}

void StateStorage::SaveText(const std::string& inKey, const std::string& inXml, bool inSave)
{
	TDDebug::Log("SaveData: Key : " + inKey + " ==> " + inXml);
	Preferences::SetText(inKey, inXml);
	if (inSave)
		Preferences::Save();
}

void StateStorage::DropDamaged(const std::string& inKey, const std::string& inReason)
{
	TDDebug::LogError("Failed to deserialize key : " + inKey + "\n" + inReason + " \n " + GetData(inKey));
	Preferences::Delete(inKey);
}
