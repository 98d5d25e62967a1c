#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/ioc/Command.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ResourcesDataSo.h"

/// Reads one table of the catalogue from the game's own data. The start-up waits for one that can't be read: without
/// it the player's things would be taken for unknown ones.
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
