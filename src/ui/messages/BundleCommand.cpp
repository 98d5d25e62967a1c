#include "ui/messages/BundleCommand.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "ui/messages/UiLoadingCursor.h"

/// The next dispatch writes the fields anew, so each load takes its own values along.
void CmdLoadAssetFromBundle::Execute()
{
	if (mShowLoadingGear)
		UiLoadingCursor::Show(true);
	const auto handle = [this, parent = mParent, showsGear = mShowLoadingGear, callback = mCallback](ResourceEvent inEvent, const std::string& inPath, const Asset& inAsset) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		if (showsGear)
			UiLoadingCursor::Show(false);
		Ref<SceneObject> made;
		if (inEvent == ResourceEvent::COMPLETE)
			made = Utilities::Named(Utilities::AddChild(parent, inAsset), ResourceManager::GetAssetName(inPath));
		Guarded(inPath, [&] { callback(made); });
		Release();
	};
	ResourceManager::Load(mAssetPath, {*this, handle});
}
