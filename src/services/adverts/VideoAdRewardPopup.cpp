#include "services/adverts/VideoAdRewardPopup.h"

#include "framework/core/ObjectUtilities.h"
#include "platform/core/Text.h"
#include "platform/render/Texture.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/TextureWidget.h"
#include "player/energy/EnergyManager.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "services/adverts/TDAdManager.h"
#include "ui/messages/Notices.h"
#include "ui/panels/GuiManager.h"

#include <algorithm>

REGISTER(VideoAdRewardPopup)

static CurrencyType CurrencyOf(VideoRewardTypes inType)
{
	switch (inType)
	{
		case VideoRewardTypes::Energy:	return CurrencyType::Energy;
		case VideoRewardTypes::Cash:	return CurrencyType::HardCurrency;
		default:						return CurrencyType::SoftCurrency;
	}
}

bool VideoAdRewardPopup::Pays(VideoRewardTypes inType)
{
	return inType == VideoRewardTypes::Energy ? EnergyManager::GetInstance()->CanShowVideoAd() : AdLogic::PaysToday(inType);
}

void VideoAdRewardPopup::TellWhyNot(VideoRewardTypes inType)
{
	const EnergyManager& energy = *EnergyManager::GetInstance();
	const bool isFull = inType == VideoRewardTypes::Energy && (energy.pIsUnlimitedEnergyOn() || energy.pHasFullEnergy());
	const std::string currency = ToLower(Localization::Text(ToLower(EnumName(CurrencyOf(inType)))));
	if (const Ref<PopupPanel> popup = GuiManager::Instance().popupPanel)
		popup->ShowPanel({.title = Localization::Text("tournament_title_info"),
			.message = isFull ? Localization::Text("energy_full") : Format(Localization::Text("video_limit_reached"), currency), .showOk = true}, false);
}

bool VideoAdRewardPopup::PayForVideo(VideoRewardTypes inType, AdState inState)
{
	if (inState != AdState::AdRewardValid)
	{
		inState == AdState::ReachedMaxLimit ? TellWhyNot(inType) : ShowNotice("no_ads_available", "no_ads");
		return false;
	}
	const int amount = AdLogic::GetRewardValueForType(inType);
	if (inType == VideoRewardTypes::Energy)
		EnergyManager::GetInstance()->AddEnergyViaAd(amount);
	else
		PlayerIOManager::UserData().AddCurrency(CurrencyOf(inType), amount);
	ShowRewardPopup(inType, amount, Localization::Text(TDAdManager::pVideoRewardsText()), {});
	return true;
}

void VideoAdRewardPopup::ShowRewardPopup(VideoRewardTypes inRewardsType, int inRewardAmount, const std::string& inMessage, Callback<> inOnOkayClicked)
{
	ShowRewardPopup({{inRewardsType, inRewardAmount}}, inMessage, std::move(inOnOkayClicked));
}

void VideoAdRewardPopup::ShowRewardPopup(const std::vector<VideoAdRewards>& inRewards, const std::string& inMessage, Callback<> inOnOkayClicked)
{
	const Ref<GuiPanel> panel = GuiManager::HasInstance() ? GuiManager::Instance()._VideoRewardPopupPanel : Ref<GuiPanel>();
	if (auto* popup = dynamic_cast<VideoAdRewardPopup*>(panel.Get()))
		popup->ShowRewards(inRewards, inMessage, std::move(inOnOkayClicked));
	else
		inOnOkayClicked();
}

void VideoAdRewardPopup::ShowRewards(const std::vector<VideoAdRewards>& inRewards, const std::string& inMessage, Callback<> inOnOkayClicked)
{
	if (isShown)
		OkayPanel();												// what the last video has brought
	for (SceneObject* old : std::vector(_RewardTable->pObject().pChildren()))
		old->DestroyNow();
	for (size_t i = 0; i < inRewards.size(); ++i)
	{
		AddReward(inRewards[i]);
		if (i + 1 < inRewards.size())
			Utilities::Named(Utilities::AddChild(_RewardTable->pObject(), _PlusSign), EnumName(inRewards[i]._RewardType))->pActive(true);
	}

	PopupData data;
	data.title = Localization::Text("thank_you");
	data.message = inMessage;
	data.okayText = Localization::Text("collect");
	data.onOkayClicked = std::move(inOnOkayClicked);
	data.showOk = true;
	ShowPanel(data, false);
	_RewardTable->LayOutLater();
}

void VideoAdRewardPopup::AddReward(const VideoAdRewards& inReward)
{
	const Ref<SceneObject> widget = Utilities::Named(Utilities::AddChild(_RewardTable->pObject(), _RewardWidgetTemplate), EnumName(inReward._RewardType));
	widget->pActive(true);
	const auto icon = std::ranges::find(_RewardIcons, inReward._RewardType, &RewardIcons::_Type);
	if (icon == _RewardIcons.end())
		return;
	if (const Ref<TextureWidget> picture = widget->Below<TextureWidget>(true))
		picture->pTexture(icon->_Icon);
	if (const Ref<Label> amount = widget->Below<Label>(true))
		amount->pText(std::to_string(inReward._RewardAmout));
}
