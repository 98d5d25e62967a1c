#include "devtools/SceneScripts.h"

#include "platform/ui/Label.h"

REGISTER(SceneScript)
REGISTER(SceneScripts)

namespace
{
	/// Parts of the engine: no scripts. Those that derive from them are none either.
	constexpr std::string_view cEngine[] = {
		"Widget", "UiPanel", "HitBox", "Button", "Toggle", "TextInput", "ScrollView", "DragToScroll", "Layout", "LocalizedLabel", "ProgressBar", "Spring",
		"TouchCamera", "UiListenerRelay", "Renderer", "Camera", "Light", "Text3D", "Collider", "Body", "SoundSource", "AnimationController", "ClipPlayer", "Tween"};

	/// Without them nothing could be switched on again, or the game would lose its memory.
	constexpr std::string_view cNeeded[] = {"MemoryManager", "Console", "Anim3D", "TDButtonSound", "SceneObjects", "SceneObjectRow", "SceneCamera", "SceneRenderer", "SceneScript"};

	bool IsListed(const Component& inComponent)
	{
		for (const ClassInfo* info = &inComponent.GetClass(); info; info = info->mBase)
			if (std::ranges::find(cEngine, info->mName) != std::end(cEngine))
				return false;
		const std::string_view name = inComponent.GetClass().mName;
		return !name.starts_with("UI") && std::ranges::none_of(cNeeded, [&](std::string_view n) { return name.find(n) != std::string_view::npos; });
	}
}

void SceneScripts::OnClickRefresh()
{
	mAllScripts = AllByName<Component>();
	std::erase_if(mAllScripts, [](const Ref<Component>& c) { return !IsListed(*c); });
	for (const Ref<Component>& script : mAllScripts)
		Log::Info(script->pObject().pName() + " ==> " + std::string(script->GetClass().mName));
	mScripts = Fill<SceneScript>(mAllScripts);
}

void SceneScripts::OnClickDesableAll()
{
	_Active = !_Active;
	Tint(_EnableAllBtn, _Active);
	for (const Ref<SceneScript>& row : mScripts)
		row->SetEnabled(_Active);
}

void SceneScripts::OnClickStopAllRoutines()
{
	for (const Ref<Component>& script : mAllScripts)
		if (script)
			script->StopRoutines();
}

void SceneScript::Init(Ref<Component> inScript)
{
	_Script = inScript;
	_Name->pText(inScript->pObject().pName() + "-" + std::string(inScript->GetClass().mName));
	OnPropertyUpdated();
}

void SceneScript::OnPropertyUpdated()
{
	SceneObjects::Tint(_ObjectBtn, _Script && _Script->pEnabled());
}

void SceneScript::OnChangeEnableState()
{
	SetEnabled(_Script && !_Script->pEnabled());
}

void SceneScript::SetEnabled(bool inEnabled)
{
	if (_Script)
		_Script->pEnabled(inEnabled);
	OnPropertyUpdated();
}

void SceneScript::OnClickStopAllRoutines()
{
	if (_Script)
		_Script->StopRoutines();
}
