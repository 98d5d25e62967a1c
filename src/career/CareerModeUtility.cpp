#include "career/CareerModeUtility.h"

#include "avatar/AvatarManager.h"
#include "avatar/PrototypePlayer.h"
#include "career/CareerModeMatch.h"
#include "gameplay/targets/ColorTargetLogic.h"
#include "platform/core/Service.h"

namespace
{
	struct Career
	{
		CollectibleType mCollectible{};
		CareerModeRoundData mRound;
		Ref<CareerModeMatch> mMatch;
		Ref<ColorTargetLogic> mColors;
		Event<> mOnExtended;
	};
}

CollectibleType&		CareerModeUtility::_CurrentCollectibleType()	{ return State<Career>().mCollectible; }
CareerModeRoundData&	CareerModeUtility::_CurrentRoundData()			{ return State<Career>().mRound; }
Ref<CareerModeMatch>&	CareerModeUtility::_CareerModeMatch()			{ return State<Career>().mMatch; }
Ref<ColorTargetLogic>&	CareerModeUtility::_ColorTargetLogic()			{ return State<Career>().mColors; }
Event<>&				CareerModeUtility::OnMatchExtended()			{ return State<Career>().mOnExtended; }

Ref<Body> CareerModeUtility::pBallOfMatch()
{
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	return player ? player->ballRigidbody : Ref<Body>();
}

int CareerModeUtility::trackKicks()
{
	const Ref<CareerModeMatch> match = _CareerModeMatch();
	return match ? match->trackKicks : 0;
}

CollectibleSubType CareerModeUtility::GetCollectibleSubType(int inKicks)
{
	const auto& objectives = _CurrentRoundData()._Objectives;
	if (objectives.empty() || objectives.front()._ObjectiveSubType.empty())
		return CollectibleSubType::NONE;
	const auto& colors = objectives.front()._ObjectiveSubType;
	return colors[std::min(static_cast<size_t>(std::max(inKicks, 0)), colors.size() - 1)]._CollectibleSubType;
}
