#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Transform.h"

#include <memory>
#include <string>
#include <vector>

enum class Placement { KeepWorld, KeepLocal, Zero };

/// A thing in the scene: a name, a place in the tree, and components that make it what it is.
///
/// Creation: first every object, component, field and reference of a load or copy is in place, then `Created` and
/// `Enabled` run for all of it, depth first, then, before the next pass, `Started`.
class SceneObject final : public Tracked
{
public:
	static SceneObject&	Create(std::string inName, Ref<SceneObject> inParent = {});

	/// Copies any template or live object with its whole tree, fields and scene-bound calls; not the listeners added at run time.
	/// References inside the tree point to the copies. Without a pose it stands as the source does.
	static SceneObject&	Copy(Ref<SceneObject> inSource, Ref<SceneObject> inParent = {}, std::optional<Pose> inPose = {});

	const std::string&	pName() const								{ return mName; }
	void				pName(std::string inName)					{ mName = std::move(inName); }
	const std::string&	pTag() const								{ return mTag; }
	void				pTag(std::string inTag)						{ mTag = std::move(inTag); }
	int					pLayer() const								{ return mLayer; }
	void				pLayer(int inLayer);						// 0 to 31, see `Layers`
	uint32_t			pLayerBit() const							{ return 1u << mLayer; }

	bool				pActive() const								{ return mActive; }
	void				pActive(bool inActive);
	bool				pActiveInTree() const						{ return mActiveInTree; }
	bool				pPersistent() const							{ return mPersistent; }		// stays when the scene changes; roots only
	void				pPersistent(bool inPersistent)				{ mPersistent = inPersistent; }
	bool				pStatic() const								{ return mStatic; }			// a mark without effect
	void				pStatic(bool inStatic)						{ mStatic = inStatic; }
	bool				pTemplate() const							{ return mTemplate; }		// data to copy from: no hooks, never found

	Transform&			pTransform()								{ return mTransform; }
	const Transform&	pTransform() const							{ return mTransform; }
	Ref<SceneObject>	pParent() const								{ return mParent; }
	void				SetParent(Ref<SceneObject> inParent, Placement inPlacement = Placement::KeepWorld);
	int					pSiblingIndex() const;
	void				pSiblingIndex(int inIndex);
	const std::vector<SceneObject*>& pChildren() const				{ return mChildren; }
	const std::vector<Component*>&	 pComponents() const			{ return mComponents; }
	std::string			pPath() const;								// names from the root, joined by "/"
	const ClassInfo&	GetClass() const							{ return StaticClass(); }

	/// The preset runs before the creation hook.
	template <class T> T& Add()										{ return Add<T>([](T&) { }); }
	template <class T> T& Add(auto inPreset)
	{
		static_assert(std::is_same_v<typename T::DescribedClass, T>, "the class has no DESCRIBE line of its own");
		auto owned = std::make_unique<T>();
		T& component = *owned;
		Attach(std::move(owned), &T::StaticClass);
		inPreset(component);
		Activate(component);
		return component;
	}
	Component& Add(const ClassInfo& inClass);						// throws when it is no component

	/// At the end of the frame, or after game seconds. Until then the object works as before.
	void				Destroy(float inDelay = 0.0f);
	void				DestroyNow();								// the same inside the call; memory stays until the end of the frame

	/// Reaches every component of the object that lists the method. No receiver is no error.
	void				Call(std::string_view inMethod, const Argument& inArgument = {});
	void				CallUp(std::string_view inMethod, const Argument& inArgument = {});		// this object and those above
	void				CallDown(std::string_view inMethod, const Argument& inArgument = {});	// this object and those below

	// Look-ups. T may be a base class. The searched object always counts as active; below it the switches count.
	template <class T> Ref<T>				Get() const				{ return Find<T>(*this); }
	template <class T> T&					GetOrAdd()				{ const Ref<T> found = Get<T>(); return found ? *found : Add<T>(); }
	template <class T> Ref<T>				Above() const			// this object, then its ancestors
	{
		for (const SceneObject* object = this; object; object = object->mParent)
			if (const Ref<T> found = Find<T>(*object))
				return found;
		return {};
	}
	template <class T> Ref<T>				Below(bool inInactive = false) const		// this object first, depth first
	{
		if (const Ref<T> found = Find<T>(*this))
			return found;
		for (const SceneObject* child : mChildren)
			if (inInactive || child->mActive)
				if (const Ref<T> found = child->Below<T>(inInactive))
					return found;
		return {};
	}
	template <class T> std::vector<Ref<T>>	AllBelow(bool inInactive = false) const
	{
		std::vector<Ref<T>> found;
		CollectBelow(found, inInactive);
		return found;
	}
	Ref<SceneObject>	Child(std::string_view inPath) const;		// "A/B/C": direct children by name, inactive ones too
	Ref<SceneObject>	Descendant(std::string_view inName) const;	// the first of that name, depth first, inactive ones too

	/// Makes a tree of data: what is added to it gets no hooks until it is copied.
	static std::unique_ptr<SceneObject> CreateTemplate(std::string inName);
	/// For loaders that build a tree piece by piece: a fresh object that gets its hooks with `Awaken` of its root.
	static SceneObject& CreateAsleep(std::string inName, SceneObject* inParent, bool inTemplate = false);
	static SceneObject& CopyAsleep(SceneObject& inSource, SceneObject* inParent, bool inTemplate = false);
	void				Awaken();

	static const ClassInfo& StaticClass();
	~SceneObject() override;

private:
	friend class Transform;
	friend class Component;
	friend class World;

	explicit SceneObject(std::string inName) : mName(std::move(inName)), mTransform(*this) { }

	template <class T>
	static Ref<T> Find(const SceneObject& inObject)
	{
		for (Component* component : inObject.mComponents)
			if (T* found = dynamic_cast<T*>(component))
				return found;
		return {};
	}
	template <class T>
	void CollectBelow(std::vector<Ref<T>>& outFound, bool inInactive) const
	{
		for (Component* component : mComponents)
			if (T* found = dynamic_cast<T*>(component))
				outFound.push_back(found);
		for (const SceneObject* child : mChildren)
			if (inInactive || child->mActive)
				child->CollectBelow(outFound, inInactive);
	}

	void Attach(std::unique_ptr<Component> inComponent, const ClassInfo& (*inClass)());
	void Activate(Component& inComponent);
	void UpdateActivity();											// after a change of a switch or parent
	void Link(SceneObject* inParent);
	void Unlink();

	std::string mName;
	std::string mTag;
	int mLayer = 0;
	bool mActive = true, mActiveInTree = false;
	bool mPersistent = false, mStatic = false, mTemplate = false;
	bool mIsAsleep = false;											// being built: no hooks yet
	bool mIsGone = false;
	SceneObject* mParent = nullptr;
	std::vector<SceneObject*> mChildren;							// owned
	std::vector<Component*> mComponents;							// owned
	Transform mTransform;
};

inline Transform& Component::pTransform() const						{ return mObject->pTransform(); }
template <class T> Ref<T> Component::Get() const					{ return mObject->Get<T>(); }
template <class T> T& Component::GetOrAdd() const					{ return mObject->GetOrAdd<T>(); }
template <class T> Ref<T> Component::Above() const					{ return mObject->Above<T>(); }
template <class T> Ref<T> Component::Below(bool inInactive) const	{ return mObject->Below<T>(inInactive); }
template <class T> std::vector<Ref<T>> Component::AllBelow(bool inInactive) const { return mObject->AllBelow<T>(inInactive); }
