#pragma once

#include <string>
#include <vector>

/// What the publisher's part wants of the phone's own code. These answers hold where there is none.
class PlumvaneNativeBase
{
public:
	virtual ~PlumvaneNativeBase() = default;

	/// Hands a text, a link or files to an app of the player's choice.
	virtual void ShareMultiple(const std::string& inBody, const std::vector<std::string>& inFilePaths, const std::string& inUrl, const std::string& inSubject,
		const std::string& inMimeType, bool inChooser, const std::string& inChooserText);
	void Share(const std::string& inBody, const std::string& inFilePath, const std::string& inUrl, const std::string& inSubject,
		const std::string& inMimeType, bool inChooser, const std::string& inChooserText);

	virtual bool		IsAppInstalled(const std::string& inBundleID)	{ return false; }
	virtual std::string	GetCountryCode()							{ return "EN"; }
	virtual std::string	GetAdvertisingIdentifier()					{ return {}; }
	virtual bool		IsAdvertisingTrackingEnabled()				{ return false; }
	virtual bool		IsOtherAudioSourcesPlaying()				{ return false; }
	virtual void		ShowToast(const std::string& inMessage)		{ }
};
