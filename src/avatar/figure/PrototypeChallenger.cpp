#include "avatar/figure/PrototypeChallenger.h"

#include "framework/assets/AssetUtilities.h"
#include "framework/assets/ResourceManager.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/core/Random.h"
#include "platform/render/Renderer.h"

REGISTER(PrototypeChallenger)

void PrototypeChallenger::Created()
{
	BaseBehaviour::Created();
	const auto find = [this](Ref<SkinnedRenderer>& outRenderer, const char* inName) {
		if (const Ref<SceneObject> part = outRenderer ? nullptr : Component::pObject().Child(inName))
			outRenderer = part->Get<SkinnedRenderer>();
	};
	find(shirtRenderer, "Shirt_Geo");
	find(shortsRenderer, "Pants_Geo");
	find(socksRenderer, "Socks_Geo");
	find(shoesRenderer, "Shoe_Geo");
	find(skinRenderer, "Player_Geo");
	if (skinRenderer)
		startupMaterials = skinRenderer->SharedMaterials();
	if (!_Animation)
		_Animation = Get<ClipPlayer>();
}

// Dressing -----------------------------------------------------------------------------------------------------------

void PrototypeChallenger::LoadOutfit(const OutfitData& inOutfit)
{
	mIsOutfitReady = false;
	mIsLoadingOutfit = true;
	const auto isNew = [&](ArticleType inType) {
		const Ref<AbstractArticle> next = inOutfit[inType], worn = _OutfitData[inType];
		return next && (!worn || worn->ID != next->ID);
	};
	if (isNew(ArticleType::Shirt))
		inOutfit.shirt->Load(shirtRenderer, challengerLimbs, challengerMeshInfo);
	if (isNew(ArticleType::Shorts))
		inOutfit.shorts->Load(shortsRenderer, challengerLimbs, challengerMeshInfo);
	if (isNew(ArticleType::Skin))
		inOutfit.skin->Load(skinRenderer, challengerLimbs);
	if (isNew(ArticleType::Socks))
		inOutfit.socks->Load(socksRenderer);
	if (isNew(ArticleType::Eyewear))
		inOutfit.eyewear->Load(eyewearRenderer);
	if (isNew(ArticleType::Shoes))
		inOutfit.shoes->Load(shoesRenderer);
	if (isNew(ArticleType::Hair))
		inOutfit.hair->Load(hairRenderer, challengerMeshInfo, defaultHairInfo);
	if (isNew(ArticleType::Face))
		inOutfit.Face->Apply(skinRenderer, hairRenderer, eyewearRenderer);
	if (isNew(ArticleType::FacialHair))
		inOutfit.facialHair->Apply(inOutfit.facialHair, skinRenderer);
	_OutfitData = inOutfit;
}

void PrototypeChallenger::OnBallLoaded(ResourceEvent inEvent, const std::string&, const Asset& inMaterial)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	if (inMaterial && ballRenderer)
		ballRenderer->SetMaterial(AssetBundleShaderFix::FixShader(inMaterial));
}

void PrototypeChallenger::Frame()
{
	if (!std::exchange(mIsLoadingOutfit, false))
		return;
	mIsOutfitReady = true;
	OnChallengerOutfitReady(*this);
}

void PrototypeChallenger::Unload()
{
	for (Ref<SceneObject>* loaded : {&shoesObj, &hairObj})
		if (const Ref<SceneObject> object = std::exchange(*loaded, nullptr))
			object->Destroy();
	ResourceManager::UnloadUnusedAssets();
}

void PrototypeChallenger::ResetOutfit()
{
	Unload();
	for (const Ref<Renderer>& part : std::initializer_list<Ref<Renderer>>{skinRenderer, shirtRenderer, shoesRenderer, shortsRenderer, socksRenderer, ballRenderer})
		if (part)
			part->SetMaterials(startupMaterials);
}

void PrototypeChallenger::Destroyed()
{
	if (hairObj)
		hairObj->Destroy();
}

// Placing ------------------------------------------------------------------------------------------------------------

void PrototypeChallenger::SetPositionMode(PositionMode inMode)
{
	_curPositionMode = inMode;
	if (_Animation)
		_Animation->pEnabled(true);
	mIsLockerWarmUp = false;
	SceneObject& figure = Component::pObject();
	const bool isPlace = inMode == PositionMode::Home || (inMode >= PositionMode::PostChallenge && inMode <= PositionMode::MatchMakingIn);
	figure.pActive(isPlace);
	switch (inMode)
	{
		case PositionMode::Home:
			PlayNextIdle();
			mIsIdle = true;
			mIsWarmingUp = false;
			break;
		case PositionMode::PostChallenge:
			PlayOutcome(_WinAnims, mWinAnim);
			mIsIdle = false;
			mIsWarmingUp = true;
			break;
		case PositionMode::FailChallenge:
			PlayOutcome(_LostAnims, mLoseAnim);
			break;
		case PositionMode::ChallengeAcceptedFromLeft:
			PlayerInFromLeftSide();
			break;
		case PositionMode::ChallengeAcceptedFromRight:
			PlayerInFromRightSide();
			break;
		case PositionMode::MatchMakingIn:
			ChallengerMatchMakingIn();
			break;
		default:
			pTransform().pLocalPosition({});
			pTransform().pLocalRotation({});
	}
}

void PrototypeChallenger::PlayOutcome(const std::vector<std::string>& inNames, std::string& outName)
{
	if (inNames.empty())
		return;
	outName = Random::AnyOf(inNames);
	StartRoutine(StartAnimLoop(_curPositionMode, outName + "_Loop", outName, outName + "_OneShot"));
}

void PrototypeChallenger::OnInitialWinAnimEnds()
{
	if (!_Animation)
		return;
	_Animation->Stop();
	_Animation->Play(mWinAnim + "_Loop");
}

void PrototypeChallenger::OnInitialLoseAnimEnds()
{
	StartRoutine(StartAnimLoop(_curPositionMode, mLoseAnim + "_Loop", mLoseAnim, mLoseAnim + "_OneShot"));
}

void PrototypeChallenger::PlayFace(const std::string& inClip)
{
	if (mCurrentFace)
		FacialBlendBehaviour::Play(FacialBlendBehaviour::Find(faceAnimations, *mCurrentFace, inClip, Component::pObject().pTag()), *mCurrentFace, playerGeoAnimation, skinRenderer);
}

void PrototypeChallenger::ShowBlobShadow(bool inShow)
{
	mShowBlobShadow = inShow;
	if (!_BlobShadow)
		return;
	_BlobShadow->pActive(inShow);
	AfterFrame();
}

void PrototypeChallenger::AfterFrame()
{
	if (!mShowBlobShadow || !_BlobShadow || !_SpineCenter)
		return;
	Transform& shadow = _BlobShadow->pTransform();
	shadow.pPosition(_SpineCenter->pTransform().pPosition() + _BlobShadowOffset);
	shadow.pLocalPosition(shadow.pLocalPosition().Flat());
}
