#include "services/publisher/PlumvaneNativeBase.h"

#include "services/publisher/PlumvaneLog.h"

void PlumvaneNativeBase::ShareMultiple(const std::string& inBody, const std::vector<std::string>&, const std::string&, const std::string& inSubject,
	const std::string&, bool, const std::string&)
{
	PlumvaneLog::Info("No sharing set up for this platform.");
	PlumvaneLog::Info("Subject: " + inSubject);
	PlumvaneLog::Info("Body: " + inBody);
}

void PlumvaneNativeBase::Share(const std::string& inBody, const std::string& inFilePath, const std::string& inUrl, const std::string& inSubject,
	const std::string& inMimeType, bool inChooser, const std::string& inChooserText)
{
	ShareMultiple(inBody, {inFilePath}, inUrl, inSubject, inMimeType, inChooser, inChooserText);
}
