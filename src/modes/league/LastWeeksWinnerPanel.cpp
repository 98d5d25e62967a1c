#include "modes/league/LastWeeksWinnerPanel.h"

#include "framework/util/JsonExtensions.h"
#include "platform/core/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Names.h"
#include "services/web/WSLeague.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UiLeaderboardItem)
REGISTER(UiLastWeeksWinnerMenu)
REGISTER(LastWeeksWinnerPanel)

static constexpr const char* cBoard = "pitchvale_special_mission_lb_overall";

void UiLeaderboardItem::SetUpLBItems(const std::string& inUserName, std::optional<int> inScore)
{
	WriteText(_Name, Names::AsWritten(inUserName));
	WriteText(_Score, inScore ? std::to_string(*inScore) : "");
}

void LastWeeksWinnerPanel::LoadLeaderBoardPopUp(Callback<> inThen)
{
	OpenScreen<LastWeeksWinnerPanel>("lastweekwinners/Panel - TournamentLastWinners", GuiManager::Instance()._OverlayPanels, [=](LastWeeksWinnerPanel& inPanel) {
		inPanel.OnTweenOutComplete.Add(inThen);
		inPanel.Show(true);
		inPanel.ShowLeaderboard();
	});
}

void LastWeeksWinnerPanel::Created()
{
	GuiPanel::Created();
	if (_OkButton)
		_OkButton->mClicks.Add(*this, [this] {
			OnTweenOutComplete.AddOnce(*this, &LastWeeksWinnerPanel::OnHideTweenDone);
			Hide(true);
		});
}

void LastWeeksWinnerPanel::OnHideTweenDone()
{
	OnTweenOutComplete.Remove(*this, &LastWeeksWinnerPanel::OnHideTweenDone);
	pObject().Destroy();
}

void LastWeeksWinnerPanel::ShowLeaderboard()
{
	WSLeague::GetLastWeekWinners(cBoard, CallbackTo<&LastWeeksWinnerPanel::HandleReply>(*this));
}

std::string LastWeeksWinnerPanel::Cleaned(std::string inReply)
{
	return Replace(Replace(inReply, "\"{", "{"), "}\"", "}");
}

void LastWeeksWinnerPanel::HandleReply(WebServiceEvent inEvent, const std::string& inReply)
{
	if (inEvent != WebServiceEvent::COMPLETE || !_WinnersMenu)
		return;
	for (const Winner& winner : FromJson<std::vector<Winner>>(Cleaned(inReply)).value_or(std::vector<Winner>()))
		if (const Ref<SceneObject> item = _WinnersMenu->AddTemplateWidget())
			if (const Ref<UiLeaderboardItem> entry = item->Get<UiLeaderboardItem>())
				entry->SetUpLBItems(winner.name, winner.score);
	if (_Grid)
		_Grid->LayOutLater();
}
