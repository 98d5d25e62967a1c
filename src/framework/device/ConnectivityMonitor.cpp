#include "framework/device/ConnectivityMonitor.h"

#include "framework/assets/PlatformUtilities.h"
#include "framework/log/KDebug.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/device/Device.h"
#include "platform/device/RemoteSettings.h"
#include "platform/net/WebCall.h"

REGISTER(ConnectivityMonitor)

namespace
{
	struct Monitor
	{
		Ref<ConnectivityMonitor> mInstance;
		Event<ConnectivityMonitor::Status> OnInternetStateChange;
	};

	Monitor& Current()		{ return State<Monitor>(); }
}

Ref<ConnectivityMonitor> ConnectivityMonitor::pInstance()
{
	return Current().mInstance;
}

bool ConnectivityMonitor::pIsInternetAvailable()
{
	return !pInstance() || (!pInstance()->_ForceInternetDown && pStatus() == Status::Online);
}

ConnectivityMonitor::Status ConnectivityMonitor::pStatus()
{
	return pInstance() ? pInstance()->mStatus : Status::Offline;
}

void ConnectivityMonitor::AddListener(const Callback<Status>& inCall)
{
	if (!inCall)
		return;
	Current().OnInternetStateChange.Add(inCall);
	inCall(pInstance() ? pStatus() : Status::PendingVerification);
}

void ConnectivityMonitor::RemoveListener(const Callback<Status>& inCall)
{
	Current().OnInternetStateChange.Remove(inCall);
}

void ConnectivityMonitor::ForceCheckConnection()
{
	if (const auto monitor = pInstance())
		monitor->mTimer = 0.0f;
}

void ConnectivityMonitor::SetInternetState(bool inIsDown)
{
	if (const auto monitor = pInstance())
		monitor->_ForceInternetDown = inIsDown;
}

void ConnectivityMonitor::Init()
{
	const auto monitor = pInstance();
	if (!monitor)
		return KDebug::LogException("ConnectivityMonitor instance is null");
	monitor->SetStatus(monitor->GetDeviceStatus());
	if (monitor->RemoteURL.empty())
		Log::Info("No addresses to check, the device's own status decides : " + EnumName(monitor->mStatus));
}

void ConnectivityMonitor::Created()
{
	if (pInstance())
		return pObject().Destroy();
	Current().mInstance = *this;
	pObject().pPersistent(true);
	if (!PlatformUtilities::IsEditor())
		_ForceInternetDown = false;
	RemoteSettings::OnUpdated().Add(*this, &ConnectivityMonitor::HandleSettings);
	Init();
}

void ConnectivityMonitor::HandleSettings()
{
	mUpdateFrequency = 5.0f;
	Log::Info("NetConnectCheckFrequency " + ToText(mUpdateFrequency));
}

ConnectivityMonitor::Status ConnectivityMonitor::GetDeviceStatus() const
{
	return Device::Get().pOnline() ? Status::Online : Status::Offline;
}

void ConnectivityMonitor::SetStatus(Status inStatus)
{
	if (inStatus == mStatus)
		return;
	mStatus = inStatus;
	if (inStatus == Status::Online)
		mRetryCount = 0;
	Current().OnInternetStateChange(inStatus);
}

void ConnectivityMonitor::Frame()
{
	if (GetDeviceStatus() == Status::Offline)
	{
		ForceCheckConnection();										// as soon as there is a network again
		return SetStatus(Status::Offline);
	}
	mTimer -= Time::pRealStep();
	if (mTimer > 0.0f)
		return;
	mTimer = mUpdateFrequency;
	if (RemoteURL.empty())
		OnVerified(true);
	else if (!mIsChecking)
		StartRoutine(Probe());
}

Routine ConnectivityMonitor::Probe()
{
	mIsChecking = true;
	const auto call = WebCall::Get(RemoteURL[mIndex], {.mTimeOut = 30.0f});
	co_await call;
	mIsChecking = false;
	mTimer = mUpdateFrequency;
	if (IsGood(*call))
		OnVerified(true);
	else if (++mRetryCount >= _MaxRetries)
		OnVerified(false);
}

bool ConnectivityMonitor::IsGood(const WebCall& inAnswer) const
{
	const std::string text = inAnswer.pText();
	if (!inAnswer.pFailed() && !_ForceInternetDown && (text == "true" || text == "true\n"))
	{
		if (KDebug::CanLog(KDebug::Mask::Networking))
			Log::Info(Format("Response URL : {0}, Text : {1}, Response Code : {2}", inAnswer.pAddress(), text, inAnswer.pStatus()));
		return true;
	}
	Log::Error(Format("Response URL : {0}, Error : {1}, Response Code : {2}", inAnswer.pAddress(), inAnswer.pError(), inAnswer.pStatus()));
	return false;
}

void ConnectivityMonitor::OnVerified(bool inSuccess)
{
	if (!inSuccess && ++mIndex < RemoteURL.size())
	{
		StartRoutine(Probe());
		return;
	}
	mIndex = 0;
	SetStatus(inSuccess ? Status::Online : Status::Offline);
}

void ConnectivityMonitor::AppFocused(bool inFocused)
{
	if (inFocused)
		ForceCheckConnection();
}
