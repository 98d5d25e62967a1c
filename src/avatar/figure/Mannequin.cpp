#include "avatar/figure/Mannequin.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/OutfitData.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/JerseyManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Time.h"
#include "platform/render/Particles.h"
#include "platform/render/Renderer.h"

REGISTER(Mannequin)

static constexpr float cPatience = 10.0f;							// seconds that an outfit waits for one piece

void Mannequin::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
}

void Mannequin::Init()
{
	const Ref<PrototypePlayer> kicker = AvatarManager::pCurrentPlayer();
	if (!kicker)
		return;
	player = kicker->pObject();
	mannequinRoot = player->Child("ROOT");
	const auto rendererOf = [&](const char* inName) {
		const Ref<SceneObject> part = player->Child(inName);
		return part ? part->Get<SkinnedRenderer>() : nullptr;
	};
	shirtRenderer = rendererOf("CharM_TShirt");
	shortsRenderer = rendererOf("Pants_Geo");
	socksRenderer = rendererOf("Socks_Geo");
	shoesRenderer = rendererOf("Shoe_Geo");
	skinRenderer = rendererOf("Player_Geo");
	hairRenderer = rendererOf("Hair_Geo");
	eyewearRenderer = rendererOf("Eyewear_Geo");
	eyes = {rendererOf("Eyes_Geo")};

	using enum MannequinLimb::LimbType;
	static constexpr std::pair<const char*, MannequinLimb::LimbType> cLimbs[] = {
		{"Arms_FullSleeve", FullSleeve}, {"Arms_HalfSleeve", HalfSleeve}, {"Arms_TankTop", TankTop}, {"Knees", Knees}};
	limbs.clear();
	for (const auto& [name, type] : cLimbs)
		if (const Ref<SceneObject> limb = player->Child(name))
			limbs.push_back({type, limb});
}

// What is worn -------------------------------------------------------------------------------------------------------

template <class T>
Ref<T> Mannequin::Worn(ArticleType inType) const
{
	return static_cast<T*>(mWorn[static_cast<size_t>(inType)].Get());
}

template <class T>
void Mannequin::Wear(Ref<T> inArticle)
{
	Ref<AbstractArticle>& slot = mWorn[static_cast<size_t>(inArticle->slot())];
	slot = inArticle->Apply(Worn<T>(inArticle->slot()));
}

Ref<Shirt> Mannequin::shirt() const									{ return Worn<Shirt>(ArticleType::Shirt); }
void Mannequin::shirt(Ref<Shirt> inShirt)
{
	Wear(inShirt);
	JerseyManager::SetJerseyTexture(inShirt);
}

Ref<Shorts> Mannequin::shorts() const								{ return Worn<Shorts>(ArticleType::Shorts); }
void Mannequin::shorts(Ref<Shorts> inShorts)						{ Wear(inShorts); }
Ref<Socks> Mannequin::socks() const									{ return Worn<Socks>(ArticleType::Socks); }
void Mannequin::socks(Ref<Socks> inSocks)							{ Wear(inSocks); }
Ref<Shoes> Mannequin::shoes() const									{ return Worn<Shoes>(ArticleType::Shoes); }
void Mannequin::shoes(Ref<Shoes> inShoes)							{ Wear(inShoes); }
Ref<Eyewear> Mannequin::eyewear() const								{ return Worn<Eyewear>(ArticleType::Eyewear); }
void Mannequin::eyewear(Ref<Eyewear> inEyewear)						{ Wear(inEyewear); }
Ref<FacialHair> Mannequin::facialHair() const						{ return Worn<FacialHair>(ArticleType::FacialHair); }
void Mannequin::facialHair(Ref<FacialHair> inFacialHair)			{ Wear(inFacialHair); }
Ref<Hair> Mannequin::hair() const									{ return Worn<Hair>(ArticleType::Hair); }
void Mannequin::hair(Ref<Hair> inHair)								{ Wear(inHair); }
Ref<Skin> Mannequin::skin() const									{ return Worn<Skin>(ArticleType::Skin); }
void Mannequin::skin(Ref<Skin> inSkin)								{ Wear(inSkin); }
Ref<Face> Mannequin::face() const									{ return Worn<Face>(ArticleType::Face); }
void Mannequin::face(Ref<Face> inFace)								{ Wear(inFace); }

Ref<BallData> Mannequin::ball() const								{ return Worn<BallData>(ArticleType::Ball); }

void Mannequin::ball(Ref<BallData> inBall)
{
	Wear(inBall);
	OnBallEquipped(inBall->ID);
}

Ref<AbstractArticle> Mannequin::operator[](ArticleType inType) const
{
	return mWorn[static_cast<size_t>(inType)];
}

void Mannequin::ApplyCategory(ArticleType inType, Ref<AbstractArticle> inArticle)
{
	const auto wear = [&]<class T>(void (Mannequin::*inWear)(Ref<T>)) {
		if (T* article = dynamic_cast<T*>(inArticle.Get()))
			(this->*inWear)(article);
	};
	switch (inType)
	{
		case ArticleType::Skin:			return wear.operator()<Skin>(&Mannequin::skin);
		case ArticleType::Hair:			return wear.operator()<Hair>(&Mannequin::hair);
		case ArticleType::Shirt:		return wear.operator()<Shirt>(&Mannequin::shirt);
		case ArticleType::Shorts:		return wear.operator()<Shorts>(&Mannequin::shorts);
		case ArticleType::Socks:		return wear.operator()<Socks>(&Mannequin::socks);
		case ArticleType::Shoes:		return wear.operator()<Shoes>(&Mannequin::shoes);
		case ArticleType::Ball:			return wear.operator()<BallData>(&Mannequin::ball);
		case ArticleType::Face:			return wear.operator()<Face>(&Mannequin::face);
		case ArticleType::Eyewear:		return wear.operator()<Eyewear>(&Mannequin::eyewear);
		case ArticleType::FacialHair:	return wear.operator()<FacialHair>(&Mannequin::facialHair);
		case ArticleType::CostumeBundle: return;
	}
}

const std::vector<ArticleType>& Mannequin::articleTypes()
{
	static const std::vector<ArticleType> types = [] {
		std::vector<ArticleType> all;
		for (size_t i = 0; i < cTypes; ++i)
			all.push_back(static_cast<ArticleType>(i));
		return all;
	}();
	return types;
}

std::vector<Ref<AbstractArticle>> Mannequin::GetArticleList() const
{
	return {std::begin(mWorn), std::end(mWorn)};
}

void Mannequin::SetArticleList(const std::vector<Ref<AbstractArticle>>& inList)
{
	for (size_t i = 0; i < std::min(cTypes, inList.size()); ++i)
		ApplyCategory(static_cast<ArticleType>(i), inList[i]);
}

OrderedMap<ArticleType, Ref<AbstractArticle>> Mannequin::GetCurrentUniform()
{
	OrderedMap<ArticleType, Ref<AbstractArticle>> uniform;
	for (const ArticleType type : {ArticleType::Shirt, ArticleType::Shorts, ArticleType::Socks})
		uniform[type] = Instance()[type];
	return uniform;
}

bool Mannequin::IsEquippedItem(const AbstractArticle& inArticle)
{
	const Ref<AbstractArticle> worn = Instance()[inArticle.slot()];
	return worn && worn->ID == inArticle.ID;
}

void Mannequin::UnloadCurrentOutFit()
{
	for (const ArticleType type : {ArticleType::Hair, ArticleType::Shirt, ArticleType::Socks, ArticleType::Shoes, ArticleType::Shorts, ArticleType::Skin})
		if (const Ref<AbstractArticle> worn = std::exchange(mWorn[static_cast<size_t>(type)], nullptr))
			worn->Remove();
	for (const ArticleType type : {ArticleType::Eyewear, ArticleType::FacialHair})		// they stay on this figure; the next one puts on its own
		mWorn[static_cast<size_t>(type)] = nullptr;
}

void Mannequin::EnableBlobShadows(bool inEnable)
{
	for (const Ref<SceneObject>& shadow : _BlobShadows)
		if (shadow)
			shadow->pActive(inEnable);
}

void Mannequin::PlayCostumeEquipEffect()
{
	const Ref<PrototypePlayer> wearer = AvatarManager::pCurrentPlayer();
	if (!_CostumeEquipEffect || !wearer || !wearer->SpineCenter)
		return;
	_CostumeEquipEffect->pTransform().pPosition(wearer->SpineCenter->pTransform().pPosition());
	_CostumeEquipEffect->Play();
}

// Piece by piece -----------------------------------------------------------------------------------------------------

void Mannequin::LoadQueuedOutfit(const OutfitData* inOutfit, Callback<> inOnComplete)
{
	if (inOutfit)
	{
		StartRoutine(LoadPieces(*inOutfit, std::move(inOnComplete)));
		return;
	}
	TDDebug::LogError("[Mannequin] Cant load a null outfit!!!");
	inOnComplete();
}

static bool IsLoaded(const AbstractArticle& inArticle)
{
	if (const auto* ball = dynamic_cast<const BallData*>(&inArticle))
		return ball->pLoadedBall();
	const auto* clothing = dynamic_cast<const ClothingArticle*>(&inArticle);
	return !clothing || clothing->slot() == ArticleType::Eyewear || clothing->pLoaded();
}

Routine Mannequin::LoadPieces(OutfitData inOutfit, Callback<> inOnComplete)
{
	constexpr float cSettle = 0.5f;									// seconds
	for (const ArticleType type : {ArticleType::Hair, ArticleType::Shirt, ArticleType::Shorts, ArticleType::Shoes, ArticleType::Socks, ArticleType::Skin,
								   ArticleType::FacialHair, ArticleType::Eyewear, ArticleType::Ball})
	{
		const Ref<AbstractArticle> article = inOutfit[type];
		ApplyCategory(type, article);
		for (float waited = 0.0f; article && !IsLoaded(*article) && waited < cPatience; waited += Time::pStep())
			co_await NextFrame{};
	}
	if (inOutfit.Face)
		face(inOutfit.Face);
	co_await Seconds{cSettle};
	inOnComplete();
}

void Mannequin::AppPaused(bool inPaused)
{
	if (!inPaused && outfitLoadedOnce)
		TDDebug::Log("Refreshing Outfit After Pause");
}
