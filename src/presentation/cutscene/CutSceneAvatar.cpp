#include "presentation/cutscene/CutSceneAvatar.h"

#include "avatar/articles/CatalogueManager.h"
#include "avatar/articles/OutfitData.h"
#include "avatar/articles/SkinLoader.h"
#include "avatar/figure/Mannequin.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "presentation/stadium/ContentLoader.h"

REGISTER(CutSceneAvatar)
REGISTER(CutScenePlayer)

namespace
{
	SkinType SkinTypeOf(const std::string& inSkinId)
	{
		static const OrderedMap<std::string, SkinType> types{
			{"skinLight", SkinType::LightSkin}, {"skinMedium", SkinType::MediumSkin}, {"skinDark", SkinType::DarkSkin}, {"skinDark_02", SkinType::DarkerSkin},
			{"skinAlien", SkinType::BlueAlienSkin}, {"skinAlien_02", SkinType::ZombieSkin}, {"skinAlien_03", SkinType::GreenAlienSkin},
			{"skinAlien_05", SkinType::RedAlienSkin}, {"skinAlien_04", SkinType::PinkAlienSkin}};
		const auto found = types.find(inSkinId);
		if (found != types.end())
			return found->second;
		TDDebug::LogError("Skin Error", TDDebug::Mask::None, TDDebug::Priority::High);
		return SkinType::MediumSkin;
	}

	struct Exercises
	{
		int mLast = -1;
	};
}

// Clothes ------------------------------------------------------------------------------------------------------------

void CutSceneAvatar::Initialize(const CutsceneCast::Outfit& inOutfit)
{
	if (inOutfit && (!inOutfit->shirt || _IsDefender))
		LoadHair(*inOutfit);
	else if (inOutfit)
		LoadOutfit(*inOutfit);
	if (_RootBone)
		mBipSpineCenter = _RootBone->Child("Bip001");
	if (_BlobShadow)
		_BlobShadow->pActive(false);
}

void CutSceneAvatar::TakeNameAndNumber()
{
	const Ref<SkinnedRenderer> own = Mannequin::Instance().shirtRenderer;
	if (own && shirtRenderer && own->SharedMaterials().size() == 2)	// the next shirt keeps them
		shirtRenderer->SetMaterials(own->SharedMaterials());
}

void CutSceneAvatar::LoadOutfit(OutfitData& ioOutfit)
{
	if (ioOutfit.shirt && shirtRenderer)
	{
		if (ioOutfit.Ball && ioOutfit.shirt == Mannequin::Instance().shirt())
			TakeNameAndNumber();
		ioOutfit.shirt->Load(shirtRenderer, limbs, meshInfos);
	}
	if (ioOutfit.shorts && shortsRenderer)
		ioOutfit.shorts->Load(shortsRenderer, limbs, meshInfos);
	if (ioOutfit.socks && socksRenderer)
		ioOutfit.socks->Load(socksRenderer);
	if (ioOutfit.shoes && shoesRenderer)
		ioOutfit.shoes->Load(shoesRenderer);
	if (ioOutfit.skin)
		ApplyFace(ioOutfit);
	if (ioOutfit.hair && hairRenderer)
		ioOutfit.hair->Load(hairRenderer, meshInfos, defaultHairInfo);
	if (ioOutfit.facialHair)
		ioOutfit.facialHair->Load(skinRenderer);
	if (ioOutfit.eyewear)
		ioOutfit.eyewear->Load(eyewearRenderer);
	if (ioOutfit.Ball)
		EquipNewBall(ioOutfit.Ball->ID);
}

void CutSceneAvatar::LoadHair(const OutfitData& inOutfit)
{
	if (inOutfit.hair)
		ResourceManager::Load(inOutfit._Gender == "Male" ? inOutfit.hair->maleAssetPath : inOutfit.hair->femaleAssetPath, CallbackTo<&CutSceneAvatar::HandleHairLoaded>(*this));
}

void CutSceneAvatar::HandleHairLoaded(ResourceEvent inEvent, const std::string&, const Asset& inHair)
{
	if (inEvent != ResourceEvent::COMPLETE)
		return;
	if (hairRenderer)
		hairRenderer->pEnabled(false);
	hairObj = Utilities::AddChild(pObject(), inHair);
	if (const Ref<SkinnedRenderer> loaded = hairObj ? hairObj->Below<SkinnedRenderer>() : Ref<SkinnedRenderer>())
		hairRenderer = loaded;										// finds its bones in this figure by itself
}

void CutSceneAvatar::EquipNewBall(const std::string& inId)
{
	ResourceManager::Load(BallData::mBallsAssetBundleName + inId, {*this, [this](ResourceEvent inEvent, const std::string&, const Asset& inMaterial) {
		if (inEvent == ResourceEvent::COMPLETE && ballRenderer && inMaterial && inMaterial.As<Material>())
			ballRenderer->SetMaterial(AssetOf<Material>(inMaterial));
	}});
}

void CutSceneAvatar::ApplyFace(OutfitData& ioOutfit)
{
	if (!skinRenderer)
		return TDDebug::LogException("Unable to apply facial blends skinRenderer is null");
	const Ref<Face> face = ioOutfit.Face;
	for (size_t i = 0; face && i < std::min(face->_BlendNames.size(), face->_BlendWeights.size()); ++i)
		skinRenderer->BlendShape(face->_BlendNames[i], face->_BlendWeights[i]);

	std::string skinId = ioOutfit.skin->ID;
	if (const Ref<AbstractArticle> usual = skinId.empty() ? CatalogueManager::GetDefaultArticleByType(ArticleType::Skin) : Ref<AbstractArticle>())
		skinId = usual->ID;
	const SkinType type = SkinTypeOf(skinId);
	const Ref<SkinLoader> loader = ContentLoader::skinLoader();
	SkinLoader::Materials ready = loader && face ? loader->GetPlayerSkin(face->ID, type, false) : SkinLoader::Materials();
	if (!ready.empty())
		skinRenderer->SetMaterials(std::move(ready));
	else
		ioOutfit.skin->Load(skinRenderer, limbs);					// nobody has made one for this face
}

// Moves --------------------------------------------------------------------------------------------------------------

void CutSceneAvatar::PlayClip(const std::string& inName)
{
	if (_Animation)
		_Animation->Play(inName);
}

void CutSceneAvatar::PlayWalkAnim()
{
	if (!_StartAnims.empty())
		PlayClip(Random::AnyOf(_StartAnims));
}

void CutSceneAvatar::AfterFrame()
{
	if (_BlobShadow && mBipSpineCenter)
		_BlobShadow->pTransform().pPosition(mBipSpineCenter->pTransform().pPosition().Flat() + _ShadowOffset);
}

int& CutScenePlayer::pWarmupAnimIndex()								{ return State<Exercises>().mLast; }

void CutScenePlayer::PlayWarmingUpAnim()
{
	const int count = static_cast<int>(_WarmupAnims.size());
	if (count == 0)
		return;
	int& index = pWarmupAnimIndex();
	index = index < 0 ? Random::Whole(0, count) : (index + 1) % count;
	PlayClip(_WarmupAnims[static_cast<size_t>(index)]);
}

void CutScenePlayer::Destroyed()
{
	pWarmupAnimIndex() = -1;
}
