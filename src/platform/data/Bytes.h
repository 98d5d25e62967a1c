#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

using Bytes = std::vector<uint8_t>;

/// Bytes that somebody else holds, or those of a text.
struct ByteView : std::span<const uint8_t>
{
	using std::span<const uint8_t>::span;
	ByteView(const Bytes& inBytes) : std::span<const uint8_t>(inBytes)	{ }
	ByteView(std::string_view inText) : std::span<const uint8_t>(reinterpret_cast<const uint8_t*>(inText.data()), inText.size()) { }
	ByteView(const std::string& inText) : ByteView(std::string_view(inText)) { }
	ByteView(const char* inText) : ByteView(std::string_view(inText))	{ }

	std::string_view Text() const									{ return {reinterpret_cast<const char*>(data()), size()}; }
};
