#pragma once

#include "platform/data/Asset.h"
#include "platform/scene/SceneObject.h"

/// A tree that is copied into scenes: what a `.object.json` file becomes. See docs/scenes.md.
class Template : public AssetObject
{
public:
	explicit Template(std::unique_ptr<SceneObject> inRoot) : mRoot(std::move(inRoot)) { }

	SceneObject& pRoot() const										{ return *mRoot; }

private:
	std::unique_ptr<SceneObject> mRoot;
};

namespace SceneFiles
{
	/// Builds the tree of a template's text. Throws when the text is no such thing; single wrong fields are only reported.
	std::unique_ptr<SceneObject> ReadTemplate(const std::string& inFile, std::string_view inText);

	/// Builds the roots of a scene's text, asleep.
	std::vector<SceneObject*> ReadScene(const std::string& inFile, std::string_view inText);

	/// Lets assets of these kinds load, and `Scenes` find its scenes in bundles and built-in resources.
	void Install();
}
