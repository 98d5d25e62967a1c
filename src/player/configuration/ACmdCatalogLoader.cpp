#include "player/configuration/ACmdCatalogLoader.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"

void ACmdCatalogLoader::Execute()
{
	ResourceManager::Load(resourcesDataSo ? resourcesDataSo->GetPath(GetDataSet()) : "", CallbackTo<&ACmdCatalogLoader::OnCatalogAssetLoaded>(*this), ResourceType::Text);
}

void ACmdCatalogLoader::OnCatalogAssetLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inText)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	const TextAsset* text = inText ? inText.As<TextAsset>() : nullptr;
	if (!text || !GSConfiguration::InjectOfflineCalalog(GetDataSet(), text->mText))
	{
		TDDebug::LogError("The data set " + EnumName(GetDataSet()) + " can't be read from \"" + inPath + "\"");
		if (text)
			ResourceManager::Unload(inPath);						// else another try gets the same text
		return ResourceManager::OnFileMissing()(CallbackTo<&ACmdCatalogLoader::Execute>(*this), false);
	}
	Release();
}
