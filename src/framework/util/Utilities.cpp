#include "framework/util/Utilities.h"

#include "framework/assets/ProductSettings.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Dates.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/data/Preferences.h"
#include "platform/device/Device.h"
#include "platform/render/Quality.h"

// Digests, ids, chance and what is kept in the preferences.

namespace
{
	struct GuestKey
	{
		std::string mUniqueCode;									// for this run
	};

	constexpr const char* cUniqueId = "UNIQUE_ID";
	constexpr const char* cFirstLaunchDate = "FIRST_LAUNCH_DATE";
}

std::string Utilities::HashText(const std::string& inText)
{
	const auto settings = ProductSettings::pInstance();
	return Hashes::Base64(Hashes::Sha1(inText + (settings ? settings->_HashSalt : "")));
}

std::string Utilities::MD5Hash(std::string_view inText)
{
	std::string ascii;
	for (const char16_t unit : ToUtf16(inText))
		ascii += unit < 128 ? static_cast<char>(unit) : '?';
	return Hashes::HexUpper(Hashes::Md5(ascii));
}

std::string Utilities::MD5Hash(const Bytes& inBytes)
{
	return Hashes::HexUpper(Hashes::Md5(inBytes));
}

std::string Utilities::GetUniqueID()
{
	const std::string id = Device::Get().pId();
	if (!Preferences::Has(cUniqueId))
		Preferences::SetText(cUniqueId, id);
	return id;
}

std::string Utilities::GetUUID()
{
	return Preferences::Has(cUniqueId) ? GetUniqueID() : std::string();
}

std::string Utilities::GetUniqueKey(bool inUseCached)
{
	constexpr std::string_view alphabet = "abcdefghijklmnopqrstuvwxyz1234567890";
	std::string& cached = State<GuestKey>().mUniqueCode;
	if (inUseCached && !cached.empty())
		return cached;

	std::string key;
	for (const uint8_t byte : Hashes::RandomBytes(7))
		key += alphabet[byte % alphabet.size()];
	if (inUseCached)
		cached = key;
	return key;
}

std::string Utilities::GetGuestName(bool inUseCached)			{ return "Guest-" + GetUniqueKey(inUseCached); }
bool		Utilities::IsGuestAccountCreated()					{ return Preferences::Has("GuestAccCrtd"); }
bool		Utilities::IsGuestUser(std::string_view inId)		{ return !ParseNumber(inId); }

int Utilities::GetRandomIndex(const std::vector<int>& inWeights)
{
	int sum = 0;
	for (const int weight : inWeights)
		sum += weight;
	int rest = Random::Whole(0, sum);
	for (size_t i = 0; i < inWeights.size(); ++i)
		if ((rest -= inWeights[i]) < 0)
			return static_cast<int>(i);
	return 0;
}

void Utilities::SetPrefBool(std::string_view inKey, bool inState)
{
	Preferences::SetWhole(inKey, inState);
}

bool Utilities::GetPrefBool(std::string_view inKey, bool inDefault)
{
	return Preferences::Has(inKey) ? Preferences::Whole(inKey) == 1 : inDefault;
}

void Utilities::SetFirstLaunchDate()
{
	Preferences::SetText(cFirstLaunchDate, Dates::Text(Clock::pUtc()));
}

std::optional<Date> Utilities::GetFirstLaunchDate()
{
	return Preferences::Has(cFirstLaunchDate) ? std::optional(Dates::Parse(Preferences::Text(cFirstLaunchDate))) : std::nullopt;
}

bool Utilities::HasChanged(const std::string& inKey, const std::string& inData)
{
	const std::string digest = MD5Hash(inData);
	if (Preferences::Has(inKey))
	{
		const std::string stored = Preferences::Text(inKey);
		TDDebug::Log("CanSave : " + stored + ", " + digest + ", Updated?? True");
		if (stored == digest)
			return false;
	}
	Preferences::SetText(inKey, digest);
	return true;
}

int64_t Utilities::GetCurrentLocalEpoch()
{
	return Clock::pUtc().UnixSeconds();
}

int Utilities::GetQualityIndexByName(std::string_view inName)
{
	const auto& names = Quality::pNames();
	for (size_t i = 0; i < names.size(); ++i)
		if (Equals(names[i], inName))
			return static_cast<int>(i);
	return -1;
}

void Utilities::ReportUnreadable(const std::string& inXml, const std::exception& inError)
{
	TDDebug::LogError(std::string("Deserialize error = ") + inError.what() + " \n " + inXml);
}

void Utilities::ForgetUnreadable(const std::string& inXml, const std::string& inKey, const std::exception& inError)
{
	TDDebug::LogException("Failed to Deserilaize : " + inKey + "\nMessage : " + inError.what() + " \n Data : " + inXml);
	if (inKey.empty())
		return;
	ResourceManager::RemoveFromCache(inKey);
	Preferences::Delete(inKey);
}
