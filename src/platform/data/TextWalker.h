#pragma once

#include <cstddef>
#include <iterator>

/// Lets a parser walk through a text and tells how far it has come.
struct TextWalker
{
	using iterator_category = std::input_iterator_tag;
	using value_type = char;
	using difference_type = std::ptrdiff_t;
	using pointer = const char*;
	using reference = const char&;

	const char* mAt;
	const char** mReached;

	const char& operator*() const									{ return *mAt; }
	TextWalker& operator++()											{ *mReached = mAt++; return *this; }
	bool operator==(const TextWalker& inOther) const				{ return mAt == inOther.mAt; }
};
