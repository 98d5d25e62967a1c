#include "career/map/MapTileBagItem.h"

#include "career/map/CareerProgress.h"
#include "platform/animation/AnimationController.h"
#include "platform/render/Renderer.h"
#include "platform/render/Text3D.h"
#include "platform/ui/Localization.h"

REGISTER(MapTileBagItem)

void MapTileBagItem::Created()
{
	MapClickableItem::Created();
	OnItemClicked.Add(*this, [this](MapClickableItem&) { Open(); });
}

bool MapTileBagItem::pIsLocked() const								{ return _LevelIdx >= CareerProgress::PlayedLevels(); }
StateInfo MapTileBagItem::pCurrentStateInfo() const					{ return _Animator ? _Animator->State() : StateInfo(); }

void MapTileBagItem::Open()
{
	if (mIsOpen)
		return;
	mIsOpen = !pIsLocked();
	SetAnimatorState(mIsOpen ? _OnClickUnlocked : _OnClickLocked);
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

void MapTileBagItem::UpdateBag(const std::string& inId)
{
	mId = inId;
	mIsOpen = false;												// he may have left while it opened
	if (_BagMateiral)
		_BagMateiral->pMesh(Assets::Find("careermap/" + inId + "_mesh"));
	if (_TextMesh)
	{
		_TextMesh->pObject().pActive(!pIsLocked());
		_TextMesh->pText(Localization::Text("collect"));
	}
	if (pIsLocked())
		return ResetAnimatorState();
	SetAnimatorState(_OnUnlocking);
	mCheckForAnimDone = true;
}

void MapTileBagItem::HandleOnRewardsBagScreenClosed()
{
	pAllowClick(false);
	SetAnimatorState(_OnCollect);
	mCheckForAnimDone = true;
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
		SetAnimatorState(_OnUnlockingIdle);
	else if (state.mName == _OnClickState)
		OnClickAnimDone(*this);
	else if (state.mName == _OnCollectState)
	{
		pObject().Destroy();
		pAllowClick(true);
	}
	else
		return;														// its animation hasn't begun yet
	mCheckForAnimDone = false;
}
