#include "presentation/stadium/Billboards.h"

#include "gameplay/scenario/ScenarioLogic.h"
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
		AssetOf<BillboardConfig> mConfig;							// that the pictures come from
	};
}

Event<BillboardCycler&>&		BillboardCycler::OnStart()			{ return State<Boards>().mOnStart; }
Event<BillboardCycler&>&		BillboardCycler::OnDestroyed()		{ return State<Boards>().mOnDestroyed; }
std::vector<AssetOf<Texture>>&	BillboardCycler::pattern()			{ return State<Boards>().mPattern; }
int&							BillboardCycler::lastIndex()		{ return State<Boards>().mLastIndex; }

AssetOf<Texture> BillboardConfig::RandomTexture() const
{
	return textures.empty() ? AssetOf<Texture>() : Random::AnyOf(textures);
}

void BillboardCycler::Started()
{
	if (!_Config)
		return;
	if (std::exchange(State<Boards>().mConfig, _Config) != _Config)	// another stadium
	{
		pattern() = _Config->textures;
		lastIndex() = -1;
	}
	FinishStarting();
	ScenarioLogic::OnScenarioStart().Add(*this, &BillboardCycler::HandleOnScenarioStart);
}

void BillboardCycler::FinishStarting()
{
	for (const BillboardAdGroup& group : billboardGroups)
		for (const Ref<Renderer>& board : group.billboards)
			board->Materials();										// copies of its own: others that look alike stay as they are
	for (const AssetOf<Texture>& texture : pattern())
		texture->DecodeAhead();										// they change in the middle of the game
	GeneratePattern();
	CycleBillboards();
	OnStart()(*this);
}

void BillboardCycler::GeneratePattern()
{
	if (mode == Mode::RandomRepeatingPattern && lastIndex() < 0)	// later it would put equal pictures side by side
		Random::Shuffle(pattern());
}

void BillboardCycler::CycleBillboards()
{
	for (const BillboardAdGroup& group : billboardGroups)
	{
		const AssetOf<Texture> texture = GetNextTexture();
		for (const Ref<Renderer>& board : group.billboards)
			if (const auto& materials = board->Materials(); texture && materialIndex >= 0 && materialIndex < std::ssize(materials))
				Show(*materials[static_cast<size_t>(materialIndex)].Get(), texture);
	}
}

void BillboardCycler::Show(Material& ioMaterial, const AssetOf<Texture>& inTexture) const
{
	if (const AssetOf<Texture> before = ioMaterial.GetTexture(shaderTexName))		// as clear when seen from the side
	{
		inTexture->pSharpness(before->pSharpness());
		inTexture->pWrap(before->pWrap());
	}
	ioMaterial.Set(shaderTexName, inTexture);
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
