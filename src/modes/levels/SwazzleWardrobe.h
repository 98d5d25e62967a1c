#pragma once

#include "app/profile/LocalPlayerData.h"
#include "modes/levels/SwazzleData.h"
#include "platform/data/Asset.h"

/// Puts what the level mode sells onto the player's figure, and keeps the choice in the profile.
namespace SwazzleWardrobe
{
	void Wear(const std::string& inBall);							// its id
	void Wear(const StrikoraCostumeData& inCostume);

	void Own(const std::string& inItem);							// a ball's id or a costume's name

	/// What is sold. Pieces belong to the player with any costume that has them; those of none belong to everybody.
	void SetCostumes(AssetOf<SwazzleCostumeData> inCostumes);
	bool OwnsPiece(const std::string& inId);

	// A look that the player has put together himself, until he wears a whole costume again.
	void KeepLook(const LocalPlayerData::EquippedItems& inPieces);
	std::optional<LocalPlayerData::EquippedItems> OwnLook();
}
