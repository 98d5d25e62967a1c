#include "framework/core/StateStorage.h"

#include "framework/log/TDDebug.h"
#include "platform/data/Preferences.h"

std::string	StateStorage::GetData(const std::string& inKey)			{ return Preferences::Text(inKey); }

void StateStorage::DropDamaged(const std::string& inKey, const std::string& inReason)
{
	TDDebug::LogError("Failed to deserialize key : " + inKey + "\n" + inReason + " \n " + GetData(inKey));
	Preferences::Delete(inKey);
}
