#include "avatar/figure/PlacedFigure.h"

#include "platform/animation/ClipPlayer.h"
#include "platform/core/Random.h"

void PlacedFigure::Show(const std::string& inClip, const std::string& inFace)
{
	const Ref<ClipPlayer> body = pAnimation();
	if (!body)
		return;
	PlayFace(inFace);
	body->Stop();
	body->Play(inClip);
}

void PlacedFigure::ComeIn(const std::string& inClip)
{
	Show(inClip);
	if (const Ref<ClipPlayer> body = pAnimation())
		body->Queue("Idle1");
}

void PlacedFigure::ShowAround()
{
	const Ref<ClipPlayer> body = pAnimation();
	const ClipState* idle = body ? (*body)["Idle1"] : nullptr;
	if (idle && idle->pEnabled())
		ComeIn("ShowAround");
}

void PlacedFigure::PlayAnimation(const std::string& inName)
{
	if (!inName.empty())
		Show(inName, inName);
}

void PlacedFigure::PlayIdleAnimation()
{
	mIsIdle = false;
	Show("Idle1");
}

void PlacedFigure::StopAnimation()
{
	if (const Ref<ClipPlayer> body = pAnimation())
	{
		PlayFace({});
		body->Stop();
	}
}

void PlacedFigure::PlayAnim()
{
	if (mIsIdle)
		PlayNextIdle();
	else if (mIsWarmingUp)
		PlayWarmingUp();
	else if (mIsLockerWarmUp)
		PlayLockerRoomWarmUp();
}

void PlacedFigure::PlayNextIdle()									{ Show("Idle1", "Idle1"); }
void PlacedFigure::PlayLockerRoomWarmUp()							{ Show("Warmup"); }

void PlacedFigure::PlayWarmingUp()
{
	const char* clip = Random::Between(0.0f, 1.0f) > mKneeFrom ? "Warmup_Knee" : "Warmup";
	Show(clip, clip);
}

void PlacedFigure::AddAnimEvent(const std::string& inClipName, const std::string& inMethod, float inTime)
{
	const Ref<ClipPlayer> body = pAnimation();
	if (const ClipState* found = body ? (*body)[inClipName] : nullptr)
		Clip(found->pClip()).AddEvent(inTime, inMethod);
}

Routine PlacedFigure::StartAnimLoop(PositionMode inMode, std::string inLoop, std::string inOnce, std::string inFaceOfOnce)
{
	const Ref<ClipPlayer> body = pAnimation();
	const ClipState* once = body ? (*body)[inOnce] : nullptr;
	if (!once)
		co_return;
	body->Play(inOnce);
	PlayFace(inFaceOfOnce);
	co_await Seconds{once->pLength()};
	if (_curPositionMode != inMode || !body)
		co_return;
	PlayFace(inLoop);
	body->Play(inLoop);
}
