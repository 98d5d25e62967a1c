#include "career/map/MapTileBagItem.h"

#include "career/map/CareerMap.h"
#include "career/map/CareerProgress.h"
#include "platform/animation/AnimationController.h"
#include "platform/render/Renderer.h"
#include "platform/render/Text3D.h"
#include "platform/ui/Localization.h"

REGISTER(MapTileBagItem)

void MapTileBagItem::Created()
{
	MapClickableItem::Created();
	OnItemClicked.AddOnce(*this, &MapTileBagItem::HandleOnBagClick);
	if (_TextMesh)
		_TextMesh->pText(Localization::Text("collect"));
}

bool MapTileBagItem::pIsLocked() const								{ return _LevelIdx >= CareerProgress::PlayedLevels(); }
StateInfo MapTileBagItem::pCurrentStateInfo() const					{ return _Animator ? _Animator->State() : StateInfo(); }

void MapTileBagItem::HandleOnBagClick(MapClickableItem&)
{
	SetAnimatorState(pIsLocked() ? _OnClickLocked : _OnClickUnlocked);
	mCheckForAnimDone = true;
}

void MapTileBagItem::SetAnimatorState(int inState)
{
	if (!_Animator)
		return;
	ResetAnimatorState();
	_Animator->Set(_AnimatorParamId, inState);
}

void MapTileBagItem::ResetAnimatorState()
{
	if (!_Animator)
		return;
	_Animator->Set(_AnimatorParamId, 0);
	_Animator->Trigger(_DefaultStateTrigger);
}

void MapTileBagItem::UpdateBag(const std::string&)
{
	if (_BagMateiral)
		_BagMateiral->pObject().pActive(true);
	if (pIsLocked())
		return ResetAnimatorState();
	SetAnimatorState(_OnUnlocking);
	mCheckForAnimDone = true;
}

void MapTileBagItem::SetCurrentStandingLevel()
{
	if (!pIsLocked())
		SetAnimatorState(_OnUnlockingIdle);
}

void MapTileBagItem::HandleOnRewardsBagScreenClosed(const std::string&)
{
	pAllowClick(false);
	mCheckForAnimDone = true;
	SetAnimatorState(_OnCollect);
}

void MapTileBagItem::Frame()
{
	if (!mCheckForAnimDone)
		return;
	const StateInfo state = pCurrentStateInfo();
	if (state.mNormalisedTime < 1.0f)
		return;
	if (state.mName == _LockedState)
		ResetAnimatorState();
	else if (state.mName == _UnlockedState)
	{
		if (!CareerMap::pMovePlayer())
			SetAnimatorState(_OnUnlockingIdle);
	}
	else if (state.mName == _OnClickState)
		OnClick();
	else if (state.mName == _OnCollectState)
	{
		OnBagAnimOut(*this);
		pObject().Destroy();
		pAllowClick(true);
	}
	else
		return;														// its animation hasn't begun yet
	mCheckForAnimDone = false;
}
