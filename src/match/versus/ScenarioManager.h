#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/core/WaitList.h"
#include "match/versus/MultiplayerScenarioData.h"

/// Loads the free kicks of matches against others, which lie in bundles by stage and difficulty.
class ScenarioManager : public WaitList
{
public:
	static Ref<ScenarioManager> pInstance();						// the last one, or none

	void	OnUpdateAvailable(const std::string& inAssetName)		{ LoadScenarioData(inAssetName); }
	void	LoadScenarioData(const std::string& inFileName);		// a bundle with the asset "MultiplayerScenarioData"
	bool	IsReady() override										{ return static_cast<bool>(mScenarioData); }		// it is there; its free kicks may still load
	const AssetOf<MultiplayerScenarioData>& pScenarioData() const	{ return mScenarioData; }

	/// Free kicks for one match in a stage: as many of each difficulty as its tier says, the easy ones first. None while they load.
	std::vector<AssetOf<ScenarioData>> ChooseScenarios(Stage inStage) const;

	static void PopulateListWithScenariosCount(std::vector<int>& outScenarios, int inMin, int inMax);		// min to max - 1

	DESCRIBE(ScenarioManager, BASE(WaitList))

protected:
	void	Created() override;

private:
	void	HandleScenarioDataLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inBundle);
	void	HandleTierLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inBundle, size_t inTier);

	AssetOf<MultiplayerScenarioData> mScenarioData;
};
