#include "platform/core/Value.h"

#include "platform/core/Dates.h"
#include "platform/core/Text.h"

#include <fmt/format.h>

#include <stdexcept>

static const char* KindName(ValueKind inKind)
{
	static constexpr const char* names[] = {"nothing", "a flag", "a whole number", "a number", "a text", "a date", "a list", "a map"};
	return names[static_cast<int>(inKind)];
}

[[noreturn]] static void Mismatch(ValueKind inWanted, ValueKind inGot)
{
	throw std::runtime_error(fmt::format("expected {}, got {}", KindName(inWanted), KindName(inGot)));
}

Value::Value(List inValue) : mData(std::make_unique<List>(std::move(inValue)))		{ }
Value::Value(Map inValue) : mData(std::make_unique<Map>(std::move(inValue)))		{ }
Value::Value(Value&&) noexcept = default;
Value& Value::operator=(Value&&) noexcept = default;
Value::~Value() = default;

Value::Value(const Value& inOther)
{
	std::visit([this]<class T>(const T& inData) {
		if constexpr (requires { typename T::element_type; })
			mData = std::make_unique<typename T::element_type>(*inData);
		else
			mData = inData;
	}, inOther.mData);
}

Value& Value::operator=(const Value& inOther)
{
	return *this = Value(inOther);
}

bool Value::operator==(const Value& inOther) const
{
	if (IsNumber() && inOther.IsNumber() && pKind() != inOther.pKind())
		return AsDouble() == inOther.AsDouble();
	if (pKind() != inOther.pKind())
		return false;
	if (pKind() == ValueKind::List)
		return GetList() == inOther.GetList();
	if (pKind() == ValueKind::Map)
		return GetMap() == inOther.GetMap();
	return mData == inOther.mData;
}

bool Value::AsBool(bool inDefault) const
{
	switch (pKind())
	{
		case ValueKind::Bool:	return std::get<bool>(mData);
		case ValueKind::Whole:	return std::get<int64_t>(mData) != 0;
		case ValueKind::Double:	return std::get<double>(mData) != 0.0;
		case ValueKind::Text:
		{
			const std::string& text = std::get<std::string>(mData);
			return ParseBool(text).value_or(ParseNumber(text).value_or(inDefault) != 0.0);
		}
		default:				return inDefault;
	}
}

int64_t Value::AsWhole(int64_t inDefault) const
{
	switch (pKind())
	{
		case ValueKind::Bool:	return std::get<bool>(mData);
		case ValueKind::Whole:	return std::get<int64_t>(mData);
		case ValueKind::Double:
		{
			const double number = std::get<double>(mData);
			return std::abs(number) < 9.2e18 ? static_cast<int64_t>(number) : inDefault;
		}
		case ValueKind::Text:
			if (const auto whole = ParseWhole(std::get<std::string>(mData)))
				return *whole;
			if (const auto number = ParseNumber(std::get<std::string>(mData)); number && std::abs(*number) < 9.2e18)
				return static_cast<int64_t>(*number);
			return inDefault;
		default:				return inDefault;
	}
}

double Value::AsDouble(double inDefault) const
{
	switch (pKind())
	{
		case ValueKind::Bool:	return std::get<bool>(mData);
		case ValueKind::Whole:	return static_cast<double>(std::get<int64_t>(mData));
		case ValueKind::Double:	return std::get<double>(mData);
		case ValueKind::Text:	return ParseNumber(std::get<std::string>(mData)).value_or(inDefault);
		default:				return inDefault;
	}
}

std::string Value::AsText(std::string_view inDefault) const
{
	const bool hasText = pKind() != ValueKind::None && pKind() != ValueKind::List && pKind() != ValueKind::Map;
	return pKind() == ValueKind::Text ? std::get<std::string>(mData) : hasText ? ToText(*this) : std::string(inDefault);
}

Date Value::AsDate(Date inDefault) const
{
	if (pKind() == ValueKind::Text)
		return Dates::TryParse(std::get<std::string>(mData)).value_or(inDefault);
	return pKind() == ValueKind::Date ? std::get<Date>(mData) : inDefault;
}

bool Value::GetBool() const
{
	if (pKind() != ValueKind::Bool)
		Mismatch(ValueKind::Bool, pKind());
	return std::get<bool>(mData);
}

int64_t Value::GetWhole() const
{
	if (pKind() != ValueKind::Whole)
		Mismatch(ValueKind::Whole, pKind());
	return std::get<int64_t>(mData);
}

double Value::GetDouble() const
{
	if (!IsNumber())
		Mismatch(ValueKind::Double, pKind());
	return AsDouble();
}

const std::string& Value::GetText() const
{
	if (pKind() != ValueKind::Text)
		Mismatch(ValueKind::Text, pKind());
	return std::get<std::string>(mData);
}

Date Value::GetDate() const
{
	if (pKind() != ValueKind::Date)
		Mismatch(ValueKind::Date, pKind());
	return std::get<Date>(mData);
}

const Value::List& Value::GetList() const
{
	if (pKind() != ValueKind::List)
		Mismatch(ValueKind::List, pKind());
	return *std::get<std::unique_ptr<List>>(mData);
}

const Value::Map& Value::GetMap() const
{
	if (pKind() != ValueKind::Map)
		Mismatch(ValueKind::Map, pKind());
	return *std::get<std::unique_ptr<Map>>(mData);
}

static const Value cNone;

const Value& Value::operator[](std::string_view inKey) const
{
	if (pKind() != ValueKind::Map)
		return cNone;
	const Map& map = GetMap();
	const auto found = map.find(std::string(inKey));
	return found == map.end() ? cNone : found->second;
}

const Value& Value::operator[](size_t inIndex) const
{
	return pKind() == ValueKind::List && inIndex < GetList().size() ? GetList()[inIndex] : cNone;
}

size_t Value::Size() const
{
	return pKind() == ValueKind::List ? GetList().size() : pKind() == ValueKind::Map ? GetMap().size() : 0;
}

Value::List& Value::ToList()
{
	if (IsNone())
		mData = std::make_unique<List>();
	return const_cast<List&>(GetList());
}

Value::Map& Value::ToMap()
{
	if (IsNone())
		mData = std::make_unique<Map>();
	return const_cast<Map&>(GetMap());
}
