#pragma once

#include "framework/core/Singleton.h"
#include "player/configuration/records/CustomJerseyColor.h"

class EnergyManager;
class TarrowFSM;
class UserData;
struct MatchInfo;

/// Questions about what is stored of the player.
class PlayerIODatabase
{
public:
	// The jersey, from the player's public data.
	std::string				GetJersyName() const;					// or the configured default
	std::string				GetJersyNumber() const;					// "7" by default
	CustomJerseyColor		GetJersyColor() const;					// black by default

	std::vector<MatchInfo>	GetStageData() const;					// of the career
};

/// Where screens and rules reach the player's data.
class PlayerIOManager : public Singleton<PlayerIOManager>
{
public:
	static ::UserData&			UserData();							// made when there is none
	static PlayerIODatabase*	Database();							// none before `SetDatabase`
	static EnergyManager*		Energy();							// or none
	static Ref<TarrowFSM>		fsm();

	static void					SetDatabase()						{ Instance().SetNewDatabase(); }
	void						SetNewDatabase()					{ _playerIODatabase.emplace(); }

	DESCRIBE(PlayerIOManager, BASE(BaseBehaviour))

protected:
	void Created() override;

private:
	std::optional<PlayerIODatabase> _playerIODatabase;
};
