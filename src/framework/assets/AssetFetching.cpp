#include "framework/assets/AssetFetching.h"

#include "framework/assets/ResourceManager.h"
#include "framework/util/FileUtilities.h"

void FetchAsset(const std::string& inName, const Callback<bool>& inDone)
{
	const std::string address = ResourceManager::GetAssetURL(inName);
	const auto handle = [inName, inDone](ResourceEvent inEvent, const std::string& inAddress, const Asset& inAsset) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		if (inEvent == ResourceEvent::COMPLETE)
		{
			ResourceManager::Unload(inAddress);
			if (const TextAsset* text = ResourceManager::IsTextAsset(inName) && inAsset ? inAsset.As<TextAsset>() : nullptr)
				FileUtilities::AddToCache(inName, text->mText);
		}
		inDone(inEvent == ResourceEvent::COMPLETE);
	};
	ResourceManager::LoadURL(address, ResourceCallback::Free(handle), ResourceManager::GetResourceType(inName), {.mDontDestroyOnLoad = true});
}
