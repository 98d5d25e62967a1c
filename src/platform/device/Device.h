#pragma once

#include "platform/core/Event.h"
#include "platform/device/OutsideService.h"

#include <string_view>
#include <vector>

/// What the device says of itself. Unknown texts are empty, unknown numbers 0.
struct DeviceFacts
{
	std::string mModel;
	std::string mSystem;											// name and version
	std::string mGraphicsCard, mGraphicsVendor;
	int mMemory = 0;												// MB
	int mGraphicsMemory = 0;										// MB
	std::string mLocale;											// "pt-BR"
	std::string mAppId;												// how the system's store knows the game
};

enum class ScreenOrientation { Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight, Auto };

/// The phone or computer that the game runs on.
class Device : public OutsideService<Device>
{
public:
	virtual DeviceFacts	pFacts()									{ return {}; }
	int					pLanguage();								// of the system, 0 to 42, see `LanguageNumber`
	std::string			pId();										// random, made once and kept
	virtual bool		pIsPhone()									{ return false; }		// or a tablet
	virtual bool		pOnline()									{ return true; }		// some network is there; no promise that it leads anywhere

	void				Vibrate()									{ Vibrate(std::vector<int64_t>{0, 400}); }
	void				Vibrate(int64_t inMilliseconds)				{ Vibrate(std::vector<int64_t>{0, inMilliseconds}); }

	/// Milliseconds off, on, off, on ... From the entry `inRepeatFrom` it is repeated; -1 is once.
	virtual void		Vibrate(const std::vector<int64_t>& inOffAndOn, int inRepeatFrom = -1) { }

	virtual void		NeverSleep(bool inNever)					{ }		// keeps the screen on while nobody touches it

	virtual ScreenOrientation pOrientation()						{ return ScreenOrientation::Portrait; }
	virtual void		pOrientation(ScreenOrientation inOrientation) { }

	/// Shows a page, a mail or a store entry outside the game. Others than http, https, "mailto:" and "market:" are refused.
	bool				OpenAddress(const std::string& inAddress);

	Event<const std::string&> OnLowMemory;							// what the system said about it

protected:
	virtual bool		Open(const std::string& inAddress)			{ return false; }		// already checked
};

/// The number of a language: Afrikaans 0, Arabic 1, ... English 10, ... Vietnamese 39, simplified Chinese 40,
/// traditional Chinese 41, unknown 42. Takes a locale such as "pt-BR" or "zh_TW.UTF-8".
int LanguageNumber(std::string_view inLocale);
