/*
 * Reports components that have a hook for contacts or triggers although their object carries
 * neither a collider nor a body. CheckTouching goes through the templates bundle by bundle, looks
 * at the components below each root and lets IsNeverTouched decide which become faults.
 */
#include "check_content/Checks.h"

#include "platform/physics/Body.h"
#include "platform/physics/Collider.h"

#include <fmt/format.h>

static bool IsNeverTouched(const Component& inComponent)
{
	const SceneObject& object = inComponent.pObject();
	return (Hooks::Has(inComponent, Hook::ContactBegan) || Hooks::Has(inComponent, Hook::TriggerEntered)) && !object.Get<Collider>() && !object.Get<Body>();
}

void CheckTouching(const SourceTree& inSources, Faults& outFaults)
{
	for (const auto& [bundle, assets] : inSources.mBundles)
		for (const SourceFile& asset : assets)
		{
			const std::string path = bundle + "/" + asset.mName;
			// Other kinds of assets and the built-in bundle get a null root, which the loop below
			// turns into an empty list.
			SceneObject* root = asset.mKind == AssetKind::Template && bundle != SourceTree::cBuiltin ? ContentWorld::Root(path) : nullptr;
			for (const Ref<Component>& component : root ? root->AllBelow<Component>(true) : std::vector<Ref<Component>>())
				if (const std::string_view name = component->GetClass().mName; IsNeverTouched(*component))
					outFaults.AddAt(path, fmt::format("\"{}\"", name), fmt::format("the {} of \"{}\" is never touched: no collider or body stands beside it", name, component->pObject().pName()));
		}
}
