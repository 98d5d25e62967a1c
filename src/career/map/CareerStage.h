#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/audio/SoundClip.h"
#include "player/configuration/records/MatchTypes.h"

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

	// Bags on the map. A section places none by itself.
	void	SetCurrentStandingLevelForBag();
	bool	CheckForBagReward();									// awards the bag of the level just won; false when there is none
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

	void	HandleOnBagSlotClick(MapClickableItem& inItem);
	void	HandleOnBagAnimOut(MapTileBagItem& inItem);
	static bool IsBagItemLocked(int inLvl);
	static bool CanShowBagItem(int)									{ return false; }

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
