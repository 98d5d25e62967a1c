#include "platform/data/Manifest.h"

REGISTER(Manifest)

const std::vector<std::string>& Manifest::AllDependencies(const std::string& inBundle) const
{
	static const std::vector<std::string> none;
	const auto found = _Dependencies.find(inBundle);
	return found == _Dependencies.end() ? none : found->second;
}
