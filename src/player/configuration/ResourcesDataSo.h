#pragma once

#include "player/configuration/CatalogDataSet.h"
#include "player/profile/DataSO.h"

/// Which file holds which table of the catalogue.
class ResourcesDataSo : public DataSO
{
public:
	struct CatalogInfo
	{
		CatalogDataSet type{};
		std::string resourcePath;
		DESCRIBE(CatalogInfo, AS_NAME(type), resourcePath)
	};

	std::string GetPath(CatalogDataSet inSet) const;		// empty, with an error line, when there is none

	std::string prefixPath;
	std::string fileName;
	std::vector<CatalogInfo> catalogList;

	DESCRIBE(ResourcesDataSo, prefixPath, fileName, catalogList)
};
