#include "ui/messages/UiLoadingCursor.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "platform/core/Service.h"
#include "ui/panels/GuiManager.h"

REGISTER(UiLoadingCursor)

namespace
{
	struct Cursor
	{
		Ref<UiLoadingCursor> mInstance;
	};
}

void UiLoadingCursor::Show(bool inShow)
{
	if (inShow)
		GuiManager::ShowTransitionPanel("loading", GuiManager::TextPriority::Overridable);
	else
		GuiManager::HideTransitionPanel();
}

bool UiLoadingCursor::IsActive()
{
	return GuiManager::IsTransitionPanelActive();
}

void UiLoadingCursor::CreateInstance()
{
	Utilities::Instantiate<UiLoadingCursor>(ResourceManager::LoadFromResources("PfUiLoadingCursor"), "PfUiLoadingCursor");
}

void UiLoadingCursor::Created()
{
	BaseBehaviour::Created();
	auto& instance = State<Cursor>().mInstance;
	if (instance)
		pObject().Destroy();
	else
		instance = *this;
}
