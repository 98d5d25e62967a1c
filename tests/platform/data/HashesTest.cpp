#include "platform/data/Hashes.h"

#include <gtest/gtest.h>

#include <set>

TEST(HashesTest, DigestsOfTheStandards)
{
	EXPECT_EQ(Hashes::Hex(Hashes::Md5("")), "d41d8cd98f00b204e9800998ecf8427e");
	EXPECT_EQ(Hashes::HexUpper(Hashes::Md5("message digest")), "F96B697D7CB7938D525A2F31AAF161D0");
	EXPECT_EQ(Hashes::Hex(Hashes::Sha1("abc")), "a9993e364706816aba3e25717850c26c9cd0d89d");
}

TEST(HashesTest, Base64ThereAndBack)
{
	for (const auto& [text, encoded] : {std::pair("", ""), std::pair("f", "Zg=="), std::pair("fo", "Zm8="), std::pair("foo", "Zm9v"), std::pair("foobar", "Zm9vYmFy"),
										std::pair("\xFB\xFF\xFE", "+//+")})
	{
		EXPECT_EQ(Hashes::Base64(text), encoded);
		const auto back = Hashes::FromBase64(encoded);
		ASSERT_TRUE(back);
		EXPECT_EQ(ByteView(*back).Text(), text);
	}
	for (const char* text : {"Zg=", "Zg", "Z===", "Zg==Zg==", "Zm9%", "=Zm9"})
		EXPECT_FALSE(Hashes::FromBase64(text)) << text;
}

TEST(HashesTest, AddressesAreEscaped)
{
	EXPECT_EQ(Hashes::EscapeUrl("a b+c/ö&=%~"), "a%20b%2Bc%2F%C3%B6%26%3D%25~");
}

TEST(HashesTest, RandomIdsAreNeverTheSame)
{
	std::set<std::string> ids;
	for (int i = 0; i < 1000; ++i)
		ids.insert(Hashes::RandomId());
	EXPECT_EQ(ids.size(), 1000u);
	std::string form = *ids.begin();
	for (char& c : form)
		c = c == '-' ? '-' : '0';
	EXPECT_EQ(form, "00000000-0000-0000-0000-000000000000");
}
