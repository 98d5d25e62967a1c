#include "screens/arenas/UIArenas.h"

#include "framework/core/TarrowFSM.h"
#include "match/versus/ArenaStakes.h"
#include "match/versus/TurnBasedMatch.h"
#include "platform/ui/Button.h"
#include "player/configuration/records/MatchTypes.h"
#include "screens/arenas/UIArena.h"
#include "screens/menu/UiMainMenu.h"
#include "ui/messages/PopupPanel.h"
#include "ui/panels/OpenScreen.h"

REGISTER(UIArenas)

void UIArenas::Open()
{
	if (ArenaStakes::OwnArena() == 0)
		return UiMainMenu::Instance()->OnModeSelect(States::TurnBased);
	OpenScreen<UIArenas>("multiplayer/Panel - Arenas", GuiManager::Instance()._StatePanels, [](UIArenas& inScreen) { inScreen.Show(true); });
}

void UIArenas::Started()
{
	for (int i = 0; i < std::ssize(_Arenas); ++i)
		if (const Ref<SceneObject> play = _Arenas[static_cast<size_t>(i)]->pColliderPlayButton())
			play->Get<Button>()->mClicks.Add(*this, [this, i] { Choose(i); });
}

void UIArenas::OnShown()
{
	GuiPanel::OnShown();
	for (int i = 0; i < std::ssize(_Arenas); ++i)
	{
		const std::string stage = EnumName(static_cast<Stage>(i));
		_Arenas[static_cast<size_t>(i)]->UpdateUI(stage, stage, i);
	}
}

void UIArenas::Choose(int inArena)
{
	if (!ArenaStakes::CanPay(inArena))
		return GuiManager::Instance().popupPanel->ShowPanel("versus_earn_coins", false);
	Hide(true);
	Scenes::First<TurnBasedMatch>(true)->pArena(inArena);
	UiMainMenu::Instance()->OnModeSelect(States::TurnBased);
}
