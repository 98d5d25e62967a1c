#include "modes/league/LastWeeksWinnerPanel.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "framework/util/JsonExtensions.h"
#include "platform/core/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Names.h"
#include "services/web/WSLeague.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(UiLeaderboardItem)
REGISTER(UiLastWeeksWinnerMenu)
REGISTER(LastWeeksWinnerPanel)

static constexpr const char* cBoard = "pitchvale_special_mission_lb_overall";

void UiLeaderboardItem::SetUpLBItems(const std::string& inUserName, std::optional<int> inScore)
{
	WriteText(_Name, Names::AsWritten(inUserName));
	WriteText(_Score, inScore ? std::to_string(*inScore) : "");
}

void LastWeeksWinnerPanel::LoadLeaderBoardPopUp()
{
	UiLoadingCursor::Show(true);
	ResourceManager::Load("lastweekwinners/Panel - TournamentLastWinners", ResourceCallback::Free([](ResourceEvent inEvent, const std::string&, const Asset& inPanel) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		UiLoadingCursor::Show(false);
		const auto panel = inPanel ? Utilities::Instantiate<LastWeeksWinnerPanel>(inPanel, "LastWeekWinners", GuiManager::Instance()._StatePanels) : Ref<LastWeeksWinnerPanel>();
		if (!panel)
			return TDDebug::LogError("Failed to load Weekly leader board", TDDebug::Mask::None, TDDebug::Priority::High);
		panel->Show(true);
		panel->ShowLeaderboard();
	}));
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
	UiLoadingCursor::Show(true);
	WSLeague::GetLastWeekWinners(cBoard, CallbackTo<&LastWeeksWinnerPanel::HandleReply>(*this));
	UiLoadingCursor::Show(false);									// nobody answers yet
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
