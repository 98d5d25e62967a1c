#pragma once

#include "framework/core/BaseBehaviour.h"
#include "player/configuration/records/ArticleType.h"

class CameraDolly;

/// Films the figure in the locker room: a finger moves it around a little, and it comes closer to what is being chosen.
class LockerRoomCamera : public BaseBehaviour
{
public:
	Event<> OnCameraZoomInComplete, OnCameraZoomOutComplete;

	void	Init();													// films the current figure
	void	DeInit();												// stands at the default node again

	// Moves to a node of the dolly and back.
	std::string GetNodeName(ArticleType inType) const;
	void	ZoomCameraIn(ArticleType inType, Callback<> inOnComplete = {});
	void	ZoomCameraIn(const std::string& inNodeName, Callback<> inOnComplete = {});
	void	ZoomCameraOut();

	void	HandleOnDragEvent(Vec2 inDelta);						// pixels

	std::string defaultNode = "Default", headNode = "Head", torsoNode = "Shirt", legsNode = "Shorts", feetNode = "Shoes", skinNode = "Skin",
		customJerseyNode = "Custom Jersey", BallNode = "Ball";
	float _SmoothSpeed = 10.0f;										// the fastest drag that counts, pixels a frame; and its degrees for each of them in a second
	float _MaxYRightRotation = 165.0f, _MinYLeftRotation = 145.0f;	// degrees

	DESCRIBE(LockerRoomCamera, BASE(BaseBehaviour), defaultNode, headNode, torsoNode, legsNode, feetNode, skinNode, customJerseyNode, BallNode, _SmoothSpeed,
		_MaxYRightRotation, _MinYLeftRotation)

protected:
	void	Created() override;

private:
	Ref<CameraDolly> _cameraDolly;
	Ref<SceneObject> mPlayerTransform;
};
