#pragma once

#include "avatar/articles/AbstractArticle.h"
#include "framework/core/BaseBehaviour.h"
#include "gameplay/goalkeeper/GoalieBody.h"

class Body;
class KickHandler;

/// The goalkeeper's brain. Idles before the kick; then waits for its reaction time, and in each physics step judges where
/// the ball will cross its plane: it runs there, dives or reaches, as its difficulty allows.
///
/// The keeper looks away from the kicker, along the shot; its body is turned round.
class GoalieController : public BaseBehaviour
{
public:
	enum class GoalieState { Idle, Diving, Swipping };				// one dive or one reach for each activation

	/// What a keeper of one difficulty can do. Metres around its centre of mass.
	struct GoalieData
	{
		float checkRadius = 5.11f;									// it dives and reaches at balls within this
		float strafeRadius = 25.5f;									// and runs at those within this
		float strafeDeadDistance = 1.0f;							// sideways, that it doesn't run for
		float jumpDeadDistance = 1.14f;								// that it reaches without a dive
		float jumpCheckThreshold = 0.36f;							// a second limit like `checkRadius`
		float reactionDelay = 0.0f;									// seconds
		float jumpDetectRange = 0.5f;								// sideways, that it doesn't dive for

		DESCRIBE(GoalieData, checkRadius, strafeRadius, strafeDeadDistance, jumpDeadDistance, jumpCheckThreshold, reactionDelay, jumpDetectRange)
	};

	/// A kit of its own, and gloves to go with it.
	struct GoalieOutfits
	{
		struct OutfitData
		{
			std::string _ID;
			ArticleType _Type{};
			GameItem::ItemType itemType{};
			GameItem::Subcategory subcategory{};
			DESCRIBE(OutfitData, _ID, AS_NAME(_Type), AS_NAME(itemType), AS_NAME(subcategory))
		};

		std::vector<OutfitData> _Outfit;
		std::string gloveId;

		const OutfitData* Find(ArticleType inType) const;			// the first entry of that type
		DESCRIBE(GoalieOutfits, _Outfit, gloveId)
	};

	static constexpr int MIN_DIFFICULTY = 0, MAX_DIFFICULTY = 5;	// 1 reaches, 2 also runs, from 3 on it dives

	Event<> OnGoalieReplaced;

	// One shot: place it, set its difficulty, `Init`, then `PlayerKicked`.
	void	SetGoaliePosition(Vec3 inPosition);						// never behind the line; ends what it was doing
	void	SetGoaliePosition(Vec3 inPosition, Quat inRotation);
	void	SetGoalieDifficulty(int inDifficulty);					// those past the last record play as the last one
	void	Init(Ref<KickHandler> inKickHandler);
	void	PlayerKicked();											// the kick is decided; the ball still lies
	void	DeInit(const std::string& inContext);					// the context is for the log

	void	RefreshDifficulty();
	void	ReplaceGoalie();										// with its own body, made from the template if need be
	void	ReplaceGoalie(SceneObject& inNewGoalie);
	void	ResetAnimator();
	void	PlayGoalieIdle();
	void	ResetStrafingAnimation();
	void	Freeze();
	void	Thaw();

	bool	IsGoalieActive() const									{ return mInitDone; }
	int		pCurrentDifficulty() const								{ return _difficulty; }
	Vec3	pPredictedPoint() const									{ return _predictedSpot; }
	GoalieState pState() const										{ return _goalieState; }
	Ref<AnimationController> animator() const						{ return goalieBody ? goalieBody->pAnimator() : nullptr; }
	Ref<SceneObject> goalieRoot() const								{ return goalieBody ? Ref<SceneObject>(goalieBody->pObject()) : nullptr; }
	Ref<SceneObject> lookAtTarget() const;							// the current player's ball, else one that was set
	void	lookAtTarget(Ref<SceneObject> inBall)					{ mBall = inBall; }
	Ref<Body> lookAtTargetRigidBody() const;

	// What it wears: GoalieOutfit.cpp
	const ::OutfitData& GetOutfitData();							// drawn anew for each match, never a shirt that a challenger wears
	void	UpdateOutfit();											// puts it on, once a match
	void	ForgetOutfit()											{ mIsFreshMatch = true; mIsOutfitDecided = false; }	// the match is over

	static void ResetGoalsBlocked();
	static int	GetGoalsBlockedCount();

	// For trying things out
	bool	GoalieAtPositionWouldRunIntoGoal(Vec3 inTestPos) const;
	void	RandomizeGoaliePlacement();
	void	TestKick();												// reacts as if a ball came to `testPerdictLocation`
	Routine	TurnOffIK();

	// Set by the scene
	Ref<GoalieBody> goalieBody;
	std::vector<GoalieData> goalieDataArray;						// by difficulty
	Ref<SceneObject> goalieModelTemplate;							// with a `GoalieBody`
	Ref<SceneObject> _GoalieRightThreshold, _GoalieLeftThreshold;	// side limits of the idle steps: its own right is at -x
	int _NumberOfIdleVariations = 4;								// those above 1 are steps to the side
	float boredTime = 30.0f;										// seconds without a kick
	float _MinRangeToJumpHigh = 1.5f;								// height of the ball, in parts of `jumpDeadDistance`
	float closeQuarterScalerX = 1.0f, closeQuarterScalerY = 1.0f;
	bool InitOnAwake = false;
	int difficulty = 4;												// forced with `difficultyOverride`
	bool difficultyOverride = false;
	uint32_t goalCastMask = ~0u;
	Vec2 goaliePosRange{-2.5f, 2.5f};
	Ref<SceneObject> testPerdictLocation;

protected:
	void	Created() override;
	void	Step() override;
	void	Frame() override;

private:
	std::unique_ptr<AbstractArticle> CreateNewArticle(const GoalieOutfits::OutfitData& inEntry) const;	// of the keepers' own clothes
	Ref<AbstractArticle> ArticleOf(const GoalieOutfits& inKit, ArticleType inType);

	// Idling: GoalieIdle.cpp
	void	PlaySideStepAnimations();
	Routine	SideStep(int inDirection);
	int		WayFromLimit() const;									// 1 or -1, to its own right or left, when it is near a side limit
	Routine	ResetStrafing();

	// Guarding: GoalieReactions.cpp
	void	Guard();
	void	PredictSpot();
	void	StrafeToLocation();
	void	CheckProximity();
	void	DiveAfterBall(Vec2 inSpot);								// in the frame of its centre of mass
	void	CloseCourtersReact(Vec2 inSpot);
	void	ReachFor(Vec2 inSpot);
	void	HandleOnTrigger(Collider& inOther, Collider& inOwn);
	void	HandleOnKick();

	std::vector<GoalieOutfits> _StrikoraGoalieOutfits;
	std::vector<std::string> faceIds;								// that a keeper may have
	bool mIsFreshMatch = true;										// not dressed for it yet
	bool mIsOutfitDecided = false;
	std::shared_ptr<::OutfitData> mGoalieOutfitData;
	std::vector<std::unique_ptr<AbstractArticle>> mOwnArticles;		// that no catalogue has

	Ref<KickHandler> _kickHandler;
	Ref<SceneObject> mBall;
	GoalieData mSkill;												// of the current difficulty
	int _difficulty = 0;
	float _goalieReactionDelay = 0.0f;								// seconds that are left of it
	GoalieState _goalieState = GoalieState::Idle;
	Vec3 _predictedSpot;											// where the ball will cross the keeper's plane
	std::optional<Vec3> _debugPredictedSpot;
	int mCurrentIdleVariation = 0;
	float startTime = 0.0f;											// game time
	bool mInitDone = false, _frozen = false;
	bool _ballMoved = false;										// the player has kicked
	bool _waited = false;											// for its reaction time
	bool _canMove = false;											// it chooses the side to run to once for each kick
	bool _perdictionSkipped = false;
	bool _useHands = false, _useDive = false;
	bool mDoSideStep = false;

	DESCRIBE(GoalieController, BASE(BaseBehaviour), goalieBody, goalieDataArray, goalieModelTemplate, _GoalieRightThreshold, _GoalieLeftThreshold,
			 _NumberOfIdleVariations, boredTime, _MinRangeToJumpHigh, closeQuarterScalerX, closeQuarterScalerY, InitOnAwake, difficulty, difficultyOverride,
			 goalCastMask, goaliePosRange, testPerdictLocation, _StrikoraGoalieOutfits, faceIds)
};
