#pragma once

#include "framework/core/Singleton.h"
#include "presentation/lights/BlobShadow.h"

enum class BlobShadowType { Player, Ball, LargeObject };

/// Hands out shadows for whatever stands or rolls on the ground.
class BlobShadowManager : public Singleton<BlobShadowManager>
{
public:
	// Each target has one shadow.
	static void RequestShadow(BlobShadowType inType, Ref<SceneObject> inTarget, bool inUseInitialPosition, float inManualGroundHeight);
	static void RevokeShadow(Ref<SceneObject> inTarget);

	int shadowCount() const											{ return static_cast<int>(registeredShadows.size()); }

	DESCRIBE(BlobShadowManager, BASE(BaseBehaviour), _ShadowTemplate)

protected:
	void Created() override;

private:
	Ref<SceneObject> _ShadowTemplate;								// with a `BlobShadow`
	std::vector<std::pair<Ref<SceneObject>, Ref<BlobShadow>>> registeredShadows;
};

/// Shadows by name.
class BlobShadowCollection : public Component
{
public:
	bool ContainsName(const std::string& inGivenName) const			{ return Find(inGivenName) < names.size(); }		// in any case
	Ref<BlobShadow> GetShadow(const std::string& inGivenName) const;	// or none

	std::vector<std::string> names;
	std::vector<Ref<BlobShadow>> shadows;							// of the same index

	DESCRIBE(BlobShadowCollection, names, shadows)

private:
	size_t Find(const std::string& inGivenName) const;
};
