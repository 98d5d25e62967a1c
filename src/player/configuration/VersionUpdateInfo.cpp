#include "player/configuration/VersionUpdateInfo.h"

#include "framework/util/Utilities.h"
#include "player/levels/SwazzleManager.h"

/// The entry of the player's language, else the English one.
template <class Entry>
static const Entry* InLanguage(const std::vector<Entry>& inEntries)
{
	const std::string own = SwazzleManager::HasInstance() ? SwazzleManager::Instance().userData.GetLangaugeCode() : "";
	const Entry* english = nullptr;
	for (const Entry& entry : inEntries)
	{
		if (entry.Language == "ENGLISH")
			english = &entry;
		else if (own != "en" && Utilities::GetLanguageCodeFor(entry.Language) == own)
			return &entry;
	}
	return english;
}

std::string VersionUpdateInfo::GetTitle() const
{
	const Locale* title = InLanguage(Titles);
	return title ? title->ID : std::string();
}

std::vector<std::string> VersionUpdateInfo::GetChangeLog() const
{
	const ChangeLog* changes = InLanguage(Changes);
	return changes ? changes->Text : std::vector<std::string>();
}
