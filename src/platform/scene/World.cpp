#include "platform/scene/World.h"

#include "platform/core/Engine.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/scene/SceneFile.h"

World& World::Get()
{
	return State<World>();
}

World::~World()
{
	while (!mRoots.empty())
	{
		SceneObject* root = mRoots.back();
		mRoots.pop_back();
		delete root;
	}
}

static bool Has(const Component& inComponent, Hook inHook)
{
	return Hooks::Has(inComponent, inHook);
}

void World::Join(Component& inComponent)
{
	++mTreeVersion;
	mAll.push_back(&inComponent);
	if (Has(inComponent, Hook::Step))
		mStep.push_back(&inComponent);
	if (Has(inComponent, Hook::Frame))
		mFrame.push_back(&inComponent);
	if (Has(inComponent, Hook::AfterFrame))
		mAfterFrame.push_back(&inComponent);
}

void World::Create(Component& inComponent)
{
	if (inComponent.mWasCreated || inComponent.mIsGone || !inComponent.mObject->mActiveInTree)
		return;
	inComponent.mWasCreated = true;
	if (Has(inComponent, Hook::Created))
		Guarded(inComponent.GetClass().mName, [&] { inComponent.Created(); });
	SwitchOn(inComponent);
}

static void Collect(SceneObject& inObject, std::vector<Ref<Component>>& outComponents)
{
	for (Component* component : inObject.pComponents())
		outComponents.push_back(component);
	for (SceneObject* child : inObject.pChildren())
		if (child->pActiveInTree())
			Collect(*child, outComponents);
}

void World::CreateAll(SceneObject& inRoot)
{
	std::vector<Ref<Component>> components;							// hooks may destroy any of them
	Collect(inRoot, components);
	for (const Ref<Component>& component : components)
		if (Component* found = component.Get())
		{
			if (found->mWasCreated)
				SwitchOn(*found);
			else
				Create(*found);
		}
}

void World::SwitchOn(Component& inComponent)
{
	if (inComponent.mRuns || inComponent.mIsGone || !inComponent.mWasCreated || !inComponent.mEnabled || !inComponent.mObject->mActiveInTree)
		return;
	inComponent.mRuns = true;
	++mTreeVersion;
	if (!inComponent.mWasStarted)
		AddStart(inComponent);
	if (Has(inComponent, Hook::Enabled))
		Guarded(inComponent.GetClass().mName, [&] { inComponent.Enabled(); });
}

void World::SwitchOff(Component& inComponent)
{
	if (!inComponent.mRuns)
		return;
	inComponent.mRuns = false;
	++mTreeVersion;
	if (Has(inComponent, Hook::Disabled))
		Guarded(inComponent.GetClass().mName, [&] { inComponent.Disabled(); });
}

void World::Start()
{
	for (size_t i = 0; i < mToStart.size(); ++i)					// starting one may create others
	{
		Component* component = mToStart[i].Get();
		if (!component || !component->mRuns || component->mWasStarted)
			continue;												// switched off again: it comes back when it is switched on
		component->mWasStarted = true;
		if (Has(*component, Hook::Started))
			Guarded(component->GetClass().mName, [&] { component->Started(); });
	}
	mToStart.clear();
}

template <class Call>
static void Pass(const std::vector<Component*>& inList, Call inCall)
{
	const size_t count = inList.size();								// who is created now joins the next pass
	for (size_t i = 0; i < count; ++i)
		if (Component* component = inList[i]; component->pRuns())
		{
			try
			{
				inCall(*component);
			}
			catch (...)
			{
				Log::Exception(component->GetClass().mName);
			}
		}
}

void World::Step()			{ Start(); Pass(mStep, [](Component& c) { c.Step(); }); }
void World::Frame()			{ Start(); Pass(mFrame, [](Component& c) { c.Frame(); }); }
void World::AfterFrame()	{ Start(); Pass(mAfterFrame, [](Component& c) { c.AfterFrame(); }); }

void World::Remove(Component& inComponent)
{
	if (inComponent.mIsGone)
		return;
	++mTreeVersion;
	SwitchOff(inComponent);
	inComponent.mIsGone = true;
	if (inComponent.mWasCreated && Has(inComponent, Hook::Destroyed))
		Guarded(inComponent.GetClass().mName, [&] { inComponent.Destroyed(); });
	Routines::StopRoutines(inComponent);
	inComponent.CancelCalls();
	inComponent.Expire();
	mComponentsWent = true;
}

static void ForWholeTree(SceneObject& inObject, const std::function<void(SceneObject&)>& inCall)
{
	inCall(inObject);
	const auto children = inObject.pChildren();
	for (SceneObject* child : children)
		ForWholeTree(*child, inCall);
}

void World::Remove(SceneObject& inObject)
{
	if (inObject.mIsGone)
		return;
	ForWholeTree(inObject, [](SceneObject& o) { o.mIsGone = true; });

	const auto forComponents = [&](auto inCall) {
		ForWholeTree(inObject, [&](SceneObject& o) {
			const auto components = o.mComponents;
			for (Component* component : components)
				inCall(*component);
		});
	};
	forComponents([&](Component& c) { SwitchOff(c); });
	for (size_t known = 0; std::exchange(known, mAll.size()) != mAll.size();)		// a hook may add some to what has had its turn
		forComponents([&](Component& c) { Remove(c); });
	ForWholeTree(inObject, [](SceneObject& o) { o.mActiveInTree = false; o.Expire(); });

	inObject.Unlink();
	mGoneObjects.emplace_back(&inObject);
}

void World::CleanUp()
{
	for (size_t i = 0; i < mComponentsToDestroy.size(); ++i)
		if (Component* component = mComponentsToDestroy[i].Get())
		{
			Remove(*component);
			std::erase(component->mObject->mComponents, component);
			mGoneComponents.emplace_back(component);
		}
	mComponentsToDestroy.clear();

	for (size_t i = 0; i < mToDestroy.size(); ++i)
		if (SceneObject* object = mToDestroy[i].Get())
			Remove(*object);
	mToDestroy.clear();

	ChangeScene();

	if (mComponentsWent)
	{
		mComponentsWent = false;
		for (auto* list : {&mAll, &mStep, &mFrame, &mAfterFrame})
			std::erase_if(*list, [](const Component* c) { return c->mIsGone; });
	}
	const auto objects = std::exchange(mGoneObjects, {});			// what they held may destroy others as it goes,
	const auto components = std::exchange(mGoneComponents, {});		// which the lists above still name
}

void World::ChangeScene()
{
	if (!mNext)
		return;
	const std::string name = *std::exchange(mNext, std::nullopt);
	std::vector<SceneObject*> fresh;
	if (!mSource || !mSource(name, fresh))
	{
		Log::Error("There is no scene named \"" + name + "\"");
		return;
	}

	const auto old = mRoots;
	for (SceneObject* root : old)
		if (!root->mPersistent && std::find(fresh.begin(), fresh.end(), root) == fresh.end())
			Remove(*root);
	mCurrent = name;
	Time::SceneLoaded();
	std::vector<Ref<SceneObject>> roots(fresh.begin(), fresh.end());
	for (const Ref<SceneObject>& root : roots)						// all are in place before the first hook runs
		if (root)
			root->Awaken();
	mOnLoaded(name);
}

void Scenes::Install()
{
	World& world = World::Get();
	Engine::Do(Phase::Step, [&world] { world.Step(); });
	Engine::Do(Phase::Frame, [&world] { world.Frame(); });
	Engine::Do(Phase::AfterFrame, [&world] { world.AfterFrame(); });
	Engine::Do(Phase::CleanUp, [&world] { world.CleanUp(); });
	SceneFiles::Install();
}
