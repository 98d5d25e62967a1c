#pragma once

#include "services/GSProfileImages.h"

/// Through which screens ask for other players' pictures.
class GSProfileImageInterface
{
public:
	/// Nobody keeps pictures yet: there is none.
	static void Download(const std::string& inDownloadId, const GSDownloadProfileImageRequest::Answer& inCallback)		{ inCallback({}); }
};
