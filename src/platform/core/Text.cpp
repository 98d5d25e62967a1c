#include "platform/core/Text.h"

#include "platform/core/Dates.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>

namespace
{
	/// A number as its digits, without zeros at either end: 12.5 is "125" with the point behind 2 of them.
	struct Decimal
	{
		bool mNegative = false;
		std::string mDigits;
		int mPoint = 0;

		void Round(int inDecimals)									// half away from zero, as people do
		{
			const int kept = mPoint + inDecimals;
			if (kept >= static_cast<int>(mDigits.size()))
				return;
			const bool up = kept >= 0 && mDigits[static_cast<size_t>(kept)] >= '5';
			mDigits.resize(static_cast<size_t>(std::max(kept, 0)));
			if (up)
			{
				while (!mDigits.empty() && mDigits.back() == '9')
					mDigits.pop_back();
				if (!mDigits.empty())
					++mDigits.back();
				else
				{
					mDigits = "1";
					++mPoint;
				}
			}
			Strip();
		}
		void Strip()
		{
			mDigits.erase(mDigits.find_last_not_of('0') + 1);
			if (mDigits.empty())
				*this = {};											// no minus before a zero
		}
		char Digit(int inPlace) const								// 0 is the first behind the point
		{
			const int i = mPoint + inPlace;
			return i >= 0 && i < static_cast<int>(mDigits.size()) ? mDigits[static_cast<size_t>(i)] : '0';
		}
	};

	template <class F>
	Decimal DecimalOf(F inNumber)									// finite ones
	{
		char text[64];
		const auto end = std::to_chars(text, text + sizeof text, inNumber, std::chars_format::scientific).ptr;
		const std::string_view all(text, static_cast<size_t>(end - text));		// "-1.25e+01"
		const size_t e = all.find('e');
		Decimal decimal;
		for (const char c : all.substr(0, e))
			if (c == '-')
				decimal.mNegative = true;
			else if (c != '.')
				decimal.mDigits += c;
		const size_t exponent = e + (all[e + 1] == '+' ? 2 : 1);
		std::from_chars(all.data() + exponent, end, decimal.mPoint);
		++decimal.mPoint;
		decimal.Strip();
		return decimal;
	}

	Decimal DecimalOf(int64_t inNumber)
	{
		Decimal decimal;
		decimal.mNegative = inNumber < 0;
		decimal.mDigits = fmt::format("{}", inNumber < 0 ? 0 - static_cast<uint64_t>(inNumber) : static_cast<uint64_t>(inNumber));
		decimal.mPoint = static_cast<int>(decimal.mDigits.size());
		decimal.Strip();
		return decimal;
	}

	/// "12,345.60", with at least so many digits before the point and exactly so many behind it.
	std::string Fixed(Decimal inNumber, int inWhole, int inDecimals, bool inThousands = false)
	{
		inNumber.Round(inDecimals);
		std::string text = inNumber.mNegative ? "-" : "";
		for (int place = -std::max(inNumber.mPoint, inWhole); place < 0; ++place)
		{
			text += inNumber.Digit(place);
			if (inThousands && place < -1 && (place + 1) % 3 == 0)
				text += ',';
		}
		for (int place = 0; place < inDecimals; ++place)
			(text += place == 0 ? "." : "") += inNumber.Digit(place);
		return text;
	}

	std::string Shortest(const Decimal& inNumber)
	{
		const int digits = static_cast<int>(inNumber.mDigits.size());
		if (inNumber.mPoint >= -4 && inNumber.mPoint <= 15)
			return Fixed(inNumber, 1, std::max(digits - inNumber.mPoint, 0));
		std::string text = (inNumber.mNegative ? "-" : "") + inNumber.mDigits.substr(0, 1);
		if (digits > 1)
			text += "." + inNumber.mDigits.substr(1);
		const int exponent = inNumber.mPoint - 1;
		return text + fmt::format("E{}{:02}", exponent < 0 ? '-' : '+', std::abs(exponent));
	}

	/// "0.##mph", "#,##0", "00:00": zeros are always written, # only where there is a digit, all else stands as it is.
	std::string ByPlaces(Decimal inNumber, std::string_view inPattern)
	{
		const size_t point = std::min(inPattern.find('.'), inPattern.size());
		const auto isPlace = [](char c) { return c == '0' || c == '#'; };
		const std::string_view wholePart = inPattern.substr(0, point), decimalPart = inPattern.substr(point);
		const int places = static_cast<int>(std::count_if(wholePart.begin(), wholePart.end(), isPlace));
		const int decimals = static_cast<int>(std::count_if(decimalPart.begin(), decimalPart.end(), isPlace));
		const bool thousands = wholePart.find(',') != std::string_view::npos;

		inNumber.Round(decimals);
		std::string text = inNumber.mNegative ? "-" : "";
		int place = -places;
		bool begun = false;
		const auto write = [&](int inPlace) {
			text += inNumber.Digit(inPlace);
			begun = true;
			if (thousands && inPlace < -1 && (inPlace + 1) % 3 == 0)
				text += ',';
		};
		for (const char c : wholePart)
			if (isPlace(c))
			{
				if (place == -places)
					for (int more = -inNumber.mPoint; more < place; ++more)
						write(more);
				if (begun || c == '0' || place >= -inNumber.mPoint)
					write(place);
				++place;
			}
			else if (c != ',')
				text += c;

		const int last = static_cast<int>(inNumber.mDigits.size()) - inNumber.mPoint;		// digits behind the point
		const size_t lastZero = decimalPart.rfind('0');
		place = 0;
		for (size_t i = 0; i < decimalPart.size(); ++i)
			if (isPlace(decimalPart[i]))
			{
				if (place < last || (lastZero != std::string_view::npos && i <= lastZero))
					text += inNumber.Digit(place);
				++place;
			}
			else if (i != 0 || last > 0 || lastZero != std::string_view::npos || decimals == 0)
				text += decimalPart[i];
		return text;
	}

	struct BadPattern { };

	std::string NumberText(const Decimal& inNumber, std::string_view inPattern, bool inIsWhole)
	{
		if (inPattern.empty())
			return inIsWhole ? Fixed(inNumber, 1, 0) : Shortest(inNumber);
		const auto digits = inPattern.size() == 1 ? std::optional<int64_t>(-1) : ParseWhole(inPattern.substr(1));
		if (!std::isalpha(static_cast<unsigned char>(inPattern[0])) || !digits || *digits > 99)
		{
			if (inPattern.find_first_of("0#") == std::string_view::npos)
				throw BadPattern();
			return ByPlaces(inNumber, inPattern);
		}
		const int count = static_cast<int>(*digits);
		switch (inPattern[0])
		{
			case 'D': case 'd':
				if (!inIsWhole)
					throw BadPattern();
				return Fixed(inNumber, std::max(count, 1), 0);
			case 'N': case 'n':		return Fixed(inNumber, 1, count < 0 ? 2 : count, true);
			case 'F': case 'f':		return Fixed(inNumber, 1, count < 0 ? 2 : count);
			case 'G': case 'g':
			{
				Decimal number = inNumber;
				if (count > 0)
					number.Round(count - number.mPoint);
				return Shortest(number);
			}
			default:				throw BadPattern();
		}
	}

	template <class F>
	std::string FloatText(F inNumber, std::string_view inPattern)
	{
		if (std::isnan(inNumber))
			return "NaN";
		if (std::isinf(inNumber))
			return inNumber > 0 ? "Infinity" : "-Infinity";
		return NumberText(DecimalOf(inNumber), inPattern, false);
	}

	std::string VectorText(std::initializer_list<float> inNumbers)
	{
		std::string text;
		for (const float number : inNumbers)
			(text += text.empty() ? "(" : ", ") += FloatText(number, "F2");
		return text + ")";
	}

	/// The place of one value: "0,-35:F".
	struct Item
	{
		size_t mIndex = 0;
		int mWidth = 0;												// below 0: blanks behind it
		std::string_view mPattern;
	};

	std::optional<Item> ReadItem(std::string_view inText)
	{
		Item item;
		const size_t colon = inText.find(':');
		if (colon != std::string_view::npos)
			item.mPattern = inText.substr(colon + 1);
		const std::string_view place = inText.substr(0, colon);
		const size_t comma = place.find(',');
		const auto index = ParseWhole(place.substr(0, comma));
		const auto width = comma == std::string_view::npos ? std::optional<int64_t>(0) : ParseWhole(place.substr(comma + 1));
		if (!index || *index < 0 || !width || std::abs(*width) > 1000)
			return std::nullopt;
		item.mIndex = static_cast<size_t>(*index);
		item.mWidth = static_cast<int>(*width);
		return item;
	}
}

Printable::Printable(TimeSpan inSpan) : mData(Span{inSpan.mTicks})	{ }
Printable::Printable(Vec2 v) : mData(VectorText({v.x, v.y}))			{ }
Printable::Printable(Vec3 v) : mData(VectorText({v.x, v.y, v.z}))		{ }
Printable::Printable(Quat q) : mData(VectorText({q.x, q.y, q.z, q.w}))	{ }
Printable::Printable(Color c) : mData(VectorText({c.r, c.g, c.b, c.a}))	{ }

Printable::Printable(const Value& inValue)
{
	switch (inValue.pKind())
	{
		case ValueKind::None:		break;
		case ValueKind::Bool:		mData = inValue.GetBool(); break;
		case ValueKind::Whole:		mData = inValue.GetWhole(); break;
		case ValueKind::Double:		mData = inValue.GetDouble(); break;
		case ValueKind::Date:		mData = inValue.GetDate(); break;
		default:					mData = inValue.AsText();
	}
}

std::string Printable::Text(std::string_view inPattern) const
{
	try
	{
		return std::visit([&]<class T>(const T& inData) -> std::string {
			if constexpr (std::is_same_v<T, std::monostate>)
				return {};
			else if constexpr (std::is_same_v<T, bool>)
				return inData ? "True" : "False";
			else if constexpr (std::is_same_v<T, int64_t>)
				return NumberText(DecimalOf(inData), inPattern, true);
			else if constexpr (std::is_floating_point_v<T>)
				return FloatText(inData, inPattern);
			else if constexpr (std::is_same_v<T, std::string>)
				return inData;
			else if constexpr (std::is_same_v<T, Date>)
				return Dates::Text(inData, inPattern);
			else
				return Dates::Text(TimeSpan{inData.mTicks}, inPattern);
		}, mData);
	}
	catch (BadPattern)
	{
		return std::string(inPattern);
	}
}

std::string Format(std::string_view inPattern, std::initializer_list<Printable> inValues)
{
	std::string text;
	for (size_t at = 0; at < inPattern.size(); ++at)
	{
		const char c = inPattern[at];
		if ((c == '{' || c == '}') && at + 1 < inPattern.size() && inPattern[at + 1] == c)
			++at;
		else if (c == '{')
		{
			const size_t end = inPattern.find('}', at);
			const auto item = end == std::string_view::npos ? std::nullopt : ReadItem(inPattern.substr(at + 1, end - at - 1));
			if (item && item->mIndex < inValues.size())
			{
				const std::string value = inValues.begin()[item->mIndex].Text(item->mPattern);
				const int blanks = std::max(std::abs(item->mWidth) - static_cast<int>(CountCharacters(value)), 0);
				text.append(static_cast<size_t>(item->mWidth > 0 ? blanks : 0), ' ');
				text += value;
				text.append(static_cast<size_t>(item->mWidth < 0 ? blanks : 0), ' ');
				at = end;
				continue;
			}
		}
		text += c;
	}
	return text;
}

std::optional<int64_t> ParseWhole(std::string_view inText)
{
	std::string_view text = Trim(inText);
	if (text.starts_with('+') && !text.starts_with("+-"))
		text.remove_prefix(1);
	int64_t number = 0;
	const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
	return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

std::optional<double> ParseNumber(std::string_view inText)
{
	std::string text(Trim(inText));
	if (text.starts_with('+') && !text.starts_with("+-"))
		text.erase(0, 1);
	if (text.find_first_of("0123456789") > 2)						// no words such as "infinity"
		return std::nullopt;
	const size_t wholeEnd = std::min(text.find_first_of(".eE"), text.size());
	if (text.find(',') != 0)
		text.erase(std::remove(text.begin(), text.begin() + static_cast<std::ptrdiff_t>(wholeEnd), ','), text.begin() + static_cast<std::ptrdiff_t>(wholeEnd));
	double number = 0.0;
	const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
	return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

std::optional<bool> ParseBool(std::string_view inText)
{
	const std::string_view text = Trim(inText);
	if (EqualsIgnoringCase(text, "true"))
		return true;
	return EqualsIgnoringCase(text, "false") ? std::optional(false) : std::nullopt;
}

std::vector<std::string> Split(std::string_view inText, std::string_view inSeparator)
{
	std::vector<std::string> parts;
	size_t at = 0;
	for (size_t end = 0; !inSeparator.empty() && (end = inText.find(inSeparator, at)) != std::string_view::npos; at = end + inSeparator.size())
		parts.emplace_back(inText.substr(at, end - at));
	parts.emplace_back(inText.substr(at));
	return parts;
}

std::string Join(const std::vector<std::string>& inParts, std::string_view inSeparator)
{
	std::string text;
	for (size_t i = 0; i < inParts.size(); ++i)
		(text += i == 0 ? std::string_view() : inSeparator) += inParts[i];
	return text;
}

std::string Replace(std::string_view inText, std::string_view inOld, std::string_view inNew)
{
	return Join(Split(inText, inOld), inNew);
}

std::string_view Trim(std::string_view inText)
{
	constexpr std::string_view blanks = " \t\r\n\v\f";
	const size_t first = inText.find_first_not_of(blanks);
	return first == std::string_view::npos ? std::string_view() : inText.substr(first, inText.find_last_not_of(blanks) - first + 1);
}

double RoundHalfEven(double inValue)	{ return std::nearbyint(inValue); }
