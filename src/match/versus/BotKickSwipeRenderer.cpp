#include "match/versus/BotKickSwipeRenderer.h"

#include "platform/core/Random.h"
#include "platform/render/Camera.h"
#include "platform/render/Trail.h"

REGISTER(BotKickSwipeRenderer)

void BotKickSwipeRenderer::Clear()
{
	if (mTrailRenderer)
		mTrailRenderer->Clear();
}

void BotKickSwipeRenderer::UpdateStepData()
{
	stepCount = Random::Whole(minSteps, maxSteps);
	normalizedStep = 1.0f / static_cast<float>(stepCount);
}

void BotKickSwipeRenderer::IntializeSwipe(const BotKickData::ShotData& inShotData, Vec3 inGhostBallPosition, Callback<> inCallback)
{
	if (!mTrailRenderer)
		mTrailRenderer = Get<Trail>();
	Clear();
	OnTrailDrawn = std::move(inCallback);
	shotData = inShotData;
	initialPosition = inGhostBallPosition;
	UpdateStepData();
	StartRoutine(DrawSwipe());
}

Vec3 BotKickSwipeRenderer::GetCurvePoint(Vec3 inMidPoint, Vec3 inEndPoint, float inScaler) const
{
	const Vec3 ahead = (inEndPoint - inMidPoint).Normalised();
	const Vec3 side = (inScaler < 0.0f ? Vec3::Up().Cross(ahead) : ahead.Cross(Vec3::Up())) * (std::abs(inScaler) + curveIntesity);
	return {inMidPoint.x + side.x, inMidPoint.y, inMidPoint.z + side.z};
}

Vec3 BotKickSwipeRenderer::OnScreen(const Camera& inEye, Vec3 inPoint) const
{
	const Vec3 place = inEye.WorldToScreen(inPoint);
	return {place.x, place.y, DEPTH_OFFSET};
}

Routine BotKickSwipeRenderer::DrawSwipe()
{
	if (!Camera::pMain())
		co_await NextFrame{};
	const Ref<Camera> eye = Camera::pMain();
	if (!eye)
		co_return OnTrailDrawn();
	const float curl = shotData.pCurlData().x;
	const Vec3 end = shotData._IdleShotPosition, middle = Blend(initialPosition, end, 0.5f);
	const Vec3 from = OnScreen(*eye, initialPosition), to = OnScreen(*eye, end);
	const Vec3 over = curl == 0.0f ? Blend(from, to, 0.5f) : OnScreen(*eye, GetCurvePoint(middle, end, curl));
	float part = normalizedStep;
	for (int step = 0; step < stepCount && eye; ++step, part += normalizedStep)
	{
		pTransform().pPosition(eye->ScreenToWorld(QuadraticBezier(from, over, to, part)));
		if (step == 0)												// no line from where it was before
			Clear();
		co_await EndOfFrame{};
	}
	OnTrailDrawn();
}
