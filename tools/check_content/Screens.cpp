#include "check_content/Checks.h"

#include "platform/ui/UiPanel.h"
#include "platform/ui/Widget.h"
#include "ui/motion/UiAnim.h"

#include <algorithm>

/// Anchors hold on to the screen, or to the panel that it slides with.
static bool IsHeld(const SceneObject& inObject)
{
	if (inObject.Get<UiPanel>())
		return false;
	const Ref<Widget> widget = inObject.Get<Widget>();
	return (widget && widget->pAnchors().pAny()) || std::ranges::any_of(inObject.pChildren(), [](const SceneObject* c) { return IsHeld(*c); });
}

void CheckScreens(const SourceTree& inSources, Faults& outFaults)
{
	for (const auto& [bundle, assets] : inSources.mBundles)
		for (const SourceFile& asset : assets)
		{
			const std::string path = bundle + "/" + asset.mName;
			SceneObject* root = asset.mKind == AssetKind::Template && bundle != SourceTree::cBuiltin ? ContentWorld::Root(path) : nullptr;
			for (const Ref<UiAnim>& anim : root ? root->AllBelow<UiAnim>(true) : std::vector<Ref<UiAnim>>())
				if (IsHeld(anim->pObject()) && std::ranges::any_of(anim->_Anims, [](const UiAnimBase& a) { return !a._PositionData._Keys.empty(); }))
					outFaults.AddAt(path, "\"" + anim->pObject().pName() + "\"", "\"" + anim->pObject().pName() + "\" can't slide: anchors put it back");
		}
}
