#pragma once

#include "platform/scene/Component.h"

/// Event lists for the touches of any object: `UiListener::Of(card).OnClick.Add(*this, &Store::HandleOnCard)`.
/// Each tells the object first.
struct UiListener : Tracked
{
	static UiListener& Of(SceneObject& inObject);					// the same one each time; ends with the object
	static UiListener& Of(Component& inOnObject)					{ return Of(inOnObject.pObject()); }

	Event<SceneObject&>				OnPressBegan;					// the finger comes down; for what needn't wait for the click
	Event<SceneObject&, bool>		OnPress;						// comes down, is lifted
	Event<SceneObject&>				OnClick, OnDoubleClick;
	Event<SceneObject&>				OnDragStart, OnDragEnd;
	Event<SceneObject&, Vec2>		OnDrag;							// pixels since the last frame
	Event<SceneObject&, SceneObject&> OnDragOver, OnDragOut, OnDrop;	// second: what is dragged
	Event<SceneObject&, float>		OnScroll;						// steps of the mouse wheel
};
