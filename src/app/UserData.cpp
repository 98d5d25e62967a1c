#include "app/UserData.h"

#include "match/MatchData.h"
#include "platform/core/Service.h"

namespace
{
	struct Profile
	{
		LocalPlayerData mPlayer;
		std::vector<MatchInfo> mCareerProgress;
		OrderedMap<std::string, Value> mCustomData;
	};
}

LocalPlayerData&				UserData::mPlayer()					{ return State<Profile>().mPlayer; }
std::vector<MatchInfo>&			UserData::pCareerProgress()			{ return State<Profile>().mCareerProgress; }
OrderedMap<std::string, Value>&	UserData::CustomData()				{ return State<Profile>().mCustomData; }

std::string UserData::GetString(const std::string& inKey, const std::string& inDefault)
{
	const auto found = CustomData().find(inKey);
	return found == CustomData().end() ? inDefault : found->second.GetText();
}

namespace
{
	struct FreeValues
	{
		OrderedMap<std::string, int> mWhole;
	};
}

int UserData::GetInt(const std::string& inKey, int inDefault)
{
	const auto& values = State<FreeValues>().mWhole;
	const auto found = values.find(inKey);
	return found == values.end() ? inDefault : found->second;
}

void UserData::SetInt(const std::string& inKey, int inValue)
{
	State<FreeValues>().mWhole[inKey] = inValue;
}
