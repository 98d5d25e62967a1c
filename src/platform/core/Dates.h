#pragma once

#include "platform/core/Value.h"

#include <optional>
#include <string>
#include <string_view>

enum class Weekday { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

/// A length of time and its fields. All fields of a negative one are negative.
struct TimeSpan
{
	int64_t mTicks = 0;												// of 100 ns

	static TimeSpan FromSeconds(double inSeconds)					{ return {static_cast<int64_t>(inSeconds * Date::cTicksPerSecond)}; }
	static TimeSpan Between(Date inFrom, Date inTo)					{ return {inTo.mTicks - inFrom.mTicks}; }

	int Days() const												{ return static_cast<int>(WholeSeconds() / 86400); }
	int Hours() const												{ return static_cast<int>(WholeSeconds() / 3600 % 24); }
	int Minutes() const												{ return static_cast<int>(WholeSeconds() / 60 % 60); }
	int Seconds() const												{ return static_cast<int>(WholeSeconds() % 60); }
	int Milliseconds() const										{ return static_cast<int>(mTicks / 10'000 % 1000); }

	int64_t WholeSeconds() const									{ return mTicks / Date::cTicksPerSecond; }
	double TotalSeconds() const										{ return static_cast<double>(mTicks) / Date::cTicksPerSecond; }
	double TotalHours() const										{ return TotalSeconds() / 3600.0; }
	double TotalDays() const										{ return TotalSeconds() / 86400.0; }

	auto operator<=>(const TimeSpan&) const = default;
};

/// A date as the calendar and the clock on the wall show it.
struct CalendarDate
{
	int mYear = 1, mMonth = 1, mDay = 1;							// 1 to 9999, 1 to 12, 1 to 31
	int mHour = 0, mMinute = 0, mSecond = 0;
	int mTicks = 0;													// of 100 ns, below a second

	static CalendarDate Of(Date inDate);
	std::optional<Date> ToDate() const;								// none when there is no such day or time
};

namespace Dates
{
	/// None of its parts may be out of range, or it is the earliest date.
	Date	Make(int inYear, int inMonth, int inDay, int inHour = 0, int inMinute = 0, int inSecond = 0);

	Date	StartOfDay(Date inDate);
	Weekday	DayOfWeek(Date inDate);
	int		DaysInMonth(int inYear, int inMonth);
	int		WholeDays(Date inFrom, Date inTo);						// full 24 hours, towards zero

	// Between UTC and the wall clock of this device, with the summer time of that date.
	Date	ToLocal(Date inUtc);
	Date	ToUtc(Date inLocal);

	/// English, by a pattern as "ddd, MMM d yyyy", "hh:mm tt"; without one "3/5/2020 2:07:09 PM".
	std::string Text(Date inDate, std::string_view inPattern = {});

	/// The fields of a span by "d", "hh\\:mm\\:ss", "fff"; without a pattern as `StoredText`.
	std::string Text(TimeSpan inSpan, std::string_view inPattern = {});

	/// How a field or value that is a date is stored, ISO 8601: "2020-03-05T14:07:09.25". Reads back to the same date. Texts of the
	/// profile hold the English form too, which ends at seconds.
	std::string StoredText(Date inDate);

	/// Reads both forms above, and ISO texts with a zone. What can't be read is the earliest date.
	Date	Parse(std::string_view inText);
	std::optional<Date> TryParse(std::string_view inText);
	std::optional<Date> TryParse(std::string_view inText, std::string_view inPattern);		// exactly this form

	// "1.02:03:04.5000000": days and fraction only where there are some.
	std::string StoredText(TimeSpan inSpan);
}
