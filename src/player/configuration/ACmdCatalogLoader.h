#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/ioc/Command.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ResourcesDataSo.h"

/// Reads one table of the catalogue from the game's own data. A table that can't be read stays as it is, and the start-up
/// goes on.
class ACmdCatalogLoader : public Command
{
public:
	virtual GSConfiguration::DataSet GetDataSet() const = 0;

	DESCRIBE(ACmdCatalogLoader, TAG(InjectParameter, resourcesDataSo))

protected:
	void Execute() override;

private:
	void OnCatalogAssetLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inText);

	AssetOf<ResourcesDataSo> resourcesDataSo;
};
