// The chain of kicks: what it costs, and what it brings.

#include "modes/bonus/FreeKickManager.h"

#include "economy/balls/UICard.h"
#include "economy/stores/UIRewardItemPanel.h"
#include "economy/stores/UiMiniStore.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "match/MatchLogic.h"
#include "modes/bonus/FreeKickMiniGamePanel.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "player/reports/TDAnalyticEventsData.h"

using enum FreeKickState;

static constexpr const char* cFile = "free_kick_minigame_data.xml";
static constexpr const char* cOwed = "CardsPrize";					// what the player could collect now
static constexpr int cMostTries = 2;
static constexpr int cOtherDraws = 20;								// at most, in place of a bag without a use

// The file -----------------------------------------------------------------------------------------------------------

void FreeKickManager::LoadXML(const std::string& inFileName)
{
	ResourceManager::Load(inFileName, CallbackTo<&FreeKickManager::OnMiniGameDataLoaded>(*this), ResourceType::Text);
}

void FreeKickManager::OnMiniGameDataLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inText)
{
	if (inEvent == ResourceEvent::ERROR)
		return TDDebug::LogError("Failed to load the free_kick_minigame_data xml" + inPath, TDDebug::Mask::None, TDDebug::Priority::High);
	const auto* text = inEvent == ResourceEvent::COMPLETE && inText ? inText.As<TextAsset>() : nullptr;
	if (!text)
		return;
	if (auto data = Utilities::DeserializeFromXml<FreeKickMiniGameData>(text->mText, inPath))
		mMiniGameData = std::move(data);
	else if (++mLoadTries < cMostTries)								// a damaged copy from the cache: now the one that came with the game
		LoadXML(cFile);
}

// Costs --------------------------------------------------------------------------------------------------------------

const MiniGameContinueCost* FreeKickManager::GetContinueCost() const
{
	return mMiniGameData && mRewardIndex < std::ssize(mMiniGameData->ContinueCost) ? &mMiniGameData->ContinueCost[static_cast<size_t>(mRewardIndex)] : nullptr;
}

bool FreeKickManager::Pay(CurrencyType inType, int inCost, const char* inPlace) const
{
	if (!UserData::pInstance()->SubtractCurrency(inType, inCost))
	{
		UiMiniStore::ShowUi(StoreType::HARDCURRENCY);
		return false;
	}
	TDAnalyticEventsData::pInstance().RecordCurrencySpentEvent(inType, inCost, inPlace);
	return true;
}

/// Begins a chain anew. Its price comes back if the program ends before the first kick.
bool FreeKickManager::PayEntry(const char* inPlace)
{
	if (!Pay(CurrencyType::HardCurrency, GetRetryCost(), inPlace))
		return false;
	Reset();
	Owe({.gold = GetRetryCost()});
	return true;
}

void FreeKickManager::HandleMiniGameReadyClick()
{
	if (mIsMiniGameOnCooldown && !PayEntry("FreeKickPanel"))
		return;
	pPlayingForFree = !mIsMiniGameOnCooldown;
	StartKick();
}

/// Whoever has seen a chain end with its first kick may have waited there for the next free one.
bool FreeKickManager::StartNextFreeOne()
{
	if (mRewardIndex > 0 || mIsMiniGameOnCooldown)
		return false;
	InitializeFreeKick(false);
	return true;
}

void FreeKickManager::HandleOnRetry()
{
	if (StartNextFreeOne() || !PayEntry("FreeKickRetry"))
		return;
	HandleOnReplayClicked();
	pPlayingForFree = false;
}

void FreeKickManager::HandleOnPayAndPlayClicked()
{
	const MiniGameContinueCost* cost = GetContinueCost();
	if (!cost || (!pRetryforFree && !Pay(cost->Type, cost->Cost, "FreeKickPayAndPlay")))
		return;
	pRetryforFree = false;
	++mJokerIndex;
	ReplayShot();
}

void FreeKickManager::ReplayShot()
{
	mCurrentStageData.reset();
	Owe(GetTotalPrize());
	HandleOnReplayClicked();
}

// Prizes -------------------------------------------------------------------------------------------------------------

/// A bag is none for who has all of its cards: he draws again.
const MiniGameStageData* FreeKickManager::DrawPrize() const
{
	const auto& goods = GSConfiguration::mCatalog().virtualGoods;
	const auto isOfUse = [&](const MiniGameStageData& inPrize) {
		const auto bag = inPrize.Type == CurrencyType::Bag ? goods.find(inPrize.IsCommonBag() ? _CommonBag : _PremiumBag) : goods.end();
		return bag == goods.end() || UICard::IsBagOfUse(bag->second);
	};
	const MiniGameStageData* prize = GetStageData();
	for (int i = 0; i < cOtherDraws && prize && !isOfUse(*prize); ++i)
		prize = GetStageData();
	return prize;
}

int FreeKickManager::GetConsolationPrize() const
{
	return pRewardsCollects.empty() ? 0 : static_cast<int>(static_cast<float>(pRewardsCollects.front().Reward) * _ConsolationPercentage);
}

MiniGamePrize FreeKickManager::GetConsolation() const
{
	const bool isGold = !pRewardsCollects.empty() && pRewardsCollects.front().Type == CurrencyType::HardCurrency;
	return isGold ? MiniGamePrize{.gold = GetConsolationPrize()} : MiniGamePrize{.cash = GetConsolationPrize()};
}

void FreeKickManager::HandleOnCollectConsolation()
{
	Give(GetConsolation());
	mRewardIndex = 0;												// nothing is left to give up
	pFreeKickState(COMPLETED);
}

/// The kick that flies or is being set up no longer counts.
void FreeKickManager::HandleOnCollectClicked()
{
	if (mFreeKickState == COMPLETED || ShowDecidedKick())			// paid and on show, or missed
		return;
	StopRoutines();
	MatchLogic::StageLoaded().Remove(*this, &FreeKickManager::HandleOnStageLoaded);
	_MatchLogic->CancelMatch();
	mIsDealing = false;
	RecoverTimer();
	mPlayerQuitting = true;
	EndChain();
}

/// What it has brought is the player's at once, whatever becomes of the screen that shows it.
void FreeKickManager::EndChain()
{
	pFreeKickState(COMPLETED);
	Give(GetTotalPrize());
}

void FreeKickManager::Give(const MiniGamePrize& inPrize)
{
	UserData::pInstance()->AddCurrency(CurrencyType::SoftCurrency, inPrize.cash);
	UserData::pInstance()->AddCurrency(CurrencyType::HardCurrency, inPrize.gold);
	GiveBags(inPrize);
	UserData::RemoveKey(cOwed);
}

/// If the program ends before the player has collected, he gets it when he comes to the menu.
void FreeKickManager::Owe(const MiniGamePrize& inPrize) const
{
	UserData::pInstance()->SetCustomData(cOwed, Json::Write(inPrize));
}

void FreeKickManager::OweNothing() const
{
	if (!UserData::HasKey(cOwed))
		return;
	UserData::RemoveKey(cOwed);
}

void FreeKickManager::GiveOwed()
{
	if (UserData::HasKey(cOwed))
		Give(Json::Read<MiniGamePrize>(UserData::GetData(cOwed, {}).AsText()).value_or(MiniGamePrize()));
}

void FreeKickManager::HandleOnFinalCollectClicked()
{
	if (!mWonItems.empty())
		UIRewardItemPanel::Init(std::exchange(mWonItems, {}));
	InitializeFreeKick(false);
}

void FreeKickManager::GiveBags(const MiniGamePrize& inPrize)
{
	for (const auto& [id, count] : {std::pair{_CommonBag, inPrize.commonBag}, {_PremiumBag, inPrize.premiumBag}})
	{
		const auto& goods = GSConfiguration::mCatalog().virtualGoods;
		const auto bag = goods.find(id);
		if (count > 0 && bag == goods.end())
			TDDebug::LogError("There is no bag \"" + id + "\" to give");
		for (int i = 0; i < count && bag != goods.end(); ++i)
		{
			UserData::mPlayer().AddReward(bag->second.rewards, true);
			const auto items = bag->second.rewards.items.value_or(std::vector<Rewards::Item>());
			mWonItems.insert(mWonItems.end(), items.begin(), items.end());
		}
	}
}

// States -------------------------------------------------------------------------------------------------------------

void FreeKickManager::SetWonState()
{
	mRewardIndex < GetStageLength() ? pFreeKickState(WON) : EndChain();
}

void FreeKickManager::SetMissedState()
{
	Owe(GetConsolation());
	pFreeKickState(MISSED);
}

void FreeKickManager::Reset()
{
	mJokerIndex = mRewardIndex = 0;
	mPlayerQuitting = false;
	mCurrentStageData.reset();
	pRewardsCollects.clear();
	mWonItems.clear();
	OweNothing();
	if (_MiniGamePanel)
		_MiniGamePanel->ResetWinnings();
}

void FreeKickManager::HandleOnMissCloseClicked()
{
	_MiniGamePanel->MissedFirstShot(false);
	_MiniGamePanel->LoseObjectStatus(true);
}
