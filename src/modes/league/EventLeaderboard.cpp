#include "modes/league/EventLeaderboard.h"

#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "framework/util/JsonExtensions.h"
#include "match/StageManager.h"
#include "match/quests/QuestManager.h"
#include "match/versus/OtherPlayers.h"
#include "modes/league/LastWeeksWinnerPanel.h"
#include "modes/league/UiLeaderboardPlayerTemplate.h"
#include "platform/core/Service.h"
#include "platform/device/SocialNetwork.h"
#include "platform/input/Input.h"
#include "platform/ui/Button.h"
#include "platform/ui/Layout.h"
#include "platform/ui/UiListener.h"
#include "services/web/WSLeague.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(EventLeaderboard)
REGISTER(EventLeaderboardPanel)
REGISTER(EventFriendsLBPanel)

namespace
{
	constexpr int cRivals = 9;
	constexpr Color cPlayerRow = Color::FromHex(0xFFD84D);

	struct Window
	{
		Ref<EventLeaderboard> mInstance;
	};

	/// The same one each time.
	std::string NameOf(int inRival, const std::vector<std::string>& inNames)
	{
		return inNames.empty() ? "" : inNames[static_cast<size_t>(inRival + 1) * 37 % inNames.size()];
	}
}

void EventLeaderboard::ShowLeaderboards()
{
	if (!State<Window>().mInstance)
		OpenScreen<EventLeaderboard>("eventlb/Panel - EventLeaderboards", GuiManager::Instance()._StatePanels, [](EventLeaderboard& inWindow) {
			State<Window>().mInstance = inWindow;
			inWindow.Show(0);
		});
}

void EventLeaderboard::Show(int)
{
	if (!mPanel)
		mPanel = Get<EventLeaderboardPanel>();
	if (_LoadingGear)
		_LoadingGear->pActive(true);
	mPanel->Show(true);
	Populate();
}

/// The rivals stand still, a tenth of all stars apart. Whoever collects stars passes one after the other, and leads with all of them.
void EventLeaderboard::Populate()
{
	const int stars = StageManager::GetBallsEarned(), all = QuestManager::Instance() ? 3 * QuestManager::Instance()->GetTotalQuestMatches() : 0;
	int rivals = 0;													// that have their rows
	for (int rank = 1; rank <= cRivals + 1; ++rank)
	{
		const int theirs = all * (2 * (cRivals - rivals) + 1) / (2 * (cRivals + 1));
		const bool isPlayer = rank == rivals + 1 && (rivals == cRivals || stars >= theirs);
		const Ref<SceneObject> row = AddTemplateWidget();
		row->pActive(true);
		if (isPlayer)
			row->Get<UiLeaderboardPlayerTemplate>()->SetupTemplate(cPlayerRow, "", std::to_string(rank), std::to_string(stars));
		else
		{
			const std::string name = NameOf(rivals, mAvailableDummyNames->DummyNames.arrayValues);
			row->Get<UiLeaderboardPlayerTemplate>()->SetupTemplate({name, rank, theirs, OtherPlayers::CountryOf(name, mAvailableFlagsModel->flagNameCodes.arrayValues)});
		}
		rivals += !isPlayer;
	}
	_Grid->LayOutLater();
}

void EventLeaderboard::OnLoadWeeklyLB()								{ LastWeeksWinnerPanel::LoadLeaderBoardPopUp(); }

void EventLeaderboard::OnClose()
{
	ClearMenu();
	if (_PlayerTemplate)
		_PlayerTemplate->pActive(false);
	State<Window>().mInstance = nullptr;
	pObject().Destroy();
}

void EventLeaderboardPanel::Created()
{
	GuiPanel::Created();
	if (_BackButton)
		UiListener::Of(*_BackButton).OnClick.Add(*this, [this](SceneObject&) { Hide(true); });
	ShowPart(_LastWinners, SocialNetwork::Get().pAvailable());		// only there are scores sent in
	if (_LastWinners)
		UiListener::Of(*_LastWinners).OnClick.Add(*this, [this](SceneObject&) { LoadLastWeekWinners(); });
}

void EventLeaderboardPanel::Frame()
{
	GuiPanel::Frame();
	if (_LastWinners && _LastWinners->pObject().pActive() && Input::KeyDown(Key::P))
		LoadLastWeekWinners();
}

void EventLeaderboardPanel::LoadLastWeekWinners()
{
	if (const Ref<EventLeaderboard> window = Get<EventLeaderboard>())
		window->OnClose();
	LastWeeksWinnerPanel::LoadLeaderBoardPopUp(Callback<>::Free(&EventLeaderboard::ShowLeaderboards));
}

void EventFriendsLBPanel::Created()
{
	GuiPanel::Created();
	GuiPanel::Show(true);
}

void EventFriendsLBPanel::Show(Ref<SceneObject> inParent)
{
	GuiPanel::Show(true);
	pObject().SetParent(inParent, Placement::KeepLocal);
	pTransform().pLocalScale({1, 1, 1});
	pTransform().pLocalPosition({});
	_LoadingCursor->pActive(true);
	if (!std::exchange(mCreated, true))
		WSLeague::GetGlobalLeaderboardLeaders("pitchvale_special_mission_lb_" + std::to_string(StageManager::currentMatch()), 1,
			CallbackTo<&EventFriendsLBPanel::OnLeaderboardLoaded>(*this));
}

void EventFriendsLBPanel::OnLeaderboardLoaded(WebServiceEvent inEvent, const std::string& inData)
{
	if (inEvent != WebServiceEvent::ERROR && inEvent != WebServiceEvent::COMPLETE)
		return;
	_LoadingCursor->pActive(false);
	if (inEvent == WebServiceEvent::ERROR)
		return TDDebug::LogError("Error in loading Events Level LB");
	PopulateItems(FromJson<std::vector<LBEntry>>(inData).value_or(std::vector<LBEntry>()));
}

void EventFriendsLBPanel::PopulateItems(const std::vector<LBEntry>& inLeaderboard)
{
	for (int i = 0; i < std::ssize(inLeaderboard) && i < _ItemCount; ++i)
	{
		const LBEntry& entry = inLeaderboard[static_cast<size_t>(i)];
		const Ref<TDWidget> row = Utilities::Instantiate<TDWidget>(_Templete->pObject(), std::to_string(i), _Grid->pObject());
		row->pObject().pActive(true);
		row->pTransform().pLocalScale({1, 1, 1});
		row->SetText(std::to_string(entry.rank) + "  " + entry.member_data.name + "  " + std::to_string(entry.score));
	}
	_Grid->LayOutLater();
}
