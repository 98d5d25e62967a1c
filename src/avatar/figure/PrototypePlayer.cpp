#include "avatar/figure/PrototypePlayer.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/BallData.h"
#include "avatar/articles/CatalogueManager.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PlayerModelAligner.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/render/Particles.h"
#include "platform/render/Renderer.h"
#include "platform/render/Trail.h"
#include "player/profile/UserData.h"

REGISTER(PrototypePlayer)

namespace
{
	struct Kicks
	{
		Event<> mOnImpact;
	};

	PrototypePlayer::PlayerState StyleOf(KickType inKickType)
	{
		using enum PrototypePlayer::PlayerState;
		switch (inKickType)
		{
			case KickType::Header:		return Header;
			case KickType::BicycleKick:	return Bicycle_Kick;
			case KickType::ScissorKick:	return Scissor_Kick;
			case KickType::HighVolley:	return High_Volley;
			case KickType::LowVolley:	return Low_Volley;
			default:					return Volley;
		}
	}
}

Event<>& PrototypePlayer::OnKickImpactTrigger()
{
	return State<Kicks>().mOnImpact;
}

void PrototypePlayer::Started()
{
	animatedBallRoot = pObject().Child("ROOT/Ball_root");
	SpineCenter = pObject().Child("ROOT/Bip001/Bip001_Pelvis/Bip001_Spine");
	if (SpineCenter)
	{
		rightToe = SpineCenter->Child("Bip001_R_Thigh/Bip001_R_Calf/Bip001_R_Foot/Bip001_R_Toe0");
		leftToe = SpineCenter->Child("Bip001_L_Thigh/Bip001_L_Calf/Bip001_L_Foot/Bip001_L_Toe0");
	}
	if (ballRigidbody && _BallRenderer)
		_BallRenderer->Materials();									// a copy of its own: transparency concerns this ball only
	UserData::OnPlayerCustomizationUpdate().AddOnce(*this, &PrototypePlayer::OnPlayerCustomizationUpdated);
	Mannequin::Instance().OnLoadingPlayerOutfitFromDatabase.AddOnce(*this, &PrototypePlayer::OnLoadingOutfitData);
}

void PrototypePlayer::OnPlayerCustomizationUpdated(ArticleType inType, const std::string& inId)
{
	const Ref<AbstractArticle> ball = inType == ArticleType::Ball && _BallTrailRenderer && ArticleCatalogue::pIsReady() ? CatalogueManager::GetArticleByID(inId) : nullptr;
	if (!ball)
		return;
	const std::pair<const char*, Color> colors[] = {{"Common", _CommonBall}, {"Rare", _RareBall}, {"Premium", _PremiumBall}};
	for (const auto& [rarity, color] : colors)
		if (ball->rarity == rarity)
			_BallTrailRenderer->pStartColor(color);
}

void PrototypePlayer::OnLoadingOutfitData()
{
	if (const Ref<BallData> ball = Mannequin::Instance().ball())
		OnPlayerCustomizationUpdated(ArticleType::Ball, ball->ID);
}

// Clips --------------------------------------------------------------------------------------------------------------

Ref<ClipPlayer> PrototypePlayer::pAnimation()
{
	if (!mAnimation)
		mAnimation = Get<ClipPlayer>();
	return mAnimation;
}

ClipState* PrototypePlayer::StateOf(const char* inPart)
{
	return pAnimation() ? (*pAnimation())[EnumName(state) + inPart] : nullptr;
}

Clip PrototypePlayer::ClipOf(const char* inPart)
{
	const ClipState* found = StateOf(inPart);
	return found ? found->pClip() : Clip();
}

ClipState* PrototypePlayer::PlayingState()
{
	if (pAnimation())
		for (ClipState* clip : pAnimation()->States())
			if (clip->pEnabled())
				return clip;
	return nullptr;
}

void PrototypePlayer::SamplePose(ClipState& inState, float inNormalisedTime)
{
	inState.pWeight(1.0f);
	inState.pNormalisedTime(inNormalisedTime);
	inState.pEnabled(true);
	pAnimation()->Sample();
	inState.pEnabled(false);
}

float PrototypePlayer::AnimTime()			{ const ClipState* clip = PlayingState(); return clip ? clip->pTime() : -1.0f; }
float PrototypePlayer::NormalizedAnimTime()	{ const ClipState* clip = PlayingState(); return clip ? clip->pNormalisedTime() : -1.0f; }
float PrototypePlayer::AnimSpeed()			{ const ClipState* clip = PlayingState(); return clip ? clip->pSpeed() : -1.0f; }

void PrototypePlayer::AnimSpeed(float inSpeed)
{
	if (ClipState* clip = PlayingState())
		clip->pSpeed(inSpeed);
}

void PrototypePlayer::PlayAnim()										{ PlayerModelAligner::Instance().PlayAnim(); }

void PrototypePlayer::AddAnimEvent(const std::string& inClipName, const std::string& inMethod, float inTime)
{
	if (const ClipState* found = pAnimation() ? (*pAnimation())[inClipName] : nullptr)
		Clip(found->pClip()).AddEvent(inTime, inMethod);
}

Clip PrototypePlayer::GetClipOfSameModel(const Clip& inClip, const std::vector<Clip>& inClips)
{
	const std::string& name = inClip.pName();
	const size_t at = name.find('@');
	const std::string tag = at == std::string::npos ? "@" : name.substr(at, name.find('@', at + 1) - at);
	for (const Clip& clip : inClips)
		if ((clip.pName().find(tag) != std::string::npos) == (at != std::string::npos))
			return clip;
	return {};
}

Ref<SceneObject> PrototypePlayer::ImpactBone() const
{
	switch (state)
	{
		case PlayerState::Low_Volley:
		case PlayerState::High_Volley:	return leftToe;
		case PlayerState::Header:		return centerBrow;
		default:						return rightToe;
	}
}

bool PrototypePlayer::pBallInAir() const
{
	return mCurrentKickType == KickType::Header || mCurrentKickType == KickType::ScissorKick || mCurrentKickType == KickType::HighVolley;
}

// The run-up ---------------------------------------------------------------------------------------------------------

void PrototypePlayer::SetPosition(Vec3 inPosition, Vec3 inLookAt)
{
	pTransform().pLocalPosition({});
	pTransform().pLocalRotation({});
	if (const Ref<SceneObject> carrier = pObject().pParent())
		carrier->pTransform().pPosition(inPosition);
	pTransform().LookAt(inLookAt);
}

void PrototypePlayer::Reset(bool inIsRunupShot)
{
	mIsMockKick = false;
	if (!inIsRunupShot)
	{
		ResetBallTransparency();
		HideGhostBall();
	}
	currentKickState = KickAnimState::None;
}

void PrototypePlayer::ResetAndStart(KickType inKickType, bool inIsRunupShot, bool inIsThere)
{
	_approaching = false;
	Reset(inIsRunupShot);
	StartMove(inKickType, inIsRunupShot, inIsThere);
	if (_BallBlobShadow)
		_BallBlobShadow->pActive(false);
}

void PrototypePlayer::StartMove(KickType inKickType, bool inIsRunupShot, bool inIsThere)
{
	constexpr float cLastStep = 0.2f;								// seconds
	mCurrentKickType = inKickType;
	state = StyleOf(inKickType);
	currentKickState = KickAnimState::Approach;
	if (ballRigidbody)
		ballRigidbody->pKinematic(true);
	if (!inIsRunupShot)
		HideGhostBall();

	_approaching = true;
	normalizedScrubTime = mDrawnBack = 0.0f;
	pAnimation()->Stop();
	UpdateGhostBallPosition();
	const float whole = ApproachClip() ? ApproachClip().pLength() : 0.0f, length = inIsThere ? std::min(whole, cLastStep) : whole;
	pAnimation()->Play(EnumName(state) + "Approach");
	if (ClipState* approach = StateOf("Approach"); approach && length < whole)
		approach->pNormalisedTime(1.0f - length / whole);

	StopRoutines();
	if (pObject().pActiveInTree())
		StartRoutine(AnimEvent_AnnounceApproach(length));
	if (_BallRenderer)
	{
		_BallRenderer->pEnabled(false);
		SetBallEffects(false);
	}
	OnApproachAnimationStart(length, *this);
	OnBulletTimeAnimTrigger();
	if (_EnableBallApproach && pObject().pActiveInTree())
		StartRoutine(DoBallApproach());
}

Routine PrototypePlayer::AnimEvent_AnnounceApproach(float inWait)
{
	constexpr float cSettle = 0.1f;									// seconds in the last pose before the player may kick
	for (float remaining = inWait; remaining > 0.0f;)
	{
		remaining -= Time::pStep();
		co_await NextFrame{};
	}
	co_await NextFrame{};
	ClipState* approach = StateOf("Approach");
	if (approach)
		SamplePose(*approach, 1.0f);
	co_await Seconds{cSettle};
	if (approach)
		approach->pWeight(0.0f);
	_approaching = false;
	OnApproachAnimationComplete(*this);
	TranstionFromApproachToKick(true);
	if (const ClipState* hold = StateOf("Hold"))						// breathes while the player aims
		pAnimation()->Play(hold->pName());
}

Routine PrototypePlayer::DoBallApproach()
{
	constexpr float cArrived = 0.01f;								// metres
	if (!ghostBall || !animatedBallRoot)
		co_return;
	const auto showWithoutTrail = [this] {
		ghostBall->pActive(false);
		ghostBall->pActive(true);
	};
	showWithoutTrail();
	co_await EndOfFrame{};											// now the figure is where it begins, and the ball comes along
	showWithoutTrail();

	Transform& ball = ghostBall->pTransform();
	while (_EnableBallApproach)
	{
		if (_approaching)
			ball.pPose(animatedBallRoot->pTransform().pPose());
		else if (currentKickState == KickAnimState::Kick && Distance(ball.pPosition(), GhostBallPosition()) > cArrived)
		{
			const float part = std::min(_ApproachSpeed * Time::pStep(), 1.0f);		// a slow frame doesn't overshoot
			ball.pPosition(Blend(ball.pPosition(), GhostBallPosition(), part));
			ball.pRotation(BlendNormalised(ball.pRotation(), mPostBallRotation, part));
		}
		else
		{
			ball.pRotation({});
			OnGhostBallApproachComplete();
			co_return;
		}
		co_await NextFrame{};
	}
}

void PrototypePlayer::TranstionFromApproachToKick(bool inIsMine)
{
	currentKickState = inIsMine ? KickAnimState::Kick : KickAnimState::None;
	const Vec3 place = GhostBallPosition();
	if (_BallBlobShadow)
	{
		_BallBlobShadow->pActive(mShowBlobShadow);
		_BallBlobShadow->pTransform().pPosition(place.Flat());
	}
	if (_EnableBallApproach || !ghostBall)
		return;
	ghostBall->pTransform().pPosition(place);
	ghostBall->pActive(true);
	if (const Ref<Particles> particles = pGhostBallParticles())
		particles->Stop();
}

// The kick -----------------------------------------------------------------------------------------------------------

/// Between the breathing pose and the kick's clip, whose first half draws the leg back. Without a finger it comes down again.
void PrototypePlayer::Frame()
{
	constexpr float cBackswing = 0.5f, cBlended = 0.1f;				// parts of the clip
	constexpr float cSpeed = 5.0f;									// of them in a second
	const float finger = std::clamp(std::exchange(normalizedScrubTime, 0.0f), 0.0f, cBackswing);
	ClipState* const hold = StateOf("Hold");
	ClipState* const kick = StateOf("Kick");
	if (currentKickState != KickAnimState::Kick || !hold || !kick || (finger == 0.0f && mDrawnBack == 0.0f))
		return;
	mDrawnBack = MoveTowards(mDrawnBack, finger, cSpeed * Time::pStep());
	const float weight = std::min(mDrawnBack / cBlended, 1.0f);
	hold->pWeight(1.0f - weight);
	kick->pWeight(weight);
	kick->pNormalisedTime(mDrawnBack);
	kick->pSpeed(0.0f);
	kick->pEnabled(mDrawnBack > 0.0f);
}

void PrototypePlayer::TakeOverKick(bool inIsMock, const std::string&)
{
	ResetBallTransparency();
	currentKickState = KickAnimState::KickTakeOver;
	if (ClipState* kick = StateOf("Kick"))
	{
		pAnimation()->Stop();										// another clip that goes on would hold the impact back for ever
		SamplePose(*kick, 1.0f);
		kick->pEnabled(true);										// until the frame's end, which finds it finished
	}
	PutBallOnBone();
	mIsMockKick = inIsMock;
}

void PrototypePlayer::PutBallOnBone()
{
	constexpr float cFar = 2.0f;									// metres: the figure was put elsewhere, and the ball with it
	if (!ballRigidbody || !animatedBallRoot)
		return;
	const Vec3 place = animatedBallRoot->pTransform().pPosition();
	const bool isTakenAlong = Distance(ballRigidbody->pPosition(), place) > cFar;
	ballRigidbody->pPosition(place);
	if (isTakenAlong && _BallTrailRenderer)
		_BallTrailRenderer->Clear();
	ballRigidbody->pRotation(animatedBallRoot->pTransform().pRotation());
}

void PrototypePlayer::CheckFollowthrough()
{
	if (currentKickState != KickAnimState::KickTakeOver || (!mIsMockKick && PlayingState()))
		return;
	currentKickState = KickAnimState::Followthrough;
	HideGhostBall();
	if (ClipState* kick = StateOf("Kick"))
		kick->pEnabled(false);
	if (ClipState* followthrough = StateOf("Followthrough"))
	{
		followthrough->pWeight(1.0f);
		followthrough->pEnabled(true);
	}
	if (!mIsMockKick)
		OnKickImpactTrigger()();
}

void PrototypePlayer::Step()
{
	CheckFollowthrough();
	const bool carried = currentKickState <= KickAnimState::Kick && ballRigidbody && ballRigidbody->pKinematic() && PlayingState();
	if (carried)
		PutBallOnBone();
	if (mShowBlobShadow)
		PlaceShadows(carried);
}

void PrototypePlayer::PlaceShadows(bool inBallCarried)
{
	const bool ghostIsHidden = !ghostBall || !ghostBall->pActive();
	if (_BallBlobShadow && ballRigidbody && ((inBallCarried && ghostIsHidden) || currentKickState == KickAnimState::Followthrough))
	{
		const bool isSeen = !_BallRenderer || _BallRenderer->pEnabled();
		_BallBlobShadow->pTransform().pPosition(ballRigidbody->pPosition().Flat() - (isSeen ? Vec3{} : Vec3::Up()));		// else below the ground
	}
	if (_BlobShadow && SpineCenter)
	{
		Transform& shadow = _BlobShadow->pTransform();
		shadow.pPosition(SpineCenter->pTransform().pPosition() + _BlobShadowOffset);
		shadow.pLocalPosition(shadow.pLocalPosition().Flat());
	}
}

void PrototypePlayer::ShowBlobShadow(bool inShow)
{
	mShowBlobShadow = inShow;
	if (_BallBlobShadow)
		_BallBlobShadow->pActive(inShow);
	if (!_BlobShadow)
		return;
	_BlobShadow->pActive(inShow);
	if (SpineCenter)
		_BlobShadow->pTransform().pPosition(SpineCenter->pTransform().pPosition() + _BlobShadowOffset);
}

// The ball -----------------------------------------------------------------------------------------------------------

Vec3 PrototypePlayer::GhostBallPosition()
{
	if (!ghostBallPosition)
		UpdateGhostBallPosition();
	return ghostBallPosition.value_or(Vec3{});
}

void PrototypePlayer::UpdateGhostBallPosition()
{
	ClipState* kick = StateOf("Kick");
	if (!animatedBallRoot)
		animatedBallRoot = pObject().Child("ROOT/Ball_root");
	if (!kick || !animatedBallRoot)
		return;
	SamplePose(*kick, 1.0f);
	ghostBallPosition = animatedBallRoot->pTransform().pPosition();
	mPostBallRotation = animatedBallRoot->pTransform().pRotation();
	kick->pNormalisedTime(0.0f);

	ClipState* approach = StateOf("Approach");
	if (_EnableBallApproach && approach)
	{
		SamplePose(*approach, 0.0f);
		if (ghostBall)
			ghostBall->pTransform().pPosition(animatedBallRoot->pTransform().pPosition());
	}
}

void PrototypePlayer::UpdateGhostBallPosition(Vec3 inPosition)
{
	ghostBallPosition = inPosition;
	if (ghostBall)
		ghostBall->pTransform().pPosition(inPosition);
}

Ref<Particles> PrototypePlayer::pGhostBallParticles()
{
	if (!mGhostBallParticles && ghostBall)
		mGhostBallParticles = ghostBall->Get<Particles>();
	return mGhostBallParticles;
}

void PrototypePlayer::HideGhostBall()
{
	if (const Ref<Particles> particles = pGhostBallParticles())
	{
		particles->Stop();
		particles->Clear();
	}
	if (ghostBall)
		ghostBall->pActive(false);
}

void PrototypePlayer::HideBall()
{
	HideGhostBall();
	if (_BallBlobShadow)
		_BallBlobShadow->pActive(false);
}

void PrototypePlayer::ResetBallTransparency()
{
	if (!_BallRenderer)
		return;
	if (const AssetOf<Material> material = _BallRenderer->OwnMaterial())
		material->Set("_Trans", 1.0f);
	_BallRenderer->pEnabled(true);
	SetBallEffects(true);
}

void PrototypePlayer::SetBall(Ref<Renderer> inRenderer, Ref<SceneObject> inModel)
{
	if (_BallRenderer && inRenderer)
		inRenderer->pEnabled(_BallRenderer->pEnabled());
	if (_BallObject && inModel && _BallObject != inModel)
	{
		inModel->pActive(_BallObject->pActive());
		_BallObject->pActive(false);
	}
	_BallRenderer = inRenderer;
	_BallObject = inModel;
	if (const Ref<Trail> trail = inModel ? inModel->Below<Trail>(true) : nullptr)
	{
		trail->pEnabled(true);
		_BallTrailRenderer = trail;
		OnPlayerCustomizationUpdated(ArticleType::Ball, inModel->pName());		// models are named after their balls
	}
	if (_BallRenderer)
		_BallRenderer->Materials();									// a copy of its own: transparency concerns this ball only
}

void PrototypePlayer::SetBallEffects(bool inEnable)
{
	if (!_BallObject)
		return;
	if (const Ref<Trail> trail = _BallObject->Below<Trail>(true))
		trail->Clear();
	_BallObject->pActive(inEnable);
}
