#include "gameplay/defenders/Defender.h"

#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/render/Renderer.h"

namespace
{
	struct Looks
	{
		RandomGenerator mChance;									// of its own: looks don't change how a match goes
	};
}

void Defender::SetUpDefenderOutfit(const DefenderOutfitData& inOutfit)
{
	RandomGenerator& chance = State<Looks>().mChance;
	const auto draw = [&](const auto& inList) { return inList[static_cast<size_t>(chance.Whole(0, static_cast<int>(inList.size())))]; };

	if (faceRenderer && !inOutfit.skins.empty())
	{
		const DefenderOutfitData::Skin skin = draw(inOutfit.skins);
		faceRenderer->SetMaterial(skin.headMat);
		for (const Ref<SkinnedRenderer>& part : skinRenderers)
			part->SetMaterial(skin.bodyMat);
		for (const char* shape : {"Round", "Slim", "Chin", "Nose"})
			faceRenderer->BlendShape(shape, chance.Between(0.0f, 80.0f));
	}
	StartRoutine(LoadHeadGear(inOutfit));
}

Routine Defender::LoadHeadGear(const DefenderOutfitData& inOutfit)
{
	co_await Seconds{0.05f};
	while (inOutfit.headGears.empty())								// they are on their way
		co_await NextFrame{};
	RandomGenerator& chance = State<Looks>().mChance;
	const auto& headGear = inOutfit.headGears[static_cast<size_t>(chance.Whole(0, static_cast<int>(inOutfit.headGears.size())))];
	const Ref<SkinnedRenderer> look = headGear.Get() ? headGear->pRoot().Below<SkinnedRenderer>() : nullptr;
	if (!look || !headGearRenderer)
		co_return;
	headGearRenderer->pMesh(look->pMesh());
	headGearRenderer->SetMaterials(look->SharedMaterials());
}
