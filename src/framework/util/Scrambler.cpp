#include "framework/util/Scrambler.h"

#include "framework/assets/ProductSettings.h"
#include "platform/core/Text.h"
#include "platform/data/Hashes.h"

std::string Utilities::EncryptOrDecrypt(std::string_view inText)
{
	const auto settings = ProductSettings::pInstance();
	const std::u16string key = ToUtf16(settings ? settings->_ScramblerKey : "");
	std::u16string text = ToUtf16(inText);
	for (size_t i = 0; i < text.size() && !key.empty(); ++i)
		text[i] = static_cast<char16_t>(text[i] ^ key[i % key.size()]);
	return ToUtf8(text);
}

std::string Utilities::Encode(std::string_view inPlain)
{
	return Hashes::Base64(inPlain);
}

std::string Utilities::Decode(std::string_view inBase64)
{
	const auto bytes = Hashes::FromBase64(inBase64);
	return bytes ? std::string(bytes->begin(), bytes->end()) : std::string();
}

std::string Utilities::EncryptAndEncode(std::string_view inText)
{
	return Encode(EncryptOrDecrypt(inText));
}

std::string Utilities::DecryptAndDecode(std::string_view inText)
{
	return EncryptOrDecrypt(Decode(Replace(inText, "\"", "")));
}
