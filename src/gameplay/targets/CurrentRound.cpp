#include "gameplay/targets/CurrentRound.h"

#include "platform/core/Service.h"

#include <algorithm>

namespace
{
	struct Round
	{
		CareerModeRoundData mData;
		CollectibleType mPlaced{};
		int mKicks = 0;
		Event<> mOnExtended;
	};
}

CareerModeRoundData&	CurrentRound::Data()						{ return State<Round>().mData; }
CollectibleType&		CurrentRound::Placed()						{ return State<Round>().mPlaced; }
int&					CurrentRound::Kicks()						{ return State<Round>().mKicks; }
Event<>&				CurrentRound::OnExtended()					{ return State<Round>().mOnExtended; }

bool CurrentRound::AsksForTargets()
{
	const auto& objectives = Data()._Objectives;
	return !objectives.empty() && objectives.front()._Objective != Objective::ObjectiveType::Goals;
}

CollectibleSubType CurrentRound::ColorAfter(int inKicks)
{
	const auto& objectives = Data()._Objectives;
	if (objectives.empty() || objectives.front()._ObjectiveSubType.empty())
		return CollectibleSubType::NONE;
	const auto& colors = objectives.front()._ObjectiveSubType;
	return colors[std::min(static_cast<size_t>(std::max(inKicks, 0)), colors.size() - 1)]._CollectibleSubType;
}
