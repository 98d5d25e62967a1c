#include "platform/data/ReadContext.h"

#include "platform/core/Log.h"
#include "platform/data/Json.h"

#include <fmt/format.h>

static std::string ErrorText(const std::string& inMessage, const std::string& inPath, const std::string& inFile, int inLine)
{
	std::string text = inFile;
	if (inLine > 0)
		text += fmt::format("{}{}", inFile.empty() ? "line " : ":", inLine);
	for (const std::string* part : {&inPath, &inMessage})
		if (!part->empty())
			(text += text.empty() ? "" : ": ") += *part;
	return text;
}

ReadError::ReadError(std::string inMessage, std::string inPath, std::string inMember, std::string inObject, std::string inFile, int inLine)
	: std::runtime_error(ErrorText(inMessage, inPath, inFile, inLine)), mMessage(std::move(inMessage)), mPath(std::move(inPath)),
	  mMember(std::move(inMember)), mObject(std::move(inObject)), mFile(std::move(inFile)), mLine(inLine)
{
}

void ReadContext::Report(std::string inMessage, std::string inPath, std::string inMember, std::string inObject) const
{
	const int line = mFile.empty() ? 0 : Json::LineOf(mText, inPath);
	const ReadError error(std::move(inMessage), std::move(inPath), std::move(inMember), std::move(inObject), mFile, line);
	if (mStrict)
		throw error;
	Tell(error);
}

void ReadContext::Tell(const ReadError& inError) const
{
	if (mOnError)
		mOnError(inError);
	else
		Log::Error(inError.what());
}
