#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/ioc/Command.h"
#include "platform/scene/SceneObject.h"

/// Shows (true) or hides (false) the loading icon.
class SigShowLoadingScreen : public Signal<bool> { };

class CmdShowLoadingScreen : public Command
{
protected:
	void Execute() override;

private:
	void HandleLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inTemplate);

	bool mShow = false, mIsLoading = false;
	Ref<SceneObject> mLoading;

	DESCRIBE(CmdShowLoadingScreen, TAG(InjectParameter, mShow))
};
