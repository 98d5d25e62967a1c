#include "check_content/Checks.h"

#include "modes/levels/CareerModeLevel.h"

#include <fmt/format.h>

void CheckLevels(const SourceTree& inSources, Faults& outFaults)
{
	for (const auto& [bundle, assets] : inSources.mBundles)
		for (const SourceFile& asset : assets)
		{
			const std::string path = bundle + "/" + asset.mName;
			const auto* level = asset.mKind == AssetKind::Data ? Assets::Find(path).As<CareerModeLevel>() : nullptr;
			if (!level)
				continue;
			if (level->_Rounds.size() != 1)
				outFaults.AddAt(path, "_Rounds", "a level has exactly one round");
			for (const CareerModeRoundData& round : level->_Rounds)
			{
				for (const std::string& name : round._ScenarioNames)
					if (!Assets::Find("chapter1/" + name))
						outFaults.AddAt(path, name, fmt::format("there is no free kick \"chapter1/{}\"", name));
				const int kicks = static_cast<int>(round._ScenarioNames.size());
				if (round._MaxNumberOfShotsAllowed != kicks || round._Objectives.empty() || round._Objectives.front()._TargetNumber != kicks)
					outFaults.AddAt(path, "_ScenarioNames", fmt::format("with {} free kicks, _MaxNumberOfShotsAllowed and _TargetNumber must be {}, too", kicks, kicks));
			}
		}
}
