#pragma once

#include "platform/core/Dates.h"

/// Texts of times that run down, and Unix seconds. All take whole seconds.
namespace TimeUtilities
{
	std::string	GetTimerString(int64_t inSeconds);					// "1d 2h 3m", "02h:03m:04s", "03m:04s", "04s"
	std::string	GetTimerString(TimeSpan inSpan);					// "1d 2h 3m", "02h 03m", "03m:04s", "04s"
	std::string	GetTimerString(int inSeconds);						// "02:03:04", without days
	inline std::string GetLargeTimerString(int64_t inSeconds)		{ return GetTimerString(inSeconds); }
	std::string	GetTimerStringShort(int64_t inSeconds);				// "1d 2h", "2h 03m", "03m:04s", "04s"
	std::string	GetTimerStringShortSingle(int64_t inSeconds);		// "1d", "2h", "3m", "4s"
	std::string	GetTimerStringShortNoAbbreviations(int64_t inSeconds);		// "1 2", "02 03", "03:04"
	std::string	GetTimeStringFromSeconds(int64_t inSeconds);		// "01:02:3", "02:03:04", "03:04", "04"

	inline Date		GetEpoch2DateTime(int64_t inEpoch)				{ return Date::FromUnixSeconds(inEpoch); }
	inline std::string GetEpoch2String(int64_t inEpoch)				{ return Dates::Text(GetEpoch2DateTime(inEpoch), "M/d/yyyy"); }
	inline TimeSpan	GetEpoch2TimeSpan(int64_t inEpoch)				{ return {inEpoch * Date::cTicksPerSecond}; }
	int64_t			GetEpochTime();									// now
	inline int64_t	GetEpochTime(Date inDate)						{ return TimeSpan::Between(Date::FromUnixSeconds(0), inDate).WholeSeconds(); }
}

/// Texts of dates, in English.
namespace DateTimeExtensions
{
	inline std::string GetDayName(Date inDate)						{ return Dates::Text(inDate, "dddd"); }
	std::string	GetShortestDayName(Date inDate);					// "Mo"
	inline std::string GetAbbreviatedDayName(Date inDate)			{ return Dates::Text(inDate, "ddd"); }
	inline std::string GetMonthName(Date inDate)					{ return Dates::Text(inDate, "MMMM"); }
	inline std::string GetAbbreviatedMonthName(Date inDate)			{ return Dates::Text(inDate, "MMM"); }

	inline std::string Format(Date inDate)							{ return Dates::Text(inDate, "ddd, MMM, d"); }
	inline std::string FormatWithTime(Date inDate)					{ return Dates::Text(inDate, "ddd, MMM d H:m"); }
	inline std::string FormatWithDate(Date inDate)					{ return Dates::Text(inDate, "d, MMM yyyy"); }
	inline std::string FormatWithDateAndYear(Date inDate)			{ return Dates::Text(inDate, "ddd, MMM d, yyyy"); }
	inline std::string FormatWithDateYearAndTime(Date inDate)		{ return Dates::Text(inDate, "ddd, MMM d, yyyy, hh:mm tt"); }

	Date		ToTime(std::string_view inText, std::string_view inPattern);		// throws when the text has another form
	int			GetAge(Date inDateOfBirth);							// whole years
}

/// A time of day.
class KVTime
{
public:
	KVTime() = default;
	KVTime(uint8_t inHours, uint8_t inMinutes, uint8_t inSeconds) : mHours(inHours), mMinutes(inMinutes), mSeconds(inSeconds) { }
	KVTime(std::string_view inText, std::string_view inPattern);	// where "hh", "mm" and "ss" stand; throws when there is no number

	// Setting one that no clock shows throws.
	uint8_t		Hours() const										{ return mHours; }
	void		Hours(uint8_t inHours)								{ Set(mHours, inHours, 24, "hours"); }
	uint8_t		Minutes() const										{ return mMinutes; }
	void		Minutes(uint8_t inMinutes)							{ Set(mMinutes, inMinutes, 60, "minutes"); }
	uint8_t		Seconds() const										{ return mSeconds; }
	void		Seconds(uint8_t inSeconds)							{ Set(mSeconds, inSeconds, 60, "seconds"); }

	std::string	ToString() const;									// "13:05:09"
	std::string	ToStringTemp() const;								// "13:05"
	std::string	ToString12HourFormat() const;						// "01:05 PM"
	Date		ToDateTime() const;									// today, local
	Date		ToDateTime(Date inDay) const;						// without its seconds

private:
	static void Set(uint8_t& outField, uint8_t inValue, int inBelow, const char* inName);

	uint8_t mHours = 0, mMinutes = 0, mSeconds = 0;
};
