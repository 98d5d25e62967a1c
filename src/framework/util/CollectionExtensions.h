#pragma once

#include "framework/log/KDebug.h"
#include "platform/core/Random.h"

#include <stdexcept>

// Lists and maps of any kind; `Map` also means `OrderedMap`.

template <class List>
bool IsNullOrEmpty(const List& inList) requires requires { inList.empty(); } && (!std::is_convertible_v<List, std::string_view>)
{
	return inList.empty();
}

namespace ArrayHelper
{
	template <class T>
	const T& Random(const std::vector<T>& inList)
	{
		if (inList.empty())
			throw std::invalid_argument("there is nothing to choose from");
		return ::Random::AnyOf(inList);
	}

	template <class T>
	T& AddArrayElement(std::vector<T>& ioList, T inItem = {})		{ return ioList.emplace_back(std::move(inItem)); }

	template <class T>
	void DeleteArrayElement(std::vector<T>& ioList, int inIndex)
	{
		if (inIndex < 0 || inIndex >= std::ssize(ioList))
			return Log::Warning("invalid index in DeleteArrayElement: " + std::to_string(inIndex));
		ioList.erase(ioList.begin() + inIndex);
	}
}

/// The items by the order of their keys. Those without a listed key are left out; a key that stands twice gives them twice.
template <class Item, class Key, class Match>
std::vector<Item> SortBy(const std::vector<Item>& inItems, const std::vector<Key>& inKeys, Match inKeyOf)
{
	std::vector<Item> sorted;
	for (const Key& key : inKeys)
		for (const Item& item : inItems)
			if (inKeyOf(item) == key)
				sorted.push_back(item);
	return sorted;
}

namespace Korvath
{
	// Lists
	template <class T> const T& First(const std::vector<T>& inList)	{ return inList.at(0); }
	template <class T> const T& Last(const std::vector<T>& inList)	{ return inList.at(inList.size() - 1); }
	template <class T> bool ContainsItem(const std::vector<T>& inList, const T& inItem) { return std::find(inList.begin(), inList.end(), inItem) != inList.end(); }
	template <class T>
	std::vector<T> GetItems(const std::vector<T>& inList, size_t inStart, size_t inCount)
	{
		if (inStart > inList.size() || inCount > inList.size() - inStart)
			throw std::out_of_range("the list has no such items");
		const auto start = inList.begin() + static_cast<std::ptrdiff_t>(inStart);
		return {start, start + static_cast<std::ptrdiff_t>(inCount)};
	}
	template <class T>
	void AddItemOnce(std::vector<T>& ioList, const T& inItem)
	{
		if (!ContainsItem(ioList, inItem))
			ioList.push_back(inItem);
	}
	template <class T>
	void Shuffle(std::vector<T>& ioList)							{ ::Random::Shuffle(ioList); }

	// Maps
	template <class Map, class Key, class Value>
	void AddOrUpdate(Map& ioMap, const Key& inKey, Value&& inValue)	{ ioMap[inKey] = std::forward<Value>(inValue); }

	/// Throws at a key that is there already; those before it stay added.
	template <class Map>
	void Append(Map& ioMap, const Map& inOther)
	{
		for (const auto& [key, value] : inOther)
		{
			if (ioMap.find(key) != ioMap.end())
				throw std::invalid_argument("the key is in the map already");
			ioMap[key] = value;
		}
	}

	/// Entries that the other map doesn't have, or has with another value.
	template <class Map>
	Map AddedOrModifiedElements(const Map& inMap, const Map& inOther)
	{
		Map changed;
		for (const auto& [key, value] : inMap)
			if (const auto found = inOther.find(key); found == inOther.end() || !(found->second == value))
				changed[key] = value;
		return changed;
	}

	/// All entries, the lowest value first.
	template <class Map>
	auto SortKeysByValue(const Map& inMap)
	{
		using Key = std::decay_t<decltype(inMap.begin()->first)>;
		using Value = std::decay_t<decltype(inMap.begin()->second)>;
		std::vector<std::pair<Key, Value>> entries(inMap.begin(), inMap.end());
		std::stable_sort(entries.begin(), entries.end(), [](const auto& a, const auto& b) { return a.second < b.second; });
		return entries;
	}

	/// The first key that has the value; an empty one when none has.
	template <class Map, class Value>
	auto KeyByValue(const Map& inMap, const Value& inValue)
	{
		using Key = std::decay_t<decltype(inMap.begin()->first)>;
		for (const auto& [key, value] : inMap)
			if (value == inValue)
				return Key(key);
		return Key();
	}

	template <class Map>
	const auto& RandomEntry(const Map& inMap)
	{
		if (inMap.empty())
			throw std::invalid_argument("there is nothing to choose from");
		return *std::next(inMap.begin(), ::Random::Whole(0, static_cast<int>(inMap.size())));
	}
	template <class Map> const auto& RandomKey(const Map& inMap)	{ return RandomEntry(inMap).first; }
	template <class Map> const auto& RandomValue(const Map& inMap)	{ return RandomEntry(inMap).second; }
}
