#include "platform/ui/Touches.h"

#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/physics/Physics.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Button.h"
#include "platform/ui/DeveloperPanels.h"
#include "platform/ui/Ui.h"
#include "platform/ui/UiListenerRelay.h"
#include "platform/ui/UiScreen.h"
#include "platform/ui/UiTree.h"

REGISTER(TouchCamera)

Touches& Touches::Get()
{
	return State<Touches>();
}

/// What the cameras see there, the one that is drawn last first.
static Ref<SceneObject> FindInScene(Vec2 inPixels)
{
	constexpr float cFarthest = 1000.0f;							// metres
	std::vector<std::pair<Camera*, uint32_t>> cameras;
	for (const Ref<TouchCamera>& touch : Scenes::All<TouchCamera>())
		if (const Ref<Camera> camera = touch->Get<Camera>(); camera && camera->pRuns() && touch->pRuns() && camera->pPixels().Contains(inPixels))
			cameras.emplace_back(camera.Get(), touch->pMask());
	std::sort(cameras.begin(), cameras.end(), [](const auto& a, const auto& b) { return a.first->pOrder() > b.first->pOrder(); });
	for (const auto& [camera, mask] : cameras)
		if (const auto hit = Physics::FirstHit(camera->ScreenRay(inPixels), cFarthest, mask))
			return hit->mCollider->pObject();
	return {};
}

Input::Target Touches::FindTarget(Vec2 inPixels) const
{
	if (DeveloperPanels::Covers(inPixels))
		return {{}, true, true};
	if (const HitBox* box = UiTree::Get().Hit(UiScreen::FromPixels(inPixels)))
		return {box->pObject(), true, false};
	const Ref<SceneObject> inScene = FindInScene(inPixels);
	return {inScene ? inScene : mFallThrough, false, false};
}

// Calls -------------------------------------------------------------------------------------------------------------------

/// A handler may have hidden the screen, destroyed the object or disabled its box: then nothing more comes.
bool Touches::Hold::Listens()
{
	if (!mOwner)
		return false;
	const Ref<HitBox> box = mOwner->Get<HitBox>();
	if (mOwner->pActiveInTree() && (!mOnHitBox || (box && box->pEnabled())))
		return true;
	if (const Ref<Button> button = mOwner->Get<Button>())
		button->Release();
	mOwner = {};
	return false;
}

void Touches::Hold::Tell(Hook inHook, const std::function<void(Component&)>& inCall)
{
	if (Listens())
		Hooks::ToAll(*mOwner, inHook, inCall);
}

void Touches::Hold::TellUnder(Hook inHook, void (*inCall)(Component&, SceneObject&))
{
	if (mUnder && mUnder->pActiveInTree() && mOwner)
		Hooks::ToAll(*mUnder, inHook, [&](Component& c) { if (mOwner) inCall(c, *mOwner); });
}

/// By a disabled button, or by whoever says so on the object or above it. A list may still be dragged by it.
static bool IsSilenced(const SceneObject& inObject)
{
	if (const Ref<Button> button = inObject.Get<Button>(); button && !button->pEnabled())
		return true;
	for (Ref<const SceneObject> at = inObject; at; at = at->pParent())
		if (!std::ranges::all_of(at->pComponents(), [](const Component* c) { return Hooks::HearsTouches(*c); }))
			return true;
	return false;
}

/// Who listens to presses answers before the click.
static std::optional<Hook> AnswersAt(const SceneObject& inObject)
{
	const Ref<UiListenerRelay> relay = inObject.Get<UiListenerRelay>();
	if (relay && (relay->mListener.OnPressBegan.pHasListeners() || relay->mListener.OnPress.pHasListeners()))
		return Hook::OnPress;
	const bool clicks = std::ranges::any_of(inObject.pComponents(), [&](const Component* c) {
		return c == relay.Get() ? relay->mListener.OnClick.pHasListeners() : Hooks::Has(*c, Hook::OnClick);
	});
	return clicks ? std::optional(Hook::OnClick) : std::nullopt;
}

static void TellOfAnswer(SceneObject& inObject, Hook inHook)
{
	if (AnswersAt(inObject) == inHook)
		Ui::OnAnswer()(inObject);
}

Event<SceneObject&>& Ui::OnAnswer()									{ return Touches::Get().mOnAnswer; }

void Ui::Click(SceneObject& inObject)
{
	const Ref<SceneObject> object = inObject;
	if (IsSilenced(inObject))
		return;
	if (AnswersAt(inObject))
		OnAnswer()(inObject);
	for (const auto& [hook, call] : std::initializer_list<std::pair<Hook, void (*)(Component&)>>{
			 {Hook::OnPress, [](Component& c) { Hooks::OnPress(c, true); }}, {Hook::OnPress, [](Component& c) { Hooks::OnPress(c, false); }}, {Hook::OnClick, &Hooks::OnClick}})
		if (object && !IsSilenced(*object))
			Hooks::ToAll(*object, hook, call);
}

static bool ListensToDrags(const SceneObject& inObject)
{
	for (const Component* component : inObject.pComponents())
	{
		const auto* relay = dynamic_cast<const UiListenerRelay*>(component);
		if (relay ? relay->pListensToDrags() : Hooks::Has(*component, Hook::OnDragStart) || Hooks::Has(*component, Hook::OnDrag) || Hooks::Has(*component, Hook::OnDragEnd))
			return true;
	}
	return false;
}

void Touches::Deliver()
{
	const std::vector<Touch> touches = Input::pTouches();			// handlers may script new ones
	for (const Touch& touch : touches)
	{
		mCurrent = touch;
		if (touch.mPhase == TouchPhase::Began)
			Begin(touch);
		const auto found = std::find_if(mHolds.begin(), mHolds.end(), [&](const Hold& h) { return h.mId == touch.mId; });
		if (found == mHolds.end() || touch.mPhase == TouchPhase::Began)
			continue;
		Move(*found, touch);
		if (touch.mPhase == TouchPhase::Ended)
		{
			End(*found, touch);
			mHolds.erase(found);
		}
	}
	if (const float steps = Input::pScroll(); steps != 0.0f)
		if (const Ref<SceneObject> owner = FindTarget(Input::pPointer()).mOwner)
			Hooks::ToAll(*owner, Hook::OnScroll, [&](Component& c) { Hooks::OnScroll(c, steps); });
}

void Touches::Begin(const Touch& inTouch)
{
	std::erase_if(mHolds, [&](const Hold& h) { return h.mId == inTouch.mId; });
	Hold hold{inTouch.mId, inTouch.pOwner(), inTouch.mOnWidget};
	hold.mPressed = hold.mOwner && !IsSilenced(*hold.mOwner) && !IsMeantForAnother();
	if (hold.mPressed && hold.mOnHitBox)
		TellOfAnswer(*hold.mOwner, Hook::OnPress);
	if (hold.mPressed)
		hold.Tell(Hook::OnPress, [](Component& c) { Hooks::OnPress(c, true); });
	mHolds.push_back(hold);
}

void Touches::Move(Hold& ioHold, const Touch& inTouch)
{
	ioHold.mFarthest = std::max(ioHold.mFarthest, Distance(inTouch.mPosition, inTouch.mStart));
	if (!ioHold.mDragging)
	{
		if (ioHold.mFarthest <= Ui::pDragThreshold() || !ioHold.Listens() || !ListensToDrags(*ioHold.mOwner))
			return;
		ioHold.mDragging = true;
		ioHold.Tell(Hook::OnDragStart, [](Component& c) { Hooks::OnDragStart(c); });
	}
	if (inTouch.mDelta != Vec2())
		ioHold.Tell(Hook::OnDrag, [&](Component& c) { Hooks::OnDrag(c, inTouch.mDelta); });

	const HitBox* box = UiTree::Get().Hit(UiScreen::FromPixels(inTouch.mPosition));
	const Ref<SceneObject> under = box ? &box->pObject() : nullptr;
	if (under == ioHold.mUnder)
		return;
	ioHold.TellUnder(Hook::OnDragOut, &Hooks::OnDragOut);
	ioHold.mUnder = under;
	ioHold.TellUnder(Hook::OnDragOver, &Hooks::OnDragOver);
}

void Touches::End(Hold& ioHold, const Touch& inTouch)
{
	if (ioHold.mDragging)
	{
		ioHold.TellUnder(Hook::OnDragOut, &Hooks::OnDragOut);
		ioHold.TellUnder(Hook::OnDrop, &Hooks::OnDrop);
		ioHold.Tell(Hook::OnDragEnd, [](Component& c) { Hooks::OnDragEnd(c); });
	}
	if (!ioHold.mPressed || !ioHold.Listens())
		return;
	const bool clicks = !inTouch.mIsLost && !IsSilenced(*ioHold.mOwner) && !ioHold.mDragging && ioHold.mFarthest < Ui::pClickThreshold()
		&& FindTarget(inTouch.mPosition).mOwner == ioHold.mOwner;
	ioHold.Tell(Hook::OnPress, [](Component& c) { Hooks::OnPress(c, false); });
	if (clicks)
		Click(ioHold);
}

static constexpr double cDoubleClick = 0.3;							// seconds

/// Who taps twice, and the first tap has taken the button away, hasn't seen yet what stands there now.
bool Touches::IsMeantForAnother() const
{
	return Time::pReal() - mLastClick <= cDoubleClick && Distance(mCurrent.mPosition, mLastPlace) <= Ui::pClickThreshold()
		&& FindTarget(mLastPlace).mOwner != mLastClicked;
}

std::optional<double> Touches::ClickBefore(const SceneObject& inObject) const
{
	const Ref<HitBox> box = inObject.Get<HitBox>();
	const bool isUnderIt = mLastClick >= 0.0 && mLastClicked != &inObject && box && box->Contains(UiScreen::FromPixels(mLastPlace));
	return isUnderIt ? std::optional(mLastClick) : std::nullopt;
}

std::optional<double> Ui::ClickBefore(const SceneObject& inObject)	{ return Touches::Get().ClickBefore(inObject); }

void Touches::Click(Hold& ioHold)
{
	const Ref<SceneObject> owner = ioHold.mOwner;
	if (ioHold.mOnHitBox && ioHold.Listens())
		TellOfAnswer(*owner, Hook::OnClick);
	ioHold.Tell(Hook::OnClick, [](Component& c) { Hooks::OnClick(c); });
	mWasSecond = owner && owner == mLastClicked && !mWasSecond && Time::pReal() - mLastClick <= cDoubleClick;
	mLastClicked = owner;
	mLastClick = Time::pReal();
	mLastPlace = mCurrent.mPosition;
	if (mWasSecond)
		ioHold.Tell(Hook::OnDoubleClick, [](Component& c) { Hooks::OnDoubleClick(c); });
}
