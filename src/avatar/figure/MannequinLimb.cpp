#include "avatar/figure/MannequinLimb.h"

#include "platform/render/Renderer.h"

using enum MannequinLimb::LimbType;

/// Which of the arms belongs to a shirt; none for one that covers them all.
static std::optional<MannequinLimb::LimbType> ArmsOf(GameItem::Subcategory inShirt, GameItem::ItemType inShirtType)
{
	switch (inShirt)
	{
		case GameItem::Subcategory::TShirt:
		case GameItem::Subcategory::JerseySS:	return HalfSleeve;
		case GameItem::Subcategory::JerseyLS:
		case GameItem::Subcategory::Hoodie:		return FullSleeve;
		default:								return inShirtType == GameItem::ItemType::TankTop ? std::optional(TankTop) : std::nullopt;
	}
}

void MannequinLimb::ShowArms(const std::vector<MannequinLimb>& inLimbs, GameItem::Subcategory inShirt, GameItem::ItemType inShirtType)
{
	const auto arms = ArmsOf(inShirt, inShirtType);
	for (const MannequinLimb& limb : inLimbs)
		if (limb.limbObject && (limb.type == FullSleeve || limb.type == HalfSleeve || limb.type == TankTop))
			limb.limbObject->pActive(limb.type == arms);
}

void MannequinLimb::ShowLegs(const std::vector<MannequinLimb>& inLimbs, GameItem::Subcategory inShorts)
{
	if (inShorts != GameItem::Subcategory::Shorts && inShorts != GameItem::Subcategory::Pants)
		return;
	for (const MannequinLimb& limb : inLimbs)
		if (limb.limbObject && (limb.type == Knees || limb.type == Socks))
			limb.limbObject->pActive(inShorts == GameItem::Subcategory::Shorts);
}

void MannequinLimb::SetSkin(const std::vector<MannequinLimb>& inLimbs, const AssetOf<Material>& inSkin)
{
	for (const MannequinLimb& limb : inLimbs)
		if (const Ref<Renderer> renderer = limb.limbObject && limb.type != Socks ? limb.limbObject->Get<Renderer>() : nullptr)
			renderer->SetMaterial(inSkin);
}
