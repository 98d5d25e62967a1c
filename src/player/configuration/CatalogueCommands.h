#pragma once

#include "player/configuration/ACmdCatalogLoader.h"

// The steps of the start-up that read the catalogue, each one table.

template <GSConfiguration::DataSet Set>
class CatalogueCommand : public ACmdCatalogLoader
{
public:
	GSConfiguration::DataSet GetDataSet() const override			{ return Set; }
	DESCRIBE(CatalogueCommand, BASE(ACmdCatalogLoader))
};

using cmdCatlgSupportLngLoader = CatalogueCommand<GSConfiguration::DataSet::supportedLanguages>;
using cmdCatlgLocalizationLoader = CatalogueCommand<GSConfiguration::DataSet::localization>;
using cmdCatlgGameItemsLoader = CatalogueCommand<GSConfiguration::DataSet::gameItems>;
using cmdCatlgFaceItemsLoader = CatalogueCommand<GSConfiguration::DataSet::faceItems>;
using cmdCatlgUpgradePathsLoader = CatalogueCommand<GSConfiguration::DataSet::upgradePaths>;
using cmdCatlgBettingsLoader = CatalogueCommand<GSConfiguration::DataSet::pvpBettings>;
using cmdCatlgMedalsLoader = CatalogueCommand<GSConfiguration::DataSet::pvpMedals>;
using cmdCatlgVirtualGoodsLoader = CatalogueCommand<GSConfiguration::DataSet::virtualGoods>;
using cmdCatlgLevelDataLoader = CatalogueCommand<GSConfiguration::DataSet::levelData>;
using cmdCatlgCareerDataLoader = CatalogueCommand<GSConfiguration::DataSet::careerData>;
using cmdCatlgCareerRewardsLoader = CatalogueCommand<GSConfiguration::DataSet::careerModeRewards>;
using cmdCatlgBallXPLoader = CatalogueCommand<GSConfiguration::DataSet::ballXPUpgradeData>;
using cmdCatlgPopupPriorityLoader = CatalogueCommand<GSConfiguration::DataSet::popupPriorityData>;
using cmdCatlgVipSystemLoader = CatalogueCommand<GSConfiguration::DataSet::vipSystem>;
using cmdCatlgCommonDataLoader = CatalogueCommand<GSConfiguration::DataSet::common>;
using cmdCatlgLocalNotificationLoader = CatalogueCommand<GSConfiguration::DataSet::localNotification>;
