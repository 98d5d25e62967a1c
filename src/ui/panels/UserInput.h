#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/scene/BoundEvent.h"

class Camera;

/// Gets the touches that no widget takes, and tells them to all who listen: the career map, the locker room.
class UserInput : public BaseBehaviour
{
public:
	static Event<>&	OnPressEvent();
	static Event<>&	OnReleaseEvent();
	static Event<>&	OnClickEvent();
	static Event<>&	OnDoubleClickEvent();
	static Event<Vec2>& OnDragEvent();								// pixels since the last frame
	static Event<SceneObject&>& OnDropEvent();						// what was dropped
	static Event<float>& OnScrollEvent();							// steps of the mouse wheel

	static Ref<UserInput> Instance();								// the first one, or none
	static bool		IsDown();
	static bool		IsDrag();
	static Vec2		DeltaPosition();
	static Vec2		GetPosition(int inFingerID);					// by the order in which the fingers went down; zero without touches

	DESCRIBE(UserInput, BASE(BaseBehaviour))

protected:
	void			Created() override;
	void			OnPress(bool inDown) override;
	void			OnClick() override								{ OnClickEvent()(); }
	void			OnDoubleClick() override						{ OnDoubleClickEvent()(); }
	void			OnDrag(Vec2 inPixels) override;
	void			OnDrop(SceneObject& inObject) override;
	void			OnScroll(float inSteps) override				{ OnScrollEvent()(inSteps); }

private:
	bool _isDown = false, _isDrag = false;
	Vec2 _deltaPosition;
};

/// Calls a method of the 3-D object on which a touch begins.
class OnTouchDown : public BaseBehaviour
{
public:
	DESCRIBE(OnTouchDown, BASE(BaseBehaviour), _Camera, _LayerName, _Distance, _MethodName)

protected:
	void			Frame() override;

private:
	Ref<Camera> _Camera;
	std::string _LayerName = "Map";
	int _Distance = 1000;											// metres
	std::string _MethodName = "OnMouseDown";
};

/// Places on the screen in its own units, from its middle.
namespace UIDisplay
{
	Vec2			GetLastTouchPositionInUISpace();
	Vec3			GetPositionInUISpace(const SceneObject& inObject);
}

/// Tells when its object is switched off.
class OnDisableEvent : public Component
{
public:
	BoundEvent<> onDisableEvent;

	DESCRIBE(OnDisableEvent, onDisableEvent)

protected:
	void			Disabled() override								{ onDisableEvent(); }
};
