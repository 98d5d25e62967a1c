#include "match/room/Player.h"

#include "match/room/TDNetworkPlayer.h"
#include "platform/core/Dates.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "player/configuration/CommonData.h"

REGISTER(Player)

static constexpr float cFocusReturn = 0.5f;							// seconds

void Player::EnterRoom(TDNetworkPlayer& inPlace)
{
	mPlace = inPlace;
	ID(inPlace.ID());
	IsLocal = inPlace.IsLocal();
	NickName = inPlace.Name();
	inPlace.OnCustomProperties.AddOnce(*this, &Player::FCALLPropertyUpdated);
}

Value Player::ReadProperty(const std::string& inKey) const
{
	if (!mPlace)
		return {};
	const Value::Map& properties = mPlace->CustomProperties();
	const auto found = properties.find(inKey);
	return found == properties.end() ? Value() : found->second;
}

void Player::SetProperty(Value::Map inChanges)
{
	if (mPlace)
		mPlace->SetCustomProperties(std::move(inChanges));
}

void Player::Init()
{
	pLastOutOfFocus({});
	pAppStatus(AppStatus::None);
	ConnectivityMonitor::AddListener(CallbackTo<&Player::OnInternetStateChange>(*this));
}

void Player::Reset()
{
	EntityBase::Reset();
	Score(0);
}

void Player::pStatus(Status inStatus)
{
	Log("Status set to: " + EnumName(inStatus));
	SetProperty(PROPKEY_PlayerStatus, static_cast<int>(inStatus));
}

void Player::OnPropertiesUpdated(const Value::Map& inProperties)
{
	if (inProperties.contains(PROPKEY_AppStatus) && pAppStatus() != mPrevAppStatus)
	{
		mPrevAppStatus = pAppStatus();
		OnAppStatusChange(*this);
		if (mPrevAppStatus == AppStatus::OutOfFocus)
			StartOutOfFocusCounter();
	}
	if (const auto changed = inProperties.find(PROPKEY_PlayerStatus); changed != inProperties.end())
		if (const auto status = static_cast<Status>(changed->second.AsWhole()); status != mPrevStatus)
		{
			mPrevStatus = status;
			Log("Status Updated to: " + EnumName(status));
			OnStatusChanged();
			OnPlayerStatusChange(*this);
		}
	OnPlayerPropertiesChanged(*this, inProperties);
}

// Away from the game -------------------------------------------------------------------------------------------------

Date Player::ReadDate(const char* inKey) const
{
	return Dates::Parse(GetProperty<std::string>(inKey));
}

void Player::pDisconnectedTime(Date inTime)
{
	const std::string text = Dates::Text(inTime);
	Log("Disconnected Time Set: " + text);
	SetProperty(PROPKEY_DisconnectedTime, text);
}

void Player::pLastOutOfFocus(Date inTime)
{
	const std::string text = Dates::Text(inTime);
	Log("pLastOutOfFocus Set: " + text);
	SetProperty(PROPKEY_LastOutOfFocusEpoch, text);
}

void Player::pAppStatus(AppStatus inStatus)
{
	if (inStatus == AppStatus::OutOfFocus)
		Log("App Status set to: " + EnumName(inStatus));
	if (inStatus == AppStatus::Disconnected)
		pDisconnectedTime(Clock::pUtc());
	SetProperty(PROPKEY_AppStatus, static_cast<int>(inStatus));
}

void Player::StartOutOfFocusSimulation(Date inFocusLost)
{
	if (pAppStatus() != AppStatus::None)
		return;
	pLastOutOfFocus(inFocusLost);
	pAppStatus(AppStatus::OutOfFocus);
}

void Player::StopOutOfFocusSimulation()
{
	if (pAppStatus() == AppStatus::Disconnected)
		return;
	pLastOutOfFocus({});
	pAppStatus(AppStatus::None);
}

void Player::OnInternetStateChange(ConnectivityMonitor::Status inStatus)
{
	if (IsLocal)
		mFocusStall = inStatus != ConnectivityMonitor::Status::Online;
}

void Player::AppFocused(bool inFocused)
{
	if (inFocused && IsLocal)
		StartRoutine(StallFocusReturnFor(cFocusReturn));
}

Routine Player::StallFocusReturnFor(float inSeconds)
{
	mFocusStall = true;
	co_await Seconds{inSeconds};
	mFocusStall = false;
	ConnectivityMonitor::IsNetworkAvailable({*this, [this](bool inAvailable) {
		if (inAvailable)
			StopOutOfFocusSimulation();
	}});
}

void Player::StartOutOfFocusCounter()
{
	StopRoutine(mOutOfFocusCounter);
	mOutOfFocusCounter = StartRoutine(SimulationOutOfFocusCounter(CommonData::GetFloat("OutOfFocusTimeOut", 15.0f)));
}

Routine Player::SimulationOutOfFocusCounter(float inSeconds)
{
	const Date since = pLastOutOfFocus();
	if (since == Date())
	{
		if (TDDebug::CanLog(TDDebug::Mask::Gameplay))
			Log("pLastOutOfFocus set to min value, cancelling out of focus counter!");
		co_return;
	}
	Log(Format("Starting Out Of Focus Counter, with: sec {0}", inSeconds));
	co_await Until{[end = since.PlusSeconds(inSeconds)] { return Clock::pUtc() >= end; }};
	if (pAppStatus() != AppStatus::OutOfFocus)
		co_return;
	MasterSimulationLog("Player, " + Name() + " Out Of Focus Time Out, declaring disconnected permanently", "Player");
	OnOutOfFocusTimedOut();
}

// Log ----------------------------------------------------------------------------------------------------------------

std::string Player::ToString() const
{
	const std::string name = Name();
	return Format("{0}{1} ID: {2}, name: {3}", IsMaster ? " *Mas" : "", IsBot ? " *Bot" : "", ID(), name.empty() ? "-" : name);
}

std::string Player::ToStringFull() const
{
	return ToString() + Format(" \n\t\t App Status: {0}, \n\t\t Status: {1}", EnumName(pAppStatus()), EnumName(pStatus()));
}

std::string Player::LogFormatter(const std::string& inMessage, const std::string& inPrefix) const
{
	return Format("UTC: , {0}: {1} {2} : {3}", inPrefix, IsLocal ? "Loc" : "Rem", ToString(), inMessage);
}

void Player::Log(const std::string& inMessage, TDDebug::Mask inMask, const std::string& inPrefix) const
{
	if (TDDebug::CanLog(inMask))
		TDDebug::Log(LogFormatter(inMessage, inPrefix), inMask);
}

void Player::LogError(const std::string& inMessage, const std::string& inPrefix) const
{
	TDDebug::LogError(LogFormatter(inMessage, inPrefix));
}
