#include "presentation/stadium/ContentLoader.h"

#include "avatar/articles/SkinLoader.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"

REGISTER(ContentLoader)

void ContentLoader::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
}

void ContentLoader::LoadContent(const std::string& inPath, bool inUnloadOthers)
{
	if (content.contains(inPath))
		return TDDebug::LogWarning("Content already instantiated");
	if (inUnloadOthers)
		UnloadAllContent();
	if (const auto object = Utilities::AddChild(contentParent, ResourceManager::LoadFromResources(inPath)))
		content[inPath] = object;
}

static void DestroyIfThere(Ref<SceneObject> inObject)
{
	if (inObject)
		inObject->Destroy();
}

void ContentLoader::UnloadContent(const std::string& inPath)
{
	const auto found = content.find(inPath);
	if (found == content.end())
		return TDDebug::LogWarning("Trying to unload content that has not been loaded yet");
	DestroyIfThere(found->second);
	content.erase(inPath);
}

void ContentLoader::UnloadAllContent()
{
	for (const auto& [path, object] : content)
		DestroyIfThere(object);
	content.clear();
}
