#include "platform/core/Dates.h"

#include "platform/core/Text.h"

#include <chrono>
#include <ctime>

namespace
{
	constexpr int64_t cTicksPerDay = 86400 * Date::cTicksPerSecond;

	constexpr std::string_view cDays[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};
	constexpr std::string_view cMonths[] = {"January", "February", "March", "April", "May", "June",
											"July", "August", "September", "October", "November", "December"};

	constexpr std::string_view cLongPattern = "M/d/yyyy h:mm:ss tt";
	constexpr std::string_view cStoredPattern = "yyyy-MM-ddTHH:mm:ss.FFFFFFF";

	constexpr std::pair<char, std::string_view> cShortPatterns[] = {
		{'d', "M/d/yyyy"}, {'D', "dddd, MMMM d, yyyy"}, {'t', "h:mm tt"}, {'T', "h:mm:ss tt"}, {'G', cLongPattern}, {'s', "yyyy-MM-ddTHH:mm:ss"},
	};

	constexpr std::chrono::sys_days cFirstDay = std::chrono::year(1) / 1 / 1, cEnd = std::chrono::year(10000) / 1 / 1;

	constexpr std::chrono::year_month MonthOf(int inYear, int inMonth)		{ return std::chrono::year(inYear) / inMonth; }

	int Wrapped(int inHour)					{ return (inHour + 11) % 12 + 1; }			// as a clock with twelve hours shows it

	/// A pattern is a run of letters that stand for a field, or one character that stands for itself.
	struct PatternPart
	{
		char mLetter = 0;											// 0: only itself
		int mCount = 0;
		char mItself = 0;
	};

	std::vector<PatternPart> Parts(std::string_view inPattern, std::string_view inLetters)
	{
		if (inPattern.size() == 1)
			for (const auto& [letter, pattern] : cShortPatterns)
				if (letter == inPattern[0])
					return Parts(pattern, inLetters);
		std::vector<PatternPart> parts;
		for (size_t i = 0; i < inPattern.size(); ++i)
		{
			const char c = inPattern[i];
			if (c == '\\' && i + 1 < inPattern.size())
				parts.push_back({0, 0, inPattern[++i]});
			else if (c == '\'' && inPattern.find('\'', i + 1) != std::string_view::npos)
				while (inPattern[++i] != '\'')
					parts.push_back({0, 0, inPattern[i]});
			else if (inLetters.find(c) == std::string_view::npos)
				parts.push_back({0, 0, c});
			else if (!parts.empty() && parts.back().mLetter == c && inPattern[i - 1] == c)
				++parts.back().mCount;
			else
				parts.push_back({c, 1, c});
		}
		return parts;
	}

	std::string Padded(int inNumber, int inDigits)		{ return ToText(inNumber, "D" + std::to_string(std::min(inDigits, 9))); }

	std::string Fraction(int64_t inTicks, int inDigits)
	{
		return Padded(static_cast<int>(inTicks), 7).substr(0, static_cast<size_t>(std::min(inDigits, 7)));
	}

	constexpr std::string_view cDateLetters = "dMyhHmsfFt";

	void Write(std::string& ioText, const PatternPart& inPart, Date inDate, const CalendarDate& inCalendar)
	{
		const auto name = [&](std::string_view inName) { ioText += inPart.mCount == 3 ? inName.substr(0, 3) : inName; };
		switch (inPart.mLetter)
		{
			case 'd':
				if (inPart.mCount > 2)
					return name(cDays[static_cast<int>(Dates::DayOfWeek(inDate))]);
				ioText += Padded(inCalendar.mDay, inPart.mCount);
				return;
			case 'M':
				if (inPart.mCount > 2)
					return name(cMonths[inCalendar.mMonth - 1]);
				ioText += Padded(inCalendar.mMonth, inPart.mCount);
				return;
			case 'y':	ioText += Padded(inPart.mCount < 3 ? inCalendar.mYear % 100 : inCalendar.mYear, inPart.mCount); return;
			case 'h':	ioText += Padded(Wrapped(inCalendar.mHour), inPart.mCount); return;
			case 'H':	ioText += Padded(inCalendar.mHour, inPart.mCount); return;
			case 'm':	ioText += Padded(inCalendar.mMinute, inPart.mCount); return;
			case 's':	ioText += Padded(inCalendar.mSecond, inPart.mCount); return;
			case 'f':	ioText += Fraction(inCalendar.mTicks, inPart.mCount); return;
			case 'F':												// as short as it can be, with its point
				ioText += Fraction(inCalendar.mTicks, inPart.mCount);
				ioText.erase(ioText.find_last_not_of('0') + 1);
				if (ioText.ends_with('.'))
					ioText.pop_back();
				return;
			case 't':	ioText += std::string_view(inCalendar.mHour < 12 ? "AM" : "PM").substr(0, static_cast<size_t>(inPart.mCount)); return;
			default:	ioText += inPart.mItself;
		}
	}

	/// Reads a date by its pattern, front to back.
	class DateReader
	{
	public:
		explicit DateReader(std::string_view inText) : mText(inText)	{ }

		bool Read(const PatternPart& inPart, bool inFractionNext)
		{
			switch (inPart.mLetter)
			{
				case 'd':	return inPart.mCount > 2 ? Name(cDays, inPart.mCount).has_value() : Number(mDate.mDay, inPart.mCount, 2);
				case 'M':
					if (inPart.mCount < 3)
						return Number(mDate.mMonth, inPart.mCount, 2);
					if (const auto month = Name(cMonths, inPart.mCount))
						return mDate.mMonth = *month + 1, true;
					return false;
				case 'y':
					if (!Number(mDate.mYear, inPart.mCount, std::max(inPart.mCount, 2)))
						return false;
					mDate.mYear += inPart.mCount > 2 ? 0 : mDate.mYear < 50 ? 2000 : 1900;
					return true;
				case 'h':	return Number(mDate.mHour, inPart.mCount, 2) && mDate.mHour >= 1 && mDate.mHour <= 12;
				case 'H':	return Number(mDate.mHour, inPart.mCount, 2);
				case 'm':	return Number(mDate.mMinute, inPart.mCount, 2);
				case 's':	return Number(mDate.mSecond, inPart.mCount, 2);
				case 'f':	return ReadFraction(inPart.mCount, inPart.mCount);
				case 'F':	return ReadFraction(0, inPart.mCount);
				case 't':
				{
					const std::string_view half = mText.substr(0, static_cast<size_t>(inPart.mCount));
					const bool isMorning = EqualsIgnoringCase(half, std::string_view("AM").substr(0, half.size()));
					if (half.empty() || (!isMorning && !EqualsIgnoringCase(half, std::string_view("PM").substr(0, half.size()))))
						return false;
					mHalf = isMorning ? 0 : 12;
					mText.remove_prefix(half.size());
					return true;
				}
				default:
					if (inFractionNext && inPart.mItself == '.' && !mText.starts_with('.'))
						return true;
					if (!mText.starts_with(inPart.mItself))
						return false;
					mText.remove_prefix(1);
					return true;
			}
		}

		/// What follows the pattern: nothing, "Z" or a zone such as "+02:00".
		std::optional<Date> End()
		{
			int64_t ahead = 0;
			if (mText == "Z")
				mText = {};
			else if (mText.size() == 6 && (mText[0] == '+' || mText[0] == '-') && mText[3] == ':')
			{
				const auto hours = ParseWhole(mText.substr(1, 2)), minutes = ParseWhole(mText.substr(4, 2));
				if (!hours || !minutes)
					return std::nullopt;
				ahead = (*hours * 60 + *minutes) * (mText[0] == '-' ? -60 : 60);
				mText = {};
			}
			if (mHalf >= 0)
				mDate.mHour = mDate.mHour % 12 + mHalf;
			const auto date = mText.empty() ? mDate.ToDate() : std::nullopt;
			return date ? std::optional(Date{date->mTicks - ahead * Date::cTicksPerSecond}) : std::nullopt;
		}

	private:
		bool Number(int& outNumber, int inLeast, int inMost)
		{
			int digits = 0;
			for (outNumber = 0; digits < std::min(inMost, 9) && !mText.empty() && mText[0] >= '0' && mText[0] <= '9'; ++digits, mText.remove_prefix(1))
				outNumber = outNumber * 10 + (mText[0] - '0');
			return digits >= inLeast;
		}

		bool ReadFraction(int inLeast, int inMost)
		{
			const size_t before = mText.size();
			if (!Number(mDate.mTicks, inLeast, std::min(inMost, 7)))
				return false;
			for (size_t digits = before - mText.size(); digits < 7; ++digits)
				mDate.mTicks *= 10;
			return true;
		}

		template <size_t Count>
		std::optional<int> Name(const std::string_view (&inNames)[Count], int inLetters)
		{
			for (size_t i = 0; i < Count; ++i)
			{
				const std::string_view name = inLetters == 3 ? inNames[i].substr(0, 3) : inNames[i];
				if (mText.size() >= name.size() && EqualsIgnoringCase(mText.substr(0, name.size()), name))
				{
					mText.remove_prefix(name.size());
					return static_cast<int>(i);
				}
			}
			return std::nullopt;
		}

		std::string_view mText;
		CalendarDate mDate;
		int mHalf = -1;												// 12 in the afternoon; -1: the clock has 24 hours
	};

	int64_t SecondsAhead(Date inUtc)
	{
		const std::time_t time = inUtc.UnixSeconds();
		std::tm local{};
		localtime_r(&time, &local);
		return local.tm_gmtoff;
	}
}

CalendarDate CalendarDate::Of(Date inDate)
{
	const int64_t ticks = std::clamp<int64_t>(inDate.mTicks, 0, (cEnd - cFirstDay).count() * cTicksPerDay - 1);
	const std::chrono::year_month_day day = cFirstDay + std::chrono::days(ticks / cTicksPerDay);

	CalendarDate date;
	date.mYear = static_cast<int>(day.year());
	date.mMonth = static_cast<int>(static_cast<unsigned>(day.month()));
	date.mDay = static_cast<int>(static_cast<unsigned>(day.day()));

	const int64_t time = ticks % cTicksPerDay;
	const int64_t seconds = time / Date::cTicksPerSecond;
	date.mHour = static_cast<int>(seconds / 3600);
	date.mMinute = static_cast<int>(seconds / 60 % 60);
	date.mSecond = static_cast<int>(seconds % 60);
	date.mTicks = static_cast<int>(time % Date::cTicksPerSecond);
	return date;
}

std::optional<Date> CalendarDate::ToDate() const
{
	const auto within = [](int inValue, int inFrom, int inTo) { return inValue >= inFrom && inValue <= inTo; };
	if (!within(mYear, 1, 9999) || !within(mMonth, 1, 12) || !within(mDay, 1, Dates::DaysInMonth(mYear, mMonth)) ||
		!within(mHour, 0, 23) || !within(mMinute, 0, 59) || !within(mSecond, 0, 59))
		return std::nullopt;
	const std::chrono::sys_days day = MonthOf(mYear, mMonth) / mDay;
	return Date{(day - cFirstDay).count() * cTicksPerDay + (mHour * 3600 + mMinute * 60 + mSecond) * Date::cTicksPerSecond + mTicks};
}

Date Dates::Make(int inYear, int inMonth, int inDay, int inHour, int inMinute, int inSecond)
{
	return CalendarDate{inYear, inMonth, inDay, inHour, inMinute, inSecond, 0}.ToDate().value_or(Date{});
}

Date	Dates::StartOfDay(Date inDate)				{ return {inDate.mTicks - inDate.mTicks % cTicksPerDay}; }
Weekday	Dates::DayOfWeek(Date inDate)				{ return static_cast<Weekday>((inDate.mTicks / cTicksPerDay + 1) % 7); }
int		Dates::WholeDays(Date inFrom, Date inTo)	{ return static_cast<int>((inTo.mTicks - inFrom.mTicks) / cTicksPerDay); }

int Dates::DaysInMonth(int inYear, int inMonth)
{
	return static_cast<int>(static_cast<unsigned>((MonthOf(inYear, inMonth) / std::chrono::last).day()));
}

Date Dates::ToLocal(Date inUtc)
{
	return {inUtc.mTicks + SecondsAhead(inUtc) * Date::cTicksPerSecond};
}

Date Dates::ToUtc(Date inLocal)
{
	const Date nearly{inLocal.mTicks - SecondsAhead(inLocal) * Date::cTicksPerSecond};
	return {inLocal.mTicks - SecondsAhead(nearly) * Date::cTicksPerSecond};
}

std::string Dates::Text(Date inDate, std::string_view inPattern)
{
	const CalendarDate calendar = CalendarDate::Of(inDate);
	std::string text;
	for (const PatternPart& part : Parts(inPattern.empty() ? cLongPattern : inPattern, cDateLetters))
		Write(text, part, inDate, calendar);
	return text;
}

std::string Dates::Text(TimeSpan inSpan, std::string_view inPattern)
{
	if (inPattern.empty())
		return StoredText(inSpan);
	const TimeSpan span{std::abs(inSpan.mTicks)};
	std::string text;
	for (const PatternPart& part : Parts(inPattern, "dhmsf"))
		switch (part.mLetter)
		{
			case 'd':	text += Padded(span.Days(), part.mCount); break;
			case 'h':	text += Padded(span.Hours(), part.mCount); break;
			case 'm':	text += Padded(span.Minutes(), part.mCount); break;
			case 's':	text += Padded(span.Seconds(), part.mCount); break;
			case 'f':	text += Fraction(span.mTicks % Date::cTicksPerSecond, part.mCount); break;
			default:	text += part.mItself;
		}
	return text;
}

std::string Dates::StoredText(Date inDate)
{
	return Text(inDate, cStoredPattern);
}

std::optional<Date> Dates::TryParse(std::string_view inText, std::string_view inPattern)
{
	DateReader reader(inText);
	const auto parts = Parts(inPattern, cDateLetters);
	for (size_t i = 0; i < parts.size(); ++i)
		if (!reader.Read(parts[i], i + 1 < parts.size() && parts[i + 1].mLetter == 'F'))
			return std::nullopt;
	return reader.End();
}

std::optional<Date> Dates::TryParse(std::string_view inText)
{
	const std::string_view text = Trim(inText);
	for (const std::string_view pattern : {cStoredPattern, cLongPattern, std::string_view("M/d/yyyy h:mm tt"), std::string_view("M/d/yyyy H:mm:ss"),
										   std::string_view("M/d/yyyy"), std::string_view("yyyy-MM-dd HH:mm:ss"), std::string_view("yyyy-MM-dd")})
		if (const auto date = TryParse(text, pattern))
			return date;
	return std::nullopt;
}

Date Dates::Parse(std::string_view inText)
{
	return TryParse(inText).value_or(Date{});
}

std::string Dates::StoredText(TimeSpan inSpan)
{
	const TimeSpan span{std::abs(inSpan.mTicks)};
	std::string text = inSpan.mTicks < 0 ? "-" : "";
	if (span.Days() > 0)
		text += Text(span, "d\\.");
	text += Text(span, "hh\\:mm\\:ss");
	return span.mTicks % Date::cTicksPerSecond == 0 ? text : text + Text(span, "\\.fffffff");
}
