#include "ui/panels/UserInput.h"

#include "platform/core/Service.h"
#include "platform/input/Input.h"
#include "platform/physics/Physics.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Ui.h"
#include "platform/ui/UiScreen.h"

REGISTER(UserInput)
REGISTER(OnTouchDown)
REGISTER(OnDisableEvent)

namespace
{
	struct Listeners
	{
		Ref<UserInput> mInstance;
		Event<> mOnPress, mOnRelease, mOnClick, mOnDoubleClick;
		Event<Vec2> mOnDrag;
		Event<SceneObject&> mOnDrop;
		Event<float> mOnScroll;
	};
}

Event<>& UserInput::OnPressEvent()									{ return State<Listeners>().mOnPress; }
Event<>& UserInput::OnReleaseEvent()								{ return State<Listeners>().mOnRelease; }
Event<>& UserInput::OnClickEvent()									{ return State<Listeners>().mOnClick; }
Event<>& UserInput::OnDoubleClickEvent()							{ return State<Listeners>().mOnDoubleClick; }
Event<Vec2>& UserInput::OnDragEvent()								{ return State<Listeners>().mOnDrag; }
Event<SceneObject&>& UserInput::OnDropEvent()						{ return State<Listeners>().mOnDrop; }
Event<float>& UserInput::OnScrollEvent()							{ return State<Listeners>().mOnScroll; }

Ref<UserInput> UserInput::Instance()								{ return State<Listeners>().mInstance; }
bool UserInput::IsDown()											{ return Instance() && Instance()->_isDown; }
bool UserInput::IsDrag()											{ return Instance() && Instance()->_isDrag; }
Vec2 UserInput::DeltaPosition()										{ return Instance() ? Instance()->_deltaPosition : Vec2(); }

Vec2 UserInput::GetPosition(int inFingerID)
{
	const auto& touches = Input::pTouches();
	return inFingerID >= 0 && inFingerID < std::ssize(touches) ? touches[static_cast<size_t>(inFingerID)].mPosition : Vec2();
}

void UserInput::Created()
{
	BaseBehaviour::Created();
	if (!Instance())
		State<Listeners>().mInstance = *this;
	Ui::pFallThrough(pObject());
}

void UserInput::OnPress(bool inDown)
{
	_isDown = inDown;
	if (inDown)
		return OnPressEvent()();
	_deltaPosition = {};
	_isDrag = false;
	OnReleaseEvent()();
}

void UserInput::OnDrag(Vec2 inPixels)
{
	_deltaPosition = inPixels;
	_isDrag = true;
	OnDragEvent()(inPixels);
}

void UserInput::OnDrop(SceneObject& inObject)
{
	_deltaPosition = {};
	_isDrag = false;
	OnDropEvent()(inObject);
}

void OnTouchDown::Frame()
{
	if (!_Camera)
		return;
	for (const Touch& touch : Input::pTouches())
		if (touch.mPhase == TouchPhase::Began)
			if (const auto hit = Physics::FirstHit(_Camera->ScreenRay(touch.mPosition), static_cast<float>(_Distance), Layers::Bit(_LayerName)))
				hit->mCollider->pObject().Call(_MethodName);
}

Vec2 UIDisplay::GetLastTouchPositionInUISpace()
{
	return UiScreen::FromPixels(Ui::pTouchPosition());
}

Vec3 UIDisplay::GetPositionInUISpace(const SceneObject& inObject)
{
	Vec3 sum;
	for (const SceneObject* object = &inObject; object; object = object->pParent().Get())
		sum = sum + object->pTransform().pLocalPosition();
	return sum;
}
