#include "gameplay/kick/WindManager.h"

#include "framework/log/TDDebug.h"
#include "gameplay/kick/AimControlManager.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/powers/Teleport.h"
#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/ui/Label.h"
#include "platform/ui/Sprite.h"

REGISTER(WindManager)

namespace
{
	struct Winds
	{
		Ref<WindManager> mInstance;
	};

	constexpr float pMpsToMph = 2.2369399f;
	constexpr float cShownSpeed = 1.5f;								// miles per hour on the panel for each of the wind's

	bool BallIsSheltered()											{ return PowerupManager::PowerupIsActive(PowerupType::AeroDynamic) || Teleport::IsBallAway(); }
}

Ref<WindManager> WindManager::Instance()							{ return State<Winds>().mInstance; }

void WindManager::Created()
{
	if (Instance())
	{
		TDDebug::LogError("Multiple instance of WindManager found removing extra instance");
		return Destroy();
	}
	State<Winds>().mInstance = *this;
	ScenarioLogic::OnScenarioStart().Add(*this, &WindManager::OnScenarioStart);
	ScenarioLogic::OnKick().Add(*this, &WindManager::StartWindEffect);
	Occasion::Now().mOnLeft.Add(*this, &WindManager::Calm);
	if (mScenarioLogic)
		mScenarioLogic->OnScenarioComplete.Add(*this, [this](ScenarioLogic&, bool, bool) { Calm(); });
	if (mPanelWind)
		mPanelWind->pActive(false);
	pEnabled(false);
}

void WindManager::SetWindDirectionAndForce(float inMilesPerHour, float inDegrees, SceneObject& inCamera)
{
	StopWindEffect();												// a shot that was cancelled may have left it blowing
	mMainCam = inCamera;
	mLastWindAngle = inDegrees;
	mWindForce = std::clamp(inMilesPerHour, pMinWind, pMaxWind) / pMpsToMph;
	ShowOnPanel(inMilesPerHour);
}

/// Each free kick brings its own wind.
void WindManager::Calm()
{
	StopWindEffect();
	mWindForce = 0.0f;
	SetWindPanelState(false);
}

void WindManager::ShowOnPanel(float inMilesPerHour)
{
	if (!mWindArrow || !mLblWindSpeed)
		return;
	mLblWindSpeed->pText(Format("{0:0.##}mph", inMilesPerHour * cShownSpeed));
	mWindArrow->pTransform().pLocalEuler({0.0f, 0.0f, mLastWindAngle - 90.0f});	// its picture points up
	const float half = mWindForHighWindColor / 2.0f;
	mWindArrow->pColor(inMilesPerHour < half ? Blend(mLowWindColor, mMidWindColor, inMilesPerHour / half)
											 : Blend(mMidWindColor, mHighWindColor, (inMilesPerHour - half) / half));
}

void WindManager::SetWindPanelState(bool inState)
{
	if (mPanelWind)
		mPanelWind->pActive(inState && mWindForce != 0.0f);
}

void WindManager::OnScenarioStart(const std::string&, bool)
{
	SetWindPanelState(true);
}

Vec3 WindManager::pDirection() const
{
	const Vec3 view = mMainCam ? mMainCam->pTransform().pForward() : Vec3::Forward();
	const float angle = mLastWindAngle * cDegToRad - std::atan2(view.x, view.z);
	return {std::cos(angle), 0.0f, std::sin(angle)};
}

float WindManager::DriftIn(float inSeconds) const
{
	const bool isSheltered = PowerupManager::PowerupIsActive(PowerupType::AeroDynamic) || PowerupManager::PowerupIsActive(PowerupType::Teleport);
	return isSheltered ? 0.0f : pDirection().x * mWindForce * inSeconds * inSeconds * 0.5f;
}

void WindManager::StartWindEffect()
{
	mVelocityToApply = pDirection() * mWindForce * Time::cPhysicsStep;
	mInitialSpeed = mBallRigidBody ? mBallRigidBody->pVelocity().Length() : 0.0f;
	_DistanceAffected = 0.0f;
	pEnabled(true);
}

void WindManager::Step()
{
	if (!mBallRigidBody || BallIsSheltered())
		return;
	mBallRigidBody->pVelocity(mBallRigidBody->pVelocity() + mVelocityToApply);
	const Ref<AimControlManager> aim = AimControlManager::Instance();
	if (_DistanceAffected == 0.0f && mBallRigidBody->pPosition().z > 0.0f && aim && aim->_Reticle3d)
	{
		_DistanceAffected = Distance(aim->_Reticle3d->pTransform().pPosition(), mBallRigidBody->pPosition());
		_SpeedAffected = std::abs(mInitialSpeed - mBallRigidBody->pVelocity().Length());
	}
}
