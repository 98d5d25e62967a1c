#include "presentation/effects/QualityManager.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/TarrowFSM.h"
#include "framework/device/DeveloperMode.h"
#include "framework/log/TDDebug.h"
#include "framework/util/JsonExtensions.h"
#include "framework/util/MobileUtilities.h"
#include "framework/util/Utilities.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/core/Time.h"
#include "platform/input/Input.h"
#include "platform/render/Graphics.h"
#include "platform/render/Quality.h"
#include "platform/ui/TextInput.h"

REGISTER(QualityManager)
REGISTER(QualityController)

namespace
{
	constexpr auto cTopic = TDDebug::Mask::Optimization;
	constexpr size_t cMeasurements = 15;
	constexpr double cLongestMeasurement = 1.0;						// seconds, when pictures are few

	struct Levels
	{
		Ref<QualityManager> mInstance;
		bool _CanChangeQuality = true;
		QualityManager::QualityType mCurrent = QualityManager::QualityType::Simple;
		Event<QualityManager::QualityType> OnQualityChange;
	};

	Levels& Current()		{ return State<Levels>(); }

	QualityManager::QualityType EngineLevel()
	{
		return static_cast<QualityManager::QualityType>(Quality::pLevel());
	}

	void Tell(QualityManager::QualityType inType)
	{
		if (std::exchange(Current().mCurrent, inType) != inType)
			Current().OnQualityChange(inType);
	}
}

void QualityManager::Init()
{
	if (const auto manager = Current().mInstance)
		ResourceManager::Load("quality_setting.json", CallbackTo<&QualityManager::OnConfigLoaded>(*manager), ResourceType::Text, {.mDontDestroyOnLoad = true});
}

float	QualityManager::pFrameRate()					{ return Current().mInstance ? Current().mInstance->mFrameRate : 33.33f; }
bool	QualityManager::_CanChangeQuality()				{ return Current()._CanChangeQuality; }
void	QualityManager::_CanChangeQuality(bool inCan)	{ Current()._CanChangeQuality = inCan; }
QualityManager::QualityType QualityManager::pCurrentQualityType()	{ return Current().mCurrent; }

void QualityManager::pCurrentQualityType(QualityType inType)
{
	if (const auto manager = Current().mInstance; manager && inType != pCurrentQualityType())
	{
		manager->mDegraded = inType < pCurrentQualityType();
		if (manager->mDegraded && manager->mQualityConfig)
		{
			TDDebug::Log("QualitySettings degraded, turning off AutoUpdate", cTopic);
			manager->mQualityConfig->AutoUpdate = false;
			ScenarioLogic::OnScenarioStart().AddOnce(*manager, &QualityManager::OnScenarioReady);
		}
	}
	Tell(inType);
}

void QualityManager::AddListener(const Callback<QualityType>& inCall)
{
	if (!inCall)
		return;
	Current().OnQualityChange.Add(inCall);
	inCall(pCurrentQualityType());
}

void QualityManager::RemoveListener(const Callback<QualityType>& inCall)
{
	Current().OnQualityChange.Remove(inCall);
}

void QualityManager::Started()
{
	Current().mInstance = *this;
	pObject().pPersistent(true);
	pCurrentQualityType(EngineLevel());
	TimeAtLastFrameRateSample = Clock::pSinceStart();
	TarrowFSM::AddOnCreateListener(CallbackTo<&QualityManager::OnFSMCreated>(*this));
}

void QualityManager::OnConfigLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inText)
{
	if (inEvent == ResourceEvent::ERROR)
		return TDDebug::LogError("Failed to load : " + inPath);
	if (inEvent != ResourceEvent::COMPLETE)
		return;
	const TextAsset* text = inText ? inText.As<TextAsset>() : nullptr;
	if (!text)
		return Log::Error("quality setting are empty");
	mQualityConfig = FromJson<TDQualityConfigs>(text->mText);
	ChooseDeviceTier();
	Tell(EngineLevel());											// a modest device is no step down
	if (mCurrentQualityConfig)
		ResourceManager::AddVariant(Utilities::Equals(mCurrentQualityConfig->Tag, "high") ? "hd" : "sd");
	mUpgradeTime = mQualityConfig ? mQualityConfig->UpgradeTime : 0.0f;
}

const TDQualityConfigs::QualityConfig* QualityManager::GetQualityConfig(const std::string& inTag) const
{
	if (mQualityConfig)
		for (const auto& tier : mQualityConfig->QualityConfigs)
			if (tier.Tag == inTag)
				return &tier;
	Log::Error("QualityConfig with tag " + inTag + " not found.");
	return nullptr;
}

bool QualityManager::Choose(const TDQualityConfigs::QualityConfig& inTier, const char* inReason)
{
	mCurrentQualityConfig = inTier;
	const int level = std::min(Utilities::GetQualityIndexByName(inTier.QualitySetting), Quality::pLevel());		// much memory is no fast graphics card
	if (level < 0)
		return false;
	if (!Quality::pIsChosen())
		Quality::pLevel(level, inTier.ApplyExpensiveChanges);
	TDDebug::Log(Format("Based on {0} using Quality config : {1} QualitySetting Index {2} QualitySetting Name {3}", inReason, inTier.Tag, level, inTier.QualitySetting), cTopic);
	return true;
}

void QualityManager::ChooseDeviceTier()
{
	if (!mQualityConfig)
		return TDDebug::LogWarning("QualityConfig not found. Will use defaults.", cTopic);
	auto& tiers = mQualityConfig->QualityConfigs;
	std::stable_sort(tiers.begin(), tiers.end(), [](const auto& a, const auto& b) { return a.MinSystemMemory > b.MinSystemMemory; });

	const std::string model = PlatformUtilities::GetDeviceModel();
	for (const auto& tier : tiers)
		for (const std::string& name : tier.DeviceModel)
			if (Utilities::Equals(name, model) && Choose(tier, "Device Model"))
				return;

	TDDebug::LogWarning(Format("Quality config not found for the device model {0}, trying to use memory", model), cTopic);
	const int64_t memory = MobileUtilities::GetSystemMemory();
	TDDebug::Log("System Memory : " + std::to_string(memory), cTopic);
	for (const auto& tier : tiers)
		if (memory >= tier.MinSystemMemory && Choose(tier, "memory"))
			return;

	if (const auto* tier = mCurrentQualityConfig ? nullptr : GetQualityConfig("Mid"))
		mCurrentQualityConfig = *tier;
	TDDebug::LogWarning("QualityConfig not found. Will use defaults.", cTopic);
}

/// A late graphics card gets fewer pictures than there are frames.
static int64_t Pictures()
{
	return Graphics::pHasScreen() ? Graphics::pNumbers().mPictures : Time::pFrame();
}

void QualityManager::MeasureAnew()
{
	AccumulatedFPS.clear();
	mPictures = Pictures();
	TimeAtLastFrameRateSample = Clock::pSinceStart();
}

void QualityManager::Frame()
{
	if (Input::KeyDown(Key::Q) && DeveloperMode::IsOn() && !TextInput::pFocused())		// for developers: all that there is
		Quality::pLevel(4);
	if (!mQualityConfig)
		return;
	const int64_t pictures = Pictures();
	if (pictures - mPictures >= mQualityConfig->UpdateInterval || Clock::pSinceStart() - TimeAtLastFrameRateSample >= cLongestMeasurement)
		Measure(pictures);
	if (!mQualityConfig->AutoUpdate || !_CanChangeQuality() || Quality::pIsChosen())
		return;
	mUpgradeTime -= Time::pStep();
	if (mUpgradeTime > 0.0f)
		return;
	mUpgradeTime = mQualityConfig->DegradeTime;
	const int before = Quality::pLevel();
	SetQualityByFPS();
	if (Quality::pLevel() != before)
		MeasureAnew();
	pCurrentQualityType(EngineLevel());
}

void QualityManager::Measure(int64_t inPictures)
{
	const double now = Clock::pSinceStart();
	const double passed = now - std::exchange(TimeAtLastFrameRateSample, now);
	const float rate = static_cast<float>(static_cast<double>(inPictures - std::exchange(mPictures, inPictures)) / std::max(passed, 1e-6));
	if (AccumulatedFPS.empty())
		AccumulatedFPS.assign(cMeasurements, rate);
	AccumulatedFPS[NextAccumulatedIndex] = rate;
	NextAccumulatedIndex = (NextAccumulatedIndex + 1) % cMeasurements;

	std::array<float, cMeasurements> sorted;
	std::copy(AccumulatedFPS.begin(), AccumulatedFPS.end(), sorted.begin());
	std::nth_element(sorted.begin(), sorted.begin() + cMeasurements / 2, sorted.end());
	mFrameRate = sorted[cMeasurements / 2];
}

int QualityManager::Ceiling::Limit(int inWanted, int inNow, double inTime)
{
	if (inWanted < inNow)
	{
		mLevel = inWanted;
		mTooSlow = inNow;
		mNextTry = inTime + mPatience;
		mPatience *= 4;
	}
	else if (inWanted > mLevel && (mLevel + 1 < mTooSlow || inTime >= mNextTry))
		++mLevel;
	return std::min(inWanted, mLevel);
}

void QualityManager::SetQualityByFPS()
{
	for (const auto& table : mQualityConfig->GraphicsQualitySettings)
		if (table.Platform == PlatformUtilities::GetCurrentPlatform())
		{
			for (auto setting = table.Settings.rbegin(); setting != table.Settings.rend(); ++setting)
				if (const int level = Utilities::GetQualityIndexByName(setting->Setting); mFrameRate >= static_cast<float>(setting->MinFPS) && level >= 0)
				{
					Quality::pLevel(mCeiling.Limit(level, Quality::pLevel(), Clock::pSinceStart()));
					return TDDebug::Log("Set Quality setting to : " + std::to_string(Quality::pLevel()), cTopic);
				}
			return;
		}
}

void QualityManager::OnFSMCreated(TarrowFSM& inMachine)
{
	TarrowFSM::RemoveOnCreateListener(CallbackTo<&QualityManager::OnFSMCreated>(*this));
	mFSM = inMachine;
	inMachine.OnStateChange.Add(*this, &QualityManager::OnStateChange);
	MeasureAnew();													// the pictures of the start were easy
	mUpgradeTime = mQualityConfig ? mQualityConfig->UpgradeTime : 0.0f;
}

void QualityManager::OnStateChange()
{
	if (!mQualityConfig || !mFSM || !mFSM->current())
		return;
	const std::string& state = mFSM->current()->name();
	if (mDegraded && (state == States::MainMenu || state == States::CareerMap))
	{
		TDDebug::Log("QualitySettings were degraded & AutoUpdate was off, we are in " + state + ", enabling AutoUpdate again", cTopic);
		mQualityConfig->AutoUpdate = true;
	}
}

void QualityManager::OnScenarioReady(const std::string&, bool)
{
	if (mDegraded && mQualityConfig)
		mQualityConfig->AutoUpdate = true;
}

void QualityController::Created()
{
	if (_IncludeSelf)
		_Objects.push_back(pObject());
	QualityManager::AddListener(CallbackTo<&QualityController::OnQualityChange>(*this));
}

void QualityController::OnQualityChange(QualityManager::QualityType inType)
{
	const bool isGoodEnough = inType >= _MinRequiredQuality;
	for (const Ref<SceneObject>& object : _Objects)
		if (object)
		{
			TDDebug::Log("Setting : " + Utilities::GetObjectPath(object.Get()) + (isGoodEnough ? " Active" : " InActive"), cTopic);
			object->pActive(isGoodEnough);
		}
}
