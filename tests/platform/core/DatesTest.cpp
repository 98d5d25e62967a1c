#include "platform/core/Dates.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>

TEST(DatesTest, TextsAreWrittenAndRead)
{
	const Date date = Dates::Make(2020, 3, 5, 14, 7, 9);
	EXPECT_EQ(date.UnixSeconds(), 1583417229);
	EXPECT_EQ(Dates::Text(date), "3/5/2020 2:07:09 PM");
	EXPECT_EQ(Dates::Text(date, "ddd, MMM d yyyy, hh:mm tt"), "Thu, Mar 5 2020, 02:07 PM");
	EXPECT_EQ(Dates::Text(date, "D"), "Thursday, March 5, 2020");
	EXPECT_EQ(Dates::Text(date, "yy 'days' \\d H"), "20 days d 14");

	const Date exact{date.mTicks + 2'500'001};
	EXPECT_EQ(Dates::StoredText(date), "2020-03-05T14:07:09");
	EXPECT_EQ(Dates::StoredText(exact), "2020-03-05T14:07:09.2500001");

	const struct { const char* mText; Date mDate; } cases[] = {
		{"3/5/2020 2:07:09 PM", date},			{"3/5/2020 14:07:09", date},			{"2020-03-05T14:07:09.2500001", exact},
		{"2020-03-05T14:07:09Z", date},			{"2020-03-05T16:37:09+02:30", date},	{" 2020-03-05 ", Dates::Make(2020, 3, 5)},
		{"3/5/2020 12:00:00 AM", Dates::Make(2020, 3, 5)},							{"3/5/2020 12:00:00 PM", Dates::Make(2020, 3, 5, 12)},
		{"rubbish", {}},	{"", {}},	{"13/5/2020", {}},	{"2/30/2020", {}},	{"2020-03-05T25:00:00", {}},	{"2020-03-05T14:07:09 and more", {}},
	};
	for (const auto& [text, expected] : cases)
		EXPECT_EQ(Dates::Parse(text), expected) << text;
	EXPECT_EQ(Dates::TryParse("05.Mar 20", "dd.MMM yy"), Dates::Make(2020, 3, 5));
	EXPECT_FALSE(Dates::TryParse("5.Mar 20", "dd.MMM yy"));
}

TEST(DatesTest, CalendarHoldsForEveryDay)
{
	Date date;
	CalendarDate expected;
	for (int day = 0; day < 146097 * 2; ++day)						// the calendar repeats itself after 400 years
	{
		const CalendarDate calendar = CalendarDate::Of(date);
		ASSERT_TRUE(calendar.mYear == expected.mYear && calendar.mMonth == expected.mMonth && calendar.mDay == expected.mDay) << day;
		ASSERT_EQ(calendar.ToDate(), date);
		if (++expected.mDay > Dates::DaysInMonth(expected.mYear, expected.mMonth))
		{
			expected.mDay = 1;
			expected.mYear += expected.mMonth / 12;
			expected.mMonth = expected.mMonth % 12 + 1;
		}
		date = date.PlusSeconds(86400);
	}
	EXPECT_EQ(expected.mYear, 801);
	EXPECT_EQ(Dates::DayOfWeek(Dates::Make(2024, 2, 29)), Weekday::Thursday);
	EXPECT_EQ(Dates::WholeDays(Dates::Make(2024, 2, 28, 12), Dates::Make(2024, 3, 1, 11)), 1);
}

TEST(DatesTest, LocalTimeKnowsSummer)
{
	const char* before = std::getenv("TZ");
	const std::string zone = before ? before : "";
	setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
	tzset();
	for (const auto& [utc, local] : {std::pair(Dates::Make(2023, 1, 10, 12), Dates::Make(2023, 1, 10, 13)),
									 std::pair(Dates::Make(2023, 7, 10, 12), Dates::Make(2023, 7, 10, 14)),
									 std::pair(Dates::Make(2023, 3, 26, 1), Dates::Make(2023, 3, 26, 3))})
	{
		EXPECT_EQ(Dates::ToLocal(utc), local);
		EXPECT_EQ(Dates::ToUtc(local), utc);
	}
	before ? setenv("TZ", zone.c_str(), 1) : unsetenv("TZ");
	tzset();
}

TEST(DatesTest, SpansByTheirFields)
{
	const TimeSpan span = TimeSpan::FromSeconds(((26 * 60) + 3) * 60 + 4.5);
	EXPECT_EQ(span.Days(), 1);
	EXPECT_EQ(span.Hours(), 2);
	EXPECT_EQ(Dates::Text(span, "hh\\:mm\\:ss"), "02:03:04");
	EXPECT_EQ(TimeSpan::FromSeconds(-75).Seconds(), -15);

	EXPECT_EQ(Dates::StoredText(span), "1.02:03:04.5000000");
	EXPECT_EQ(Dates::StoredText(TimeSpan{-span.mTicks}), "-1.02:03:04.5000000");
	EXPECT_EQ(Dates::StoredText(TimeSpan::FromSeconds(59)), "00:00:59");
}
