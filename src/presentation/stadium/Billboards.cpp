#include "presentation/stadium/Billboards.h"

#include "match/ScenarioLogic.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"

REGISTER(BillboardConfig)
REGISTER(BillboardCycler)

namespace
{
	struct Boards
	{
		Event<BillboardCycler&> mOnStart, mOnDestroyed;
		std::vector<AssetOf<Texture>> mPattern;
		int mLastIndex = -1;
	};
}

Event<BillboardCycler&>&		BillboardCycler::OnStart()			{ return State<Boards>().mOnStart; }
Event<BillboardCycler&>&		BillboardCycler::OnDestroyed()		{ return State<Boards>().mOnDestroyed; }
std::vector<AssetOf<Texture>>&	BillboardCycler::pattern()			{ return State<Boards>().mPattern; }
int&							BillboardCycler::lastIndex()		{ return State<Boards>().mLastIndex; }

AssetOf<Texture> BillboardConfig::RandomTexture() const
{
	return textures.empty() ? AssetOf<Texture>() : textures[static_cast<size_t>(Random::Whole(0, static_cast<int>(textures.size())))];
}

void BillboardCycler::Started()
{
	if (!_Config)
		return;
	pattern() = _Config->textures;
	FinishStarting();
	ScenarioLogic::OnScenarioStart().Add(*this, &BillboardCycler::HandleOnScenarioStart);
}

void BillboardCycler::FinishStarting()
{
	for (const BillboardAdGroup& group : billboardGroups)
		for (const Ref<Renderer>& board : group.billboards)
			board->Materials();										// copies of its own: others that look alike stay as they are
	GeneratePattern();
	CycleBillboards();
	OnStart()(*this);
}

void BillboardCycler::GeneratePattern()
{
	if (mode == Mode::RandomRepeatingPattern)
		Random::Shuffle(pattern());
}

void BillboardCycler::CycleBillboards()
{
	for (const BillboardAdGroup& group : billboardGroups)
	{
		const AssetOf<Texture> texture = GetNextTexture();
		for (const Ref<Renderer>& board : group.billboards)
			if (const auto& materials = board->Materials(); texture && materialIndex >= 0 && materialIndex < std::ssize(materials))
				materials[static_cast<size_t>(materialIndex)]->Set(shaderTexName, texture);
	}
}

AssetOf<Texture> BillboardCycler::GetNextTexture()
{
	return pattern().empty() ? AssetOf<Texture>() : pattern()[static_cast<size_t>(GenerateNextIndex())];
}

int BillboardCycler::GenerateNextIndex()
{
	const int count = static_cast<int>(pattern().size());
	return lastIndex() = mode == Mode::RandomEverytime ? Random::Whole(0, count) : (lastIndex() + 1) % count;
}
