// The cards of a match: each side plays some against the other's kicks.

#include "match/MatchData.h"
#include "match/versus/TurnBasedMatch.h"

#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/cards/AudibleEffects.h"
#include "match/cards/AudibleManager.h"
#include "match/cards/AudibleRules.h"
#include "match/cards/AudibleVisuals.h"
#include "match/versus/TurnBasedHud.h"

void TurnBasedMatch::PlanCards(const MatchData& inData)
{
	for (AudibleSystem* plan : {&mCardsAgainstMe, &mCardsAgainstRival})
	{
		plan->mArena = mArena;
		plan->SetAudibleToTriggerForMatch(inData);
	}
}

/// In some turns the defending side may play a card. A bot always does.
void TurnBasedMatch::OfferCard()
{
	ClearCard();
	mCardsAgainstMe.OnTransitionOut(IsMyTurn());
	mCardsAgainstRival.OnTransitionOut(!IsMyTurn());
	const int kick = mTurns->Turn() - 1;
	if (const auto card = mCardsAgainstMe.GetCurrentAudibleCard(kick); card && mAway->IsBot)
		DefendWith(mAway->ID(), *card);
	else if (const auto own = mCardsAgainstRival.GetCurrentAudibleCard(kick); own && mHud)
		mHud->OfferCard(*own);
}

void TurnBasedMatch::HandleOnCardPicked(AudibleType inCard)
{
	if (!IsMyTurn() && !mCards->pTriggeredAudible() && !IsKicked())
		DefendWith(mHome->ID(), inCard);
}

/// Both ends hear of it.
void TurnBasedMatch::DefendWith(int inPlayer, AudibleType inCard)
{
	mRoom->SetMemberProperties(inPlayer, {{AudibleManager::CURRENT_AUDIBLE, Value::List{mTurns->Turn(), EnumName(inCard)}}});
}

void TurnBasedMatch::HandleOnMemberProperties(int inPlayer, const Value::Map& inChanges)
{
	const auto played = inChanges.find(AudibleManager::CURRENT_AUDIBLE);
	const Ref<Player> kicker = mTurns ? mTurns->CurrentPlayerInTurn() : Ref<Player>();
	if (played == inChanges.end() || !kicker || kicker->ID() == inPlayer || played->second[size_t{0}].AsWhole() != mTurns->Turn() || IsKicked())
		return;
	const auto card = EnumValue<AudibleType>(played->second[size_t{1}].AsText());
	if (!card)
		return;
	mCards->TriggerAudible(*card, false);
	if (mHud)
		mHud->ShowCard(*card, inPlayer == mHome->ID());
	if (mKickStands)												// its defenders come, and the kicker runs up again
		PlaceKick(mTurns->Turn());
}

/// The free kick of a turn, made harder by the card that is played against it.
AssetOf<ScenarioData> TurnBasedMatch::FreeKickOf(int inTurn) const
{
	const AssetOf<ScenarioData>& freeKick = mScenarios[static_cast<size_t>(inTurn - 1) % mScenarios.size()];
	const std::optional<AudibleType> card = mCards->pTriggeredAudible();
	return card ? AudibleRules::Harden(freeKick, *card) : freeKick;
}

/// Once the free kick stands.
void TurnBasedMatch::LetCardWork()
{
	const std::optional<AudibleType> card = mCards->pTriggeredAudible();
	mEffects->mCard = card;
	if (!card)
		return;
	if (const auto defenders = AudibleRules::DefenderOf(*card))
		return mCards->ActivateDefender(*defenders);
	if (*card == AudibleType::Rain)
		mVisuals->RainVisuals();
	else if (*card == AudibleType::StrongerWind || *card == AudibleType::ReverseWind)
		mVisuals->StrongWindVisuals();
	else if (*card == AudibleType::DeflateBall && pScenario().player->ghostBall)
		mVisuals->OnDeflateActivated(*pScenario().player->ghostBall);
	else if (*card == AudibleType::Goalie && pScenario().goalieController->goalieBody)
		pScenario().goalieController->goalieBody->SetMarkerState(true);
	mCards->ConsumeAudible();
}

void TurnBasedMatch::ClearCard()
{
	mCards->Reset();
	mEffects->mCard = {};
	if (mHud)
		mHud->HideCard();
}
