#include "match/versus/MultiplayerStats.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "platform/data/Json.h"
#include "platform/render/Texture.h"

MultiplayerStats::MultiplayerStats(std::string_view inJson, AssetOf<Texture> inDefaultProfileIcon)
{
	ReadMembers(Json::Parse(inJson), StaticClass(), this, {});
	SetProfileIcon(_IconUrl, std::move(inDefaultProfileIcon));
}

void MultiplayerStats::SetProfileIcon(const std::string& inURL, AssetOf<Texture> inDefaultProfileIcon)
{
	_IconUrl = inURL;
	if (inURL.empty())
	{
		mProfileIcon = std::move(inDefaultProfileIcon);
		return;
	}
	ResourceManager::LoadURL(inURL, {*this, [this, standard = std::move(inDefaultProfileIcon)](ResourceEvent inEvent, const std::string& inPath, const Asset& inPicture) {
		if (inEvent == ResourceEvent::COMPLETE)
			mProfileIcon = inPicture && inPicture.As<Texture>() ? AssetOf<Texture>(inPicture) : AssetOf<Texture>();
		else if (inEvent == ResourceEvent::ERROR)
		{
			mProfileIcon = standard;
			TDDebug::LogError("Error loading Texture :" + inPath, TDDebug::Mask::None, TDDebug::Priority::High);
		}
	}});
}
