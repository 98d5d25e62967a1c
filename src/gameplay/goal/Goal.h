#pragma once

#include "framework/core/BaseBehaviour.h"

class Anim3D;
class Body;
class CollisionAnnouncer;

/// The referee of one shot: the first verdict counts. Finds the zone of the mouth that the ball went through and reports
/// its stars.
class Goal : public BaseBehaviour
{
public:
	// Heard by everybody. `pGoal` is already true while OnGoal runs, `pMiss` is still false while OnMiss runs.
	static Event<Ref<Body>>&	OnGoal();							// the scoring ball
	static Event<>&				OnMiss();
	static Event<SceneObject&>&	OnGoalPostCollision();				// the post
	static Event<int>&			OnStarsCollected();					// 0 on a miss, else zone + 1
	Event<>						OnGoodGoalViz;						// through the best zone

	static bool					pGoal();							// verdicts of the current shot
	static bool					pMiss();

	void	Initialize();											// accepts verdicts
	void	Deinitialize()											{ initialized = false; }
	void	Reset();
	void	SetKickedState(bool inKicked)							{ mKicked = inKicked; }
	void	pCounts(bool inCounts)									{ mCounts = inCounts; }	// false: something else must be hit first, or a ball that goes in has missed

	void	TriggerMissHelper(const Ref<Body>& inBall);				// a miss once all balls have missed
	void	TriggerMiss();											// whatever they still do
	void	TriggerGoalForSkipShot();								// scores without a kick, through a zone of the last kind

	int		pStars() const;											// of the zone that the ball went through: its index + 1, or 0 when there is none
	void	ShowHitPointSprite();									// the marker of that zone, if it has one; and reports the stars
	void	ShowHitPointSpriteAtIndex(int inZone);
	void	HideHitPointSprite();

	Ref<SceneObject> bottomCenter, topCenter;						// of the mouth
	float goalHalfWidth = 2.4f;										// metres

protected:
	void	Started() override;

private:
	void	TriggerGoal(Collider& inOther, Collider& inOwn);
	void	HandleNoGoal(Collider& inOther, Collider& inOwn);
	void	OnPostCollision(const Contact& inContact, SceneObject& inPost);
	bool	IsDecided() const										{ return pGoal() || pMiss(); }
	void	DecideGoal(Ref<Collider> inThrough, Ref<Body> inBall);

	std::vector<Ref<CollisionAnnouncer>> NoGoalTriggerColliders, GoalPostColliders, OuterColliders, InnerCollider;
	Ref<SceneObject> _GoalTriggerParent;							// every announcer below it is a goal trigger
	std::vector<Ref<SceneObject>> _TriggeringCollidersParent;		// one for each zone
	std::vector<Ref<SceneObject>> hitVisualizationSprites;			// one marker for each zone; may be absent
	Ref<Collider> OuterColliderJunior;
	Ref<Anim3D> _Frame;												// trembles when a post or the bar is hit
	bool testScene = false;

	std::vector<std::vector<Ref<Collider>>> mTriggeringColliders;	// by zone
	std::vector<Ref<CollisionAnnouncer>> mGoalTriggerCollider;
	std::vector<Ref<Collider>> _CornerShotColliders;				// of the last zone
	Ref<Collider> mTriggeredCollider;								// that the scoring ball went through
	bool initialized = false, mKicked = false, mCounts = true;
	std::vector<Ref<Body>> mMissed;									// balls of this shot

	DESCRIBE(Goal, BASE(BaseBehaviour), NoGoalTriggerColliders, GoalPostColliders, OuterColliders, InnerCollider, _GoalTriggerParent,
			 _TriggeringCollidersParent, hitVisualizationSprites, OuterColliderJunior, _Frame, testScene, bottomCenter, topCenter, goalHalfWidth)
};
