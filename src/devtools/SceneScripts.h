#pragma once

#include "devtools/SceneObjects.h"

/// A line about a component.
class SceneScript : public Component
{
public:
	void	Init(Ref<Component> inScript);
	void	OnPropertyUpdated();									// shows it as it is now
	void	OnChangeEnableState();									// on or off
	void	SetEnabled(bool inEnabled);
	void	OnClickStopAllRoutines();

	Ref<Label> _Name;
	Ref<Widget> _ObjectBtn;
	Ref<Component> _Script;

	DESCRIBE(SceneScript, _Name, _ObjectBtn, METHOD(OnChangeEnableState), METHOD(OnClickStopAllRoutines))
};

/// Lists the game's own components.
class SceneScripts : public SceneObjects
{
public:
	void	OnClickRefresh() override;
	void	OnClickDesableAll();									// or enables all
	void	OnClickStopAllRoutines();

	DESCRIBE(SceneScripts, BASE(SceneObjects), _Active, _EnableAllBtn, METHOD(OnClickDesableAll), METHOD(OnClickStopAllRoutines))

private:
	bool _Active = true;											// what was last set for all
	Ref<Widget> _EnableAllBtn;
	std::vector<Ref<Component>> mAllScripts;
	std::vector<Ref<SceneScript>> mScripts;
};
