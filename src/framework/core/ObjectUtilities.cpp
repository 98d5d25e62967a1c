#include "framework/core/ObjectUtilities.h"

#include "framework/log/TDDebug.h"
#include "platform/physics/Physics.h"
#include "platform/render/Camera.h"
#include "platform/scene/SceneFile.h"
#include "platform/ui/Ui.h"

Ref<SceneObject> Utilities::AddChild(Ref<SceneObject> inParent, const Asset& inTemplate)
{
	const Template* loaded = inTemplate ? inTemplate.As<Template>() : nullptr;
	return AddChild(inParent, loaded ? Ref<SceneObject>(loaded->pRoot()) : nullptr);
}

Ref<SceneObject> Utilities::AddChild(Ref<SceneObject> inParent, Ref<SceneObject> inTemplate)
{
	if (!inTemplate)
	{
		TDDebug::LogException("AddChild Exception:: ");
		return {};
	}
	SceneObject& copy = SceneObject::CopyAsleep(*inTemplate, inParent.Get());
	if (inParent)
	{
		copy.pTransform().pLocalPosition({});
		copy.pTransform().pLocalRotation({});
		copy.pTransform().pLocalScale(Vec3::One());
	}
	copy.Awaken();
	return copy;
}

Ref<SceneObject> Utilities::Named(Ref<SceneObject> inCopy, const std::string& inName)
{
	if (inCopy)
		inCopy->pName(inName);
	else
		TDDebug::LogError("Instantiate Error:: obj cannot be null");
	return inCopy;
}

void Utilities::LogDestroying(const SceneObject& inObject)
{
	TDDebug::Log("Destroying : " + inObject.pName());
}

std::string Utilities::GetObjectPath(const SceneObject* inObject)
{
	if (!inObject)
		return {};
	const SceneObject* parent = inObject->pParent().Get();
	return parent ? GetObjectPath(parent) + "\\" + inObject->pName() : inObject->pName();
}

Ref<SceneObject> Utilities::FindChildTransform(SceneObject& inRoot, std::string_view inName, bool inInactive, bool inExact)
{
	if (inExact ? inRoot.pName() == inName : inRoot.pName().find(inName) != std::string::npos)
		return inRoot;
	for (SceneObject* child : inRoot.pChildren())
		if (inInactive || child->pActive())
			if (const auto found = FindChildTransform(*child, inName, inInactive, inExact))
				return found;
	return {};
}

std::vector<Ref<SceneObject>> Utilities::GetChildList(const SceneObject& inObject, bool inInactive)
{
	std::vector<Ref<SceneObject>> children;
	for (SceneObject* child : inObject.pChildren())
		if (inInactive || child->pActiveInTree())
			children.push_back(child);
	return children;
}

void Utilities::SetLayerRecursively(SceneObject& inObject, int inLayer)
{
	inObject.pLayer(inLayer);
	for (SceneObject* child : inObject.pChildren())
		SetLayerRecursively(*child, inLayer);
}

void Utilities::SendMessageUpwards(SceneObject& inObject, std::string_view inMethod, int inDepth)
{
	Ref<SceneObject> ancestor = inObject.pParent();
	for (; ancestor && inDepth > 0; --inDepth)
	{
		const Ref<SceneObject> next = ancestor->pParent();			// the method may destroy the object
		ancestor->Call(inMethod);
		ancestor = next;
	}
}

Ref<Camera> Utilities::GetCameraWithMaxDepth()
{
	Ref<Camera> best;
	int order = -1;
	for (const Ref<Camera>& camera : Camera::All())
	{
		const SceneObject& object = camera->pObject();
		if (object.pActiveInTree() && camera->pOrder() > order && Layers::Name(object.pLayer()) != "LoadingScreen")
		{
			best = camera;
			order = camera->pOrder();
		}
	}
	return best;
}

bool Utilities::IsMouseOverGameObject(const Camera& inCamera, const SceneObject& inObject, float inDistance)
{
	for (const RayHit& hit : Physics::AllHits(inCamera.ScreenRay(Ui::pTouchPosition()), inDistance))
		if (hit.mCollider && &hit.mCollider->pObject() == &inObject)
			return true;
	return false;
}

Routine Utilities::WaitAndDelete(float inSeconds, Ref<SceneObject> inObject)
{
	co_await Seconds{inSeconds};
	if (inObject)
		inObject->Destroy();
}

Routine Utilities::WaitAndActivate(float inSeconds, Ref<SceneObject> inObject, bool inActive)
{
	co_await Seconds{inSeconds};
	if (inObject)
		inObject->pActive(inActive);
}

Routine Utilities::WaitAndActivateAfterFrameEnd(Ref<SceneObject> inObject, bool inActive)
{
	co_await EndOfFrame{};
	if (inObject)
		inObject->pActive(inActive);
}
