#pragma once

#include "app/DataSO.h"
#include "app/GSConfiguration.h"

/// Which file holds which table of the catalogue.
class ResourcesDataSo : public DataSO
{
public:
	struct CatalogInfo
	{
		GSConfiguration::DataSet type{};
		std::string resourcePath;
		DESCRIBE(CatalogInfo, AS_NAME(type), resourcePath)
	};

	std::string GetPath(GSConfiguration::DataSet inSet) const;		// empty, with an error line, when there is none

	std::string prefixPath;
	std::string fileName;
	std::vector<CatalogInfo> catalogList;

	DESCRIBE(ResourcesDataSo, prefixPath, fileName, catalogList)
};
