#pragma once

#include "platform/core/OrderedMap.h"

#include <compare>
#include <memory>
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

/// A moment: ticks of 100 ns since 0001-01-01, in UTC. Texts and calendars stand in `Dates.h`.
struct Date
{
	int64_t mTicks = 0;

	static constexpr int64_t cTicksPerSecond = 10'000'000;
	static constexpr int64_t cUnixEpoch = 621'355'968'000'000'000;

	auto operator<=>(const Date&) const = default;
	int64_t UnixSeconds() const										{ return (mTicks - cUnixEpoch) / cTicksPerSecond; }
	static Date FromUnixSeconds(int64_t inSeconds)					{ return {cUnixEpoch + inSeconds * cTicksPerSecond}; }
	Date PlusSeconds(double inSeconds) const						{ return {mTicks + static_cast<int64_t>(inSeconds * cTicksPerSecond)}; }
	double SecondsSince(Date inEarlier) const						{ return static_cast<double>(mTicks - inEarlier.mTicks) / cTicksPerSecond; }
};

enum class ValueKind { None, Bool, Whole, Double, Text, Date, List, Map };

/// Any data: what JSON can say, and dates. Members keep their order.
class Value
{
public:
	using List = std::vector<Value>;
	using Map = OrderedMap<std::string, Value>;

	Value() = default;
	Value(std::nullptr_t)											{ }
	Value(bool inValue) : mData(inValue)							{ }
	template <class N> requires (std::is_integral_v<N> && !std::is_same_v<N, bool>)
	Value(N inValue) : mData(static_cast<int64_t>(inValue))			{ }
	Value(double inValue) : mData(inValue)							{ }
	Value(float inValue) : mData(static_cast<double>(inValue))		{ }
	Value(std::string inValue) : mData(std::move(inValue))			{ }
	Value(std::string_view inValue) : mData(std::string(inValue))	{ }
	Value(const char* inValue) : mData(std::string(inValue))		{ }
	Value(Date inValue) : mData(inValue)							{ }
	Value(List inValue);
	Value(Map inValue);
	Value(const Value&);
	Value(Value&&) noexcept;
	Value& operator=(const Value&);
	Value& operator=(Value&&) noexcept;
	~Value();

	bool operator==(const Value& inOther) const;

	ValueKind pKind() const											{ return static_cast<ValueKind>(mData.index()); }
	bool IsNone() const												{ return pKind() == ValueKind::None; }
	bool IsNumber() const											{ return pKind() == ValueKind::Whole || pKind() == ValueKind::Double; }

	// Tolerant: numbers, flags and their texts turn into each other; what can't be turned gives the default.
	bool AsBool(bool inDefault = false) const;
	int64_t AsWhole(int64_t inDefault = 0) const;
	double AsDouble(double inDefault = 0.0) const;
	float AsFloat(float inDefault = 0.0f) const						{ return static_cast<float>(AsDouble(inDefault)); }
	std::string AsText(std::string_view inDefault = {}) const;		// lists and maps have none
	Date AsDate(Date inDefault = {}) const;							// from its text, too

	// Strict: another kind throws with what was expected and what came.
	bool GetBool() const;
	int64_t GetWhole() const;
	double GetDouble() const;										// a whole number will do
	const std::string& GetText() const;
	Date GetDate() const;
	const List& GetList() const;
	const Map& GetMap() const;

	/// A member of a map or an entry of a list; an empty value when there is none.
	const Value& operator[](std::string_view inKey) const;
	const Value& operator[](size_t inIndex) const;
	size_t Size() const;											// of a list or map, else 0

	/// For writing: turns an empty value into a list or map.
	List& ToList();
	Map& ToMap();

private:
	std::variant<std::monostate, bool, int64_t, double, std::string, Date, std::unique_ptr<List>, std::unique_ptr<Map>> mData;
};
