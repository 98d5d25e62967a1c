#pragma once

#include "platform/scene/Component.h"

class Renderer;

/// Gives groups of renderers materials of the built-in resources, by their names.
class ChangeMaterial : public Component
{
public:
	struct Group
	{
		std::string _MaterialName;									// of "folder/name" the second part counts
		std::vector<Ref<Renderer>> _Objects;
		DESCRIBE(Group, _MaterialName, _Objects)
	};
	std::vector<Group> _Groups;

protected:
	void Started() override;

	DESCRIBE(ChangeMaterial, _Groups)
};
