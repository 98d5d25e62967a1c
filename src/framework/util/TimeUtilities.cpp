#include "framework/util/TimeUtilities.h"

#include "platform/core/Text.h"
#include "platform/core/Time.h"

#include <stdexcept>

static TimeSpan Span(int64_t inSeconds)
{
	return {inSeconds * Date::cTicksPerSecond};
}

std::string TimeUtilities::GetTimerString(int64_t inSeconds)
{
	const TimeSpan t = Span(inSeconds);
	if (t.Days() > 0)
		return Format("{0:D1}d {1:D1}h {2:D1}m", t.Days(), t.Hours(), t.Minutes());
	if (t.Hours() > 0)
		return Format("{0:D2}h:{1:D2}m:{2:D2}s", t.Hours(), t.Minutes(), t.Seconds());
	return t.Minutes() > 0 ? Format("{0:D2}m:{1:D2}s", t.Minutes(), t.Seconds()) : Format("{0:D2}s", t.Seconds());
}

std::string TimeUtilities::GetTimerString(TimeSpan t)
{
	if (t.Days() == 0 && t.Hours() > 0)
		return Format("{0:D2}h {1:D2}m", t.Hours(), t.Minutes());
	return GetTimerString(t.WholeSeconds());
}

std::string TimeUtilities::GetTimerString(int inSeconds)
{
	const TimeSpan t = Span(inSeconds);
	return Format("{0:D2}:{1:D2}:{2:D2}", t.Hours(), t.Minutes(), t.Seconds());
}

std::string TimeUtilities::GetTimerStringShort(int64_t inSeconds)
{
	const TimeSpan t = Span(inSeconds);
	if (t.Days() > 0)
		return Format("{0:D1}d {1:D1}h", t.Days(), t.Hours());
	return t.Hours() > 0 ? Format("{0:D1}h {1:D2}m", t.Hours(), t.Minutes()) : GetTimerString(inSeconds);
}

std::string TimeUtilities::GetTimerStringShortSingle(int64_t inSeconds)
{
	const TimeSpan t = Span(inSeconds);
	for (const auto& [number, unit] : {std::pair{t.Days(), 'd'}, {t.Hours(), 'h'}, {t.Minutes(), 'm'}})
		if (number != 0)
			return std::to_string(number) + unit;
	return std::to_string(t.Seconds()) + 's';
}

std::string TimeUtilities::GetTimerStringShortNoAbbreviations(int64_t inSeconds)
{
	const TimeSpan t = Span(inSeconds);
	if (t.Days() > 0)
		return Format("{0:D1} {1:D1}", t.Days(), t.Hours());
	return t.Hours() > 0 ? Format("{0:D2} {1:D2}", t.Hours(), t.Minutes()) : Format("{0:D2}:{1:D2}", t.Minutes(), t.Seconds());
}

std::string TimeUtilities::GetTimeStringFromSeconds(int64_t inSeconds)
{
	const TimeSpan t = Span(inSeconds);
	if (t.Days() > 0)
		return Format("{0:D2}:{1:D2}:{2:D1}", t.Days(), t.Hours(), t.Minutes());
	if (t.Hours() > 0)
		return Format("{0:D2}:{1:D2}:{2:D2}", t.Hours(), t.Minutes(), t.Seconds());
	return t.Minutes() > 0 ? Format("{0:D2}:{1:D2}", t.Minutes(), t.Seconds()) : Format("{0:D2}", t.Seconds());
}

int64_t TimeUtilities::GetEpochTime()
{
	return GetEpochTime(Clock::pUtc());
}

std::string DateTimeExtensions::GetShortestDayName(Date inDate)
{
	return GetDayName(inDate).substr(0, 2);
}

Date DateTimeExtensions::ToTime(std::string_view inText, std::string_view inPattern)
{
	if (const auto date = Dates::TryParse(inText, inPattern))
		return *date;
	throw std::invalid_argument("\"" + std::string(inText) + "\" has not the form \"" + std::string(inPattern) + "\"");
}

int DateTimeExtensions::GetAge(Date inDateOfBirth)
{
	const auto asNumber = [](Date inDate) { const CalendarDate d = CalendarDate::Of(inDate); return d.mYear * 10000 + d.mMonth * 100 + d.mDay; };
	return (asNumber(Clock::pLocal()) - asNumber(inDateOfBirth)) / 10000;
}

KVTime::KVTime(std::string_view inText, std::string_view inPattern)
{
	const std::string pattern = ToLower(inPattern);
	const auto read = [&](const char* inMark, uint8_t& outField, const char* inName) {
		const size_t at = pattern.find(inMark);
		if (at == std::string::npos || (&outField == &mSeconds && at >= inText.size()))
			return;
		const auto number = at + 2 <= inText.size() ? ParseWhole(inText.substr(at, 2)) : std::nullopt;
		if (!number || *number < 0)
			throw std::invalid_argument(Format("Could not parse {0} from {1} with format {2}", inName, inText, inPattern));
		outField = static_cast<uint8_t>(*number);
	};
	read("hh", mHours, "hours");
	read("mm", mMinutes, "minutes");
	read("ss", mSeconds, "seconds");
}

void KVTime::Set(uint8_t& outField, uint8_t inValue, int inBelow, const char* inName)
{
	if (inValue >= inBelow)
		throw std::invalid_argument(Format("Inavlid {0} passed: {1}", inName, inValue));
	outField = inValue;
}

std::string KVTime::ToString() const		{ return Format("{0:00}:{1:00}:{2:00}", mHours, mMinutes, mSeconds); }
std::string KVTime::ToStringTemp() const	{ return Format("{0:00}:{1:00}", mHours, mMinutes); }

std::string KVTime::ToString12HourFormat() const
{
	return Format("{0:00}:{1:00} {2}", mHours > 12 ? mHours - 12 : mHours, mMinutes, mHours < 12 ? "AM" : "PM");
}

Date KVTime::ToDateTime() const
{
	return ToDateTime(Clock::pLocal());
}

Date KVTime::ToDateTime(Date inDay) const
{
	const CalendarDate day = CalendarDate::Of(inDay);
	return Dates::Make(day.mYear, day.mMonth, day.mDay, mHours, mMinutes);
}
