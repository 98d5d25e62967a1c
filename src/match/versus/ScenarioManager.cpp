#include "match/versus/ScenarioManager.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "gameplay/scenario/ScenarioData.h"
#include "platform/core/Service.h"
#include "platform/data/Bundle.h"

#include <numeric>

REGISTER(ScenarioManager)
REGISTER(MultiplayerScenarioData)

namespace
{
	constexpr const char* cAsset = "MultiplayerScenarioData";

	struct Managers
	{
		Ref<ScenarioManager> mLast;
	};
}

Ref<ScenarioManager> ScenarioManager::pInstance()					{ return State<Managers>().mLast; }

void ScenarioManager::Created()
{
	BaseBehaviour::Created();
	State<Managers>().mLast = *this;
}

void ScenarioManager::LoadScenarioData(const std::string& inFileName)
{
	ResourceManager::Load(inFileName, CallbackTo<&ScenarioManager::HandleScenarioDataLoaded>(*this), ResourceType::AssetBundle);
}

void ScenarioManager::HandleScenarioDataLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inBundle)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	const auto* bundle = inBundle ? inBundle.As<Bundle>() : nullptr;
	const AssetOf<MultiplayerScenarioData> data = bundle ? bundle->Find(cAsset) : Asset();
	if (!data.Get())
		return TDDebug::LogException("Failed to load MultiplayerScenarioData.asset at path " + inPath);
	mScenarioData = data;
	for (size_t i = 0; i < data->tierData.size(); ++i)
		for (const std::string& name : {data->tierData[i].EasyAssetName(), data->tierData[i].MediumAssetName(), data->tierData[i].HardAssetName()})
			ResourceManager::Load(name, {*this, [this, i](ResourceEvent inTierEvent, const std::string& inTierPath, const Asset& inTierBundle) {
				HandleTierLoaded(inTierEvent, inTierPath, inTierBundle, i);
			}}, ResourceType::AssetBundle);
}

void ScenarioManager::HandleTierLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inBundle, size_t inTier)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	const auto* bundle = inBundle ? inBundle.As<Bundle>() : nullptr;
	if (!bundle)
		return Log::Error("Erron loading : " + inPath);
	std::vector<AssetOf<ScenarioData>> scenarios;
	for (const Asset& asset : bundle->All(AssetKind::Data))
		if (const AssetOf<ScenarioData> scenario = asset; scenario.Get())
			scenarios.push_back(scenario);
	if (scenarios.empty())
		return;
	TierScenarioData& tier = mScenarioData->tierData.at(inTier);
	if (inPath == tier.EasyAssetName())
		tier.EasyScenarios = std::move(scenarios);
	else if (inPath == tier.MediumAssetName())
		tier.MediumScenarios = std::move(scenarios);
	else if (inPath == tier.HardAssetName())
		tier.HardScenarios = std::move(scenarios);
}

std::vector<AssetOf<ScenarioData>> ScenarioManager::ChooseScenarios(Stage inStage) const
{
	std::vector<AssetOf<ScenarioData>> chosen;
	const auto take = [&](std::vector<AssetOf<ScenarioData>> inFrom, int inCount) {
		Utilities::ShuffleList(inFrom);
		for (int i = 0; i < inCount && !inFrom.empty(); ++i)
			chosen.push_back(inFrom[static_cast<size_t>(i) % inFrom.size()]);
	};
	if (mScenarioData)
		for (const TierScenarioData& tier : mScenarioData->tierData)
			if (tier.stage == inStage)
			{
				if (tier.EasyScenarios.empty() || tier.MediumScenarios.empty() || tier.HardScenarios.empty())
					return {};
				take(tier.EasyScenarios, tier.EasyOccurance());
				take(tier.MediumScenarios, tier.MediumOccurance());
				take(tier.HardScenarios, tier.HardOccurance());
				break;
			}
	return chosen;
}

void ScenarioManager::PopulateListWithScenariosCount(std::vector<int>& outScenarios, int inMin, int inMax)
{
	outScenarios.resize(static_cast<size_t>(std::max(inMax - inMin, 0)));
	std::iota(outScenarios.begin(), outScenarios.end(), inMin);
}
