#include "services/web/VersionUpdateInfo.h"

#include "platform/ui/Localization.h"

/// The entry of the language on show, else the English one.
template <class Entry>
static const Entry* InLanguage(const std::vector<Entry>& inEntries)
{
	const Entry* english = nullptr;
	for (const Entry& entry : inEntries)
	{
		if (entry.Language == Localization::pLanguage())
			return &entry;
		if (entry.Language == "ENGLISH")
			english = &entry;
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
