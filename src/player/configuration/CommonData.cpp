#include "player/configuration/CommonData.h"

#include "framework/device/TypedTexts.h"
#include "framework/log/TDDebug.h"
#include "player/configuration/GSConfiguration.h"

namespace
{
	const std::string* Find(const std::string& inKey)
	{
		const auto& table = GSConfiguration::mCatalog().common;
		if (!table)
			return nullptr;
		const auto found = table->find(inKey);
		return found == table->end() ? nullptr : &found->second.attribute;
	}

	void ReportMissing(const char* inInstead)
	{
		const char* reason = GSConfiguration::mCatalog().common ? "Error key not found in common.tsv, check the data set!" : "GSConfiguration isn't ready yet";
		TDDebug::LogError(std::string(reason) + ", returning " + inInstead);
	}

	template <class T>
	T Number(const std::string& inKey, std::optional<T> inDefault)
	{
		const std::string* text = Find(inKey);
		if (!text)
		{
			if (!inDefault)
				ReportMissing("0");
			return inDefault.value_or(T{});
		}
		const auto number = ReadAs<T>(*text);
		if (!number)
			TDDebug::LogError(Format("Error parsing value for key {0}, check the value set!, returning 0", inKey));
		return number.value_or(T{});
	}

	template <class T>
	std::vector<T> List(const std::string& inKey, const std::vector<T>& inDefault)
	{
		const std::string text = CommonData::GetString(inKey);
		return Find(inKey) ? ReadListAs<T>(text) : inDefault;
	}
}

int		CommonData::GetInt(const std::string& inKey, std::optional<int> inDefault)		{ return Number(inKey, inDefault); }
float	CommonData::GetFloat(const std::string& inKey, std::optional<float> inDefault)	{ return Number(inKey, inDefault); }

bool CommonData::GetBool(const std::string& inKey, bool inDefault)
{
	if (const std::string* text = Find(inKey))
		return ParseBool(*text).value_or(false);
	if (!inDefault)
		ReportMissing("false");
	return inDefault;
}

std::string CommonData::GetString(const std::string& inKey, const std::string& inDefault)
{
	if (const std::string* text = Find(inKey))
		return *text;
	if (inDefault.empty())
		TDDebug::LogError(GSConfiguration::mCatalog().common ? "Error key: " + inKey + "not found in common.tsv, check the data set!, returning empty"
															 : "GSConfiguration isn't ready yet, returning empty");
	return inDefault;
}

std::vector<std::string>	CommonData::GetStringArray(const std::string& inKey, const std::vector<std::string>& inDefault)	{ return List(inKey, inDefault); }
std::vector<int>			CommonData::GetIntArray(const std::string& inKey, const std::vector<int>& inDefault)			{ return List(inKey, inDefault); }
std::vector<float>			CommonData::GetFloatArray(const std::string& inKey, const std::vector<float>& inDefault)		{ return List(inKey, inDefault); }
std::vector<uint8_t>		CommonData::GetBoolArray(const std::string& inKey, const std::vector<uint8_t>& inDefault)		{ return List(inKey, inDefault); }
