#include "services/reports/TrackingManager.h"

#include "framework/assets/ProductSettings.h"
#include "platform/core/Time.h"
#include "platform/data/Files.h"
#include "platform/data/Json.h"
#include "platform/device/Device.h"
#include "platform/device/Reports.h"
#include "platform/net/WebCall.h"

REGISTER(TrackingManager)

static constexpr float cUploadPause = 30.0f;						// real seconds between uploads

static FilePath QueueFile()											{ return {Place::Persistent, "tracking.bin"}; }

static std::string Address(const std::string& inPath)
{
	const Ref<ProductSettings> product = ProductSettings::pInstance();
	return !product || product->_Publisher._TrackingAddress.empty() ? std::string() : product->_Publisher._TrackingAddress + inPath;
}

int64_t Utils::GetTimeStamp()
{
	constexpr int64_t cTicksPerMillisecond = Date::cTicksPerSecond / 1000;
	return (Clock::pUtc().mTicks - Date::cUnixEpoch) / cTicksPerMillisecond;
}

void TrackingManager::SendEvent(const std::string& inName, const std::string& inValue)
{
	if (!Device::Get().pIsPhone())
		return;
	Analytics::Get().Send(inName, {{"value", inValue}});
	Instance().Queue({inName, inValue, Utils::GetTimeStamp()});
}

void TrackingManager::Created()
{
	mId = Device::Get().pId();
	Guarded("Tracking", [&] {
		if (!Files::Folder(Place::Persistent).empty() && Files::Exists(QueueFile()))
			mPending = Json::Read<std::vector<TrackingEvent>>(Files::ReadText(QueueFile())).value_or(std::vector<TrackingEvent>());
	});
}

void TrackingManager::Queue(TrackingEvent inEvent)
{
	inEvent.id = mId;
	inEvent.cfgId = mCfgId;
	inEvent.appVersion = ProductSettings::GetVersionInfo().substr(2);	// without its "v "
	mPending.push_back(std::move(inEvent));
	if (mPending.size() > cMostWaiting)
		mPending.erase(mPending.begin());
	Flush();
}

// Sending ------------------------------------------------------------------------------------------------------------

void TrackingManager::Flush()
{
	const std::string address = Address("/events");
	if (address.empty() || mIsUploading || mPending.empty() || Time::pReal() < mNextUpload)
		return;
	mNextUpload = Time::pReal() + cUploadPause;
	StartRoutine(Upload(address));
}

Routine TrackingManager::Upload(std::string inAddress)
{
	mIsUploading = true;
	mSending = std::exchange(mPending, {});
	const auto call = WebCall::PostForm(inAddress, {{"events", Json::Write(mSending)}});
	co_await call;
	mIsUploading = false;
	if (call->pFailed())
		mPending.insert(mPending.begin(), mSending.begin(), mSending.end());
	mSending.clear();
	if (mPending.size() > cMostWaiting)
		mPending.erase(mPending.begin(), mPending.end() - cMostWaiting);
}

static Routine SendOnce(std::string inAddress, std::string inImpression)
{
	co_await WebCall::PostForm(inAddress, {{"impression", inImpression}});
}

void TrackingManager::SendImpressionData(const TrackingImpressionEvent& inEvent)
{
	if (const std::string address = Address("/impressions"); !address.empty())
		StartRoutine(SendOnce(address, Json::Write(inEvent)));
}

void TrackingManager::Store() const
{
	std::vector<TrackingEvent> all = mSending;
	all.insert(all.end(), mPending.begin(), mPending.end());
	Guarded("Tracking", [&] { Files::Write(QueueFile(), Json::Write(all)); });
}
