#include "UiWorld.h"

#include "platform/core/Random.h"
#include "platform/render/Texture.h"
#include "platform/ui/GlyphCache.h"
#include "platform/ui/Names.h"

using TextTest = UiTest;

static Label& Text(const std::string& inText, TextFit inFit, int inWidth = 200, int inHeight = 40)
{
	return UiTest::Object("Label").Add<Label>([&](Label& l) { l.pText(inText); l.pFit(inFit); l.pWidth(inWidth); l.pHeight(inHeight); });
}

TEST_F(TextTest, LinesBreakWhereALanguageAllowsIt)
{
	struct Case { const char* mText; const char* mBroken; int mWidth; };
	for (const Case& c : std::initializer_list<Case>{
			 {"Bend it past the wall", "Bend it past\nthe wall", 220},
			 {"Bend it past the whole wall", "Bend it past\nthe whole wall", 330},
			 {"Bend   it", "Bend\nit", 90},
			 {"one\n\ntwo", "one\n\ntwo", 220},
			 {"Free-kick", "Free-\nkick", 100},
			 {"Unbreakable", "Unbre\nakable", 95},
			 {"[ff0000]Red [00ff00]green [x] [12345]", "[ff0000]Red [00ff00]green\n[x] [12345]", 170},
			 {"フリーキック、ゴール。", "フリー\nキック、\nゴール。", 130},
			 {"프리킥 골", "프리킥\n골", 110}})
	{
		Label& label = Text(c.mText, TextFit::Grow, c.mWidth);
		EXPECT_EQ(label.pProcessedText(), c.mBroken);
		EXPECT_EQ(label.pHeight(), static_cast<int>(std::ceil(label.pTextSize().y)));
		label.pText(label.pProcessedText());
		EXPECT_EQ(label.pProcessedText(), c.mBroken) << "a broken text stays as it is";
	}
}

TEST_F(TextTest, ATextShrinksUntilItFits)
{
	Label& label = Text("Goal", TextFit::Shrink, 200, 32);
	const float size = label.pTextSize().x;
	EXPECT_LT(size, 200.0f);
	label.pText("A long name that nobody thought of");
	EXPECT_LE(label.pTextSize().x, 200.01f);
	EXPECT_GT(label.pTextSize().y, 32.0f);							// no smaller than it must be
	EXPECT_LE(label.pTextSize().y, 32.0f * 1.2f);

	label.pText("Goal");
	label.pWidth(1);												// no room at all: still no endless search
	EXPECT_GT(label.pTextSize().x, 0.0f);
}

TEST_F(TextTest, CodesTakeNoRoomAndCapitalsReachAllLetters)
{
	const float plain = Text("GOAL \u00c9T\u00c9", TextFit::Free).pTextSize().x;
	Label& label = Text("Go[ff8800]al \u00e9t\u00e9", TextFit::Free);
	label.pCapitals(true);
	EXPECT_NEAR(label.pTextSize().x, plain, 0.5f);
	EXPECT_EQ(label.pProcessedText(), "GO[ff8800]AL \u00c9T\u00c9");
	EXPECT_EQ(label.pText(), "Go[ff8800]al \u00e9t\u00e9");
}

TEST_F(TextTest, ANameInBracketsStaysAName)
{
	const float name = Text("ff8800", TextFit::Free).pTextSize().x;
	EXPECT_GT(Text(Names::AsWritten("[ff8800]"), TextFit::Free).pTextSize().x, name);
	EXPECT_EQ(Names::AsWritten("Ana[1]"), "Ana[1]");
}

TEST_F(TextTest, ANameStaysOnOneLine)
{
	Label& label = Text("Ana-Luz de Mar", TextFit::Shrink);
	label.pWidth(static_cast<int>(label.pTextSize().x * 0.6f));
	label.pHeight(200);
	EXPECT_GT(label.pTextSize().y, label.pFontSize() * 2.0f);
	label.pText(Names::AsWritten(label.pText()));
	EXPECT_LT(label.pTextSize().y, label.pFontSize() * 1.2f);
}

TEST_F(TextTest, NamesFromOutsideMayHoldAnyBytes)
{
	const std::vector<std::string> parts{"a", " ", "\n", "[ff0000]", "[ff", "]", "\xff", "\xe3\x83", "\xcc\x81", "\xe2\x80\x8d", "\xf0\x9f\x98\x80", "ゴ", "ال", "ffi", "-", "\t", std::string(1, '\0')};
	RandomGenerator random(7);
	Label& label = Text("", TextFit::Shrink);
	for (int i = 0; i < 300; ++i)
	{
		std::string text;
		for (int part = random.Whole(0, 12); part > 0; --part)
			text += parts[static_cast<size_t>(random.Whole(0, static_cast<int>(parts.size())))];
		label.pFit(static_cast<TextFit>(i % 3));
		label.pWidth(random.Whole(0, 200));
		label.pText(text);
		Engine::Advance();
		const std::string processed = label.pProcessedText();
		const auto letters = [](std::string inText) { std::erase_if(inText, [](char c) { return c == ' ' || c == '\n' || c == '\t'; }); return inText; };
		EXPECT_EQ(letters(processed), letters(text)) << "breaking a text loses no letter";
	}
}

TEST_F(TextTest, GlyphsOfScreensThatAreGoneGiveWayToNewOnes)
{
	GlyphCache glyphs("Glyphs", 128);
	const Typeface& face = *FaceOf({});
	std::vector<ShapedGlyph> letter;
	face.Shape("O", 0, 1, letter);
	GlyphCache::Place last;
	const auto fill = [&] {
		const uint32_t before = glyphs.pEdition();
		for (float size = 16.0f; glyphs.pEdition() == before; size += 0.25f)
			last = glyphs.Find(face, letter[0].mId, size);
		return glyphs.pTexture()->pWidth();
	};
	Engine::Advance(1200);
	EXPECT_EQ(fill(), 128);
	const Rect at{last.mUv.x * 128, last.mUv.y * 128, last.mWidth, last.mHeight};
	for (int x = static_cast<int>(at.x); x < static_cast<int>(at.Right()); ++x)
		for (const float y : {at.y, at.Top() - 1, at.Top()})		// in motion, smooth sampling reaches over the quad
			EXPECT_EQ(glyphs.pTexture()->At(x, static_cast<int>(y)).a, 0.0f) << "a rest of another one shows at its edge";
	EXPECT_EQ(fill(), 256) << "there isn't room for all that is seen now";
}
