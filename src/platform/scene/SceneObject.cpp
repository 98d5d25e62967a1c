#include "platform/scene/SceneObject.h"

#include "platform/scene/World.h"

const ClassInfo& SceneObject::StaticClass()
{
	static const ClassInfo info = [] {
		ClassInfo made("SceneObject", {});
		made.mInfo = &typeid(SceneObject);
		made.mAsTracked = [](void* inObject) -> Tracked* { return static_cast<SceneObject*>(inObject); };
		made.mFromTracked = [](Tracked* inObject) -> void* { return dynamic_cast<SceneObject*>(inObject); };
		return made;
	}();
	return info;
}
REGISTER(SceneObject)

SceneObject& SceneObject::CreateAsleep(std::string inName, SceneObject* inParent, bool inTemplate)
{
	auto* object = new SceneObject(std::move(inName));
	object->mTemplate = inTemplate;
	object->mIsAsleep = true;
	if (inParent || !inTemplate)
		object->Link(inParent);
	if (inParent)
		object->mLayer = inParent->mLayer;
	return *object;
}

SceneObject& SceneObject::Create(std::string inName, Ref<SceneObject> inParent)
{
	SceneObject& object = CreateAsleep(std::move(inName), inParent.Get(), inParent && inParent->mTemplate);
	object.Awaken();
	return object;
}

std::unique_ptr<SceneObject> SceneObject::CreateTemplate(std::string inName)
{
	return std::unique_ptr<SceneObject>(&CreateAsleep(std::move(inName), nullptr, true));
}

void SceneObject::Awaken()
{
	if (mTemplate)
		return;
	const std::function<void(SceneObject&)> wake = [&](SceneObject& inObject) {
		inObject.mIsAsleep = false;
		for (SceneObject* child : inObject.mChildren)
			wake(*child);
	};
	wake(*this);
	UpdateActivity();
}

SceneObject::~SceneObject()
{
	Expire();
	for (size_t i = mComponents.size(); i-- > 0;)
		delete mComponents[i];
	for (size_t i = mChildren.size(); i-- > 0;)
		delete mChildren[i];
}

void SceneObject::Link(SceneObject* inParent)
{
	mParent = inParent;
	if (inParent)
		inParent->mChildren.push_back(this);
	else if (!mTemplate)
		World::Get().mRoots.push_back(this);
	++World::Get().mTreeVersion;
	mTransform.Changed();
}

void SceneObject::Unlink()
{
	std::erase(mParent ? mParent->mChildren : World::Get().mRoots, this);
	++World::Get().mTreeVersion;
	mParent = nullptr;
	mTransform.Changed();
}

void SceneObject::SetParent(Ref<SceneObject> inParent, Placement inPlacement)
{
	for (const SceneObject* above = inParent.Get(); above; above = above->mParent)
		if (above == this)
			throw std::logic_error("\"" + mName + "\" can't be put below itself");

	const Pose pose = mTransform.pPose();
	const Vec3 scale = mTransform.pScale();
	Unlink();
	Link(inParent.Get());
	if (inPlacement == Placement::KeepWorld)
	{
		const Vec3 above = inParent ? inParent->mTransform.pScale() : Vec3::One();
		const auto divide = [](float a, float b) { return b == 0.0f ? 0.0f : a / b; };
		mTransform.pLocalScale({divide(scale.x, above.x), divide(scale.y, above.y), divide(scale.z, above.z)});
		mTransform.pPose(pose);
	}
	else if (inPlacement == Placement::Zero)
	{
		mTransform.pLocalPosition({});
		mTransform.pLocalRotation({});
		mTransform.pLocalScale(Vec3::One());
	}
	UpdateActivity();
}

int SceneObject::pSiblingIndex() const
{
	const auto& siblings = mParent ? mParent->mChildren : World::Get().mRoots;
	return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::pSiblingIndex(int inIndex)
{
	auto& siblings = mParent ? mParent->mChildren : World::Get().mRoots;
	++World::Get().mTreeVersion;
	std::erase(siblings, this);
	siblings.insert(siblings.begin() + std::clamp<int>(inIndex, 0, static_cast<int>(siblings.size())), this);
}

std::string SceneObject::pPath() const
{
	return mParent ? mParent->pPath() + "/" + mName : mName;
}

void SceneObject::pLayer(int inLayer)
{
	if (inLayer < 0 || inLayer > 31)
		throw std::out_of_range("layers are numbered 0 to 31, not " + std::to_string(inLayer));
	mLayer = inLayer;
}

void SceneObject::pActive(bool inActive)
{
	if (mActive == inActive)
		return;
	mActive = inActive;
	UpdateActivity();
}

void SceneObject::UpdateActivity()
{
	if (mTemplate || mIsAsleep || mIsGone)
		return;
	const bool active = mActive && (!mParent || mParent->mActiveInTree);
	if (active == mActiveInTree)
		return;

	std::vector<SceneObject*> changed;								// this object and all below whose activity follows
	const std::function<void(SceneObject&)> change = [&](SceneObject& inObject) {
		inObject.mActiveInTree = active;
		changed.push_back(&inObject);
		for (SceneObject* child : inObject.mChildren)
			if (child->mActive)
				change(*child);
	};
	change(*this);

	World& world = World::Get();
	++world.mTreeVersion;
	if (active)
		return world.CreateAll(*this);

	std::vector<Ref<Component>> components;
	for (SceneObject* object : changed)
		components.insert(components.end(), object->mComponents.begin(), object->mComponents.end());
	for (const Ref<Component>& component : components)
		if (component)
		{
			world.SwitchOff(*component);
			if (component && component->mHasRoutines)
				component->StopRoutines();
		}
}

void SceneObject::Attach(std::unique_ptr<Component> inComponent, const ClassInfo& (*inClass)())
{
	Component* component = inComponent.release();
	component->mObject = this;
	component->mClass = inClass;
	mComponents.push_back(component);
	if (!mTemplate)
		World::Get().Join(*component);
}

void SceneObject::Activate(Component& inComponent)
{
	if (!mTemplate && !mIsAsleep)
		World::Get().Create(inComponent);
}

Component& SceneObject::Add(const ClassInfo& inClass)
{
	void* made = inClass.mCreate && inClass.mAsTracked ? inClass.mCreate() : nullptr;
	Component* component = made ? dynamic_cast<Component*>(inClass.mAsTracked(made)) : nullptr;
	if (!component)
		throw std::invalid_argument("\"" + std::string(inClass.mName) + "\" is no component that can be added");
	Attach(std::unique_ptr<Component>(component), inClass.mGetter);
	Activate(*component);
	return *component;
}

void SceneObject::Destroy(float inDelay)
{
	if (mTemplate)
		throw std::logic_error("the template \"" + mName + "\" can't be destroyed: it is an asset");
	if (inDelay <= 0.0f)
		World::Get().DestroyLater(*this);
	else
		Routines::CallLater(*this, inDelay, Callback<>(*this, [this] { Destroy(); }));
}

void SceneObject::DestroyNow()
{
	World::Get().Remove(*this);
}

static void CallOn(SceneObject& inObject, std::string_view inMethod, const Argument& inArgument)
{
	std::vector<Ref<Component>> components(inObject.pComponents().begin(), inObject.pComponents().end());
	for (const Ref<Component>& component : components)
		if (component)
			if (const Member* method = component->GetClass().Method(inMethod))
				Guarded(inMethod, [&] { method->mCall(dynamic_cast<void*>(component.Get()), inArgument); });
}

void SceneObject::Call(std::string_view inMethod, const Argument& inArgument)
{
	CallOn(*this, inMethod, inArgument);
}

void SceneObject::CallUp(std::string_view inMethod, const Argument& inArgument)
{
	std::vector<Ref<SceneObject>> objects;
	for (SceneObject* object = this; object; object = object->mParent)
		objects.push_back(object);
	for (const Ref<SceneObject>& object : objects)
		if (object)
			CallOn(*object, inMethod, inArgument);
}

void SceneObject::CallDown(std::string_view inMethod, const Argument& inArgument)
{
	std::vector<Ref<SceneObject>> objects;
	const std::function<void(SceneObject&)> collect = [&](SceneObject& inObject) {
		objects.push_back(inObject);
		for (SceneObject* child : inObject.mChildren)
			collect(*child);
	};
	collect(*this);
	for (const Ref<SceneObject>& object : objects)
		if (object)
			CallOn(*object, inMethod, inArgument);
}

Ref<SceneObject> SceneObject::Child(std::string_view inPath) const
{
	const size_t slash = inPath.find('/');
	for (SceneObject* child : mChildren)
		if (child->mName == inPath.substr(0, slash))
		{
			if (slash == std::string_view::npos)
				return child;
			if (const Ref<SceneObject> found = child->Child(inPath.substr(slash + 1)))
				return found;
		}
	return {};
}

Ref<SceneObject> SceneObject::Descendant(std::string_view inName) const
{
	for (SceneObject* child : mChildren)
	{
		if (child->mName == inName)
			return child;
		if (const Ref<SceneObject> found = child->Descendant(inName))
			return found;
	}
	return {};
}
