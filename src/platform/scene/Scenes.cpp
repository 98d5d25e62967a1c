#include "platform/scene/Scenes.h"

#include "platform/core/Service.h"
#include "platform/scene/World.h"

#include <array>

void				Scenes::Load(const std::string& inName)		{ World::Get().mNext = inName; }
void				Scenes::Reload()							{ Load(pCurrent()); }
const std::string&	Scenes::pCurrent()							{ return World::Get().mCurrent; }
Event<const std::string&>& Scenes::OnLoaded()					{ return World::Get().mOnLoaded; }
Event<bool>&		Scenes::OnPaused()							{ return World::Get().mOnPaused; }
Event<bool>&		Scenes::OnFocused()							{ return World::Get().mOnFocused; }
Event<>&			Scenes::OnQuit()							{ return World::Get().mOnQuit; }
void				Scenes::SetSource(Source inSource)			{ World::Get().mSource = std::move(inSource); }
std::vector<SceneObject*> Scenes::Roots()						{ return World::Get().mRoots; }
uint32_t			Scenes::pTreeVersion()							{ return World::Get().mTreeVersion; }

namespace
{
	class Runner : public Component
	{
		DESCRIBE(Runner)
	};

	struct LayerNames
	{
		std::array<std::string, 32> mNames{"Default"};
	};
}

Component& Scenes::pRunner()
{
	World& world = World::Get();
	if (!world.mRunner)
	{
		SceneObject& object = SceneObject::Create("Runner");
		object.pPersistent(true);
		world.mRunner = object.Add<Runner>();
	}
	return *world.mRunner;
}

std::vector<Component*> Scenes::Components()
{
	std::vector<Component*> living;
	for (Component* component : World::Get().mAll)
		if (ObjectTable::Find(component->pTrackId()))
			living.push_back(component);
	return living;
}

static void ToAllRunning(Hook inHook, void (*inCall)(Component&, bool), bool inValue)
{
	std::vector<Ref<Component>> components;
	for (Component* component : Scenes::Components())
		if (component->pRuns() && Hooks::Has(*component, inHook))
			components.push_back(component);
	for (const Ref<Component>& component : components)
		if (component)
			Guarded(component->GetClass().mName, [&] { inCall(*component, inValue); });
}

void Scenes::TellPaused(bool inPaused)
{
	ToAllRunning(Hook::AppPaused, &Hooks::AppPaused, inPaused);
	OnPaused()(inPaused);
}

void Scenes::TellFocused(bool inFocused)
{
	ToAllRunning(Hook::AppFocused, &Hooks::AppFocused, inFocused);
	OnFocused()(inFocused);
}

void Scenes::TellQuit()
{
	TellPaused(true);
	ToAllRunning(Hook::AppQuit, [](Component& c, bool) { Hooks::AppQuit(c); }, true);
	OnQuit().RaiseAndClear();
}

Ref<SceneObject> Scenes::Find(std::string_view inPath)
{
	const size_t slash = inPath.find('/');
	const std::string_view first = inPath.substr(0, slash);

	const std::function<Ref<SceneObject>(SceneObject&)> search = [&](SceneObject& inObject) -> Ref<SceneObject> {
		if (!inObject.pActiveInTree())
			return {};
		if (inObject.pName() == first)
		{
			const Ref<SceneObject> found = slash == std::string_view::npos ? Ref<SceneObject>(inObject) : inObject.Child(inPath.substr(slash + 1));
			if (found && found->pActiveInTree())
				return found;
		}
		for (SceneObject* child : inObject.pChildren())
			if (const Ref<SceneObject> found = search(*child))
				return found;
		return {};
	};
	for (SceneObject* root : Roots())
		if (const Ref<SceneObject> found = search(*root))
			return found;
	return {};
}

void Layers::Define(int inNumber, std::string inName)
{
	State<LayerNames>().mNames.at(static_cast<size_t>(inNumber)) = std::move(inName);
}

static int FindLayer(std::string_view inName)
{
	const auto& names = State<LayerNames>().mNames;
	const auto found = std::find(names.begin(), names.end(), inName);
	return found == names.end() || inName.empty() ? -1 : static_cast<int>(found - names.begin());
}

int			Layers::Number(std::string_view inName)			{ return std::max(FindLayer(inName), 0); }
bool		Layers::Exists(std::string_view inName)			{ return FindLayer(inName) >= 0; }
uint32_t	Layers::Bit(std::string_view inName)			{ return Exists(inName) ? 1u << FindLayer(inName) : 0u; }
std::string	Layers::Name(int inNumber)						{ return State<LayerNames>().mNames.at(static_cast<size_t>(inNumber)); }
