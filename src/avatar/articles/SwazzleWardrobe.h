#pragma once

#include "avatar/articles/AbstractArticle.h"
#include "platform/data/Asset.h"
#include "player/levels/SwazzleData.h"
#include "player/profile/LocalPlayerData.h"

/// Puts what the level mode sells onto the player's figure, and keeps the choice in the profile.
namespace SwazzleWardrobe
{
	void Wear(const std::string& inBall);							// its id
	void Wear(const StrikoraCostumeData& inCostume);

	/// A ball's id or a costume's name. What comes with it is marked as new.
	void Own(const std::string& inItem);
	void SetCostumes(AssetOf<SwazzleCostumeData> inCostumes);		// what is sold
	const StrikoraCostumeData* CheapestMissing();					// or none
	std::vector<Ref<AbstractArticle>> PiecesOf(const std::string& inCostume);
	/// The costume that brings what the figure wears without owning it: this piece, then as much as possible. Or none.
	std::string TriedOn(const std::string& inPiece);
	/// What the player has to wear. Pieces are his with any costume that has them; those of none are everybody's.
	LocalPlayerData::Inventory OwnPieces();

	// What the player wears, as it was kept last. The costume that it makes up, if any, is the equipped one.
	void KeepLook(const LocalPlayerData::EquippedItems& inPieces);
	std::optional<LocalPlayerData::EquippedItems> OwnLook();
	LocalPlayerData::EquippedItems EquippedLook(const SwazzleCostumeData& inCostumes);		// his own, or that of the equipped costume
}
