#include "platform/data/Hashes.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <stdexcept>

namespace
{
	Bytes Digest(ByteView inBytes, const EVP_MD* inKind)
	{
		Bytes digest(EVP_MAX_MD_SIZE);
		unsigned int size = 0;
		if (EVP_Digest(inBytes.data(), inBytes.size(), digest.data(), &size, inKind, nullptr) != 1)
			throw std::runtime_error("the digest can't be made");
		digest.resize(size);
		return digest;
	}

	std::string ToHex(ByteView inBytes, std::string_view inDigits)
	{
		std::string text;
		text.reserve(inBytes.size() * 2);
		for (const uint8_t byte : inBytes)
			(text += inDigits[byte >> 4]) += inDigits[byte & 15];
		return text;
	}
}

Bytes		Hashes::Md5(ByteView inBytes)			{ return Digest(inBytes, EVP_md5()); }
Bytes		Hashes::Sha1(ByteView inBytes)			{ return Digest(inBytes, EVP_sha1()); }
std::string	Hashes::Hex(ByteView inBytes)			{ return ToHex(inBytes, "0123456789abcdef"); }
std::string	Hashes::HexUpper(ByteView inBytes)		{ return ToHex(inBytes, "0123456789ABCDEF"); }

std::string Hashes::Base64(ByteView inBytes)
{
	std::string text((inBytes.size() + 2) / 3 * 4, '\0');				// the library writes a zero behind it, too
	EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), inBytes.data(), static_cast<int>(inBytes.size()));
	return text;
}

std::optional<Bytes> Hashes::FromBase64(std::string_view inText)
{
	std::string text(inText);
	std::erase_if(text, [](char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; });
	const size_t digits = std::min(text.find('='), text.size()), padding = text.size() - digits;
	Bytes bytes(text.size() / 4 * 3);
	if (padding > 2 || text.find_first_not_of('=', digits) != std::string::npos || text.size() % 4 != 0 ||
		EVP_DecodeBlock(bytes.data(), ByteView(text).data(), static_cast<int>(text.size())) != static_cast<int>(bytes.size()))
		return std::nullopt;
	bytes.resize(bytes.size() - padding);
	return bytes;
}

std::string Hashes::EscapeUrl(std::string_view inText)
{
	constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.~";
	std::string text;
	for (const char c : inText)
		if (plain.find(c) != std::string_view::npos)
			text += c;
		else
			(text += '%') += HexUpper(std::string_view(&c, 1));
	return text;
}

Bytes Hashes::RandomBytes(size_t inCount)
{
	Bytes bytes(inCount);
	if (RAND_bytes(bytes.data(), static_cast<int>(inCount)) != 1)
		throw std::runtime_error("there are no random bytes");
	return bytes;
}

std::string Hashes::RandomId()
{
	Bytes bytes = RandomBytes(16);
	bytes[6] = (bytes[6] & 0x0F) | 0x40;							// marks of a random id
	bytes[8] = (bytes[8] & 0x3F) | 0x80;
	std::string id = Hex(bytes);
	for (const size_t at : {8, 13, 18, 23})
		id.insert(at, "-");
	return id;
}
