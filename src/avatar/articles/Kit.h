#pragma once

#include "platform/core/Describe.h"

#include <string>

/// Clothes that belong together, by the ids of their articles.
struct Kit
{
	std::string _Shirt, _Shorts, _Socks, _Shoes;
	DESCRIBE(Kit, _Shirt, _Shorts, _Socks, _Shoes)
};
