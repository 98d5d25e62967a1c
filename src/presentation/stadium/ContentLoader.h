#pragma once

#include "framework/core/Singleton.h"

class SkinLoader;

/// Puts whole pieces of content from the built-in resources into the scene, and takes them out again.
class ContentLoader : public Singleton<ContentLoader>
{
public:
	void LoadContent(const std::string& inPath, bool inUnloadOthers = true);
	void UnloadContent(const std::string& inPath);
	void UnloadAllContent();

	static Ref<SkinLoader> skinLoader()								{ return Instance()._skinLoader; }

	Ref<SceneObject> contentParent;
	Ref<SkinLoader> _skinLoader;

	DESCRIBE(ContentLoader, BASE(BaseBehaviour), contentParent, _skinLoader)

protected:
	void Created() override;

private:
	OrderedMap<std::string, Ref<SceneObject>> content;				// by path
};
