#pragma once

#include "avatar/articles/ArticleAsset.h"
#include "player/configuration/records/FaceItem.h"

/// The features of a head: weights of its blend shapes, the eyes, and the material of the head.
class Face : public AbstractArticle
{
public:
	static constexpr const char* blendShapePrefix = "Head_Blendshaape.";		// before the names of shapes, in some heads

	using AbstractArticle::AbstractArticle;
	explicit Face(const FaceItem& inItem);
	ArticleType slot() const override								{ return ArticleType::Face; }

	Ref<Face> Apply(Ref<Face> inOld);								// with the hair and eyes of the player's figure
	void Apply() override;
	void Apply(Ref<SkinnedRenderer> inFaceRenderer, Ref<SkinnedRenderer> inHairRenderer, Ref<SkinnedRenderer> inEyeWearRenderer);	// on another figure
	void Remove() override;
	void Load() override											{ }
	void Unload() override											{ }

	/// Bends head gear to this face, unless the face knows that it fits.
	void UpdateHeadGearBlendShape(Ref<SkinnedRenderer> inRenderer, const std::string& inId) const;
	void UpdateEyewearBlendShape(Ref<SkinnedRenderer> inRenderer, const std::string& inId) const	{ UpdateHeadGearBlendShape(inRenderer, inId); }
	void UpdateEyes(const std::vector<Ref<SkinnedRenderer>>& inEyes);
	static void ResetBlendShapes(Ref<SkinnedRenderer> inRenderer);

	static bool& canApplyDefaultSkin();								// once: the next face brings its skin along

	// The expression of a face at rest, for figures whose clips move it.
	std::vector<std::string> _BlendNames;
	std::vector<float> _BlendWeights;

	std::vector<FaceItem::BlendShapeCombinations> blendShapeCombinations;
	std::vector<std::string> unAffectedItems;						// head gear and glasses that keep their own shape
	std::string defaultSkinId;
	std::string eyeId;												// path of the eyes' material

private:
	void Shape(Ref<SkinnedRenderer> inHead);
	void SetFaceMaterial(Ref<SkinnedRenderer> inRenderer, const Asset& inMaterial) const;

	Ref<SkinnedRenderer> skinnedMeshRenderer;						// the head of the player's figure
	Ref<Face> previousFaceBlend;
};
