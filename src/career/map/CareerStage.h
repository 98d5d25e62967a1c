#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/audio/SoundClip.h"
#include "player/configuration/records/MatchTypes.h"
#include "player/profile/BagDrop.h"

class LevelRequirements;
class MapClickableItem;
class MapTileBagItem;
class MeshRenderer;

/// A section of the career map: the land of one stage, with a tile for each of its levels. A gate stands on the first tile
/// until the player has opened the stage.
class CareerStage : public BaseBehaviour
{
public:
	int		pNumLevels() const										{ return mNumLevels; }		// one past its last level, counted over all stages

	// Bags stand on some tiles until their level is won and the player has opened them.
	void	PutUpBags(const BagDrop::Saga& inDrops);
	bool	CheckForBagReward(int inLevel);							// opens the bag of a level that is won; false when none stands there
	bool	HasBag(int inLevel) const								{ return static_cast<bool>(BagAt(inLevel)); }
	void	ClearGiftBoxes();

	/// Where it lies on the map, and how deep it is along z.
	float	pHalfDepth() const;
	Stage	pStage() const											{ return _Stage; }
	int		pStartIndex() const										{ return _StartIndex; }
	const Sound& pMusic() const										{ return _Music; }

	Ref<SceneObject> _StartMarker, _EndMarker;						// its ends

	DESCRIBE(CareerStage, BASE(BaseBehaviour), _MatchSlotPrefab, _BagItemPrefab, _MarkerParent, _GiftMarkerParent, _CrownObject, AS_NAME(_Stage), _StartIndex,
		_LevelRequirementPrefab, _StartMarker, _EndMarker, _Music, _GroundMeshRenderer)

protected:
	void	Created() override;
	void	Enabled() override;
	void	Disabled() override;

private:
	void	PlaceTiles();
	void	FindUnlockedStage() const;
	void	PutUpGate();

	// From the tap to the match
	void	OnMatchButtonPressed(int inId);
	void	HandleOnPlayPressed();
	void	HandleOnSkipClicked(bool inStatus);
	void	HandleOnGameUnlocked();

	Ref<MapTileBagItem> BagAt(int inLevel) const;
	void	HandleOnBagSlotClick(MapTileBagItem& inBag);
	Routine	TakeAway(Ref<MapTileBagItem> inBag);					// once the player has seen what was in it

	Ref<SceneObject> _MatchSlotPrefab, _BagItemPrefab;				// templates
	Ref<SceneObject> _MarkerParent, _GiftMarkerParent;				// the markers below, by name, are where the tiles go
	Ref<SceneObject> _CrownObject;									// template; for the last tile
	Stage _Stage{};
	int _StartIndex = 0;											// its first level, counted over all stages
	Ref<SceneObject> _LevelRequirementPrefab;						// template of the gate's sign
	Sound _Music;
	Ref<MeshRenderer> _GroundMeshRenderer;

	int mNumLevels = 0;
	std::vector<Ref<SceneObject>> mMatchSlots;						// the markers
	std::vector<Ref<MapClickableItem>> mMapItems;					// gift boxes
	std::vector<Ref<MapTileBagItem>> mBagItems;
	Ref<LevelRequirements> mLevelRequirementPanel;					// the gate's sign, or none
};
