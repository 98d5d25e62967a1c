#include "platform/ui/Atlas.h"

const Atlas::Entry* Atlas::Find(std::string_view inName) const
{
	for (const Entry& entry : mSprites)
		if (entry.mName == inName)
			return inName.empty() ? nullptr : &entry;
	return nullptr;
}

std::vector<std::string> Atlas::pNames() const
{
	std::vector<std::string> names;
	for (const Entry& entry : mSprites)
		names.push_back(entry.mName);
	return names;
}
