#include "services/friends/GSProfileImages.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"

REGISTER(GSDownloadProfileImageRequest)
REGISTER(GSUploadProfileImageRequest)

void GSDownloadProfileImageRequest::DownloadUsingUrl(const std::string& inUrl, Answer inOnDownloaded)
{
	if (inUrl.empty())
		return inOnDownloaded({});
	ResourceManager::LoadURL(inUrl, {*this, [inOnDownloaded](ResourceEvent inEvent, const std::string& inAddress, const Asset& inTexture) {
		OnDownloaded(inEvent, inAddress, inTexture, inOnDownloaded);
	}});
}

void GSDownloadProfileImageRequest::OnDownloaded(ResourceEvent inEvent, const std::string& inUrl, const Asset& inTexture, const Answer& inAnswer)
{
	if (inEvent == ResourceEvent::ERROR)
		TDDebug::LogError("Failed to load texture at path " + inUrl);
	else if (inEvent == ResourceEvent::COMPLETE)
	{
		const AssetOf<Texture> texture(inTexture);
		inAnswer(texture.Get() ? texture : AssetOf<Texture>());
	}
}

void GSUploadProfileImageRequest::StartUpload(const AssetOf<Texture>& inImage)
{
	if (!inImage && TDDebug::CanLog(TDDebug::Mask::WebService))
		TDDebug::LogError("Can't upload a null image");
}
