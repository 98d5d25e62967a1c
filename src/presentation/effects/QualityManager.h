#pragma once

#include "framework/assets/PlatformUtilities.h"
#include "framework/assets/ResourceTypes.h"
#include "platform/scene/Component.h"

#include <array>

class TarrowFSM;

/// What the file "quality_setting.json" holds.
struct TDQualityConfigs
{
	/// A kind of device.
	struct QualityConfig
	{
		int MinSystemMemory = 0;									// MB
		std::string Tag;											// "high" has the bundles of variant "hd"; "Mid" is for all others
		std::string QualitySetting;									// name of a level
		bool ApplyExpensiveChanges = false;
		std::vector<std::string> DeviceModel;						// these belong to it, whatever their memory

		DESCRIBE(QualityConfig, MinSystemMemory, Tag, QualitySetting, ApplyExpensiveChanges, DeviceModel)
	};

	/// Which level a frame rate allows.
	struct GraphicsQualitySetting
	{
		struct QualitySetting
		{
			int MinFPS = 0;
			std::string Setting;									// name of a level
			DESCRIBE(QualitySetting, MinFPS, Setting)
		};
		PlatformUtilities::Platform Platform{};
		std::vector<QualitySetting> Settings;						// the last that fits counts

		DESCRIBE(GraphicsQualitySetting, AS_NAME(Platform), Settings)
	};

	bool AutoUpdate = true;
	float MaximumFrameRate = 0.0f, MinimumFrameRate = 0.0f;
	float UpgradeTime = 0.0f;										// seconds until the first change ...
	float DegradeTime = 0.0f;										// ... and between the next ones
	int UpdateInterval = 1;											// frames of one measurement
	std::vector<QualityConfig> QualityConfigs;
	std::vector<GraphicsQualitySetting> GraphicsQualitySettings;

	DESCRIBE(TDQualityConfigs, AutoUpdate, MaximumFrameRate, MinimumFrameRate, UpgradeTime, DegradeTime, UpdateInterval, QualityConfigs, GraphicsQualitySettings)
};

/// Fits the drawing to what the device can do: by its model or memory at the start, by the frame rate while the game runs.
/// After a step down it waits for the next free kick or menu before it changes anything again.
class QualityManager : public Component
{
public:
	enum class QualityType { Fastest, Fast, Simple, Good, Beautiful, Fantastic };		// the levels of `Quality`

	static void			Init();										// reads the file
	static float		pFrameRate();								// the median of the last measurements
	static bool			_CanChangeQuality();						// off while a change would be seen
	static void			_CanChangeQuality(bool inCan);
	static QualityType	pCurrentQualityType();
	static void			pCurrentQualityType(QualityType inType);

	/// Hears each change, and the level of now at once.
	static void			AddListener(const Callback<QualityType>& inCall);
	static void			RemoveListener(const Callback<QualityType>& inCall);

	const TDQualityConfigs::QualityConfig* GetQualityConfig(const std::string& inTag) const;

	DESCRIBE(QualityManager)

protected:
	void Started() override;
	void Frame() override;

private:
	void OnConfigLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inText);
	void ChooseDeviceTier();
	bool Choose(const TDQualityConfigs::QualityConfig& inTier, const char* inReason);
	void Measure(int64_t inPictures);
	void MeasureAnew();												// another scene or level
	void SetQualityByFPS();
	void OnFSMCreated(TarrowFSM& inMachine);
	void OnStateChange();
	void OnScenarioReady(const std::string&, bool);

	/// The highest level that may be tried. After a fall it climbs step by step to the one below that was too slow; that one is
	/// tried again after a while, and much later each time.
	struct Ceiling
	{
		int mLevel = 5, mTooSlow = 6;
		double mNextTry = 0.0, mPatience = 15.0;					// real seconds

		int Limit(int inWanted, int inNow, double inTime);
	};

	Ceiling mCeiling;
	float mFrameRate = 100.0f;
	double TimeAtLastFrameRateSample = 0.0;							// real seconds
	int64_t mPictures = 0;											// drawn up to the last measurement
	float mUpgradeTime = 0.0f;										// seconds until the next change
	bool mDegraded = false;
	std::vector<float> AccumulatedFPS;								// the last 15 measurements
	size_t NextAccumulatedIndex = 0;
	std::optional<TDQualityConfigs> mQualityConfig;
	std::optional<TDQualityConfigs::QualityConfig> mCurrentQualityConfig;
	Ref<TarrowFSM> mFSM;
};

/// Shows its objects only on devices that can afford them.
class QualityController : public Component
{
public:
	bool _IncludeSelf = true;
	QualityManager::QualityType _MinRequiredQuality = QualityManager::QualityType::Good;
	std::vector<Ref<SceneObject>> _Objects;

	DESCRIBE(QualityController, _IncludeSelf, AS_NAME(_MinRequiredQuality), _Objects)

protected:
	void Created() override;

private:
	void OnQualityChange(QualityManager::QualityType inType);
};
