#include "framework/log/KDebug.h"
#include "framework/log/TDDebug.h"

#include "platform/core/Text.h"

template <class Topics>
std::string TopicLog<Topics>::MaskText(Mask inMask)
{
	std::string text;
	for (const auto& [value, name] : NamesOf<Topics>().Entries())
		if (value != 0 && (Number(inMask) & value) == value)
			text += (text.empty() ? "" : ", ") + name;
	return text.empty() ? NamesOf<Topics>().Name(Number(inMask)) : text;
}

template <class Topics>
static Topics TopicByName(const std::string& inText)
{
	const std::string text(Trim(inText));
	for (const auto& [value, name] : NamesOf<Topics>().Entries())
		if (EqualsIgnoringCase(name, text))
			return static_cast<Topics>(value);
	if (const auto number = ParseWhole(text))
		return static_cast<Topics>(*number);
	throw std::invalid_argument("Requested value '" + text + "' was not found.");
}

template <class Topics>
void TopicLog<Topics>::AddMask(const std::string& inMask)
{
	try
	{
		for (const std::string& piece : Split(inMask, ","))
			AddMask(TopicByName<Topics>(piece));
	}
	catch (const std::exception& error)
	{
		LogError(std::string("AddMask:: Failed to Add mask : ") + error.what());
	}
}

template <class Topics>
void TopicLog<Topics>::AddMaskFromArray(const std::string& inMask)
{
	if (inMask.empty())
		return;
	for (const std::string& piece : Split(inMask, ","))
	{
		const auto number = ParseWhole(piece);
		if (!number)
			return LogError("AddMaskFromArray:: Failed to Add mask : '" + piece + "' is no number.");
		AddMask(static_cast<Mask>(*number));
	}
}

template class TopicLog<TDDebugMask>;
template class TopicLog<KDebugMask>;

std::string KDebug::GetStack()
{
	return ::Log::CallStack();
}
