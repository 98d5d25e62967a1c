#include "economy/bags/RewardPopupPanel.h"

#include "framework/assets/ResourceManager.h"
#include "framework/util/Utilities.h"
#include "platform/core/Service.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/UiListener.h"
#include "ui/panels/GuiManager.h"

REGISTER(RewardPopupPanel)
REGISTER(RewardManager)

bool& RewardPopupPanel::pIsPopupShown()
{
	struct Popups { bool mWasShown = false; };
	return State<Popups>().mWasShown;
}

void RewardPopupPanel::Show(RewardType inRewardType)
{
	pIsPopupShown() = true;
	const Asset panel = ResourceManager::LoadFromResources("Panel - RewardPopUp");
	if (const Ref<RewardPopupPanel> popup = Utilities::Instantiate<RewardPopupPanel>(panel, "RewardPopUp", GuiManager::Instance()._OverlayPanels))
	{
		popup->SetUp(inRewardType);
		popup->pObject().pActive(true);
		popup->GuiPanel::Show(true);
	}
}

void RewardPopupPanel::Created()
{
	GuiPanel::Created();
	OnTweenOutComplete.Add(*this, &RewardPopupPanel::HandleClosed);
}

void RewardPopupPanel::SetUp(RewardType inRewardType)
{
	if (_SuccessMessage)
		_SuccessMessage->pObject().pActive(inRewardType != RewardType::RateUsReward);
	_Message->pText(Localization::Text("tap_to_open Mobile"));
	if (_CollectButton)
		UiListener::Of(*_CollectButton).OnPress.Add(*this, [this](SceneObject&, bool inDown) { if (inDown) OnCollectPressed(); });
}

void RewardPopupPanel::HandleClosed()
{
	OnTweenOutComplete.Remove(*this, &RewardPopupPanel::HandleClosed);
	pObject().Destroy();
}

void RewardPopupPanel::HandleOnTextureLoaded(ResourceEvent inEvent, const std::string&, const Asset& inObject)
{
	if (inEvent == ResourceEvent::COMPLETE && _BagTexture)
		_BagTexture->pTexture(inObject);
}
