#pragma once

#include "avatar/articles/OutfitData.h"
#include "avatar/figure/FacialBlendBehaviour.h"
#include "avatar/figure/PlacedFigure.h"
#include "framework/core/BaseBehaviour.h"

/// An opponent's figure, beside the player's in menus and match screens.
class PrototypeChallenger : public BaseBehaviour, public PlacedFigure
{
public:
	// Placing
	void			SetPositionMode(PositionMode inMode) override;
	Ref<ClipPlayer>	pAnimation() override							{ return _Animation; }
	Ref<SceneObject> pObject() override								{ return Component::pObject(); }
	void			ShowBlobShadow(bool inShow);
	void			ChallengerMatchMakingIn()						{ Show("Anim_MatchMaking_Opponet_Slow"); }
	void			OnInitialWinAnimEnds();							// called by the clips
	void			OnInitialLoseAnimEnds();
	void			PlayFirstMatchingFaceAnim(const std::string& inAnimName)	{ PlayFace(inAnimName); }

	// Dressing
	void			LoadOutfit(const OutfitData& inOutfit);			// only what differs from what it wears
	void			Unload();
	void			ResetOutfit();									// as it was made
	void			OnBallLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inMaterial);
	bool			pIsOutfitReady() const							{ return mIsOutfitReady; }
	Callback<PrototypeChallenger&> OnChallengerOutfitReady;

	Ref<Face>		pCurrentFace() const							{ return mCurrentFace; }
	void			pCurrentFace(Ref<Face> inFace)					{ mCurrentFace = inFace; }		// none: its face doesn't move

	std::string mChallengerID;
	OutfitData _OutfitData;											// what it wears
	Ref<SkinnedRenderer> shirtRenderer, shortsRenderer, socksRenderer, shoesRenderer, skinRenderer, eyewearRenderer, hairRenderer;

protected:
	void			Created() override;
	void			Frame() override;
	void			AfterFrame() override;
	void			Destroyed() override;
	void			PlayFace(const std::string& inClip) override;

private:
	void			PlayOutcome(const std::vector<std::string>& inNames, std::string& outName);

	std::vector<MannequinLimb> challengerLimbs;
	std::vector<Ref<SkinnedRenderer>> challengerMeshInfo;			// whose bones fit the mesh of the same name
	Ref<SkinnedRenderer> defaultHairInfo;							// whose bones fit all hair
	Ref<Renderer> ballRenderer;
	Ref<SceneObject> shoesObj, hairObj;
	Ref<SceneObject> _SpineCenter, _BlobShadow;
	Vec3 _BlobShadowOffset;
	bool mShowBlobShadow = false;
	std::vector<AssetOf<Material>> startupMaterials;				// of the head
	Ref<Face> mCurrentFace;
	bool mIsLoadingOutfit = false, mIsOutfitReady = false;
	Ref<ClipPlayer> _Animation;										// its own, if none is set
	Ref<ClipPlayer> playerGeoAnimation;								// of the face
	std::vector<FacialBlendBehaviour> faceAnimations;
	std::vector<std::string> _WinAnims{"Win"}, _LostAnims{"Loss"};	// each a clip, with "_Loop" another
	std::string mWinAnim, mLoseAnim;								// chosen last

	DESCRIBE(PrototypeChallenger, BASE(BaseBehaviour), shirtRenderer, shortsRenderer, socksRenderer, shoesRenderer, skinRenderer, eyewearRenderer, hairRenderer,
		challengerLimbs, challengerMeshInfo, defaultHairInfo, ballRenderer, _SpineCenter, _BlobShadow, _BlobShadowOffset, _Animation, playerGeoAnimation,
		faceAnimations, _WinAnims, _LostAnims, METHOD(PlayAnim), METHOD(OnInitialWinAnimEnds), METHOD(OnInitialLoseAnimEnds))
};
