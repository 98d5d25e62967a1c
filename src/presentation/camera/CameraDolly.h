#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/core/Curve.h"

/// A pose that a dolly can bring its camera to.
struct CameraNode
{
	std::string name;
	Vec3 position;													// in the world
	Vec3 euler;														// degrees, in the world
	Curve inCurve, outCurve;										// progress to way, both 0 to 1; for moving here, and back
	float inTime = 1.0f, outTime = 1.0f;							// seconds
	bool useGlobalCurves = true;									// the dolly's curves and times instead of these
	bool lookAtTarget = false;										// kept for authors
	Vec3 lookAtTargetPosition;

	Quat rotation() const											{ return Quat::FromEuler(euler); }
	Pose pPose() const												{ return {position, rotation()}; }

	DESCRIBE(CameraNode, name, position, euler, inCurve, outCurve, inTime, outTime, useGlobalCurves, lookAtTarget, lookAtTargetPosition)
};

/// Moves a menu's camera from its default pose to others and back, in real time.
class CameraDolly : public BaseBehaviour
{
public:
	Event<const std::string&> TruckInComplete, TruckOutComplete;	// the node's name

	// A new move takes over from one that still runs; that one raises no event and calls nobody.
	void	TruckIn(const std::string& inId, Callback<> inOnComplete = {});
	void	TruckOut(Callback<> inOnComplete = {});					// starts at the node, wherever the camera has come to
	void	Reset();												// to the default pose at once
	void	DeInit(bool inReset = false);							// ends the move where it is

	bool	isAnimating() const										{ return _animating; }
	bool	isTrucking() const										{ return isAnimating(); }
	bool	HasNode() const											{ return _node >= 0; }
	const std::string& currentNodeName() const						{ return _currentNodeName; }	// that was asked for last

	// Of the current node, or the dolly's own.
	float	inTime() const											{ const CameraNode* node = Own(); return node ? node->inTime : globalInTime; }
	float	outTime() const											{ const CameraNode* node = Own(); return node ? node->outTime : globalOutTime; }
	Curve	inCurve() const;
	Curve	outCurve() const;

	// The list. Nodes stay where they are until one is added or removed.
	int		Length() const											{ return static_cast<int>(nodes.size()); }
	CameraNode* operator[](const std::string& inName)				{ return At(IndexOf(inName)); }	// none when missing
	CameraNode* operator[](int inIndex)								{ return At(inIndex); }
	CameraNode* defaultNode()										{ return At(std::max(_defaultNode, 0)); }
	void	Add(const std::string& inName);
	void	RemoveAt(int inIndex);
	int		IndexOf(const CameraNode& inNode) const;				// -1 when missing
	int		IndexOf(const std::string& inName) const;
	bool	ContainsKey(const std::string& inName) const			{ return IndexOf(inName) >= 0; }
	void	SetDefault(const CameraNode& inNode)					{ _defaultNode = IndexOf(inNode); }
	void	SetDefault(int inIndex)									{ _defaultNode = inIndex; }

	Ref<SceneObject> camTransform;									// the camera

	DESCRIBE(CameraDolly, BASE(BaseBehaviour), globalInTime, globalOutTime, globalInCurve, globalOutCurve, camTransform, nodes, _defaultNode, METHOD(Reset))

protected:
	void	Created() override;

private:
	Routine	MoveIn(Callback<> inOnComplete);
	Routine	MoveOut(Callback<> inOnComplete);
	Routine	Move(Pose inFrom, Pose inTo, float inSeconds, Curve inCurve);
	CameraNode* At(int inIndex)										{ return inIndex >= 0 && inIndex < Length() ? &nodes[static_cast<size_t>(inIndex)] : nullptr; }
	const CameraNode* Own() const;									// the current node unless it uses the dolly's curves

	float globalInTime = 1.0f, globalOutTime = 1.0f;				// seconds
	Curve globalInCurve = Curve::Straight(0.0f, 0.0f, 1.0f, 1.0f), globalOutCurve = globalInCurve;
	std::vector<CameraNode> nodes;
	int _defaultNode = -1;											// -1: the first

	int _node = -1;													// where it is or goes; -1: the default pose
	std::string _currentNodeName;
	bool _animating = false;
};
