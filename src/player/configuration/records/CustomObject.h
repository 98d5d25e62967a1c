#pragma once

#include "platform/core/Describe.h"
#include "platform/data/Hashes.h"

#include <string>

/// The base of clothes that are told apart by a number. Without a name they get one that nobody else has.
class CustomObject
{
public:
	CustomObject() : CustomObject(Hashes::RandomId())				{ }
	explicit CustomObject(std::string inName) : _name(std::move(inName)), _id(RandomNumber())	{ }

	const std::string&	name() const								{ return _name; }
	int					ID() const									{ return _id; }

private:
	static int RandomNumber()
	{
		int number = 0;
		for (const uint8_t byte : Hashes::RandomBytes(sizeof(number)))
			number = static_cast<int>(static_cast<uint32_t>(number) << 8 | byte);
		return number;
	}

	std::string _name;
	int _id;

	DESCRIBE(CustomObject, _name, _id)
};
