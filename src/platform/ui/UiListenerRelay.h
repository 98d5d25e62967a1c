#pragma once

#include "platform/ui/UiListener.h"

/// Passes the touches of its object on to the event lists. For this folder.
class UiListenerRelay : public Component
{
public:
	UiListener mListener;

	bool	pListensToDrags() const									{ return mListener.OnDragStart.pHasListeners() || mListener.OnDrag.pHasListeners() || mListener.OnDragEnd.pHasListeners(); }

protected:
	void	OnPress(bool inDown) override
	{
		if (inDown)
			mListener.OnPressBegan(pObject());
		mListener.OnPress(pObject(), inDown);
	}
	void	OnClick() override										{ mListener.OnClick(pObject()); }
	void	OnDoubleClick() override								{ mListener.OnDoubleClick(pObject()); }
	void	OnDragStart() override									{ mListener.OnDragStart(pObject()); }
	void	OnDrag(Vec2 inPixels) override							{ mListener.OnDrag(pObject(), inPixels); }
	void	OnDragEnd() override									{ mListener.OnDragEnd(pObject()); }
	void	OnDragOver(SceneObject& inObject) override				{ mListener.OnDragOver(pObject(), inObject); }
	void	OnDragOut(SceneObject& inObject) override				{ mListener.OnDragOut(pObject(), inObject); }
	void	OnDrop(SceneObject& inObject) override					{ mListener.OnDrop(pObject(), inObject); }
	void	OnScroll(float inSteps) override						{ mListener.OnScroll(pObject(), inSteps); }

	DESCRIBE(UiListenerRelay)
};
