#include "presentation/camera/CameraDolly.h"

#include "framework/log/TDDebug.h"
#include "platform/core/Time.h"

REGISTER(CameraDolly)

void CameraDolly::Created()
{
	BaseBehaviour::Created();
	Reset();
}

void CameraDolly::Reset()
{
	if (const CameraNode* node = defaultNode(); node && camTransform)
		camTransform->pTransform().pPose(node->pPose());
}

void CameraDolly::DeInit(bool inReset)
{
	if (inReset)
		Reset();
	StopRoutines();
	_animating = false;
	_node = -1;
}

// Moves --------------------------------------------------------------------------------------------------------------

void CameraDolly::TruckIn(const std::string& inId, Callback<> inOnComplete)
{
	DeInit();
	_node = IndexOf(inId);
	if (!HasNode() || !camTransform)
		return TDDebug::LogWarning("Dolly node is null.");
	_currentNodeName = inId;
	StartRoutine(MoveIn(std::move(inOnComplete)));
}

void CameraDolly::TruckOut(Callback<> inOnComplete)
{
	const CameraNode* home = defaultNode();
	if (!HasNode() || !home || !camTransform)
		return TDDebug::LogWarning("Dolly node is null.");
	StopRoutines();
	_currentNodeName = home->name;
	StartRoutine(MoveOut(std::move(inOnComplete)));
}

Routine CameraDolly::MoveIn(Callback<> inOnComplete)
{
	const CameraNode node = *At(_node);
	co_await Move(camTransform->pTransform().pPose(), node.pPose(), inTime(), inCurve());
	TruckInComplete(node.name);
	inOnComplete();
}

Routine CameraDolly::MoveOut(Callback<> inOnComplete)
{
	const CameraNode node = *At(_node);
	co_await Move(node.pPose(), defaultNode()->pPose(), outTime(), outCurve());
	_node = -1;														// first, as listeners may send the camera on
	TruckOutComplete(node.name);
	inOnComplete();
}

Routine CameraDolly::Move(Pose inFrom, Pose inTo, float inSeconds, Curve inCurve)
{
	const double start = Time::pReal();
	_animating = true;
	for (float elapsed = 0.0f; elapsed < inSeconds && camTransform; elapsed = static_cast<float>(Time::pReal() - start))
	{
		const float way = inCurve.At(elapsed / inSeconds);
		camTransform->pTransform().pPose({Blend(inFrom.mPosition, inTo.mPosition, way), BlendNormalised(inFrom.mRotation, inTo.mRotation, way)});
		co_await NextFrame{};
	}
	if (camTransform)
		camTransform->pTransform().pPose(inTo);
	_animating = false;
}

const CameraNode* CameraDolly::Own() const
{
	const CameraNode* node = HasNode() ? &nodes[static_cast<size_t>(_node)] : nullptr;
	return node && !node->useGlobalCurves ? node : nullptr;
}

Curve CameraDolly::inCurve() const
{
	const CameraNode* node = Own();
	return node && !node->inCurve.mKeys.empty() ? node->inCurve : globalInCurve;
}

Curve CameraDolly::outCurve() const
{
	const CameraNode* node = Own();
	return node && !node->outCurve.mKeys.empty() ? node->outCurve : globalOutCurve;
}

// Nodes --------------------------------------------------------------------------------------------------------------

void CameraDolly::Add(const std::string& inName)
{
	nodes.push_back({.name = inName});
	if (Length() == 1 || _defaultNode < 0)
		_defaultNode = 0;
}

void CameraDolly::RemoveAt(int inIndex)
{
	if (!At(inIndex))
		return;
	if (inIndex == _node)
		DeInit();
	else if (inIndex < _node)
		--_node;
	nodes.erase(nodes.begin() + inIndex);
}

int CameraDolly::IndexOf(const CameraNode& inNode) const
{
	const auto found = std::find_if(nodes.begin(), nodes.end(), [&](const CameraNode& n) { return &n == &inNode; });
	return found == nodes.end() ? -1 : static_cast<int>(found - nodes.begin());
}

int CameraDolly::IndexOf(const std::string& inName) const
{
	const auto found = std::find_if(nodes.begin(), nodes.end(), [&](const CameraNode& n) { return n.name == inName; });
	return found == nodes.end() ? -1 : static_cast<int>(found - nodes.begin());
}
