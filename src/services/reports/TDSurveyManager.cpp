#include "services/reports/TDSurveyManager.h"

#include "framework/log/TDDebug.h"
#include "platform/audio/Mixer.h"
#include "platform/core/Text.h"
#include "platform/ui/Localization.h"
#include "player/configuration/CommonData.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "player/reports/TDAnalyticEventsData.h"
#include "player/reports/TDAnalyticsManager.h"
#include "ui/panels/GuiManager.h"

namespace
{
	struct Surveys
	{
		std::unique_ptr<TDSurveyManager> Instance;
		Event<> OnSurveyFailed;
	};
}

Event<>& TDSurveyManager::OnSurveyFailed()							{ return State<Surveys>().OnSurveyFailed; }
TDSurveyManager* TDSurveyManager::Instance()						{ return State<Surveys>().Instance.get(); }

void TDSurveyManager::Initialize()
{
	State<Surveys>().Instance = std::make_unique<TDSurveyManager>();
	TDDebug::Log("TDsurvey init");
}

void TDSurveyManager::AddSurveyProvider(std::shared_ptr<ITDSurvey> inProvider)
{
	const std::string key = TYPE_PREFIX + inProvider->pName();
	surveyProviders[key] = std::move(inProvider);
}

void TDSurveyManager::SubscribeEvents(ITDSurvey& inProvider)
{
	inProvider.pOnSurveyHidden.Add(*this, [] { Mixer::pMasterVolume(1.0f); });
	inProvider.pOnSurveyWallShown.Add(*this, [] { Mixer::pMasterVolume(0.0f); });
	inProvider.pOnSurveyFailed.Add(*this, [] { OnSurveyFailed()(); });
}

ITDSurvey* TDSurveyManager::Find(const std::string& inKey)
{
	if (!Instance())
		return nullptr;
	const auto found = Instance()->surveyProviders.find(inKey);
	return found == Instance()->surveyProviders.end() ? nullptr : found->second.get();
}

void TDSurveyManager::InitializePlacement(const std::string& inKey)
{
	if (ITDSurvey* provider = Find(inKey))
		provider->InitPlacement();
}

void TDSurveyManager::ShowSurveyWall(const std::string& inKey)
{
	ITDSurvey* provider = Find(inKey);
	if (!provider)
		return OnSurveyFailed()();									// or the store card would wait for ever
	if (provider->IsSurveyPlacementAvailable())
		provider->ShowSurvey();
	else
		provider->HandleSurveyState(SurveyState::SurveyFailedToLoad);
}

bool TDSurveyManager::HasReachedLimit()
{
	const std::optional<int> shown = UserData::mPlayer().surveyShownPerDay;
	return !shown || *shown >= CommonData::GetInt("max_survey_per_day");
}

void TDSurveyManager::HandleSurveyRewardReceived(const Rewards& inReward, std::optional<int> inNumberOfSurveyShown, int inScBalance, int inHcBalace)
{
	TDAnalyticsManager::SendCustomEvent(TDAnalyticEventsData::pInstance().RewardedVideoSurvey, {});
	try
	{
		PopupData data;
		data.title = Localization::Text("survey_reward_title");
		data.message = Format(Localization::Text("survey_reward_message"), inReward.currencies.value().at(Currencies::hardCurrency));
		data.okayText = Localization::Text("collect");
		data.showOk = true;
		data.onOkayClicked = CallbackTo<&TDSurveyManager::OnCollectClicked>(*this);
		GuiManager::Instance().popupPanel->ShowPanel(data, false);
	}
	catch (const std::exception& error)
	{
		TDDebug::LogError(error.what());
	}
	UserData::mPlayer().SetCurrency(inScBalance, inHcBalace);
	UserData::mPlayer().surveyShownPerDay = inNumberOfSurveyShown;
}

void TDSurveyManager::OnCollectClicked()
{
	PlayerIOManager::UserData().UpdateCurrencyWithAnimation(1.0f);
}
