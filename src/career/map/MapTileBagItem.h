#pragma once

#include "career/map/MapClickableItem.h"

class AnimationController;
class Renderer;
class Text3D;
struct StateInfo;

/// A bag with a reward that stands on a tile of the career map until its level is won.
class MapTileBagItem : public MapClickableItem
{
public:
	Event<MapTileBagItem&> OnClickAnimDone, OnBagAnimOut;

	void			SetAnimatorState(int inState);
	void			ResetAnimatorState();
	void			UpdateBag(const std::string& inId);
	void			SetCurrentStandingLevel();
	void			HandleOnRewardsBagScreenClosed(const std::string& inBag);		// the bag flies off; until then the map takes no taps
	void			RegisterForBagScreenCloseEvent()				{ }
	void			OnClick() override								{ OnClickAnimDone(*this); }

	bool			pIsLocked() const;
	StateInfo		pCurrentStateInfo() const;

	int _LevelIdx = 0;

	DESCRIBE(MapTileBagItem, BASE(MapClickableItem), _AnimatorParamId, _DefaultStateTrigger, _OnClickState, _IdleState, _UnlockedState, _LockedState,
		_OnCollectState, _OnUnlocking, _OnUnlockingIdle, _OnClickUnlocked, _OnClickLocked, _OnCollect, _Animator, _BagMateiral, _TextMesh, _LevelIdx)

protected:
	void			Created() override;
	void			Frame() override;

private:
	void			HandleOnBagClick(MapClickableItem& inItem);

	std::string _AnimatorParamId = "SetBagState", _DefaultStateTrigger = "SetDefault";
	std::string _OnClickState = "Map-OnClick", _IdleState = "Map-Idle", _UnlockedState = "Map- GetActive", _LockedState = "Map-Lock", _OnCollectState = "Map-Collect";
	int _OnUnlocking = 1, _OnUnlockingIdle = 2, _OnClickUnlocked = 3, _OnClickLocked = 4, _OnCollect = 5;		// values of the parameter; 0 is the default state
	Ref<AnimationController> _Animator;
	Ref<Renderer> _BagMateiral;
	Ref<Text3D> _TextMesh;											// "Collect"

	bool mCheckForAnimDone = false;									// an animation runs whose end matters
};
