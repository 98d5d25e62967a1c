#pragma once

#include "platform/core/Ref.h"
#include "player/configuration/records/GameItem.h"

#include <vector>

class Material;
class SceneObject;
template <class T> class AssetOf;

/// A piece of a figure's body that shows as far as its clothes leave it bare. Each is a mesh of its own.
struct MannequinLimb
{
	enum class LimbType { FullSleeve, HalfSleeve, TankTop, Knees, Socks };		// hands, arms below short sleeves, whole arms, lower legs

	LimbType type{};
	Ref<SceneObject> limbObject;

	DESCRIBE(MannequinLimb, AS_NAME(type), limbObject)

	/// The arms that a shirt leaves bare. Legs stay as they are.
	static void ShowArms(const std::vector<MannequinLimb>& inLimbs, GameItem::Subcategory inShirt, GameItem::ItemType inShirtType);
	/// Bare below shorts, hidden in long trousers; anything else leaves them as they are.
	static void ShowLegs(const std::vector<MannequinLimb>& inLimbs, GameItem::Subcategory inShorts);
	/// Socks are no skin.
	static void SetSkin(const std::vector<MannequinLimb>& inLimbs, const AssetOf<Material>& inSkin);
};
