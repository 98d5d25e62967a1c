#pragma once

#include "avatar/figure/KickType.h"
#include "framework/core/BaseBehaviour.h"
#include "platform/animation/Clip.h"
#include "player/configuration/records/ArticleType.h"

class AnimationController;
class Body;
class ClipPlayer;
class Particles;
class Renderer;
class Trail;

/// The player's own figure on the pitch: runs up, strikes, and tells when the foot meets the ball.
///
/// A shot: `SetPosition`, `ResetAndStart`, then, when the run-up is complete, `TakeOverKick`. The strike pose is shown at
/// once; on the next physics step without a playing clip `OnKickImpactTrigger` is raised.
class PrototypePlayer : public BaseBehaviour
{
public:
	enum class KickAnimState { None, Approach, Kick, KickTakeOverReady, KickTakeOver, Followthrough };
	/// The style of a kick; its clips are named after it: "VolleyApproach", "VolleyKick", "VolleyFollowthrough".
	enum class PlayerState { Idle, Run, Bicycle_Kick, Volley, Header, Low_Volley, High_Volley, Scissor_Kick };

	static constexpr const char* LockerRoomFace1 = "Locker_Room_Face_1";
	static constexpr const char* LockerRoomFace2 = "Locker_Room_Face_2";
	static constexpr const char* MainMenuState = "Main_Screen_Face_Anim";

	Event<float, PrototypePlayer&> OnApproachAnimationStart;		// with the length of the run-up
	Event<PrototypePlayer&> OnApproachAnimationComplete;
	Event<> OnGhostBallApproachComplete;
	Event<> OnBulletTimeAnimTrigger;
	static Event<>& OnKickImpactTrigger();							// the foot meets the ball

	// One shot
	void SetPosition(Vec3 inPosition, Vec3 inLookAt);
	void ResetAndStart(KickType inKickType, bool inIsRunupShot, bool inIsThere = false /* but for his last step */);
	void Reset(bool inIsRunupShot);
	void StartMove(KickType inKickType, bool inIsRunupShot, bool inIsThere = false);
	void TakeOverKick(bool inIsMock, const std::string& inKickClipName = {});
	void TranstionFromApproachToKick(bool inIsMine);
	void ResetKickState()											{ currentKickState = KickAnimState::None; }
	KickAnimState pCurrentKickState() const							{ return currentKickState; }
	bool IsApproaching() const										{ return _approaching; }
	bool pBallInAir() const;

	/// How much of a full swipe the finger has drawn. The kicking leg goes back with it, as long as it is set in each frame.
	float normalizedScrubTime = 0.0f;

	// Its ball
	Vec3 GhostBallPosition();										// where the ball is struck
	void GhostBallPosition(Vec3 inPosition)							{ ghostBallPosition = inPosition; }
	void UpdateGhostBallPosition();
	void UpdateGhostBallPosition(Vec3 inPosition);
	void HideGhostBall();
	void HideBall();												// that lies before him, and its shadow
	void SetBallRendererState(bool)									{ }		// the ball is seen in either case
	void ResetBallTransparency();
	void SetBallEffects(bool inEnable);
	void SetBall(Ref<Renderer> inRenderer, Ref<SceneObject> inModel);		// the equipped one, as visible as the one before
	void ShowBlobShadow(bool inShow);
	Ref<Particles> pGhostBallParticles();

	// Its clips
	Ref<ClipPlayer> pAnimation();
	Clip ApproachClip()												{ return ClipOf("Approach"); }
	Clip KickClip()													{ return ClipOf("Kick"); }
	Clip FollowthroughClip()										{ return ClipOf("Followthrough"); }
	Ref<SceneObject> ImpactBone() const;
	float AnimTime();												// of the first playing clip, -1 when none plays
	float NormalizedAnimTime();
	float AnimSpeed();
	void AnimSpeed(float inSpeed);
	void PlayAnim();												// called by the clips of menus: goes on as the figure was placed
	void AddAnimEvent(const std::string& inClipName, const std::string& inMethod, float inTime);
	/// The variant for the same model: the tag behind the "@" of a clip's name.
	static Clip GetClipOfSameModel(const Clip& inClip, const std::vector<Clip>& inClips);

	Ref<Body> ballRigidbody;
	Ref<Renderer> _BallRenderer;									// of the match ball
	Ref<SceneObject> _BallObject;									// what is seen of the equipped ball
	Ref<SceneObject> ghostBall;
	Ref<SceneObject> _FollowBone;									// that the field camera follows
	Ref<AnimationController> pAnimator;								// of the face
	Ref<ClipPlayer> _PlayerGeoAnimation;
	Ref<SceneObject> SpineCenter, animatedBallRoot, rightToe, leftToe, centerBrow;

protected:
	void Started() override;
	void Frame() override;
	void Step() override;

private:
	void OnPlayerCustomizationUpdated(ArticleType inType, const std::string& inId);		// colours the trail by the ball's rarity
	void OnLoadingOutfitData();
	Routine AnimEvent_AnnounceApproach(float inWait);
	Routine DoBallApproach();
	Clip ClipOf(const char* inPart);
	class ClipState* StateOf(const char* inPart);
	class ClipState* PlayingState();
	void SamplePose(ClipState& inState, float inNormalisedTime);
	void CheckFollowthrough();
	void PutBallOnBone();
	void PlaceShadows(bool inBallCarried);

	Ref<Trail> _BallTrailRenderer;
	Color _CommonBall, _RareBall, _PremiumBall;						// of the trail, by the ball's rarity
	float _ApproachSpeed = 5.0f;									// at which the ghost ball glides to its place
	bool _EnableBallApproach = false;
	Ref<SceneObject> _BlobShadow, _BallBlobShadow;
	Vec3 _BlobShadowOffset;

	PlayerState state = PlayerState::Idle;
	KickAnimState currentKickState = KickAnimState::None;
	KickType mCurrentKickType = KickType::Volley;
	float mDrawnBack = 0.0f;										// part of the kick's clip
	bool _approaching = false, mIsMockKick = false, mShowBlobShadow = true;
	Ref<ClipPlayer> mAnimation;
	Ref<Particles> mGhostBallParticles;
	std::optional<Vec3> ghostBallPosition;
	Quat mPostBallRotation;											// of the ball in the strike pose

	DESCRIBE(PrototypePlayer, BASE(BaseBehaviour), ballRigidbody, _BallRenderer, _BallObject, ghostBall, _FollowBone, pAnimator, _PlayerGeoAnimation, centerBrow,
			 _BallTrailRenderer, _CommonBall, _RareBall, _PremiumBall, _ApproachSpeed, _EnableBallApproach, _BlobShadow, _BallBlobShadow, _BlobShadowOffset, METHOD(PlayAnim))
};
