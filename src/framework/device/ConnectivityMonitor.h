#pragma once

#include "platform/scene/Component.h"

class WebCall;

/// Tells whether the internet can be reached: the device says whether there is a network, and some addresses are asked
/// every few seconds. Without such addresses the device alone decides.
class ConnectivityMonitor : public Component
{
public:
	enum class Status { PendingVerification, Offline, Online };

	static bool		pIsInternetAvailable();							// true without a monitor
	static Status	pStatus();										// `Offline` without one

	/// Hears each change, and the status of now at once.
	static void		AddListener(const Callback<Status>& inCall);
	static void		RemoveListener(const Callback<Status>& inCall);
	static void		IsNetworkAvailable(const Callback<bool>& inCall)	{ inCall(pIsInternetAvailable()); }		// answers at once

	static void		ForceCheckConnection();							// in the next frame
	static void		SetInternetState(bool inIsDown);				// for developers: as if offline
	static void		Init();
	static Ref<ConnectivityMonitor> pInstance();

	Status			GetDeviceStatus() const;

	bool _ForceInternetDown = false;
	int _MaxRetries = 2;											// failures until an address is given up
	std::vector<std::string> RemoteURL;								// each answers "true"

	DESCRIBE(ConnectivityMonitor, _ForceInternetDown, _MaxRetries, RemoteURL)

protected:
	void Created() override;
	void Frame() override;
	void AppFocused(bool inFocused) override;

private:
	void			SetStatus(Status inStatus);
	Routine			Probe();
	bool			IsGood(const WebCall& inAnswer) const;
	void			OnVerified(bool inSuccess);
	void			HandleSettings();

	float mUpdateFrequency = 5.0f;									// seconds
	Status mStatus = Status::PendingVerification;
	bool mIsChecking = false;
	float mTimer = 0.0f;											// seconds until the next check
	int mRetryCount = 0;											// failures since it was last online
	size_t mIndex = 0;												// of the address that is asked
};
