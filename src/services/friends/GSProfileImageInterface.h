#pragma once

#include "services/friends/GSProfileImages.h"

/// Through which everything else brings and hands over pictures of players. The two requests stand on its object.
class GSProfileImageInterface : public Component
{
public:
	using Answer = GSDownloadProfileImageRequest::Answer;

	static void Download(const std::string& inDownloadId, Answer inCallback);
	static void DownloadUsingURL(const std::string& inUrl, Answer inCallback);
	static void Upload(const AssetOf<Texture>& inImage);
	static void UploadFBID();

	DESCRIBE(GSProfileImageInterface)

protected:
	void Created() override;

private:
	Ref<GSUploadProfileImageRequest> mUploadRequest;
	Ref<GSDownloadProfileImageRequest> mDownloadRequest;
};
