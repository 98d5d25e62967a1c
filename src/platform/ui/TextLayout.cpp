#include "platform/ui/TextLayout.h"

#include "platform/core/Text.h"

bool IsColorCode(std::string_view inText, size_t inAt)
{
	return inText.size() >= inAt + 8 && inText[inAt] == '[' && inText[inAt + 7] == ']' &&
		   inText.substr(inAt + 1, 6).find_first_not_of("0123456789abcdefABCDEF") == std::string_view::npos;
}

namespace
{
	/// A piece "[rrggbb]" that was taken out of the text.
	struct ColorCode
	{
		size_t mByte;												// in the plain text: from here on
		uint32_t mColor;
		std::string_view mWritten;
	};

	struct Plain
	{
		std::string mText;
		std::vector<ColorCode> mCodes;
	};

	Plain TakeOutCodes(std::string_view inText, bool inCapitals)
	{
		Plain plain;
		const auto add = [&](std::string_view inPart) { plain.mText += inCapitals ? ToUpper(inPart) : std::string(inPart); };
		size_t done = 0;
		for (size_t i = inText.find('['); i != std::string_view::npos; i = inText.find('[', i))
		{
			if (!IsColorCode(inText, i))
			{
				++i;
				continue;
			}
			add(inText.substr(done, i - done));
			const std::string_view written = inText.substr(i, 8);
			plain.mCodes.push_back({plain.mText.size(), static_cast<uint32_t>(std::stoul(std::string(written.substr(1, 6)), nullptr, 16)), written});
			done = i += 8;
		}
		add(inText.substr(done));
		return plain;
	}

	bool IsOneOf(char32_t inCharacter, std::u32string_view inSet)	{ return inSet.find(inCharacter) != std::u32string_view::npos; }
	bool IsSpace(char32_t c)										{ return c == ' ' || c == '\t' || c == 0x3000; }

	/// Chinese and Japanese break between any two characters, Korean between words.
	bool IsEastern(char32_t c)
	{
		return (c >= 0x2E80 && c <= 0x9FFF) || (c >= 0xF900 && c <= 0xFAFF) || (c >= 0xFF00 && c <= 0xFFEF) || (c >= 0x20000 && c <= 0x3FFFF);
	}

	bool MayBreakBetween(char32_t inBefore, char32_t inAfter)
	{
		if (IsSpace(inAfter))
			return false;											// a blank stays at the end of its line
		if (IsSpace(inBefore) || inBefore == 0x200B)
			return true;
		if (inBefore == '-' || inBefore == 0x2013 || inBefore == 0x2014)
			return KindOfLetter(inAfter) != LetterKind::None;		// not before the digits of "-5"
		if (!IsEastern(inBefore) && !IsEastern(inAfter))
			return false;
		return !IsOneOf(inAfter, U"、。，．・：；？！）］｝」』】〉》〕ー々ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ％%,.:;?!)]}'\"”’…") &&
			   !IsOneOf(inBefore, U"（［｛「『【〈《〔([{“‘$￥#");
	}

	/// One character with what is shown for it.
	struct Cluster
	{
		size_t mByte;
		size_t mFirstGlyph, mEndGlyph;
		float mWidth;
		bool mIsSpace;
		bool mMayBreak;												// before it
	};

	/// A part of the text between two "\n".
	struct Paragraph
	{
		size_t mFrom, mTo;
		std::vector<ShapedGlyph> mGlyphs;
		std::vector<Cluster> mClusters;
	};

	Paragraph Shape(const std::string& inText, size_t inFrom, size_t inTo, const Typeface& inFace)
	{
		Paragraph paragraph{inFrom, inTo, {}, {}};

		size_t runStart = inFrom;
		const Typeface* face = nullptr;
		for (size_t i = inFrom; i < inTo;)
		{
			const size_t start = i;
			const char32_t character = NextCharacter(inText, i);
			const bool joins = IsSpace(character) || (character >= 0x300 && character < 0x370) || (character >= 0x200B && character <= 0x200F) ||
							   (character >= 0xFE00 && character <= 0xFE0F);	// blanks, marks and joiners stay with what precedes them
			const Typeface* next = face && joins ? face : &FaceFor(character, inFace);
			if (face && next != face)
			{
				face->Shape(inText, runStart, start, paragraph.mGlyphs);
				runStart = start;
			}
			face = next;
		}
		if (face)
			face->Shape(inText, runStart, inTo, paragraph.mGlyphs);

		char32_t before = 0;
		for (size_t i = 0; i < paragraph.mGlyphs.size();)
		{
			Cluster cluster{paragraph.mGlyphs[i].mByte, i, i, 0.0f, false, false};
			for (; i < paragraph.mGlyphs.size() && paragraph.mGlyphs[i].mByte == cluster.mByte; ++i)
				cluster.mWidth += paragraph.mGlyphs[i].mAdvance;
			cluster.mEndGlyph = i;
			size_t at = cluster.mByte;
			const char32_t character = NextCharacter(inText, at);
			cluster.mIsSpace = IsSpace(character);
			cluster.mMayBreak = before != 0 && MayBreakBetween(before, character);
			const size_t end = i < paragraph.mGlyphs.size() ? paragraph.mGlyphs[i].mByte : inTo;
			for (before = character; at < end;)						// a ligature stands for several characters, a mark joins what it follows
			{
				before = NextCharacter(inText, at);
				cluster.mIsSpace = cluster.mIsSpace && IsSpace(before);
			}
			paragraph.mClusters.push_back(cluster);
		}
		return paragraph;
	}

	struct Row
	{
		const Paragraph* mParagraph;
		size_t mFirst, mEnd;										// clusters, blanks at the end included
		float mWidth;												// without them
	};

	/// False when a word is wider than a line and may not be torn.
	bool BreakLines(const std::vector<Paragraph>& inParagraphs, float inMostWidth, bool inTearWords, std::vector<Row>& outRows)
	{
		outRows.clear();
		for (const Paragraph& paragraph : inParagraphs)
		{
			const auto& clusters = paragraph.mClusters;
			size_t first = 0, lastBreak = 0;
			float width = 0.0f, inked = 0.0f, inkedAtBreak = 0.0f;	// inked: without blanks at the end
			for (size_t i = 0; i < clusters.size(); ++i)
			{
				if (clusters[i].mMayBreak)
				{
					lastBreak = i;
					inkedAtBreak = inked;
				}
				width += clusters[i].mWidth;
				if (clusters[i].mIsSpace)
					continue;
				if (width > inMostWidth && i > first)
				{
					if (lastBreak <= first && !inTearWords)
						return false;
					const size_t end = lastBreak > first ? lastBreak : i;
					outRows.push_back({&paragraph, first, end, lastBreak > first ? inkedAtBreak : inked});
					first = lastBreak = end;
					width = 0.0f;
					for (size_t k = first; k <= i; ++k)
						width += clusters[k].mWidth;
				}
				inked = width;
			}
			if (inked > inMostWidth && !inTearWords)
				return false;
			outRows.push_back({&paragraph, first, clusters.size(), clusters.empty() ? 0.0f : inked});
		}
		return true;
	}

	/// Lines of like length, as many as before: no word is left alone on the last.
	void EvenOut(const std::vector<Paragraph>& inParagraphs, float inMostWidth, std::vector<Row>& ioRows)
	{
		if (ioRows.size() == inParagraphs.size())
			return;													// none was broken
		float low = inMostWidth * 0.5f, high = inMostWidth;
		std::vector<Row> rows;
		for (int i = 0; i < 6; ++i)
		{
			const float middle = (low + high) * 0.5f;
			const bool fits = BreakLines(inParagraphs, middle, false, rows) && rows.size() == ioRows.size();
			(fits ? high : low) = middle;
			if (fits)
				ioRows.swap(rows);
		}
	}

	float Height(size_t inLines)									{ return static_cast<float>(inLines) * TextLayout::cLine; }

	/// The largest size up to the wished one at which the text fits its box.
	float FindSize(const std::vector<Paragraph>& inParagraphs, const TextStyle& inStyle, std::vector<Row>& outRows)
	{
		const auto fits = [&](float inSize) {
			const float spare = TextLayout::cLine - 1.0f;			// a box as high as the letters holds one line
			return BreakLines(inParagraphs, inStyle.mBox.x / inSize + 0.001f, false, outRows) &&
				   (Height(outRows.size()) - spare) * inSize <= inStyle.mBox.y + 0.01f;
		};
		if (fits(inStyle.mSize))
			return inStyle.mSize;
		float low = inStyle.mSize * 0.1f, high = inStyle.mSize;
		for (int i = 0; i < 8; ++i)
			(fits((low + high) * 0.5f) ? low : high) = (low + high) * 0.5f;
		if (!fits(low))
			BreakLines(inParagraphs, inStyle.mBox.x / low, true, outRows);
		return low;
	}
}

Vec2 TextLayout::pExtent() const
{
	float width = 0.0f;
	for (const Line& line : mLines)
		width = std::max(width, line.mWidth);
	return Vec2{width, Height(mLines.size())} * mSize;
}

TextLayout LayOut(const std::string& inText, const TextStyle& inStyle)
{
	TextLayout layout;
	layout.mSize = inStyle.mSize;
	layout.mProcessed = inText;
	if (inText.empty() || !inStyle.mFace || inStyle.mSize <= 0.0f)
		return layout;

	const Plain plain = TakeOutCodes(inText, inStyle.mCapitals);
	std::vector<Paragraph> paragraphs;
	for (size_t from = 0;;)
	{
		const size_t end = std::min(plain.mText.find('\n', from), plain.mText.size());
		paragraphs.push_back(Shape(plain.mText, from, end, *inStyle.mFace));
		if (end == plain.mText.size())
			break;
		from = end + 1;
	}

	std::vector<Row> rows;
	if (inStyle.mFit == TextFit::Shrink)
		layout.mSize = FindSize(paragraphs, inStyle, rows);
	else
		BreakLines(paragraphs, inStyle.mFit == TextFit::Grow ? inStyle.mBox.x / inStyle.mSize : 1e9f, true, rows);
	EvenOut(paragraphs, inStyle.mBox.x / layout.mSize, rows);

	layout.mProcessed.clear();
	size_t written = 0;												// bytes of the plain text
	auto code = plain.mCodes.begin();
	uint32_t color = TextLayout::cOwnColor;
	const auto write = [&](size_t inTo) {
		for (; code != plain.mCodes.end() && code->mByte <= inTo; ++code)
		{
			const size_t at = std::max(code->mByte, written);		// one among skipped blanks comes after them
			layout.mProcessed.append(plain.mText, written, at - written);
			layout.mProcessed += code->mWritten;
			written = at;
		}
		layout.mProcessed.append(plain.mText, written, inTo - written);
		written = inTo;
	};

	auto colorCode = plain.mCodes.begin();
	for (size_t r = 0; r < rows.size(); ++r)
	{
		const Row& row = rows[r];
		const Paragraph& paragraph = *row.mParagraph;
		TextLayout::Line line{layout.mGlyphs.size(), 0, row.mWidth};
		float pen = 0.0f;
		size_t inkEnd = row.mEnd;
		while (inkEnd > row.mFirst && paragraph.mClusters[inkEnd - 1].mIsSpace)
			--inkEnd;
		for (size_t c = row.mFirst; c < inkEnd; ++c)
		{
			const Cluster& cluster = paragraph.mClusters[c];
			for (; colorCode != plain.mCodes.end() && colorCode->mByte <= cluster.mByte; ++colorCode)
				color = colorCode->mColor;
			for (size_t g = cluster.mFirstGlyph; g < cluster.mEndGlyph; ++g)
			{
				const ShapedGlyph& glyph = paragraph.mGlyphs[g];
				if (!cluster.mIsSpace)
					layout.mGlyphs.push_back({glyph.mFace, glyph.mId, Vec2{pen, 0.0f} + glyph.mOffset, color});
				pen += glyph.mAdvance;
			}
		}
		line.mEnd = layout.mGlyphs.size();
		layout.mLines.push_back(line);

		const bool endsParagraph = row.mEnd == paragraph.mClusters.size();
		if (endsParagraph)
			write(r + 1 < rows.size() ? paragraph.mTo + 1 : plain.mText.size());	// its own "\n" included
		else
		{
			write(paragraph.mClusters[inkEnd].mByte);
			written = paragraph.mClusters[row.mEnd].mByte;			// the blanks become the break
			layout.mProcessed += '\n';
		}
	}
	return layout;
}
