#include "gameplay/powers/PowerupManager.h"

#include "app/profile/UserData.h"
#include "economy/purchases/PurchaseManager.h"
#include "economy/stores/PurchaseBooster.h"
#include "framework/assets/XmlFile.h"
#include "gameplay/kick/BallSystemManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/hud/MulliganPanel.h"
#include "platform/core/Service.h"
#include "platform/ui/Localization.h"
#include "services/accounts/TDGooglePlayAchievementManager.h"
#include "ui/messages/UiLoadingCursor.h"

REGISTER(PowerupManager)

namespace
{
	struct Powerups
	{
		Ref<PowerupManager> mInstance;
		Event<PowerupType> mOnActivated;
		Event<bool> mOnOutOfCurrency;
		std::optional<BoosterPricingData> mBoosterData;
	};

	constexpr int cRetakeAchievement = 13;

	/// What an activation does besides the effect's own work.
	struct Activation
	{
		enum class Announced { Never, First, Last };				// before or after the effect begins

		PowerupType mType;
		int mTemplate;												// -1: nothing to see
		bool mIsRecorded;											// among the powers of the shot
		Announced mAnnounced;
		int mAchievement = -1;
	};
	using enum PowerupType;
	using enum Activation::Announced;
	constexpr Activation cActivations[] = {
		{FireBall, 0, true, First, 10},	{MagnetBall, 1, true, First},	{GoldenBall, 2, true, First},	{FreezeBall, 3, true, First, 11},	{MultiBall, 4, true, First},
		{BonusShot, 5, false, Never},	{ComboBooster, -1, true, First, 12},
		{Slacken, 6, false, Last},		{EagleEye, 7, false, Last},		{MultiBallCurveCone, 8, false, Last}, {Mirror, 9, false, Last}, {AeroDynamic, 10, false, Last},
		{Banana, 11, false, Last},		{Teleport, 12, false, Last}};
}

static PowerUpUsageDetail* DetailOf(PowerupType inType)
{
	BoosterPricingData* data = PowerupManager::pBoosterData();
	if (!data)
		return nullptr;
	const auto found = std::ranges::find(data->_BoosterData, inType, &PowerUpUsageDetail::_Type);
	return found == data->_BoosterData.end() ? nullptr : &*found;
}

void PowerupManager::Created()
{
	BaseBehaviour::Created();
	State<Powerups>().mInstance = *this;
	if (_PurchaseBooster)
		_PurchaseBooster->OnBoosterPurchased.Add(*this, &PowerupManager::HandleOnPaid);
	PowerUpPanel::OnPowerUpClicked().Add(*this, &PowerupManager::Offer);
	MulliganPanel::OnPowerUpActivated().Add(*this, &PowerupManager::Offer);
	if (!IsReady())
		LoadXml<BoosterPricingData>(*this, "booster_data.xml", [](BoosterPricingData inData) { State<Powerups>().mBoosterData = std::move(inData); });
}

Ref<PowerupManager>		PowerupManager::Instance()				{ return State<Powerups>().mInstance; }
Event<PowerupType>&		PowerupManager::OnPowerupActivated()	{ return State<Powerups>().mOnActivated; }
Event<bool>&			PowerupManager::OnOutOfCurrency()		{ return State<Powerups>().mOnOutOfCurrency; }

bool PowerupManager::PowerupIsActive(PowerupType inType)
{
	const Ref<PowerupManager> self = Instance();
	return self && self->activePowerups.contains(inType);
}

bool PowerupManager::IsPowerActive()
{
	const Ref<PowerupManager> self = Instance();
	return self && !self->activePowerups.empty();
}

std::vector<Ref<PowerupEffect>> PowerupManager::ActivePowerups()
{
	std::vector<Ref<PowerupEffect>> effects;
	if (const Ref<PowerupManager> self = Instance())
		for (const auto& [type, effect] : self->activePowerups)
			if (effect)												// some are seen for a moment only
				effects.push_back(effect);
	return effects;
}

Ref<ScenarioLogic> PowerupManager::pScenarioLogic()
{
	const Ref<PowerupManager> self = Instance();
	return self && self->_MatchLogic ? self->_MatchLogic->scenarioLogic : Ref<ScenarioLogic>();
}

// One shot -----------------------------------------------------------------------------------------------------------

void PowerupManager::Initialize(SceneObject& inBall, SceneObject& inOrigin, Vec3 inLookAt)
{
	ball = inBall;
	originObject = inOrigin;
	lookAt = inLookAt;
	initialized = purchasingEnabled = true;
}

void PowerupManager::Deinitialize()
{
	Clear();
	initialized = purchasingEnabled = _HasCompletedApproachAnimation = false;
	ball = originObject = nullptr;
}

void PowerupManager::Clear()
{
	const auto effects = ActivePowerups();
	activePowerups.clear();
	for (const Ref<PowerupEffect>& effect : effects)
		effect->Cleanup();
}

void PowerupManager::HandleOnKick()			{ for (const auto& effect : ActivePowerups()) effect->HandleOnKick(); }
void PowerupManager::HandleOnGoal()			{ for (const auto& effect : ActivePowerups()) effect->HandleOnGoal(); }
void PowerupManager::HandleOnMiss()			{ for (const auto& effect : ActivePowerups()) effect->HandleOnMiss(); }
void PowerupManager::HandleScenarioEnd()	{ for (const auto& effect : ActivePowerups()) effect->HandleEndScenario(); }

// Activation ---------------------------------------------------------------------------------------------------------

void PowerupManager::ActivatePowerup(PowerupType inType)
{
	if (activePowerups.contains(inType))
		return Log::Warning(EnumName(inType) + "powerup already active");
	if (!initialized)
		return Log::Warning("Powerup manager not initialized before use");
	if (!purchasingEnabled)
		return Log::Warning("Purchasing not enabled");
	mCurrentPowerUpType = inType;
	HandleOnBoosterPurchased(true);
}

bool PowerupManager::CanStart(PowerupType inType) const
{
	const auto unlock = std::ranges::find(_UnlockData, inType, &PowerUpUnLockData::_Type);
	const PowerUpUsageDetail* offer = DetailOf(inType);
	if (unlock != _UnlockData.end() && offer && !CanEnableBooster(*unlock, *offer))
		return false;
	if (inType == Retake)											// also when the next free kick already stands
		return _MatchLogic && _MatchLogic->CanMulligan();
	return initialized && purchasingEnabled && !activePowerups.contains(inType);
}

void PowerupManager::Offer(PowerupType inType, int)
{
	if (!CanStart(inType))
		return;
	mCurrentPowerUpType = inType;
	if (const auto charges = freePowerUps.find(inType); charges != freePowerUps.end() && charges->second > 0)
	{
		--charges->second;
		return HandleOnBoosterPurchased(true);
	}
	PowerUpUsageDetail* offer = DetailOf(inType);
	if (!offer || !_PurchaseBooster || offer->mUsed >= std::ssize(offer->_CostDetail))
		return;
	const PowerUpCostDetail& cost = offer->_CostDetail[static_cast<size_t>(offer->mUsed)];
	mCurrencyType = cost._CurrencyType;
	_PurchaseBooster->BuyBooster(cost._CurrencyType, cost._Cost, Localization::Text(offer->_Description));
}

int PowerupManager::pPrice(PowerupType inType) const
{
	const PowerUpUsageDetail* offer = DetailOf(inType);
	return offer && offer->mUsed < std::ssize(offer->_CostDetail) ? offer->_CostDetail[static_cast<size_t>(offer->mUsed)]._Cost : -1;
}

void PowerupManager::HandleOnPaid(bool inPaid)
{
	if (PowerUpUsageDetail* offer = inPaid ? DetailOf(mCurrentPowerUpType) : nullptr)
		++offer->mUsed;
	HandleOnBoosterPurchased(inPaid);
}

PowerupType PowerupManager::GetPowerupTypeForGameItemType(GameItem::AbilityType inAbility)
{
	using Ability = GameItem::AbilityType;
	static const OrderedMap<Ability, PowerupType> powers{{Ability::EagleEye, EagleEye}, {Ability::Freeze, FreezeBall}, {Ability::Slow, Slacken}, {Ability::Ghost, FireBall},
		{Ability::MultiBall, MultiBallCurveCone}, {Ability::MirrorImage, Mirror}, {Ability::AeroDynamic, AeroDynamic}, {Ability::Banana, Banana}, {Ability::Teleport, Teleport}};
	const auto power = powers.find(inAbility);
	return power == powers.end() ? Undefined : power->second;
}

std::vector<std::string> PowerupManager::TakeBallsPower()
{
	const GameItem* equipped = BallSystemManager::GetEquippedBall();
	const PowerupType power = equipped ? GetPowerupTypeForGameItemType(equipped->abilityType) : Undefined;
	if (power == Undefined || std::exchange(mAbilityUsed, true))
		return {};
	return {EnumName(power)};
}

void PowerupManager::HandleOnBoosterPurchased(bool inResult)
{
	if (!inResult)
	{
		if (mCurrencyType == CurrencyType::None || StageManager::CurrentMatchType() != MatchType::Career)
			return;
		UiLoadingCursor::Show(true);
		StartRoutine(PopupPurchasePanel(0.5f));
	}
	else if (mCurrentPowerUpType != Retake)
		InitPowerup(mCurrentPowerUpType);
	else if (_MatchLogic && _MatchLogic->CanMulligan())
	{
		_MatchLogic->ActivateRetake(true);
		TDGooglePlayAchievementManager::IncrementAchievement(cRetakeAchievement, 1);
	}
}

void PowerupManager::InitPowerup(PowerupType inType)
{
	const auto activation = std::find_if(std::begin(cActivations), std::end(cActivations), [&](const Activation& a) { return a.mType == inType; });
	if (activation == std::end(cActivations))
		return;
	const Ref<PowerupEffect> effect = CreateEffect(inType, activation->mTemplate);
	if (!effect && activation->mTemplate >= 0)
		return;

	if (activation->mIsRecorded)
		StageManager::matchStateData().matchScoreRecord.powerupsUsed.push_back(inType);
	if (effect)
		activePowerups[inType] = effect;
	if (activation->mAnnounced == First)
		OnPowerupActivated()(inType);
	if (effect)
		effect->Initialize(*ball, *originObject, lookAt);
	if (activation->mAnnounced == Last)
		OnPowerupActivated()(inType);
	if (activation->mAchievement >= 0)
		TDGooglePlayAchievementManager::IncrementAchievement(activation->mAchievement, 1);
}

Ref<PowerupEffect> PowerupManager::CreateEffect(PowerupType inType, int inTemplate) const
{
	if (inTemplate < 0 || !ball || !originObject)
		return {};
	const size_t index = static_cast<size_t>(inTemplate);
	const Ref<SceneObject> model = index < powerupPrefabs.size() ? powerupPrefabs[index] : Ref<SceneObject>();
	const Ref<PowerupEffect> effect = model ? SceneObject::Copy(model, {}, originObject->pTransform().pPose()).Get<PowerupEffect>() : Ref<PowerupEffect>();
	if (!effect)
		Log::Error("The power " + EnumName(inType) + " has no template with an effect");
	return effect;
}

Routine PowerupManager::PopupPurchasePanel(float inDelay)
{
	co_await Seconds{inDelay};
	UiLoadingCursor::Show(false);
	OnOutOfCurrency()(false);
	PurchaseManager::ShowPurchaseUI(mCurrencyType, CallbackTo<&PowerupManager::OnPurchaseUiClosed>(*this));
}

void PowerupManager::OnPurchaseUiClosed()
{
	OnOutOfCurrency()(true);
}

// Charges and prices -------------------------------------------------------------------------------------------------

void PowerupManager::FreePowerUps(const std::vector<MatchData::FreePowerup>& inPowerups, bool inUpdate)
{
	if (inUpdate)
	{
		freePowerUps.clear();
		mAbilityUsed = false;
		if (BoosterPricingData* data = pBoosterData())				// prices rise from use to use of one match
			for (PowerUpUsageDetail& power : data->_BoosterData)
				power.mUsed = 0;
	}
	for (const MatchData::FreePowerup& powerup : inPowerups)
		freePowerUps[powerup.powerupType] = powerup.count;
}

void PowerupManager::FetchBoosters()
{
	for (const PowerupType type : {FireBall, FreezeBall, MultiBall})
		if (const int count = UserData::GetInt(EnumName(type), 0); count > 0)
			freePowerUps[type] = count;
}

void PowerupManager::UpdatePowerupPrice(PowerupType inType, const PowerUpUsageDetail& inDetail)
{
	const auto price = powerupPrice.find(inType);
	const size_t use = static_cast<size_t>(inDetail.mUsed);
	if (price != powerupPrice.end() && price->second > 0 && use < inDetail._CostDetail.size())
		price->second = inDetail._CostDetail[use]._Cost;
}

std::string PowerupManager::GetDescriptionText(PowerupType inType) const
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

BoosterPricingData* PowerupManager::pBoosterData()
{
	auto& data = State<Powerups>().mBoosterData;
	return data ? &*data : nullptr;
}
