#include "services/friends/GSProfileImageInterface.h"

#include "framework/log/TDDebug.h"
#include "platform/core/Service.h"

REGISTER(GSProfileImageInterface)

static Ref<GSProfileImageInterface>& ImageInterface()
{
	struct Slot { Ref<GSProfileImageInterface> mInstance; };
	return State<Slot>().mInstance;
}

/// The first one stays; a second one is taken away.
void GSProfileImageInterface::Created()
{
	if (ImageInterface())
		return pObject().Destroy();
	ImageInterface() = *this;
	mUploadRequest = Get<GSUploadProfileImageRequest>();
	mDownloadRequest = Get<GSDownloadProfileImageRequest>();
}

static void SayMissing(const char* inWhat, const char* inRequest)
{
	TDDebug::LogError(std::string("Unable to ") + inWhat + ", reference for " + inRequest + " request is not set!");
}

void GSProfileImageInterface::Download(const std::string& inDownloadId, Answer inCallback)
{
	if (ImageInterface() && ImageInterface()->mDownloadRequest)
		return ImageInterface()->mDownloadRequest->DownloadUsingUploadId(inDownloadId, inCallback);
	SayMissing("download", "download");
	inCallback({});
}

void GSProfileImageInterface::DownloadUsingURL(const std::string& inUrl, Answer inCallback)
{
	if (ImageInterface() && ImageInterface()->mDownloadRequest)
		return ImageInterface()->mDownloadRequest->DownloadUsingUrl(inUrl, std::move(inCallback));
	SayMissing("download", "download");
	inCallback({});
}

void GSProfileImageInterface::Upload(const AssetOf<Texture>& inImage)
{
	if (ImageInterface() && ImageInterface()->mUploadRequest)
		ImageInterface()->mUploadRequest->Upload(inImage);
	else
		SayMissing("upload", "upload");
}

void GSProfileImageInterface::UploadFBID()
{
	if (ImageInterface() && ImageInterface()->mUploadRequest)
		ImageInterface()->mUploadRequest->UploadPlayerID();
	else
		SayMissing("upload FB ID", "upload");
}
