#pragma once

#include "framework/assets/ResourceTypes.h"
#include "platform/scene/Component.h"

class TextureWidget;

/// Shows the picture of a stage behind menus: that of the player's arena, or in matches and after them the one that is played in.
class StageBackgroundUpdater : public Component
{
public:
	void UpdateBackground();

	Ref<TextureWidget> mStage;

	DESCRIBE(StageBackgroundUpdater, mStage, METHOD(UpdateBackground))

protected:
	void Enabled() override											{ UpdateBackground(); }

private:
	void HandleLoaded(ResourceEvent inEvent, const std::string& inUrl, const Asset& inPicture);
};
