#pragma once

#include "platform/device/OutsideService.h"

#include <vector>

/// What only the phone's own code can do. Absent: the answers below.
class NativeBridge : public OutsideService<NativeBridge>
{
public:
	// Bytes
	virtual int64_t		pTotalMemory()								{ return 0; }
	virtual int64_t		pMemoryInUse()								{ return 0; }
	virtual int64_t		pFreeMemory()								{ return 0; }

	virtual std::string	pLanguage()									{ return "en-US"; }
	virtual std::string	pCountry()									{ return "EN"; }
	virtual std::string	pAdvertisingId()							{ return {}; }
	virtual bool		pAdvertisingAllowed()						{ return false; }
	virtual bool		pOtherSoundPlays()							{ return false; }

	virtual bool		IsAppInstalled(const std::string& inId)		{ return false; }
	virtual void		LaunchApp(const std::string& inId)			{ }

	struct Shared
	{
		std::string mSubject, mMessage, mAddress;
		std::vector<std::string> mFiles;							// full paths
		std::string mMimeType = "text/plain";
		std::string mApp;											// id; empty: the player chooses
		std::string mChooserText;
	};
	virtual int			Share(const Shared& inShared)				{ return -2; }		// what the phone's own code says; -2: there is none

	virtual void		ShowToast(const std::string& inText)		{ }
};
