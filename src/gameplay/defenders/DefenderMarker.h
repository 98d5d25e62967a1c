#pragma once

#include "platform/scene/Component.h"

class MeshRenderer;

/// Lies on the ground under a player and shows whether the opponent has picked him.
class DefenderMarker : public Component
{
public:
	void ActivateDisabledMarker();									// the idle look, its timer empty
	void ActivateOnSelectMarker();									// the picked look
	void DisableMarkers();

	void SetHeightOfReach(float inReach);							// metres
	void SetTextureOffset(Vec2 inOffset);							// fills the timers

protected:
	void AfterFrame() override;

private:
	Ref<SceneObject> _SpineCenter;									// of the player
	Ref<SceneObject> _DisabledMarker, _OnSelectMarker;
	Ref<SceneObject> _HeightOfReachDisabled, _HeightOfReachEnabled;
	Ref<MeshRenderer> _FillTimerMatDisabled, _FillTimerMatEnabled;

	DESCRIBE(DefenderMarker, _SpineCenter, _DisabledMarker, _OnSelectMarker, _HeightOfReachDisabled, _HeightOfReachEnabled, _FillTimerMatDisabled, _FillTimerMatEnabled)
};
