#pragma once

#include "framework/core/BaseBehaviour.h"
#include "gameplay/defenders/DefenderOutfitData.h"
#include "gameplay/defenders/ObstacleData.h"
#include "gameplay/scenario/AudibleType.h"

class AnimationController;
class DefenderMarker;
class ObLookAt;
class Particles;
class SkinnedRenderer;

/// A player between the kicker and the goal.
///
/// The root is placed by the match and faces the kicker. The body below it is moved by its animations; this class chooses
/// where to, and holds it on its line.
class Defender : public BaseBehaviour
{
public:
	enum class ReactDirection { NONE, UP, LEFT, RIGHT, FORWARD };

	/// How good a kind of defender is at one difficulty.
	struct DefenderAttributes
	{
		ObstacleType _DefenderType{};
		ObstaclesDifficulty _DefenderDifficulty{};
		float _PercentageDifficulty = 0.0f;							// no part of 100: metres that it jumps, or how quickly it steps aside
		float _ProximityCheckRange = 0.0f;							// metres that it reaches, to each side and upwards

		DESCRIBE(DefenderAttributes, AS_NAME(_DefenderType), AS_NAME(_DefenderDifficulty), _PercentageDifficulty, _ProximityCheckRange)
	};
	struct DefenderStats
	{
		std::vector<DefenderAttributes> _Attributes;

		DESCRIBE(DefenderStats, _Attributes)
	};

	/// The sign on the ground that belongs to one kind of defender.
	struct Marker
	{
		ObstacleType _Type{};
		Ref<DefenderMarker> _Marker;

		void SetMarkerState(bool inState) const;

		DESCRIBE(Marker, AS_NAME(_Type), _Marker)
	};

	static Event<Defender&>& OnDefenderReactingToBall();			// the others leave the ball to it
	static Event<Defender&>& OnDefenderSelected();
	Event<int> OnDirectionChange;									// 1, -1 or 0

	// One shot. Those who approach get their target before `Initialize`.
	void	Initialize(const ObstacleData& inData, float inMoveDistance, float inNormalizedPos, std::shared_ptr<const DefenderOutfitData> inOutfit, int inInstanceIndex);
	void	SetFinalApproachTarget(int inCount, bool inIsMultipleApproach);
	void	Deinitialize();
	void	RefreshDifficulty(ObstaclesDifficulty inDifficulty);
	void	Freeze();
	void	Thaw();
	void	SetVariation(int inVariation)							{ mCurrentVariation = inVariation; }
	void	BeginLookAtTarget(Ref<SceneObject> inTarget);
	void	BeginLookAtPosition(Vec3 inTarget);

	bool	Stationary() const										{ return type != ObstacleType::MovingDefender && type != ObstacleType::StrafingDefender; }
	Vec3	LeftPos() const											{ return leftPos; }
	Vec3	RightPos() const										{ return rightPos; }
	bool	IsFrozen() const										{ return frozen; }
	const ObstacleData& pObstacleData() const						{ return mObstacleData; }
	ObstacleType pType() const										{ return type; }
	bool	pBallKicked() const										{ return mBallKicked; }
	void	pBallKicked(bool inKicked)								{ mBallKicked = inKicked; }
	Ref<AnimationController> pAnimator() const						{ return animator; }

	static void	ResetHitCounter();
	static int	GetHitCounter();									// how often a ball has touched a defender

	// Picked by the opponent: DefenderSelection.cpp
	void	TriggerOnSelectDefenderEvent()							{ OnDefenderSelected()(*this); }
	void	OnSelectByOpponent();
	static bool CheckIfDefenderIsFitForCards(const std::vector<std::string>& inCards, AudibleType inCardType);
	void	SetHeightOfReachForWallDefender(const Marker& inMarker) const;
	void	StartTimerForApproachDefender(const Marker& inMarker) const;
	Routine	StartFillTimer(Marker inMarker);
	void	RemoveMarkers() const;
	bool	pSelected() const										{ return mSelected; }
	bool	pSelectDefenderByForce() const							{ return mSelectDefenderByForce; }
	void	pSelectDefenderByForce(bool inForce)					{ mSelectDefenderByForce = inForce; }

	// What it wears: DefenderDressing.cpp. `Initialize` dresses it.
	Routine	Dress(std::shared_ptr<const DefenderOutfitData> inOutfit);
	void	SetUpDefenderOutfit(std::shared_ptr<const DefenderOutfitData> inOutfit, bool inIsPlayer);	// the player's shirt goes without number
	Routine	LoadEyeWear(std::shared_ptr<const DefenderOutfitData> inOutfit, Ref<Face> inFace);
	void	LoadHair(const std::string& inCurrentHair);				// notes it; `OnHairLoaded` takes the loaded asset
	void	OnHairLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inHair);
	void	UnloadHair();
	const std::vector<Ref<SkinnedRenderer>>& pMeshInfo() const		{ return meshInfos; }
	Ref<SkinnedRenderer> pDefaultHairInfo() const					{ return defaultHairInfo; }

	int mCurrentVariation = 0;										// of the idle pose

	// Set by the model
	Ref<SceneObject> _PlayerModel;									// the body
	std::vector<DefenderStats> _DefenderAttributes;
	float ballDeflectPower = 15.0f;									// metres per second, of a ball that it sends back
	float _MinDistanceToDetect = 2.5f;								// along the pitch
	float distanceMarginOfError = 1.5f;								// that counts as having reached the kicker
	float _ChangeIdleAnimationAfter = 0.15f;						// seconds
	float _ApproachSpeed = 2.0f;									// towards the ball, sideways
	float initLocalZ = 0.0f;
	Ref<SceneObject> _BlobShadow;
	Vec3 _BlobShadowOffset;
	std::vector<Marker> _Markers;
	Ref<Particles> defenderSelectedParticles;
	Ref<SkinnedRenderer> faceRenderer, shirtRenderer, shortsRenderer, shoesRenderer, socksRenderer, headGearRenderer, eyeWearRenderer;
	std::vector<Ref<SkinnedRenderer>> skinRenderers;				// of the head: they take its skin
	std::vector<MannequinLimb> limbs;

protected:
	void	Created() override;
	void	Step() override;
	void	Frame() override;
	void	AfterFrame() override;
	void	Destroyed() override;

private:
	void	SetupReferences();
	Ref<Face> FaceFor(Ref<Skin> inSkin);
	void	UpdateMeshInfo(Ref<SkinnedRenderer> inRenderer);
	void	UpdateLimbs();
	void	LoadHeadGear(const DefenderOutfitData& inOutfit, Ref<Face> inFace);
	void	ResetAnimator();
	void	TakeIdlePose();

	// Before the kick: DefenderMovement.cpp
	void	Move(const char* inParameter);
	void	Approach();
	void	WaitToApproach();
	void	ArriveAtApproachPoint();
	void	ChangeDir(int inDirection, const char* inParameter);
	ObLookAt& LookAt();

	// After the kick: DefenderReactions.cpp
	void	HandleOnKick();
	void	ShowFeelings(const char* inParameter);
	void	HandleOnDefenderReacting(Defender& inDefender);
	void	TryBlockBall();
	void	WatchBall();
	bool	HasNeighbourNearerTo(Vec3 inBall) const;
	void	ApproachBall();
	void	Jump();
	Routine	LiftJump();
	bool	JumpHasPlayed(float inPart) const;
	Routine	ComeDown(float inSpeed);								// metres per second
	float	pBodyHeight() const;									// above its root
	void	pBodyHeight(float inHeight);
	void	HandleOnTrigger(Collider& inBall, Collider& inBodyPart);
	void	PlayHit(const std::string& inPart);
	void	Stagger();

	// Picked by the opponent
	void	OnTriggerDefender(Defender& inDefender);
	Routine	RunTowardsKicker();
	void	DeInitTurnBasedFactors();

	Ref<AnimationController> animator;								// on the body
	Ref<SceneObject> shadowTarget;									// its spine
	Ref<SceneObject> ball;
	Ref<ObLookAt> lookAt;

	ObstacleData mObstacleData;
	ObstacleType type{};
	bool areRefsSet = false, initialized = false, frozen = false;
	float mChangeIdleAnimationAfter = 0.0f;
	float mProximityCheckRange = 1.2f, mPercentageAppraoch = 0.0f;	// of its difficulty

	// To and fro
	float mMoveDistance = 0.0f;
	float mMoveVariation = 0.0f;									// where it turns next, to each side
	Vec3 leftPos, rightPos;
	Vec3 mInitPos;													// of the body, in the root's space
	int curDir = 0;

	// Towards the kicker
	int mApproachIndex = 0;											// of the next point
	Vec3 mStartPos, mCurrentApprochTarget, mFinalApproachTarget;
	float mApproachWaitCountDown = 0.0f;
	bool mWaitApproach = true, mWaitInDef = false;

	// The ball
	bool mBallKicked = false;										// it is still this defender's affair
	bool _Blocking = false;											// it has decided what to do
	bool mWatchesBall = false;										// until it has passed
	bool mHasMoved = false;											// hopped or staggered, in this shot
	ReactDirection mDefenderApproach = ReactDirection::NONE;
	float mApproachSpeed = 2.0f;

	bool mSelected = false, mSelectDefenderByForce = false, mIsMine = true;
	std::string mReactToBallParamName;								// "JumpUp": it jumps at every ball

	std::vector<Ref<SkinnedRenderer>> meshInfos;					// whose bones fit the mesh of the same name
	Ref<SkinnedRenderer> defaultHairInfo;							// whose bones fit all hair
	std::shared_ptr<const DefenderOutfitData> defenderOutfit;
	Ref<Hair> currentHair;
	std::string mLoadedHairId;
	Ref<SceneObject> mLoadedHair;

	DESCRIBE(Defender, BASE(BaseBehaviour), _PlayerModel, _DefenderAttributes, ballDeflectPower, _MinDistanceToDetect, distanceMarginOfError,
			 _ChangeIdleAnimationAfter, _ApproachSpeed, initLocalZ, _BlobShadow, _BlobShadowOffset, _Markers, defenderSelectedParticles, faceRenderer,
			 shirtRenderer, shortsRenderer, shoesRenderer, socksRenderer, headGearRenderer, eyeWearRenderer, skinRenderers, limbs, meshInfos, defaultHairInfo)
};
