#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/ioc/Command.h"
#include "platform/scene/SceneObject.h"

/// Wants a part of a screen: "bundle/asset", the object below which it is to stand, whether the loading cursor shows
/// meanwhile, and who gets the new object: none when it can't be loaded.
class SigLoadAssetFromBundle : public Signal<std::string, Ref<SceneObject>, bool, Callback<Ref<SceneObject>>> { };

class CmdLoadAssetFromBundle : public Command
{
	DESCRIBE(CmdLoadAssetFromBundle, TAG(InjectParameter, mAssetPath), TAG(InjectParameter, mParent), TAG(InjectParameter, mShowLoadingGear),
			 TAG(InjectParameter, mCallback))

protected:
	void Execute() override;

private:
	std::string mAssetPath;
	Ref<SceneObject> mParent;
	bool mShowLoadingGear = false;
	Callback<Ref<SceneObject>> mCallback;
};
