#include "gameplay/input/FlickInterpreter.h"

#include "framework/log/TDDebug.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/input/FlickTracker.h"
#include "gameplay/input/SwipeTracker.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/render/Camera.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/PauseManager.h"

REGISTER(FlickInterpreter)

namespace
{
	constexpr float cLeastRise = 0.1f;								// part of the view; less is a tap

	struct FlickSettings
	{
		bool mTriggerKickAfterFlick = true;
	};
}

std::string KickData::ToString() const
{
	return Format("[KickData]\nFlickData:\n{0}\n\nIsValid:{1}\nworldTarget:{2}\nviewportHeading:{3}\n\n\n",
				  flickData ? flickData->ToString() : "", isValid, worldTarget, viewportHeading);
}

bool FlickInterpreter::pTriggerKickAfterFlick()					{ return State<FlickSettings>().mTriggerKickAfterFlick; }
void FlickInterpreter::pTriggerKickAfterFlick(bool inTrigger)	{ State<FlickSettings>().mTriggerKickAfterFlick = inTrigger; }

void FlickInterpreter::Created()
{
	BaseBehaviour::Created();
	flickTracker = Get<FlickTracker>();
	flickTracker->OnSwipeStart.Add(*this, &FlickInterpreter::HandleOnSwipeStart);
	flickTracker->OnSwipeContinue.Add(*this, &FlickInterpreter::HandleOnSwipeContinue);
	flickTracker->OnSwipeComplete.Add(*this, &FlickInterpreter::HandleOnSwipeComplete);
	flickTracker->OnSwipeCanceled.Add(*this, &FlickInterpreter::HandleOnSwipeCanceled);
}

void FlickInterpreter::Initialize(Vec3, Vec3 inBallKickPos, bool, Vec3)
{
	flickInterpState = FlickInterpState::Idle;
	ballKickPos = inBallKickPos;
	flickTracker->Initialize(Camera::pMain(), ballKickPos);
	initialized = true;
}

void FlickInterpreter::Deinitialize()
{
	initialized = false;
	flickTracker->Deinitialize();
	flickInterpState = FlickInterpState::Idle;
}

bool FlickInterpreter::IsTracking() const
{
	return flickTracker && flickTracker->IsTracking();
}

void FlickInterpreter::Frame()
{
	if (!initialized)
		return;
	if (IsTracking() && flickInterpState == FlickInterpState::Idle)
		flickInterpState = FlickInterpState::PreKickImpact;
	else if (!IsTracking() && flickInterpState == FlickInterpState::PreKickImpact)
		flickInterpState = FlickInterpState::Idle;
}

void FlickInterpreter::HandleOnSwipeStart()
{
	if (!initialized)
		return;
	OnFlickStart();
	hasValidKickViewportHeading = false;
	flickInterpState = FlickInterpState::PreKickImpact;
	currentCurl = {};
}

void FlickInterpreter::HandleOnSwipeCanceled()
{
	TDDebug::LogWarning("SwipeCanceled - FlickTracker Deinitialized while tracking.");
}

/// A finger that is lifted behind a message or a pause shoots nothing.
bool FlickInterpreter::IsHeldUp()
{
	const Ref<PopupPanel> popup = GuiManager::HasInstance() ? GuiManager::Instance().popupPanel : Ref<PopupPanel>();
	return (popup && popup->pObject().pActiveInTree()) || PauseManager::PauseCallCount() > 0;
}

void FlickInterpreter::HandleOnSwipeContinue(const std::shared_ptr<FlickData>& inData)
{
	if (IsHeldUp())
		return;
	Swipe(inData, false);
	OnKickFlickContinue(*inData);
}

void FlickInterpreter::HandleOnSwipeComplete(const std::shared_ptr<FlickData>& inData)
{
	if (IsHeldUp())
		return SwipeTracker::DisableTrail();
	Swipe(inData, true);
	OnFlickEnd();
}

void FlickInterpreter::Swipe(const std::shared_ptr<FlickData>& inData, bool inEndOfFlick)
{
	if (!initialized)
		return;
	latestFlickData = inData;
	if (flickInterpState == FlickInterpState::PreKickImpact)
	{
		UpdateKickViewportHeading(inEndOfFlick);
		TryKick(inEndOfFlick);
	}
	UpdateCurl();
	OnCurlDataUpdated(currentCurl);
}

/// A swipe that began above the ball is over before it has risen as far as others: its rise counts from the ball.
void FlickInterpreter::UpdateKickViewportHeading(bool inEndOfFlick)
{
	const FlickData& data = *latestFlickData;
	if (hasValidKickViewportHeading || data.dataPoints.size() < 2)
		return;
	const Vec2 way = (data.LastDataPoint().viewportPos - data.FirstDataPoint().viewportPos).XY();
	const float skipped = inEndOfFlick ? std::max(data.FirstDataPoint().viewportPos.y - flickTracker->GetBallViewPortPos().y, 0.0f) : 0.0f;
	if (way.y < std::max(aimSwipeVerticalDistance - skipped, cLeastRise))
		return;
	const Vec2 onScreen = (data.LastScreenPos() - data.FirstDataPoint().screenPos).XY().Normalised();
	if (onScreen.y < std::cos(maxKickScreenAngle * cDegToRad))
		return;
	kickViewportHeading = way.Normalised();
	hasValidKickViewportHeading = true;
}

void FlickInterpreter::TryKick(bool inIgnoreMinDuration)
{
	if (!hasValidKickViewportHeading || !latestFlickData->isComplete
		|| (!inIgnoreMinDuration && latestFlickData->duration <= preKickSwipeDuration))
		return;
	flickInterpState = FlickInterpState::PostKickImpact;
	if (const KickData kick = ComputeKickData(); kick.isValid)
		OnKick(kick);
}

KickData FlickInterpreter::ComputeKickData() const
{
	KickData kick{latestFlickData, false, {}, kickViewportHeading};
	const Ref<Camera> camera = Camera::pMain();
	const Ref<ScenarioLogic> scenario = Get<ScenarioLogic>();
	if (!camera || !scenario || !scenario->goal || !scenario->goal->bottomCenter)
		return kick;
	const auto target = FlickData::GetWorldTarget(*camera, latestFlickData->LastDataPoint().viewportPos.XY(), scenario->goal->bottomCenter->pTransform(), goalHeight);
	kick.isValid = target.has_value();
	kick.worldTarget = target.value_or(Vec3{});
	return kick;
}

void FlickInterpreter::UpdateCurl()
{
	if (!curlEnabled || !hasValidKickViewportHeading)
	{
		currentCurl = {};
		return;
	}
	if (latestFlickData->numNewDataPointsSinceLastContinue == 0)
		return;
	const Vec3 step = latestFlickData->LastViewportDelta();
	currentCurl.curlForce.x += baseCurlRate * (step.x - step.y * kickViewportHeading.x / kickViewportHeading.y);
	currentCurl.curlForce.y += step.y * baseCurlRate * (step.y > 0.0f ? upwardBallCurlRate : downwardBallCurlRate);
}
