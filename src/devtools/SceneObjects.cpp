#include "devtools/SceneObjects.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "platform/core/Text.h"
#include "platform/render/Camera.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/UiPanel.h"
#include "ui/panels/GuiPanel.h"

REGISTER(SceneObjects)
REGISTER(SceneObjectRow)

void SceneObjects::Show(const std::string& inTag)
{
	const std::string tag = ToLower(inTag);
	const std::string name = std::string("PfUiSceneObjects") + (tag == "r" ? "-Renderers" : tag == "c" ? "-Cameras" : tag == "s" ? "-Scripts" : "");
	Log::Info("Showing SceneObjects : " + name);
	Utilities::Instantiate<SceneObjects>(ResourceManager::LoadFromResources(name), name);
}

void SceneObjects::Hide()
{
	Log::Info("Hiding : " + pObject().pName());
	pObject().Destroy();
}

void SceneObjects::Started()
{
	if (_Template)
		_Template->pActive(false);
	OnClickRefresh();
}

void SceneObjects::OnClickVisibility()
{
	_ScrollGroup->pActive(!_ScrollGroup->pActive());
	Tint(_VisibilityBtn, _ScrollGroup->pActive());
}

void SceneObjects::OnClickRefresh()
{
	std::vector<Ref<SceneObject>> objects;
	for (const char* path : {"Players", "PlayerWorld", "Goalie"})
		if (const Ref<SceneObject> found = FindByPath(path))
			objects.push_back(found);
	for (const Ref<Camera>& camera : Scenes::All<Camera>(true))
	{
		const std::string& name = camera->pObject().pName();
		if (name.find("Art_") == std::string::npos && name.find("UIAtlasAdditive") == std::string::npos && !camera->Get<GuiPanel>())
			objects.push_back(camera->pObject());
	}
	Fill<SceneObjectRow>(objects);
}

Ref<SceneObject> SceneObjects::FindByPath(const std::string& inName)
{
	const Ref<SceneObject> found = Scenes::Find(inName);
	if (!found)
		Log::Error("Could not find : " + inName);
	return found;
}

void SceneObjects::Tint(Ref<Widget> inButton, bool inOn)
{
	if (inButton)
		inButton->pColor(inOn ? Color() : Color{1.0f, 0.0f, 0.0f});
}

void SceneObjects::ClearRows()
{
	const std::vector<SceneObject*> rows = _Grid->pObject().pChildren();
	for (SceneObject* row : rows)
		if (row != _Template.Get())
			row->DestroyNow();
}

SceneObject& SceneObjects::MakeRow(const std::string& inName)
{
	SceneObject& row = SceneObject::Copy(_Template, _Grid->pObject());
	row.pName(inName);
	row.pActive(true);
	return row;
}

void SceneObjects::ShowRows()
{
	_Grid->LayOutNow();
	if (const Ref<ScrollView> view = _Grid->Above<ScrollView>())
		view->ResetPosition();
}

// Rows ----------------------------------------------------------------------------------------------------------------

void SceneObjectRow::Init(Ref<SceneObject> inObject)
{
	mObject = inObject;
	OnPropertyUpdated();
}

void SceneObjectRow::OnPropertyUpdated()
{
	if (!mObject)
		return;
	_Name->pText(mObject->pName() + "-" + (mObject->pActive() ? "Active" : "InActive"));
	SceneObjects::Tint(_Name, mObject->pActive());
}

void SceneObjectRow::OnChangeState()
{
	if (!mObject)
		return;
	mObject->pActive(!mObject->pActive());
	Log::Error(Format("State change : {0} -- {1}", mObject->pActive(), Utilities::GetObjectPath(mObject.Get())));
	OnPropertyUpdated();
}
