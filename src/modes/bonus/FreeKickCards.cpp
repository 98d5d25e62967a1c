// The cards of the mini-game: four stand before the goal, and the one that the ball hits is won.

#include "modes/bonus/FreeKickManager.h"

#include "framework/util/Utilities.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "platform/render/Texture.h"
#include "ui/motion/Anim3D.h"

#include <algorithm>

using enum FreeKickState;

namespace
{
	constexpr size_t cCards = 4;
	constexpr Vec3 cPlaces[cCards]{{-2.6f, 0.75f, -0.4f}, {-0.9f, 1.7f, -0.4f}, {0.9f, 0.75f, -0.4f}, {2.6f, 1.7f, -0.4f}};		// metres
	constexpr float cDeckDelay = 0.5f, cDeckTime = 1.2f, cOpenDelay = 2.0f, cResultTime = 1.5f;		// seconds
}

void FreeKickManager::DealCards()
{
	mIsDealing = true;
	mSwipesWait = false;
	for (size_t i = 0; i < cCards && _Card; ++i)
	{
		const Ref<Collectibles> card = SceneObject::Copy(_Card, {}, Pose{cPlaces[i], {}}).Get<Collectibles>();
		const auto place = std::make_shared<CollectibleData>();
		place->_StartingPosition = cPlaces[i];
		place->_MovementDirection = {};
		card->Init(place, {*this, [this](const std::vector<CollectibleRewards>&, CollectibleType, Vec3, SceneObject& inCard) { HandleOnCardHit(inCard); }},
				   _MatchLogic->scenarioLogic);
		HandleOnCollectibleReady(*card);
	}
}

void FreeKickManager::ClearCollectibles()
{
	for (const Ref<Collectibles>& card : std::exchange(mCollectibles, {}))
		if (card)
		{
			card->pObject().pActive(false);							// they would be seen once more, before the next kick
			card->pObject().Destroy();
		}
}

void FreeKickManager::HandleOnCollectibleReady(Collectibles& inCollectible)
{
	inCollectible.pObject().pActive(true);
	mCollectibles.push_back(inCollectible);
	if (mCollectibles.size() == cCards)
		StartRoutine(OpenDeck());
}

Routine FreeKickManager::OpenDeck()
{
	co_await Seconds{cDeckDelay};
	for (const Ref<Collectibles>& card : mCollectibles)
		if (const Ref<Anim3D> moves = card ? card->Below<Anim3D>() : Ref<Anim3D>())
			moves->Play("Show");
	co_await Seconds{cDeckTime};
	ShowPlayer(true);
	mIsDealing = false;
	if (mSwipesWait)
		_MatchLogic->scenarioLogic->AcceptingSwipes(true);
}

/// Whoever kicks before the cards stand would miss them all.
void FreeKickManager::HandleOnAcceptingSwipes(bool inAccepts)
{
	if (!inAccepts || !mIsDealing)
		return;
	mSwipesWait = true;
	_MatchLogic->scenarioLogic->AcceptingSwipes(false);
}

void FreeKickManager::HandleOnCardHit(SceneObject& inCard)
{
	const MiniGameStageData* reward = DrawPrize();
	if (!reward || mCurrentStageData || mFreeKickState != NONE)		// one card for each kick, and none once he has collected
		return;
	mCurrentStageData = *reward;
	ShowRewardOnCard(inCard, *reward, true);
	AddToLocalHistory("TutorialFKCardJoker");						// the player knows now what cards do
	if (!reward->IsJoker())
	{
		pRewardsCollects.push_back(*reward);
		++mRewardIndex;
		Owe(GetTotalPrize());
	}
	std::vector<Ref<SceneObject>> others;
	for (const Ref<Collectibles>& card : mCollectibles)
		if (card && &card->pObject() != &inCard)
			others.push_back(card->pObject());
	StartRoutine(OpenAllCards(others));
}

void FreeKickManager::ShowRewardOnCard(SceneObject& inObject, const MiniGameStageData& inReward, bool inPlayHit) const
{
	AssetOf<Texture> face;
	if (inReward.IsJoker())
		face = _JokerTexture;
	else if (inReward.Type == CurrencyType::SoftCurrency)
		face = _CashTexture;
	else if (inReward.Type == CurrencyType::HardCurrency)
		face = _GoldTexture;
	else if (inReward.Type == CurrencyType::Bag)
		face = inReward.IsCommonBag() ? _CommonBagTexture : _PremiumBagTexture;
	if (const Ref<Collectibles> card = inObject.Get<Collectibles>())
		card->Show3DText(inReward.Reward, face, !inPlayHit ? nullptr : IsFreekickTutorialComplete("TutorialFKCardJoker") ? "Hit" : "TutHit");
}

/// Shows what the others would have held.
Routine FreeKickManager::OpenAllCards(std::vector<Ref<SceneObject>> inObjects)
{
	co_await Seconds{cOpenDelay};
	if (!mCurrentStageData || !mMiniGameData)
		co_return;
	const size_t stage = static_cast<size_t>(mCurrentStageData->IsJoker() ? mRewardIndex : mRewardIndex - 1);
	const bool all = EqualsIgnoringCase(mCurrentStageData->SubType, "Premium");
	std::vector<MiniGameStageData> rewards;
	for (const MiniGameRewardData& card : mMiniGameData->MiniGameCard)
		if (stage < card.StageData.size() && (all || card.StageData[stage].Reward != mCurrentStageData->Reward))
			rewards.push_back(card.StageData[stage]);
	Utilities::ShuffleList(rewards);
	for (size_t i = 0; i < std::min(rewards.size(), inObjects.size()); ++i)
		if (inObjects[i])
			ShowRewardOnCard(*inObjects[i], rewards[i], false);
}

/// A won card shows its prize first, then the chain goes on; a joker lets the player try again.
Routine FreeKickManager::ShowResult()
{
	const std::optional<MiniGameStageData> won = mCurrentStageData;
	if (!won)
	{
		SetMissedState();
		co_return;
	}
	pFreeKickState(won->IsJoker() ? PRE_MISS : PRE_WON);
	co_await Seconds{cOpenDelay + cResultTime};
	if (mFreeKickState != PRE_WON && mFreeKickState != PRE_MISS)	// the player has left meanwhile
		co_return;
	if (won->IsJoker())
		ReplayShot();
	else
		SetWonState();
}
