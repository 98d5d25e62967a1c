#pragma once

#include "avatar/articles/BallData.h"
#include "avatar/articles/Eyewear.h"
#include "avatar/articles/Face.h"
#include "avatar/articles/FacialHair.h"
#include "avatar/articles/Hair.h"
#include "avatar/articles/Kit.h"
#include "avatar/articles/Shirt.h"
#include "avatar/articles/Shoes.h"
#include "avatar/articles/Shorts.h"
#include "avatar/articles/Skin.h"
#include "avatar/articles/Socks.h"
#include "player/configuration/records/CurrencyType.h"
#include "player/configuration/records/CustomJerseyColor.h"

class Mannequin;

/// A whole outfit: one of the catalogue's articles for each place, or none. Nothing loads before somebody wears it.
class OutfitData
{
public:
	OutfitData() = default;
	explicit OutfitData(const Kit& inKit);							// of the live catalogue's articles, as far as it has them

	/// The article of a type; none for costumes.
	Ref<AbstractArticle> operator[](ArticleType inType) const;
	void Set(ArticleType inType, Ref<AbstractArticle> inArticle);	// one of another kind leaves the place empty

	void Initialise();												// finds out whether the player owns all of it; then it costs nothing
	bool isOwned() const											{ return _isOwned; }

	// On the player's figure. Glasses and beard stay as they are. The text is the player's name and number on the shirt.
	void WearOutfit(Mannequin& ioMannequin, bool inUpdateJerseyText = false) const;
	void WearOutfit(Mannequin& ioMannequin, const std::string& inName, const std::string& inNumber, CustomJerseyColor inColor) const;
	void ReCustomizeOutfit(Mannequin& ioMannequin, bool inUpdateJerseyText) const;		// loads again what is worn in the places of this outfit
	bool IsWearingOutfit(const Mannequin& inMannequin) const;		// whatever the shirt, which may be the player's own
	bool HasEquiptedOutfit(const Mannequin& inMannequin) const		{ return IsWearingOutfit(inMannequin) && isOwned(); }

	std::vector<std::string> GetOutfitIds() const;
	/// Counts the bought pieces, and answers when all of them are counted.
	void HandlePurchaseComplete(bool inSuccess, const Callback<bool>& inOnComplete);

	std::string Info() const;										// what is said of the shirt
	std::string ToString() const;

	std::string name, ID;
	std::string gloveId;
	bool locked = true;
	int _Cost = 0;
	CurrencyType pCurrencyType{};
	Ref<Shirt> shirt;
	Ref<Shorts> shorts;
	Ref<Socks> socks;
	Ref<Eyewear> eyewear;
	Ref<Shoes> shoes;
	Ref<Hair> hair;
	Ref<Skin> skin;
	Ref<BallData> Ball;
	Ref<::Face> Face;
	Ref<FacialHair> facialHair;
	std::string _Gender;											// "Male" or "Female"
	bool isSale = false;
	bool isActive = true;											// offered

private:
	bool _isOwned = false;
};
