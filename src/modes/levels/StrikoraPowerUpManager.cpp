#include "modes/levels/StrikoraPowerUpManager.h"

#include "framework/assets/ResourceManager.h"
#include "framework/util/TimeUtilities.h"
#include "gameplay/kick/BurningBall.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "modes/levels/LevelMessages.h"
#include "modes/levels/LevelRoad.h"
#include "platform/core/Time.h"
#include "player/configuration/CommonData.h"
#include "player/levels/SwazzleManager.h"
#include "player/reports/TDAnalyticsManager.h"
#include "services/adverts/AdLogic.h"

REGISTER(StrikoraPowerUpData)
REGISTER(StrikoraPowerUpManager)

using enum StrikoraPowerUpType;

/// Universal time: a lock doesn't change with the season or the place.
static int64_t Now()												{ return Clock::pUtc().mTicks / Date::cTicksPerSecond; }

static constexpr const char* cPaid = "PaidFireBall";				// in the profile

void StrikoraPowerUpManager::Created()
{
	Singleton::Created();
	RegisterSingleton(*this);
}

void StrikoraPowerUpManager::Started()
{
	if (const int64_t unlock = SwazzleManager::Instance().userData.PowerUpFireBallResetTImer; unlock > 0)
		resetTimers[FireBall] = unlock;
	ScenarioLogic::OnKick().Add(*this, &StrikoraPowerUpManager::HandleOnKick);
	if (mSigAllLoadDone)
		mSigAllLoadDone->AddListener(*this, &StrikoraPowerUpManager::OnAllLoadingsDone);
}

void StrikoraPowerUpManager::OnAllLoadingsDone()
{
	const auto load = [this](const char* inPath, auto inTake) {
		ResourceManager::Load(inPath, {*this, [inTake](ResourceEvent inEvent, const std::string&, const Asset& inAsset) {
			if (inEvent == ResourceEvent::COMPLETE)
				inTake(inAsset);
		}}, ResourceType::Object, {.mDontDestroyOnLoad = true});
	};
	load("strikoradata/PowerUpData", [this](const Asset& inData) { _StrikoraPowerUpData = inData; });
	load("strikoraballprefabs/Ball_Powerup", [this](const Asset& inEffect) { powerUpEffects[FireBall] = inEffect; });
}

void StrikoraPowerUpManager::CurrentPowerUpType(StrikoraPowerUpType inType)
{
	_PowerUpType = inType;
	BurningBall::Burns() = inType == FireBall;
}

Asset StrikoraPowerUpManager::GetEffect(StrikoraPowerUpType inType) const
{
	const auto found = powerUpEffects.find(inType);
	return found == powerUpEffects.end() ? Asset() : found->second;
}

void StrikoraPowerUpManager::OnScenarioStart()
{
	if (HasInstance())
		Instance().OnGamePlayStarts();
}

void StrikoraPowerUpManager::OnShotTakenBack()
{
	if (HasInstance() && Instance().mHadFireBall)
		pIsPaid(true);
}

bool StrikoraPowerUpManager::pIsPaid()								{ return SwazzleManager::Instance().userData.GetMiscUserData(cPaid).AsBool(); }
void StrikoraPowerUpManager::pIsPaid(bool inPaid)					{ SwazzleManager::Instance().userData.SetMiscUserData(cPaid, inPaid); }

static bool HasSomethingToBurn()									{ return !CareerModeUtility::_CareerModeMatch()->pMatchLogic()->scenarioLogic->pScenarioData()->IsOpen(); }

bool StrikoraPowerUpManager::IsFireBallOffered() const				{ return !ISPowerUpActive(FireBall) && HasSomethingToBurn(); }

void StrikoraPowerUpManager::OnGamePlayStarts()
{
	if (pIsPaid())													// no kick has had it yet
		CurrentPowerUpType(HasSomethingToBurn() ? FireBall : None);
	OnPowerUpShowHide(IsFireBallOffered());
	OnPowerUpEnabled(FireBall);
	Frame();														// while it is locked, not a single frame shows it ready
}

void StrikoraPowerUpManager::HandleOnKick()
{
	mHadFireBall = pIsPaid() && ISPowerUpActive(FireBall);
	if (mHadFireBall)
		pIsPaid(false);
	OnGamePlayEnds();
}

void StrikoraPowerUpManager::OnGamePlayEnds()
{
	OnPowerUpShowHide(false);
}

// The video ----------------------------------------------------------------------------------------------------------

void StrikoraPowerUpManager::OnPowerUpClicked(StrikoraPowerUpType inType)
{
	if (!LevelMessages::CheckNetwork())
		return;
	if (!AdLogic::CanShowRewardedAds() || !GetEffect(inType))
		return LevelMessages::ShowNoAds();
	CurrentPowerUpType(inType);
	AdLogic::ShowRewardAds(VideoRewardTypes::Strikora_PowerupReward, CallbackTo<&StrikoraPowerUpManager::OnClaimReward>(*this), "PowerUpPanel");
}

void StrikoraPowerUpManager::OnClaimReward(AdState inState)
{
	if (inState != AdState::AdRewardValid)
	{
		OnPowerUpCompleted();
		if (inState != AdState::AdCloseAborted)						// who closes it knows why there is nothing
			LevelMessages::ShowNoAds();
		return;
	}
	OnPowerUpActivated(_PowerUpType);
	if (_PowerUpType != FireBall)
		return;
	pIsPaid(true);
	Lock();
	TDAnalyticsManager::SendCustomEvent("fireball", {{"fireball_" + std::to_string(LevelRoad::Played().mNumber), true}});
	OnPowerUpShowHide(false);
}

// The lock -----------------------------------------------------------------------------------------------------------

static double LockTime()											{ return CommonData::GetFloat("PowerUpFireBallResetDurationInHours", 0.01f) * 3600.0; }

void StrikoraPowerUpManager::Lock()
{
	const double seconds = LockTime();
	const int64_t unlock = (Clock::pUtc().mTicks + static_cast<int64_t>(std::round(seconds * 1000.0)) * (Date::cTicksPerSecond / 1000)) / Date::cTicksPerSecond;
	resetTimers[FireBall] = unlock;
	SwazzleManager::Instance().userData.PowerUpFireBallResetTImer = unlock;
}

void StrikoraPowerUpManager::Frame()
{
	for (const auto& [type, unlock] : resetTimers)
	{
		const int64_t left = unlock - Now();
		const bool isOver = left < 0 || left > std::ceil(LockTime());		// a clock that was ahead has been put right
		OnPowerUpTimerUpdating(type, TimeUtilities::GetTimeStringFromSeconds(left), isOver);
		if (isOver)
			deleteKeys.push_back(type);
	}
	DeleteKeys();
}

void StrikoraPowerUpManager::DeleteKeys()
{
	for (const StrikoraPowerUpType type : std::exchange(deleteKeys, {}))
		resetTimers.erase(type);
}
