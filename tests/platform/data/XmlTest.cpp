#include "platform/data/Xml.h"

#include "platform/core/Dates.h"
#include "platform/core/Describe.h"

#include <gtest/gtest.h>

namespace
{
	enum class Cash { Coins, Gems };

	struct Detail
	{
		Cash CurrencyType = Cash::Coins;
		int Cost = 10;
		DESCRIBE(Detail, CurrencyType, Cost)
	};

	struct Common
	{
		int64_t Id = 0;
		DESCRIBE(Common, Id)
	};

	struct Booster : Common
	{
		std::string Name = "none";
		float Duration = 2.5f;
		bool IsNew = false;
		std::vector<std::string> Tags{"default"};
		std::vector<Detail> Details, Prices;
		std::optional<int> Level;
		Vec2 Place;
		Date Since;
		DESCRIBE(Booster, BASE(Common), Name, Duration, IsNew, Tags, Details, FLAT(Prices, "Price"), Level, Place, Since)
	};
}

TEST(XmlTest, WrapsListsUnlessTheyAreFlat)
{
	Booster booster;
	booster.Id = 7;
	booster.Name = " <Fire & \"Ice\">\r ";
	booster.Tags = {"a", ""};
	booster.Details = {{Cash::Gems, 3}};
	booster.Prices = {{}, {Cash::Gems, 1}};
	booster.Place = {1, 2};
	booster.Since = Dates::Make(2020, 3, 5);
	const std::string text = Xml::Write(booster, "utf-16");
	EXPECT_EQ(text, R"(<?xml version="1.0" encoding="utf-16"?>
<Booster>
  <Id>7</Id>
  <Name> &lt;Fire &amp; "Ice"&gt;&#13; </Name>
  <Duration>2.5</Duration>
  <IsNew>false</IsNew>
  <Tags>
    <string>a</string>
    <string></string>
  </Tags>
  <Details>
    <Detail>
      <CurrencyType>Gems</CurrencyType>
      <Cost>3</Cost>
    </Detail>
  </Details>
  <Price>
    <CurrencyType>Coins</CurrencyType>
    <Cost>10</Cost>
  </Price>
  <Price>
    <CurrencyType>Gems</CurrencyType>
    <Cost>1</Cost>
  </Price>
  <Place>[1.0,2.0]</Place>
  <Since>2020-03-05T00:00:00</Since>
</Booster>
)");
	EXPECT_EQ(Xml::Write(Xml::Read<Booster>(text), "utf-16"), text);
}

TEST(XmlTest, MissingElementsKeepTheirValue)
{
	const auto booster = Xml::Read<Booster>("<!-- old --><Boosters version='2'><Unknown><Id>3</Id></Unknown><Level>4</Level><IsNew>1</IsNew><Tags/></Boosters>", "Boosters");
	EXPECT_EQ(booster.Id, 0);
	EXPECT_EQ(booster.Name, "none");
	EXPECT_EQ(booster.Level, 4);
	EXPECT_TRUE(booster.IsNew);
	EXPECT_TRUE(booster.Tags.empty());
}

TEST(XmlTest, FailuresSayWhatAndWhere)
{
	const struct { const char* mText; const char* mError; } cases[] = {
		{"<Booster>\n<Details>\n<Detail><Cost>many</Cost></Detail></Details></Booster>", "b.xml:3: Booster.Details.Detail.Cost: expected a whole number from -2147483648 to 2147483647, got \"many\""},
		{"<Booster>\n<Place>[1]</Place></Booster>", "b.xml:2: Booster.Place: expected a list of 2 numbers, got [1]"},
		{"<Boosters/>", "b.xml:1: expected the element Booster, got Boosters"},
		{"<Booster>\n<Id>7</Booster>", "b.xml:2: Start-end tags mismatch"},
		{"", "b.xml:1: No document element found"},
	};
	for (const auto& [text, error] : cases)
		try
		{
			Xml::Read<Booster>(text, {}, "b.xml");
			ADD_FAILURE() << text;
		}
		catch (const ReadError& caught)
		{
			EXPECT_STREQ(caught.what(), error);
		}
}
