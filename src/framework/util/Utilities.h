#pragma once

#include "framework/core/ObjectUtilities.h"
#include "framework/util/Scrambler.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/data/Hashes.h"
#include "platform/data/Json.h"
#include "platform/data/Xml.h"

class Texture;
enum class TextureFormat;

/// Small operations that every room uses. Those on scene objects stand in `ObjectUtilities.h`.
namespace Utilities
{
	// Digests and ids
	std::string	HashText(const std::string& inText);				// salted, Base64
	std::string	MD5Hash(std::string_view inText);					// of its ASCII characters, others count as "?"
	std::string	MD5Hash(const Bytes& inBytes);						// 32 digits, upper case
	std::string	GetUniqueID();										// the device's; kept from now on
	std::string	GetUUID();											// the same, but empty until `GetUniqueID` was asked once
	std::string	GetUniqueKey(bool inUseCached = true);				// 7 random characters; the cached ones last for this run
	std::string	GetGuestName(bool inUseCached = true);				// "Guest-k3v9x0a"
	bool		IsGuestAccountCreated();
	bool		IsGuestUser(std::string_view inId);					// real players' ids are numbers

	// Languages
	std::string	GetDeviceLanguageCode();							// "en"
	std::string	GetDeviceLanguageName();							// "English"
	std::string	GetLanguageCodeFor(std::string_view inLanguage);	// of a display name, "FRANÇAIS" or "French"
	std::string	GetLanguageCode();									// of the language on show

	// Numbers as texts
	std::string	FormatBytes(int64_t inBytes);						// "999 bytes", "1.0 KB"
	std::string	FormatNumber(int64_t inNumber);						// without its sign: "2,500", "2.5M"
	std::string	GetNumInUSFormat(int inNumber);						// "9,999", "12.5 K", "1 M"
	double		ParseMarketPrice(std::string_view inText);			// "€1.234,50" is 1234.5; throws when it is no price
	int			ExtractNumber(const std::string& inText);			// the first one; 0 with a log line when there is none

	// Texts
	bool		HasNonEnglishChar(std::string_view inText);			// a letter without case, as in Chinese, Arabic or Thai
	std::string	GetFirstName(std::string_view inName);				// up to the first blank
	inline std::string GetEscapeURL(std::string_view inText)		{ return Hashes::EscapeUrl(inText); }
	inline bool	Equals(std::string_view a, std::string_view b)		{ return EqualsIgnoringCase(a, b); }
	inline bool	Equals(const Bytes& a, const Bytes& b)				{ return a == b; }
	std::string	TryReadValue(const Value::Map& inData, const std::string& inKey);		// empty when there is none
	inline std::string Jsonify(std::string inText)					{ return Json::Write(std::vector{std::move(inText)}); }

	// They throw when a piece is no number, or when a vector has fewer than three.
	std::vector<int>	ConvertStringToIntArray(std::string_view inText, char inSeparator = ',');
	std::vector<float>	ConvertStringToFloatArray(std::string_view inText, char inSeparator = ',');
	Vec3				GetVectorFromString(std::string_view inText);

	// Chance
	void		ShuffleList(auto& ioList)							{ Random::Shuffle(ioList); }
	void		ShuffleArray(auto& ioArray)							{ ShuffleList(ioArray); }
	int			GetRandomIndex(const std::vector<int>& inWeights);	// as likely as its weight; 0 when all are 0

	// Preferences
	void		SetPrefBool(std::string_view inKey, bool inState);
	bool		GetPrefBool(std::string_view inKey, bool inDefault = false);
	void		SetFirstLaunchDate();
	std::optional<Date> GetFirstLaunchDate();
	bool		HasChanged(const std::string& inKey, const std::string& inData);		// since the last call with this key
	int64_t		GetCurrentLocalEpoch();								// Unix seconds

	// Records as XML. The declaration of the first names "utf-16", of the second "utf-8".
	template <class T> std::string Serialize(const T& inRecord)				{ return Xml::Write(inRecord, "utf-16"); }
	template <class T> std::string SerializeToXMLWithUTF8(const T& inRecord)	{ return Xml::Write(inRecord, "utf-8"); }

	/// None, with an error line, when it can't be read.
	template <class T> std::optional<T> Deserialize(const std::string& inXml);

	/// The same for data that came from a cache: what can't be read is also dropped from the cache map and the preferences,
	/// so that the next start loads it afresh. May pass the failure on.
	template <class T> std::optional<T> DeserializeFromXml(const std::string& inXml, const std::string& inKey, bool inRethrow = false);

	template <class T> Bytes ConvertObjectToByteArray(const T& inRecord)	{ const std::string text = Json::Write(inRecord); return {text.begin(), text.end()}; }

	// Textures and sounds
	int64_t		GetTextureMemoryInt(const Texture* inTexture);		// bytes; -1 without a texture
	std::string	GetTextureMemory(const Texture* inTexture);			// an estimate by its format, "1.5 MB", or "NA"
	float		GetBpp(TextureFormat inFormat);						// what the estimate counts for each pixel
	enum class AudioType { UNKNOWN = 0, MPEG = 13, OGGVORBIS = 14, WAV = 20 };
	AudioType	GetAudioType(std::string_view inFileName);

	int			GetQualityIndexByName(std::string_view inName);		// of the levels of `Quality`; -1 when there is none
	constexpr bool IsIphone4()										{ return false; }
	enum class BuildRegion { Global, Brazil, China };
	constexpr BuildRegion GetBuildRegion()							{ return BuildRegion::Global; }

	/// `GetMemberName<&Offer::_id>()` is "_id".
	template <auto Member> constexpr std::string_view GetMemberName()
	{
		constexpr std::string_view text = __PRETTY_FUNCTION__;
		constexpr size_t end = text.rfind(']'), start = text.rfind(':', end) + 1;
		return text.substr(start, end - start);
	}

	// What the templates above do when a text can't be read.
	void		ReportUnreadable(const std::string& inXml, const std::exception& inError);
	void		ForgetUnreadable(const std::string& inXml, const std::string& inKey, const std::exception& inError);
}

template <class T>
std::optional<T> Utilities::Deserialize(const std::string& inXml)
{
	try
	{
		return Xml::Read<T>(inXml);
	}
	catch (const std::exception& error)
	{
		ReportUnreadable(inXml, error);
		return {};
	}
}

template <class T>
std::optional<T> Utilities::DeserializeFromXml(const std::string& inXml, const std::string& inKey, bool inRethrow)
{
	try
	{
		return Xml::Read<T>(inXml);
	}
	catch (const std::exception& error)
	{
		ForgetUnreadable(inXml, inKey, error);
		if (inRethrow)
			throw;
		return {};
	}
}
