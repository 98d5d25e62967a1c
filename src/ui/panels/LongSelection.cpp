#include "ui/panels/LongSelection.h"

#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/UiListener.h"

REGISTER(LongSelectionPanel)
REGISTER(LongSelectionButton)

void LongSelectionPanel::OpenPanel(const std::vector<std::string>& inStringList, Callback<const std::string&> inOnSelected)
{
	pObject().pActive(true);
	_onSelected = std::move(inOnSelected);
	for (const std::string& text : inStringList)
	{
		SceneObject& entry = SceneObject::Copy(label->pObject(), grid->pObject());
		entry.pActive(true);
		entry.pTransform().pLocalScale(label->pTransform().pLocalScale());
		entry.Get<Label>()->pText(text);
		UiListener::Of(entry).OnClick.Add(*this, &LongSelectionPanel::HandleLabelClicked);
	}
	grid->LayOutLater();
}

void LongSelectionPanel::HandleLabelClicked(SceneObject& inEntry)
{
	const Ref<Label> chosen = inEntry.Get<Label>();
	if (!chosen)
		return TDDebug::LogError("LongSelectionPanel got a click event from something that was not a label", TDDebug::Mask::None, TDDebug::Priority::High);
	const std::string text = chosen->pText();
	_onSelected(text);
	for (SceneObject* entry : std::vector(grid->pObject().pChildren()))
		entry->DestroyNow();
	pObject().pActive(false);
}

void LongSelectionButton::Started()
{
	_stringArray = Split(options, "\n");
	selection = label->pText();
}

void LongSelectionButton::OnClick()
{
	longSelectionPanel->OpenPanel(_stringArray, CallbackTo<&LongSelectionButton::HandleSelected>(*this));
}

void LongSelectionButton::HandleSelected(const std::string& inEntry)
{
	selection = inEntry;
	label->pText(inEntry);
}
