#include "screens/profile/PlayerStatistics.h"

#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/StageManager.h"
#include "match/room/Player.h"
#include "match/room/TDMatch.h"
#include "match/versus/TurnBasedMatch.h"
#include "modes/levels/CareerModeMatch.h"
#include "player/profile/PlayerCard.h"
#include "player/profile/UserData.h"
#include "screens/arenas/UIGameInfo.h"
#include "screens/menu/UpgradeBallMainMenuTrigger.h"

REGISTER(PlayerStatistics)

static void Count(const char* inKey)								{ UserData::AddData(inKey, UserData::GetInt(inKey, 0) + 1); }

void PlayerStatistics::Created()
{
	BaseBehaviour::Created();
	const auto counts = [this](bool inIsOpponent) {					// single free kicks and cards don't
		return StageManager::CurrentMatchType() != MatchType::FREEKICK && mMatchLogic->OpponentKicks() == inIsOpponent;
	};
	ScenarioLogic::OnKick().Add(*this, [counts] {
		if (counts(false))
			Count(PlayerCard::cShots);
	});
	ScenarioLogic::OnGoal().Add(*this, [counts](ScenarioLogic&, float, Vec2, int) {
		if (counts(false) && MatchLogic::pIsMatchOngoing())			// who skips a kick has scored none
			++UserData::pInstance()->TotalGoals;
	});
	ScenarioLogic::OnMiss().Add(*this, [counts](ScenarioLogic&) {
		if (counts(true))
			Count(PlayerCard::cBlocked);
	});
	TurnBasedMatch::OnMatchEnded().Add(*this, &PlayerStatistics::HandleOnVersusEnded);
	if (UserData::HasKey(UserData::PLAYER_PIC_KEY))
		PlayerCard::SetPicture(UserData::GetData(UserData::PLAYER_PIC_KEY, {}).AsText());
}

/// What the main menu offers to whoever has played matches.
void PlayerStatistics::Started()
{
	UpgradeBallMainMenuTrigger::Init();
	if (const auto invitation = Scenes::First<UIGameInfoNotification>(true))
		invitation->Initialize();
}

void PlayerStatistics::HandleOnVersusEnded()
{
	Count(PlayerCard::cMatches);
	const Ref<TDMatch> match = TDMatch::pCurrentMatch();
	if (const Ref<Player> winner = match ? match->GetWinner() : Ref<Player>(); winner && winner->IsLocal)
		Count(PlayerCard::cWon);
	UpgradeBallMainMenuTrigger::OnPostMatchScreen();
}
