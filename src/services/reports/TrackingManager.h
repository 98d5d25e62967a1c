#pragma once

#include "platform/core/Describe.h"
#include "services/publisher/Singletons.h"

#include <vector>

/// Something the player did, on its way to the publisher.
struct TrackingEvent
{
	std::string eventName, value;
	int64_t timeInMs = 0;											// since 1970, UTC
	std::string id, cfgId;											// of the tracking manager
	std::string appVersion;											// "1.0-1"

	DESCRIBE(TrackingEvent, eventName, value, timeInMs, id, cfgId, appVersion)
};

/// An advert that the player has seen.
struct TrackingImpressionEvent
{
	std::string adUnitId, adUnitName, adUnit, currency;
	double revenue = 0.0;
	std::string adNetwork, placement;
	int adgroupPriority = 0;
	std::string country, precision;
	int impressions = 0;
	std::string date;
	double timestamp = 0.0;											// milliseconds since 1970, UTC
	std::string advertisingId, advertisingIdType, userId, mediation, platform, bundleId;

	DESCRIBE(TrackingImpressionEvent, adUnitId, adUnitName, adUnit, currency, revenue, adNetwork, placement, adgroupPriority, country, precision, impressions, date,
		timestamp, advertisingId, advertisingIdType, userId, mediation, platform, bundleId)
};

namespace Utils
{
	int64_t GetTimeStamp();											// milliseconds since 1970, UTC
}

/// Sends events to the publisher, from phones only, and only when the settings name an address. What couldn't be sent waits
/// in a file for the next run.
class TrackingManager : public Plumvane::SingletonPersistentAutoCreate<TrackingManager>
{
public:
	static constexpr size_t cMostWaiting = 3000;					// then the oldest is dropped

	static void		SendEvent(const std::string& inName, const std::string& inValue);
	void			SendImpressionData(const TrackingImpressionEvent& inEvent);

	const std::vector<TrackingEvent>& pWaiting() const				{ return mPending; }

	DESCRIBE(TrackingManager)

protected:
	void			Created() override;
	void			AppPaused(bool inPaused) override				{ if (inPaused) Store(); }

private:
	void			Queue(TrackingEvent inEvent);
	void			Flush();
	Routine			Upload(std::string inAddress);
	void			Store() const;

	std::vector<TrackingEvent> mPending, mSending;
	std::string mId, mCfgId;
	double mNextUpload = 0.0;										// real time
	bool mIsUploading = false;
};
