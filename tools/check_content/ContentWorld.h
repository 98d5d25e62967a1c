#pragma once

#include "check_content/Faults.h"
#include "platform/data/Bundle.h"

class SceneObject;

/// The engine without a screen, with all bundles of a content folder open. What its loaders complain about becomes a fault.
class ContentWorld
{
public:
	ContentWorld(const SourceTree& inSources, Faults& outFaults);
	~ContentWorld();

	/// The root of a template, or none.
	static SceneObject* Root(const std::string& inPath);

private:
	std::vector<std::shared_ptr<Bundle>> mBundles;
};
