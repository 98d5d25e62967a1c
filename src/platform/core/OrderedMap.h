#pragma once

#include <algorithm>
#include <cstdint>
#include <initializer_list>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

/// A map that keeps the order in which its keys were added. Keys are texts, whole numbers or enumerations.
template <class K, class V>
class OrderedMap
{
public:
	using Entry = std::pair<K, V>;
	using iterator = typename std::vector<Entry>::iterator;
	using const_iterator = typename std::vector<Entry>::const_iterator;

	OrderedMap() = default;
	OrderedMap(std::initializer_list<Entry> inEntries)				{ for (const Entry& e : inEntries) (*this)[e.first] = e.second; }

	V& operator[](const K& inKey)
	{
		if (const auto found = find(inKey); found != end())
			return found->second;
		mEntries.emplace_back(inKey, V{});
		if (mEntries.size() > cLinear)
			Index();
		return mEntries.back().second;
	}
	const V& at(const K& inKey) const
	{
		const auto found = find(inKey);
		if (found == end())
			throw std::out_of_range("no such key in the map");
		return found->second;
	}
	V& at(const K& inKey)											{ return const_cast<V&>(std::as_const(*this).at(inKey)); }

	const_iterator find(const K& inKey) const
	{
		if (mEntries.size() <= cLinear)
			return std::find_if(begin(), end(), [&](const Entry& e) { return e.first == inKey; });
		const auto found = mIndex.find(inKey);
		return found == mIndex.end() ? end() : begin() + found->second;
	}
	iterator find(const K& inKey)									{ return begin() + (std::as_const(*this).find(inKey) - std::as_const(*this).begin()); }
	bool contains(const K& inKey) const								{ return find(inKey) != end(); }

	bool erase(const K& inKey)
	{
		const auto found = find(inKey);
		if (found == end())
			return false;
		mEntries.erase(found);
		mIndex.clear();
		if (mEntries.size() > cLinear)
			Index();
		return true;
	}
	void clear()													{ mEntries.clear(); mIndex.clear(); }

	size_t size() const												{ return mEntries.size(); }
	bool empty() const												{ return mEntries.empty(); }
	iterator begin()												{ return mEntries.begin(); }
	iterator end()													{ return mEntries.end(); }
	const_iterator begin() const									{ return mEntries.begin(); }
	const_iterator end() const										{ return mEntries.end(); }

	bool operator==(const OrderedMap& inOther) const				{ return mEntries == inOther.mEntries; }

private:
	static constexpr size_t cLinear = 12;							// up to here a walk is faster than an index

	void Index()
	{
		if (mIndex.size() + 1 != mEntries.size())
		{
			mIndex.clear();
			for (size_t i = 0; i + 1 < mEntries.size(); ++i)
				mIndex.emplace(mEntries[i].first, i);
		}
		mIndex.emplace(mEntries.back().first, mEntries.size() - 1);
	}

	std::vector<Entry> mEntries;
	std::unordered_map<K, size_t> mIndex;
};
