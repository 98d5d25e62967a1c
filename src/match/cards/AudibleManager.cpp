#include "match/cards/AudibleManager.h"

#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "gameplay/defenders/Defender.h"
#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/cards/AudibleRules.h"
#include "match/cards/AudibleVisuals.h"
#include "match/cards/MatchAnalytics.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"

#include <algorithm>

namespace
{
	struct Audibles
	{
		Ref<AudibleManager> mInstance;
		Event<AudibleType> mOnConsumed;
	};
}

// Drawing ------------------------------------------------------------------------------------------------------------

void AudibleCardSelector::RemoveUnRelatedCards(std::vector<AudibleCardsProbability>& ioCards, const ScenarioData& inData)
{
	std::erase_if(ioCards, [&](const AudibleCardsProbability& inCard) {
		if (const auto defender = AudibleRules::DefenderOf(inCard.CardType))
			return std::ranges::find(inData.obstacles, *defender, &ObstacleData::type) == inData.obstacles.end();
		return inData._WindForce == 0.0f && (inCard.CardType == AudibleType::StrongerWind || inCard.CardType == AudibleType::ReverseWind);
	});
}

AudibleType AudibleCardSelector::GetAudibleCards(const ScenarioData& inData) const
{
	std::vector<AudibleCardsProbability> cards;
	for (const AudibleCardsProbability& card : inData._CardValues)
		if (std::ranges::find(cards, card.CardType, &AudibleCardsProbability::CardType) == cards.end())
			cards.push_back(card);
	std::erase_if(cards, [](const AudibleCardsProbability& c) { return c.Probability <= 0.0f; });
	RemoveUnRelatedCards(cards, inData);
	Utilities::ShuffleList(cards);

	float sum = 0.0f;
	for (const AudibleCardsProbability& card : cards)
		sum += card.Probability;
	if (sum <= 0.0f)
	{
		TDDebug::LogError("Choosing rain card as No Audible Data set for scenario : " + inData.pName(), TDDebug::Mask::None, TDDebug::Priority::High);
		return AudibleType::Rain;
	}
	const float drawn = static_cast<float>(Random::Whole(0, static_cast<int>(sum)));
	float passed = 0.0f;
	for (const AudibleCardsProbability& card : cards)
		if (passed += card.Probability; drawn <= passed)
			return card.CardType;
	return AudibleType::Rain;
}

// The match ----------------------------------------------------------------------------------------------------------

AudibleManager::AudibleManager(Ref<ScenarioLogic> inScenarioLogic, Ref<AudibleVisuals> inVisuals) : mScenarioLogic(inScenarioLogic), mVisuals(inVisuals)
{
	State<Audibles>().mInstance = *this;
}

Ref<AudibleManager>	AudibleManager::Instance()						{ return State<Audibles>().mInstance; }
Event<AudibleType>&	AudibleManager::OnAudibleConsumed()				{ return State<Audibles>().mOnConsumed; }

void AudibleManager::Init()
{
	Defender::OnDefenderSelected().AddOnce(*this, &AudibleManager::OnDefenderSelected);
	if (mScenarioLogic)
		mScenarioLogic->OnDefenderReady.AddOnce(*this, &AudibleManager::OnDefendersReady);
}

void AudibleManager::DeInit()
{
	Defender::OnDefenderSelected().Remove(*this, &AudibleManager::OnDefenderSelected);
	if (mScenarioLogic)
		mScenarioLogic->OnDefenderReady.Remove(*this, &AudibleManager::OnDefendersReady);
	Reset();
}

void AudibleManager::Reset()
{
	if (std::exchange(mTriggeredAudible, {}))
		Occasion::Now().mOnCardPlayed(mTriggeredAudible);
	mDefenders.clear();
	if (mVisuals)
		mVisuals->ImplDeInit();
}

void AudibleManager::OnDefendersReady(Defender& inDefender)
{
	if (std::ranges::find(mDefenders, &inDefender) == mDefenders.end())
		mDefenders.push_back(inDefender);
}

void AudibleManager::TriggerAudible(AudibleType inAudibleType, bool inSilent)
{
	mTriggeredAudible = inAudibleType;
	if (inSilent)
		return;
	OnAudibleCardSelected(mTriggeredAudible);
	Occasion::Now().mOnCardPlayed(mTriggeredAudible);
}

void AudibleManager::ActivateDefender(ObstacleType inDefenderType)
{
	for (const Ref<Defender>& defender : std::vector(mDefenders))
		if (defender && defender->pObstacleData().type == inDefenderType)
			defender->TriggerOnSelectDefenderEvent();
	ConsumeAudible();
}

/// He plays harder from now on.
void AudibleManager::OnDefenderSelected(Defender& inDefender)		{ inDefender.OnSelectByOpponent(); }

void AudibleManager::ConsumeAudible()
{
	if (!mTriggeredAudible)
	{
		if (TDDebug::CanLog(TDDebug::Mask::Gameplay))
			TDDebug::LogError("No audible was chosen to consume!", TDDebug::Mask::Gameplay, TDDebug::Priority::High);
		return;
	}
	TDMatchEvents::RecordAudiblesChosenEvent(EnumName(*mTriggeredAudible));
	OnAudibleConsumed()(*mTriggeredAudible);
}

void AudibleManager::OnCustomRoomPropertiesChanged(const Value::Map&)
{
	TDDebug::LogError("OnCustomRoomPropertiesChanged called", TDDebug::Mask::None, TDDebug::Priority::High);
}
