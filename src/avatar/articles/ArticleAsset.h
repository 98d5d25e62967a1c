#pragma once

#include "avatar/articles/AbstractArticle.h"
#include "framework/assets/ResourceTypes.h"

class SkinnedRenderer;

// What the articles have in common when they load.

/// How a load that failed is said; the path follows.
struct LoadTexts
{
	const char* mFailed;											// "Failed to load shirt at path "
	const char* mMissing;											// "Shirt could not be found at path: "
};

/// Takes over what a catalogue's item says of an article.
void TakeFields(AbstractArticle& outArticle, const GameItem& inItem);

/// The asset that fits the player's figure.
const std::string& PathForPlayer(const AbstractArticle& inArticle);

/// The picture of an article or kit that fits him.
std::string PictureForPlayer(const std::string& inPicture);

/// Loads an asset for an article. The call gets it once, or none when there is none, which has been said by then.
void LoadForArticle(const AbstractArticle& inArticle, const std::string& inPath, LoadTexts inTexts, std::function<void(const Asset&)> inCall);

/// The renderer of a loaded template, whose mesh and materials others take over.
Ref<SkinnedRenderer> LookOf(const Asset& inTemplate);
/// Mesh and materials of the one on the other; without materials those that are there stay.
void TakeLook(SkinnedRenderer& outRenderer, const SkinnedRenderer& inLook);

/// Gives a renderer the bones of the reference that has its mesh; without one it keeps its own. `inFault` hears of an entry
/// that is absent or has no mesh, and tells whether the search goes on.
void TakeBones(SkinnedRenderer& ioRenderer, const std::vector<Ref<SkinnedRenderer>>& inMeshInfo,
			   const std::function<bool(size_t inIndex, const Ref<SkinnedRenderer>& inEntry)>& inFault);
/// The same, with an error line that ends the search.
void TakeBones(SkinnedRenderer& ioRenderer, const std::vector<Ref<SkinnedRenderer>>& inMeshInfo);
