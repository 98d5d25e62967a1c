#include "presentation/lights/BlobShadowManager.h"

#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "presentation/stadium/ContentLoader.h"

REGISTER(BlobShadowManager)
REGISTER(BlobShadowCollection)

/// Metres across, by `BlobShadowType`.
static constexpr float shadowSizes[]{1.655f, 0.645f, 2.5f};

void BlobShadowManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
}

void BlobShadowManager::RequestShadow(BlobShadowType inType, Ref<SceneObject> inTarget, bool inUseInitialPosition, float inManualGroundHeight)
{
	if (inTarget)
		RevokeShadow(inTarget);
	const Ref<BlobShadow> shadow = Utilities::Instantiate<BlobShadow>(Instance()._ShadowTemplate, "BlobShadow", ContentLoader::Instance().contentParent);
	if (!shadow)
		return;
	shadow->Initialize(Vec3::One() * shadowSizes[static_cast<size_t>(inType)], inTarget, inUseInitialPosition, inManualGroundHeight);
	Instance().registeredShadows.emplace_back(inTarget, shadow);
}

void BlobShadowManager::RevokeShadow(Ref<SceneObject> inTarget)
{
	if (!HasInstance())
		return;
	if (!inTarget)
		return TDDebug::LogError("_RevokeShadow transform is null", TDDebug::Mask::None, TDDebug::Priority::High);
	std::erase_if(Instance().registeredShadows, [&](const auto& inEntry) {
		const auto& [target, shadow] = inEntry;
		if (target == inTarget && shadow)
			shadow->pObject().Destroy();
		return target == inTarget || !target;
	});
}

size_t BlobShadowCollection::Find(const std::string& inGivenName) const
{
	return static_cast<size_t>(std::ranges::find_if(names, [&](const std::string& n) { return EqualsIgnoringCase(n, inGivenName); }) - names.begin());
}

Ref<BlobShadow> BlobShadowCollection::GetShadow(const std::string& inGivenName) const
{
	const size_t index = Find(inGivenName);
	return index < shadows.size() ? shadows[index] : Ref<BlobShadow>();
}
