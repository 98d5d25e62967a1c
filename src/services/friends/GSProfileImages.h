#pragma once

#include "framework/assets/ResourceTypes.h"
#include "platform/render/Texture.h"
#include "platform/scene/Component.h"

/// Brings the picture of a player.
class GSDownloadProfileImageRequest : public Component
{
public:
	using Answer = Callback<const AssetOf<Texture>&>;				// none when there is no picture

	/// Nobody is called when the download fails.
	void DownloadUsingUrl(const std::string& inUrl, Answer inOnDownloaded);
	void DownloadUsingUploadId(const std::string& inLastUploadId, const Answer&)		{ }		// no backend keeps pictures yet

	DESCRIBE(GSDownloadProfileImageRequest)

private:
	static void OnDownloaded(ResourceEvent inEvent, const std::string& inUrl, const Asset& inTexture, const Answer& inAnswer);
};

/// Hands the player's picture to the backend. There is none yet: nothing is sent.
class GSUploadProfileImageRequest : public Component
{
public:
	void Upload(const AssetOf<Texture>& inImage)					{ StartUpload(inImage); }
	void StartUpload(const AssetOf<Texture>& inImage);
	void UploadPlayerID()											{ }

	DESCRIBE(GSUploadProfileImageRequest)
};
