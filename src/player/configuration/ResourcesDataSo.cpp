#include "player/configuration/ResourcesDataSo.h"

#include "platform/core/Log.h"

REGISTER(ResourcesDataSo)

std::string ResourcesDataSo::GetPath(CatalogDataSet inSet) const
{
	for (const CatalogInfo& info : catalogList)
		if (info.type == inSet)
			return info.resourcePath;
	Log::Error("Dataset type =" + EnumName(inSet) + " not found!");
	return {};
}
