#include "framework/util/JsonExtensions.h"

#include "platform/core/Log.h"

ReadContext JsonSettings()
{
	ReadContext context;
	context.mOnError = [](const ReadError& inError) {
		Log::Write(LogKind::Exception, "JSON Deserialize Exception : Message : " + inError.mMessage + "\n Source : " + inError.mFile + "\n Path : " + inError.mPath +
										   "\n Member : " + inError.mMember + "\n OriginalObject : " + inError.mObject);
	};
	return context;
}
