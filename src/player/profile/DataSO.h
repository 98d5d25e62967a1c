#pragma once

#include "platform/data/DataAsset.h"

/// The base of the start's settings assets.
class DataSO : public DataAsset
{
public:
	static constexpr const char* prefixPath = "DataSets/";			// their folder
};
