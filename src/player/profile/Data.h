#pragma once

#include "framework/core/Singleton.h"
#include "player/profile/PersistentData.h"

/// Owns the stored settings and counters.
class Data : public Singleton<Data>
{
public:
	static PersistentData&	Persistent()							{ return Instance()._persistent; }
	static void				Clear();								// back to the defaults, at once
	static std::string		GetPersistantData();					// as stored: XML, or empty
	static bool				LowEndDevice()							{ return false; }
	void					Init();									// reads them anew

	DESCRIBE(Data, BASE(BaseBehaviour))

protected:
	void Created() override;

private:
	PersistentData _persistent;
};

namespace DefaultData
{
	inline constexpr const char* PERSISTENT_DATA_PLAYERPREFS_KEY = "GameData";
}

/// Warns when somebody has left it in a scene: it is for work in an editor only.
class PlayerPrefsHelper : public Component
{
public:
	bool _DeleteAll = false;
	std::vector<std::string> _Keys;

	DESCRIBE(PlayerPrefsHelper, _DeleteAll, _Keys)

protected:
	void Created() override;
};
