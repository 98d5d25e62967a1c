#include "player/configuration/GSLocalization.h"

#include "framework/log/TDDebug.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"

static constexpr const char* cFallback = "en";

std::string GSLocalization::Get(const std::string& inKey)
{
	const auto& texts = GSConfiguration::mCatalog().localization;
	if (texts.empty())
	{
		TDDebug::LogWarning("Trying to access localization while data not ready yet!", TDDebug::Mask::None, TDDebug::Priority::Mid);
		return inKey;
	}
	const auto text = texts.find(inKey);
	if (text == texts.end())
		return inKey;
	const auto& values = text->second.values;
	const auto own = values.find(SwazzleManager::HasInstance() ? SwazzleManager::Instance().userData.GetLangaugeCode() : cFallback);
	if (own != values.end() && !own->second.empty())
		return own->second;
	const auto english = values.find(cFallback);
	return english == values.end() ? inKey : english->second;
}
