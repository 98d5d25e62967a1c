#pragma once

#include "career/map/MapClickableItem.h"

class AnimationController;
class MeshRenderer;
class Text3D;
struct StateInfo;

/// A bag with a reward that stands on a tile of the career map. It can be opened once its level is won.
class MapTileBagItem : public MapClickableItem
{
public:
	Event<MapTileBagItem&> OnClickAnimDone;							// it is open

	void			UpdateBag(const std::string& inId);				// of the bag in the store
	void			Open();											// or shakes while its level isn't won
	void			HandleOnRewardsBagScreenClosed();				// the empty bag flies off; until then the map takes no taps

	bool			pIsLocked() const;
	const std::string& pId() const									{ return mId; }

	int _LevelIdx = 0;

	DESCRIBE(MapTileBagItem, BASE(MapClickableItem), _AnimatorParamId, _DefaultStateTrigger, _OnClickState, _UnlockedState, _LockedState, _OnCollectState,
		_OnUnlocking, _OnUnlockingIdle, _OnClickUnlocked, _OnClickLocked, _OnCollect, _Animator, _BagMateiral, _TextMesh, _LevelIdx)

protected:
	void			Created() override;
	void			Frame() override;

private:
	void			SetAnimatorState(int inState);
	void			ResetAnimatorState();
	StateInfo		pCurrentStateInfo() const;

	std::string _AnimatorParamId = "SetBagState", _DefaultStateTrigger = "SetDefault";
	std::string _OnClickState = "Map-OnClick", _UnlockedState = "Map- GetActive", _LockedState = "Map-Lock", _OnCollectState = "Map-Collect";
	int _OnUnlocking = 1, _OnUnlockingIdle = 2, _OnClickUnlocked = 3, _OnClickLocked = 4, _OnCollect = 5;		// values of the parameter; 0 is the default state
	Ref<AnimationController> _Animator;
	Ref<MeshRenderer> _BagMateiral;
	Ref<Text3D> _TextMesh;											// "Collect"

	std::string mId;
	bool mIsOpen = false;
	bool mCheckForAnimDone = false;									// an animation runs whose end matters
};
