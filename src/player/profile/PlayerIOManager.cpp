#include "player/profile/PlayerIOManager.h"

#include "framework/core/TarrowFSM.h"
#include "framework/device/GameDataConfig.h"
#include "platform/core/Text.h"
#include "player/energy/EnergyManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/MatchInfo.h"
#include "player/profile/UserData.h"

REGISTER(PlayerIOManager)

/// A text of the player's public data, else what his profile keeps of the jersey, which may be an empty name.
static std::optional<std::string> JerseyText(const std::string& inKey, const char* inOwnKey)
{
	const auto& stored = UserData::mPlayer().publicData;
	if (const auto found = stored.find(inKey); found != stored.end() && !found->second.AsText().empty())
		return found->second.AsText();
	const Value own = PlayerIOManager::UserData().GetJersyDataByKey(inOwnKey);
	return own.pKind() == ValueKind::None ? std::nullopt : std::optional(own.AsText());
}

std::string PlayerIODatabase::GetJersyName() const
{
	const auto name = JerseyText("Jersey_Name_Key", UserData::JERSY_NAME);
	return name ? *name : GameDataConfig::GetString("DefaultPlayerName", "PLAYER");
}

std::string PlayerIODatabase::GetJersyNumber() const
{
	return JerseyText("Jersey_Number_Key", UserData::JERSY_NUMBER).value_or("7");
}

CustomJerseyColor PlayerIODatabase::GetJersyColor() const
{
	const std::string color = JerseyText("Jersey_Color_Key", UserData::JERSY_COLOR).value_or("");
	if (const auto number = ParseWhole(color))						// the profile's way
		return static_cast<CustomJerseyColor>(std::clamp<int64_t>(*number, 0, static_cast<int64_t>(CustomJerseyColor::RAINBOW)));
	const auto known = EnumValue<CustomJerseyColor>(color);
	if (!known && !color.empty())
		Log::Error("\"" + color + "\" is no colour of a jersey");
	return known.value_or(CustomJerseyColor::BLACK);
}

std::vector<MatchInfo> PlayerIODatabase::GetStageData() const
{
	return PlayerIOManager::UserData().pCareerProgress();
}

void PlayerIOManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
}

::UserData& PlayerIOManager::UserData()
{
	::UserData* profile = ::UserData::pInstance();
	if (!profile)
	{
		::UserData::Initialize();
		profile = ::UserData::pInstance();
	}
	return *profile;
}

PlayerIODatabase* PlayerIOManager::Database()
{
	std::optional<PlayerIODatabase>& database = Instance()._playerIODatabase;
	return database ? &*database : nullptr;
}

EnergyManager*		PlayerIOManager::Energy()						{ return EnergyManager::GetInstance(); }
Ref<TarrowFSM>		PlayerIOManager::fsm()							{ return TarrowFSM::pInstance(); }
