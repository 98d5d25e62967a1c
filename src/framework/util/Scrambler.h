#pragma once

#include <string>
#include <string_view>

/// Makes stored keys and texts unreadable at a glance. No protection: whoever has the game has the key.
namespace Utilities
{
	std::string EncryptOrDecrypt(std::string_view inText);			// twice gives the text back
	std::string Encode(std::string_view inPlain);					// Base64
	std::string Decode(std::string_view inBase64);					// empty when it is no Base64
	std::string EncryptAndEncode(std::string_view inText);
	std::string DecryptAndDecode(std::string_view inText);			// also as a JSON text holds it, in quotes
}
