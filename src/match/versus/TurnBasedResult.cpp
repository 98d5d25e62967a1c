#include "match/versus/TurnBasedResult.h"

#include "framework/assets/ResourceManager.h"
#include "framework/util/Utilities.h"
#include "match/versus/UITierDetail.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Names.h"
#include "player/configuration/records/MatchTypes.h"
#include "ui/messages/PlayerCardButton.h"
#include "ui/panels/GuiManager.h"

REGISTER(TurnBasedResult)

namespace
{
	struct Results
	{
		Ref<TurnBasedResult> mShown;
	};
}

/// Which arena still has medals, for who has won none.
static std::string OtherArena()
{
	int arena = ArenaStakes::OwnArena();
	while (arena >= 0 && ArenaStakes::IsFull(arena))
		--arena;
	return arena < 0 ? Localization::Text("medals_all_won") : Format(Localization::Text("medals_elsewhere"), Localization::Text(EnumName(static_cast<Stage>(arena))));
}

void TurnBasedResult::Open(const MultiplayerScoreCard& inHome, const MultiplayerScoreCard& inAway, const ArenaStakes::Outcome& inOutcome, const Callback<>& inOnLeave)
{
	const Ref<TurnBasedResult> result =
		Utilities::Instantiate<TurnBasedResult>(ResourceManager::LoadAssetFromBundle("multiplayer/Panel - Versus Result"), "Panel - Versus Result", GuiManager::Instance()._Root);
	if (!result)
		return;
	State<Results>().mShown = result;
	const bool won = inHome._MatchStatus == MultiplayerMatchResult::Won;
	result->_Title->pText(Localization::Text(won ? "youWin" : inHome._MatchStatus == MultiplayerMatchResult::Lost ? "you_lose" : "matchDraw"));
	result->_HomeName->pText(Names::AsWritten(inHome._Name));
	result->_AwayName->pText(Names::AsWritten(inAway._Name));
	result->_Rival->SetPlayer(inAway._Name);
	result->_HomeScore->pText(std::to_string(inHome._Score));
	result->_AwayScore->pText(std::to_string(inAway._Score));
	result->_Message->pText(won && inOutcome.mMedals == 0 ? OtherArena() : "");
	result->_Reward->pActive(inHome._Reward > 0);
	result->_RewardAmount->pText("+" + std::to_string(inHome._Reward));
	result->_Medals->pText((inOutcome.mMedals > 0 ? "+" : "") + std::to_string(inOutcome.mMedals));
	if (inHome._Reward <= 0)										// alone they stand in the middle
	{
		Transform& medals = result->_Medals->pObject().pParent()->pTransform();
		medals.pLocalPosition({0.0f, medals.pLocalPosition().y, 0.0f});
	}
	result->_Cup->pActive(won);
	result->_Leave->mClicks.Add(inOnLeave);
	result->Show(true);
	UiArenaUnlockPopup::ShowNewArena();
}

void TurnBasedResult::ShowMessage(const std::string& inKey)
{
	if (const Ref<TurnBasedResult> result = State<Results>().mShown)
		result->_Message->pText(Localization::Text(inKey));
}

void TurnBasedResult::Close()
{
	if (const Ref<TurnBasedResult> result = State<Results>().mShown)
		result->pObject().Destroy();
}
