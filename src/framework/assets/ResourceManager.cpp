#include "framework/assets/ResourceManager.h"

void ResourceManager::Load(const std::string& inPath, ResourceCallback inCallback, ResourceType)
{
	const Asset asset = Assets::Find(inPath);
	inCallback(asset ? ResourceEvent::COMPLETE : ResourceEvent::ERROR, inPath, asset);
}
