#include "presentation/stadium/CrowdManager.h"

#include "avatar/articles/Shirt.h"
#include "avatar/figure/Mannequin.h"
#include "framework/log/TDDebug.h"
#include "gameplay/goal/Goal.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/render/Renderer.h"

#include <array>
#include <cmath>

REGISTER(CrowdManager)
REGISTER(CrowdManagerAdder)
REGISTER(Crowd)

namespace
{
	constexpr const char* cCrowdShader = "Tarrow!/Unlit/SpriteRampColor";
	constexpr std::array SHIRT_PROPERTIES{"_FanColor1", "_FanColor2", "_FanColor3", "_FanColor4", "_FanColor5"};
	constexpr std::array CROWD_PROPERTIES{"_HeroColor", "_Color1", "_Color2", "_Color3", "_Color4"};
	constexpr float MIN_CROWD_SPEED = 10.0f, MAX_CROWD_SPEED = 25.0f;
	constexpr int COLOR_COUNT = 5;

	/// Of the player, also while a rival's figure takes its kick.
	AssetOf<Material> ShirtOnPlayer()
	{
		const Ref<Shirt> shirt = Mannequin::HasInstance() ? Mannequin::Instance().shirt() : nullptr;
		const Ref<SkinnedRenderer> worn = shirt ? shirt->GetSkinnedMeshRenderer() : nullptr;
		return worn && !worn->SharedMaterials().empty() ? worn->SharedMaterials().front() : AssetOf<Material>();
	}
}

void CrowdManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
	Goal::OnGoal().Add(*this, [this](Ref<Body>) { Cheer(); });
}

/// All jump up, in a wave from the middle outwards.
void CrowdManager::Cheer()
{
	constexpr double cShaderClock = 3600.0;							// seconds, then it starts anew
	for (const AssetOf<Material>& material : crowdMaterials)
		if (Material* crowd = material.Get())
			crowd->Set("_CheerStart", static_cast<float>(std::fmod(Time::pGameExact(), cShaderClock)));
}

void CrowdManager::Frame()
{
	if (mPaintedFrom != ShirtOnPlayer())							// he has changed
		UpdateCrowdColors();
	if (!testValues)
		return;
	Excitement(testExcitement);
	Loyalty(testLoyalty);
}

void CrowdManager::Excitement(float inExcitement)
{
	if (inExcitement != _excitement)
		RefreshExcitement(inExcitement);
}

void CrowdManager::Loyalty(float inLoyalty)
{
	if (inLoyalty != _loyalty)
		RefreshLoyalty(inLoyalty);
}

void CrowdManager::RefreshExcitement(float inNewExcitement)
{
	_excitement = inNewExcitement;
	for (const AssetOf<Material>& material : crowdMaterials)
		if (Material* crowd = material.Get())
			crowd->Set("_Speed", std::lerp(MIN_CROWD_SPEED, MAX_CROWD_SPEED, Clamp01(inNewExcitement)));
	OnExcitementUpdate(inNewExcitement);
}

void CrowdManager::RefreshLoyalty(float inNewLoyalty)
{
	_loyalty = inNewLoyalty;
	const float amount = static_cast<float>(RoundHalfEven(inNewLoyalty * COLOR_COUNT)) / COLOR_COUNT;
	for (const AssetOf<Material>& material : crowdMaterials)
		if (Material* crowd = material.Get())
			crowd->Set("_Amount", amount);
	OnLoyaltyUpdate(inNewLoyalty);
}

void CrowdManager::ScenarioInitialized(int inKicks, int inHits, int inStreak)
{
	TDDebug::Log("Crowd manager init in state: " + EnumName(_currentMatchType));
	if (_currentMatchType != MatchType::Career)
		return;
	const auto part = [&](int inLevel) { return inKicks > 0 ? Clamp01(static_cast<float>(inLevel) / static_cast<float>(inKicks)) : 0.0f; };
	Loyalty(part(inHits));
	Excitement(part(inHits + inStreak));
	TDDebug::Log("Win Streaks: " + std::to_string(inStreak));
	TDDebug::Log("New Loyalty Level: " + ToText(_loyalty));
	TDDebug::Log("New Excitement Level: " + ToText(_excitement));
}

void CrowdManager::UpdateCrowdMaterials(std::vector<AssetOf<Material>> inMaterials)
{
	crowdMaterials = std::move(inMaterials);
	UpdateCrowdColors();
}

void CrowdManager::UpdateCrowdColors()
{
	mPaintedFrom = ShirtOnPlayer();
	const Material* colors = mPaintedFrom.Get();
	if (!colors)
		return;
	for (const AssetOf<Material>& material : crowdMaterials)
		for (size_t i = 0; i < SHIRT_PROPERTIES.size(); ++i)
			if (Material* crowd = material.Get(); crowd && colors->Has(SHIRT_PROPERTIES[i]) && crowd->Has(CROWD_PROPERTIES[i]))
				crowd->Set(CROWD_PROPERTIES[i], colors->GetColor(SHIRT_PROPERTIES[i]));
}

void CrowdManagerAdder::Started()
{
	std::vector<AssetOf<Material>> fans;
	for (const Ref<Renderer>& renderer : pObject().AllBelow<Renderer>(true))
		for (const AssetOf<Material>& material : renderer->Materials())
			if (material && material->pShader() == cCrowdShader)
				fans.push_back(material);
	CrowdManager::Instance().UpdateCrowdMaterials(std::move(fans));
}

void Crowd::Created()
{
	BaseBehaviour::Created();
	CrowdManager::Instance().OnExcitementUpdate.Add(*this, &Crowd::HandleExcitementUpdate);
	CrowdManager::Instance().OnLoyaltyUpdate.Add(*this, &Crowd::HandleLoyaltyUpdate);
}
