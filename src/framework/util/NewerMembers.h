#pragma once

#include "platform/core/Value.h"

#include <string>
#include <string_view>

struct ClassInfo;

/// What a newer version of the game has stored in a record and this one doesn't know. It is stored again with the rest, so
/// that it is there when the player has the newer version again.
class NewerMembers
{
public:
	void		Find(std::string_view inStored, const ClassInfo& inClass);		// in a stored record of this class
	std::string	AddTo(std::string inRecord) const;					// both are JSON

private:
	Value::Map mMembers;
};
