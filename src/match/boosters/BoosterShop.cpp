#include "match/boosters/BoosterShop.h"

#include "economy/purchases/PurchaseManager.h"
#include "economy/stores/PurchaseBooster.h"
#include "framework/assets/XmlFile.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/hud/MulliganPanel.h"
#include "match/hud/PowerUpPanel.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/ui/Localization.h"
#include "player/profile/PaidAhead.h"
#include "player/profile/UserData.h"
#include "services/accounts/TDGooglePlayAchievementManager.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/PauseManager.h"

#include <set>

REGISTER(BoosterShop)

using enum PowerupType;

namespace
{
	struct Boosters
	{
		Ref<BoosterShop> mInstance;
		std::optional<BoosterPricingData> mPrices;
	};

	constexpr int cRetakeAchievement = 13;
	constexpr const char* cPaid = "PaidPowers";						// in the profile

	/// Powers that a shot's record names, with the achievement that counts them, if any.
	constexpr std::pair<PowerupType, int> cRecorded[] = {{FireBall, 10}, {MagnetBall, -1}, {GoldenBall, -1}, {FreezeBall, 11}, {MultiBall, -1}, {ComboBooster, 12}};
}

static PowerUpUsageDetail* DetailOf(PowerupType inType)
{
	BoosterPricingData* data = BoosterShop::pBoosterData();
	if (!data)
		return nullptr;
	const auto found = std::ranges::find(data->_BoosterData, inType, &PowerUpUsageDetail::_Type);
	return found == data->_BoosterData.end() ? nullptr : &*found;
}

Ref<BoosterShop> BoosterShop::Instance()							{ return State<Boosters>().mInstance; }

void BoosterShop::Created()
{
	BaseBehaviour::Created();
	State<Boosters>().mInstance = *this;
	if (_PurchaseBooster)
		_PurchaseBooster->OnBoosterPurchased.Add(*this, &BoosterShop::HandleOnPaid);
	PowerUpPanel::OnPowerUpClicked().Add(*this, &BoosterShop::Offer);
	MulliganPanel::OnPowerUpActivated().Add(*this, &BoosterShop::Offer);
	PowerupManager::OnPowerupActivated().Add(*this, &BoosterShop::HandleOnActivated);
	PowerupManager::OnReady().Add(*this, &BoosterShop::GivePowers);
	ScenarioLogic::OnKick().Add(*this, &BoosterShop::HandleOnKick);
	MatchLogic::OnShotTakenBack().Add(*this, &BoosterShop::HandleOnTakenBack);
	if (!IsReady())
		LoadXml<BoosterPricingData>(*this, "booster_data.xml", [](BoosterPricingData inData) { State<Boosters>().mPrices = std::move(inData); });
}

void BoosterShop::HandleOnActivated(PowerupType inType)
{
	const auto found = std::ranges::find(cRecorded, inType, &std::pair<PowerupType, int>::first);
	std::vector<PowerupType>& used = StageManager::matchStateData().matchScoreRecord.powerupsUsed;
	if (found == std::end(cRecorded) || std::ranges::find(used, inType) != used.end())
		return;
	used.push_back(inType);
	if (found->second >= 0)
		TDGooglePlayAchievementManager::IncrementAchievement(found->second, 1);
}

bool BoosterShop::IsOffered(PowerupType inType) const
{
	const auto unlock = std::ranges::find(_UnlockData, inType, &PowerUpUnLockData::_Type);
	const PowerUpUsageDetail* offer = DetailOf(inType);
	return (unlock == _UnlockData.end() || !offer || CanEnableBooster(*unlock, *offer)) && (pCost(inType) || pCharges(inType) > 0);
}

bool BoosterShop::CanStart(PowerupType inType) const
{
	if (!IsOffered(inType))
		return false;
	if (inType == Retake)											// also when the next free kick already stands
		return _MatchLogic && _MatchLogic->CanMulligan();
	const Ref<PowerupManager> powers = PowerupManager::Instance();
	return powers && powers->CanBegin(inType) && !(_MatchLogic && _MatchLogic->IsDecided());
}

void BoosterShop::Offer(PowerupType inType, int)
{
	if (!CanStart(inType))
		return;
	mWanted = inType;
	const bool isGift = UserData::GetInt(EnumName(inType), 0) == 0;
	if (TakeCharge(inType))
		return Start(isGift);
	const PowerUpCostDetail* cost = pCost(inType);
	if (!cost || !_PurchaseBooster)
		return;
	mCurrencyType = cost->_CurrencyType;
	_PurchaseBooster->BuyBooster(cost->_CurrencyType, cost->_Cost, Localization::Text(DetailOf(inType)->_Description));
}

void BoosterShop::HandleOnPaid(bool inPaid)
{
	if (!inPaid)
	{
		if (mCurrencyType == CurrencyType::None || StageManager::CurrentMatchType() != MatchType::Career)
			return;
		UiLoadingCursor::Show(true);
		StartRoutine(PopupPurchasePanel(0.5f));
		return;
	}
	if (mWanted == Retake)
	{
		const int price = pCost(Retake)->_Cost;
		if (!CanStart(Retake))										// the match ended in the moment of the tap
			return UserData::pInstance()->AddCurrency(mCurrencyType, price);
		PaidAhead{.cash = mCurrencyType == CurrencyType::SoftCurrency ? price : 0, .gems = mCurrencyType == CurrencyType::HardCurrency ? price : 0}.Note();
	}
	if (PowerUpUsageDetail* offer = DetailOf(mWanted))
		++offer->mUsed;
	Start(false);
}

void BoosterShop::Start(bool inIsGift)
{
	if (mWanted == Retake)
	{
		_MatchLogic->ActivateRetake(true);
		return TDGooglePlayAchievementManager::IncrementAchievement(cRetakeAchievement, 1);
	}
	if (inIsGift)
		mGifts.push_back(mWanted);
	else
	{
		std::vector<PowerupType> paid = Paid();
		paid.push_back(mWanted);
		Paid(paid);
	}
	GivePowers();
}

std::vector<PowerupType> BoosterShop::Paid()
{
	std::vector<PowerupType> paid;
	for (const std::string& name : Split(UserData::GetData(cPaid, "").AsText(), ","))
		if (const auto type = EnumValue<PowerupType>(name))
			paid.push_back(*type);
	return paid;
}

void BoosterShop::Paid(const std::vector<PowerupType>& inPowers)
{
	std::string names;
	for (const PowerupType power : inPowers)
		names += EnumName(power) + ",";
	UserData::AddData(cPaid, names);
}

void BoosterShop::GivePowers()
{
	const Ref<PowerupManager> powers = PowerupManager::Instance();
	if (!powers || StageManager::CurrentMatchType() != MatchType::Career)
		return;
	for (const std::vector<PowerupType>& owed : {mTakenBack, mGifts, Paid()})
		for (const PowerupType power : owed)
			if (powers->CanBegin(power))
				powers->Begin(power);
}

/// It has one power of a kind, a gift if there is one. A second one waits for another kick.
void BoosterShop::HandleOnKick()
{
	std::set<PowerupType> had;
	const auto take = [&](std::vector<PowerupType>& ioOwed) {
		std::vector<PowerupType> kicked, left;
		for (const PowerupType power : ioOwed)
			(PowerupManager::PowerupIsActive(power) && had.insert(power).second ? kicked : left).push_back(power);
		ioOwed = left;
		return kicked;
	};
	mKickedGifts = take(mGifts);
	std::vector<PowerupType> paid = Paid();
	mKickedPaid = take(paid);
	if (!mKickedPaid.empty())
		Paid(paid);
	mTakenBack.clear();
}

/// The shot comes again with all that it was kicked with.
void BoosterShop::HandleOnTakenBack()
{
	mTakenBack = mKickedGifts;
	mTakenBack.insert(mTakenBack.end(), mKickedPaid.begin(), mKickedPaid.end());
	mGifts.insert(mGifts.end(), mKickedGifts.begin(), mKickedGifts.end());
	std::vector<PowerupType> paid = Paid();
	paid.insert(paid.end(), mKickedPaid.begin(), mKickedPaid.end());
	Paid(paid);
}

/// The match waits until the store is closed.
Routine BoosterShop::PopupPurchasePanel(float inDelay)
{
	PauseManager::Pause();
	co_await RealSeconds{inDelay};
	UiLoadingCursor::Show(false);
	PurchaseManager::ShowPurchaseUI(mCurrencyType, CallbackTo<&BoosterShop::OnPurchaseUiClosed>(*this));
}

void BoosterShop::OnPurchaseUiClosed()								{ PauseManager::Unpause(); }

// Charges and prices -------------------------------------------------------------------------------------------------

void BoosterShop::FreePowerUps(const std::vector<MatchData::FreePowerup>& inPowerups, bool inUpdate)
{
	if (inUpdate)
	{
		freePowerUps.clear();
		mGifts.clear();												// what was paid for still waits for its kick
		mTakenBack.clear();
		if (BoosterPricingData* data = pBoosterData())				// prices rise from use to use of one match
			for (PowerUpUsageDetail& power : data->_BoosterData)
				power.mUsed = 0;
	}
	for (const MatchData::FreePowerup& powerup : inPowerups)
		freePowerUps[powerup.powerupType] = powerup.count;
}

int BoosterShop::pCharges(PowerupType inType) const
{
	const auto charges = freePowerUps.find(inType);
	return charges == freePowerUps.end() ? 0 : charges->second;
}

/// One that the profile held is gone from there, too.
bool BoosterShop::TakeCharge(PowerupType inType)
{
	if (pCharges(inType) <= 0)
		return false;
	const int left = --freePowerUps[inType];
	if (const std::string key = EnumName(inType); UserData::GetInt(key, 0) > 0)
		UserData::AddData(key, left);
	return true;
}

void BoosterShop::FetchBoosters()
{
	for (const PowerupType type : {FireBall, FreezeBall, MultiBall})
		if (const int count = UserData::GetInt(EnumName(type), 0); count > 0)
			freePowerUps[type] = count;
}

const PowerUpCostDetail* BoosterShop::pCost(PowerupType inType) const
{
	const PowerUpUsageDetail* offer = DetailOf(inType);
	return offer && offer->mUsed < std::ssize(offer->_CostDetail) ? &offer->_CostDetail[static_cast<size_t>(offer->mUsed)] : nullptr;
}

std::string BoosterShop::GetDescriptionText(PowerupType inType) const
{
	switch (inType)
	{
		case FireBall:		return _FireBallDescriptionText;
		case FreezeBall:	return _FreezeBallDescriptionText;
		case MagnetBall:	return _MagnetBallDescriptionText;
		case MultiBall:		return _MultiBallDescriptionText;
		case Retake:		return _RetakeDescriptionText;
		default:			return {};
	}
}

BoosterPricingData* BoosterShop::pBoosterData()
{
	auto& data = State<Boosters>().mPrices;
	return data ? &*data : nullptr;
}
