#include "player/profile/PWFStats.h"

#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "player/profile/UserData.h"

static constexpr const char* cKey = "Stats-";

PWFStats::PWFStats(const std::string& inData)
{
	for (const std::string& part : Split(inData, ","))
	{
		const std::vector<std::string> pieces = Split(part, ":");
		const int count = pieces.size() < 2 ? 0 : static_cast<int>(Value(pieces[1]).AsWhole());
		if (pieces[0] == "W")
			Wins = count;
		else if (pieces[0] == "L")
			Losses = count;
		else if (pieces[0] == "D")
			Draws = count;
	}
}

PWFStats PWFStats::Load(const std::string& inUuid)
{
	try
	{
		return PWFStats(UserData::GetString(cKey + inUuid, ""));
	}
	catch (const std::exception& error)
	{
		TDDebug::LogException(std::string("PWFStats:Load : ") + error.what());
		return {};
	}
}

void PWFStats::Save(const std::string& inUuid) const
{
	UserData::AddData(cKey + inUuid, ToString());
}

std::string PWFStats::ToString() const
{
	return Format("W:{0},L:{1},D:{2}", Wins, Losses, Draws);
}
