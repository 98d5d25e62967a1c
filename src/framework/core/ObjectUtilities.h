#pragma once

#include "platform/data/Asset.h"
#include "platform/scene/Scenes.h"

class Camera;

/// Operations on scene objects.
namespace Utilities
{
	/// A copy of a template as a child, at its parent's place. None, with a log line, when there is no template.
	Ref<SceneObject>	AddChild(Ref<SceneObject> inParent, const Asset& inTemplate);
	Ref<SceneObject>	AddChild(Ref<SceneObject> inParent, Ref<SceneObject> inTemplate);

	/// The same with a name; gives a component of the copy. This is how screens are made of what was loaded:
	///
	///     mInstance = Utilities::Instantiate<UIStore>(inObject, "Store", GuiManager::Instance().Root());
	template <class T>
	Ref<T>				Instantiate(const Asset& inTemplate, const std::string& inName, Ref<SceneObject> inParent = {});
	template <class T>
	Ref<T>				Instantiate(Ref<SceneObject> inTemplate, const std::string& inName, Ref<SceneObject> inParent = {});
	Ref<SceneObject>	Named(Ref<SceneObject> inCopy, const std::string& inName);		// reports when there is none

	template <class T>
	void				DestroyComponents();						// all of the class, inactive ones too

	// Tree
	std::string			GetObjectPath(const SceneObject* inObject);	// "Root\Child\Grandchild"
	inline std::string	GetObjectPath(const Component& inComponent)	{ return GetObjectPath(&inComponent.pObject()); }
	Ref<SceneObject>	FindChildTransform(SceneObject& inRoot, std::string_view inName, bool inInactive = false, bool inExact = true);		// the root itself too; by a part of the name unless exact
	std::vector<Ref<SceneObject>> GetChildList(const SceneObject& inObject, bool inInactive);
	void				SetLayerRecursively(SceneObject& inObject, int inLayer);
	void				SendMessageUpwards(SceneObject& inObject, std::string_view inMethod, int inDepth);		// to so many ancestors, the nearest first

	// View
	Ref<Camera>			GetCameraWithMaxDepth();					// that draws last; those of the loading screen and below 0 don't count
	bool				IsMouseOverGameObject(const Camera& inCamera, const SceneObject& inObject, float inDistance = 1000.0f);		// the finger whose calls run now; by the colliders

	// For a component of the caller's to run.
	Routine				WaitAndDelete(float inSeconds, Ref<SceneObject> inObject);
	Routine				WaitAndActivate(float inSeconds, Ref<SceneObject> inObject, bool inActive);
	Routine				WaitAndActivateAfterFrameEnd(Ref<SceneObject> inObject, bool inActive);

	// Curves, beyond their ends too.
	inline Vec3			GetQuadraticBezier(float t, Vec3 inStart, Vec3 inControl, Vec3 inEnd) { return QuadraticBezier(inStart, inControl, inEnd, t); }
	constexpr Vec3		Lerp(Vec3 a, Vec3 b, float t)				{ return BlendUnclamped(a, b, t); }
	constexpr float		Lerp(float a, float b, float t)				{ return BlendUnclamped(a, b, t); }

	void				LogDestroying(const SceneObject& inObject);
}

template <class T>
Ref<T> Utilities::Instantiate(const Asset& inTemplate, const std::string& inName, Ref<SceneObject> inParent)
{
	const Ref<SceneObject> copy = Named(AddChild(inParent, inTemplate), inName);
	return copy ? copy->Get<T>() : Ref<T>();
}

template <class T>
Ref<T> Utilities::Instantiate(Ref<SceneObject> inTemplate, const std::string& inName, Ref<SceneObject> inParent)
{
	const Ref<SceneObject> copy = Named(AddChild(inParent, inTemplate), inName);
	return copy ? copy->Get<T>() : Ref<T>();
}

template <class T>
void Utilities::DestroyComponents()
{
	for (const Ref<T>& component : Scenes::All<T>(true))
	{
		LogDestroying(component->pObject());
		component->Destroy();
	}
}
