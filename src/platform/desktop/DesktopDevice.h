#pragma once

#include "platform/device/Device.h"

/// What a computer can do for the game. It can't vibrate.
class DesktopDevice : public Device
{
public:
	DeviceFacts	pFacts() override;
	bool		pOnline() override;
	void		NeverSleep(bool inNever) override;

protected:
	bool		Open(const std::string& inAddress) override;

private:
	static bool	HasNetwork();

	bool mOnline = true;
	double mNextLook = 0.0;											// seconds since the start
};

/// The computer as the game's device, and the outside services that the shipped file "device.json" names:
///
///     {"services": {"Adverts": "placeholder"}, "remoteSettings": {"MinMemory": 1000}}
///
/// Call once after `Engine::Reset()`, when the game's folders are known.
void InstallDesktopServices();
