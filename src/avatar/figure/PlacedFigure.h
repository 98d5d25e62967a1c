#pragma once

#include "avatar/figure/IAligner.h"
#include "platform/core/Routine.h"

/// The clips that all placed figures share: idling, warming up, coming and going. The face follows the body.
class PlacedFigure : public IAligner
{
public:
	PositionMode	pCurrentPositionMode() const override			{ return _curPositionMode; }
	void			pCurrentPositionMode(PositionMode inMode) override	{ _curPositionMode = inMode; }

	void			PlayAnimation(const std::string& inName) override;
	void			PlayIdleAnimation() override;
	void			StopAnimation() override;

	void			PlayAnim();										// called by the clips at their end: goes on in the same manner
	void			PlayNextIdle();
	void			PlayWarmingUp();								// on a knee or standing, by chance
	void			PlayLockerRoomWarmUp();
	void			PlayerInFromLeftSide()							{ ComeIn("LeftIn"); }
	void			PlayerInFromRightSide()							{ ComeIn("RightIn"); }
	void			ShowAround();									// turns once, for new clothes; who is on his way goes on
	void			PlayerOutToLeftSide()							{ Show("LeftOut"); }
	void			PlayerOutToRightSide()							{ Show("RightOut"); }
	void			AddAnimEvent(const std::string& inClipName, const std::string& inMethod, float inTime);

protected:
	~PlacedFigure() = default;

	/// The face's part of a clip; of none when the name is empty.
	virtual void	PlayFace(const std::string& inClip) = 0;

	void			Show(const std::string& inClip, const std::string& inFace = {});	// stops all others
	void			ComeIn(const std::string& inClip);				// and idles
	/// One clip, then its loop for as long as the figure stays in this place.
	Routine			StartAnimLoop(PositionMode inMode, std::string inLoop, std::string inOnce, std::string inFaceOfOnce);

	PositionMode _curPositionMode{};
	float mKneeFrom = 0.3f;											// the random number above which it warms up on a knee
	bool mIsIdle = false, mIsWarmingUp = false, mIsLockerWarmUp = false;
};
