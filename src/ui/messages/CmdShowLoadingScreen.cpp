#include "ui/messages/CmdShowLoadingScreen.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "ui/panels/GuiManager.h"

void CmdShowLoadingScreen::Execute()
{
	if (mLoading)
		mLoading->pActive(mShow);
	else if (!std::exchange(mIsLoading, true))
		ResourceManager::Load("strikoraui/Panel - Loading Icon", CallbackTo<&CmdShowLoadingScreen::HandleLoaded>(*this));
	Release();
}

void CmdShowLoadingScreen::HandleLoaded(ResourceEvent inEvent, const std::string&, const Asset& inTemplate)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	mIsLoading = false;
	if (inEvent == ResourceEvent::COMPLETE && inTemplate)
		mLoading = Utilities::AddChild(GuiManager::Instance()._Root, inTemplate);
	if (mLoading)
		mLoading->pActive(mShow);
}
