#pragma once

#include "avatar/articles/ClothingArticle.h"
#include "framework/core/Singleton.h"
#include "platform/render/Material.h"

class BallData;
class Eyewear;
class Face;
class FacialHair;
class Hair;
class MeshRenderer;
class OutfitData;
class Particles;
class Shirt;
class Shoes;
class Shorts;
class Skin;
class Socks;

/// What the player's figure wears: one of the catalogue's articles in each place, and the parts of the figure onto which the
/// articles load themselves. The profile tells what to wear; what is worn goes back into it.
class Mannequin : public Singleton<Mannequin>
{
public:
	Event<> OnLoadingPlayerOutfitFromDatabase;						// the stored outfit has been put on
	Event<const std::string&> OnBallEquipped;						// its id

	/// Binds the avatar manager's current figure. Call after each change of it.
	void Init();

	// What is worn, or none. To wear something is to load it.
	Ref<Shirt>		shirt() const;
	void			shirt(Ref<Shirt> inShirt);
	Ref<Shorts>		shorts() const;
	void			shorts(Ref<Shorts> inShorts);
	Ref<Socks>		socks() const;
	void			socks(Ref<Socks> inSocks);
	Ref<Shoes>		shoes() const;
	void			shoes(Ref<Shoes> inShoes);
	Ref<Eyewear>	eyewear() const;
	void			eyewear(Ref<Eyewear> inEyewear);
	Ref<FacialHair>	facialHair() const;
	void			facialHair(Ref<FacialHair> inFacialHair);
	Ref<Hair>		hair() const;
	void			hair(Ref<Hair> inHair);
	Ref<Skin>		skin() const;
	void			skin(Ref<Skin> inSkin);
	Ref<Face>		face() const;
	void			face(Ref<Face> inFace);
	Ref<BallData>	ball() const;
	void			ball(Ref<BallData> inBall);						// and tells

	// By type. None and costumes change nothing.
	Ref<AbstractArticle> operator[](ArticleType inType) const;
	void			ApplyCategory(ArticleType inType, Ref<AbstractArticle> inArticle);
	Ref<AbstractArticle> GetCurrentArticleType(ArticleType inType) const	{ return (*this)[inType]; }
	Ref<Face>		GetCurrentFacialBlend() const					{ return face(); }
	static const std::vector<ArticleType>& articleTypes();			// all of them
	std::vector<Ref<AbstractArticle>> GetArticleList() const;		// one for each type
	std::vector<Ref<AbstractArticle>> GetAppliedData() const		{ return GetArticleList(); }
	void			SetArticleList(const std::vector<Ref<AbstractArticle>>& inList);
	static OrderedMap<ArticleType, Ref<AbstractArticle>> GetCurrentUniform();		// shirt, shorts and socks
	static bool		IsEquippedItem(const AbstractArticle& inArticle);

	// The stored outfit
	std::string		GetResolvedCustomizationID(ArticleType inType) const;	// what the profile says, or the default; empty when there is none
	OutfitData		GetOutfitData() const;
	void			LoadOutfitDataFromDatabase();					// at once, and stores what it came to
	void			ReloadOutfitDataFromDatabase()					{ LoadOutfitDataFromDatabase(); }
	void			SavePlayerCustomization();
	/// Piece by piece, over several frames. The call comes when all of it is there, or has failed.
	void			LoadQueuedOutfit(const OutfitData* inOutfit, Callback<> inOnComplete);

	void			UnloadCurrentOutFit();							// hair, skin and clothes
	/// Puts the stored articles back where something was only tried on.
	void			RestoreOldParts();
	bool pShirtDirty = false, pFaceDirty = false, pFacialHairDirty = false, pShortsDirty = false, pSocksDirty = false, pShoesDirty = false,
		 pHairDirty = false, pSkinDirty = false, pBallDirty = false, pEyewearDirty = false;

	void			EnableBlobShadows(bool inEnable);
	void			PlayCostumeEquipEffect();

	const std::vector<Ref<SkinnedRenderer>>& pMeshInfo() const		{ return meshInfo; }
	Ref<SkinnedRenderer> pDefaultHairInfo() const					{ return defaultHairInfo; }

	// The figure
	Ref<SceneObject> mannequinRoot;									// its skeleton
	Ref<SceneObject> player;
	Ref<SkinnedRenderer> shirtRenderer, shortsRenderer, socksRenderer, shoesRenderer, eyewearRenderer, hairRenderer;
	Ref<SkinnedRenderer> skinRenderer;								// the head
	std::vector<Ref<SkinnedRenderer>> eyes;
	std::vector<MannequinLimb> limbs;
	Ref<MeshRenderer> _BallRenderer;								// the place of its ball
	Ref<MeshRenderer> GhostBallRenderer;							// shows where the ball will be struck
	OrderedMap<std::string, Asset> LoadedMaterials;					// of faces, by path

protected:
	void Created() override;
	void AppPaused(bool inPaused) override;

private:
	static constexpr size_t cTypes = 11;

	template <class T> Ref<T> Worn(ArticleType inType) const;
	template <class T> void Wear(Ref<T> inArticle);
	Routine LoadPieces(OutfitData inOutfit, Callback<> inOnComplete);

	Ref<AbstractArticle> mWorn[cTypes];								// by type
	std::vector<Ref<SceneObject>> _BlobShadows;
	Ref<Particles> _CostumeEquipEffect;
	std::vector<Ref<SkinnedRenderer>> meshInfo;						// whose bones fit the mesh of the same name
	Ref<SkinnedRenderer> defaultHairInfo;							// whose bones fit all hair
	bool outfitLoadedOnce = false;

	DESCRIBE(Mannequin, BASE(BaseBehaviour), _BallRenderer, GhostBallRenderer, _BlobShadows, _CostumeEquipEffect, meshInfo, defaultHairInfo)
};
