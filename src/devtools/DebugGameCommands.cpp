#include "avatar/figure/Mannequin.h"
#include "devtools/DebugConsole.h"
#include "devtools/MannequinUI.h"
#include "devtools/UiConsole.h"
#include "gameplay/kick/KickHandler.h"
#include "platform/core/Text.h"
#include "platform/render/Light.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/UiPanel.h"
#include "player/backend/GSPVPResults.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "services/adverts/AdLogic.h"
#include "ui/messages/UserNotifyManager.h"
#include "ui/panels/GuiPanel.h"

namespace
{
	using Words = IConsole::Words;

	void SlowBall(DebugConsole&, const Words& inWords)
	{
		if (const Ref<KickHandler> kick = Scenes::First<KickHandler>())
			kick->slowBallTime = static_cast<float>(ParseNumber(inWords[1]).value_or(0.0));
	}

	void TellScreens(DebugConsole&, const Words&)
	{
		const Ref<TDUI> screen = TDUI::pCurrentExclusiveUI();
		DebugConsole::Tell(Format("Ui State : \nExlusive UI(qorn) : {0} : COUNT :{1}", screen ? screen->pObject().pName() : "null", GuiPanel::_ExclusiveCount()));
	}

	void ChangeLanguage(DebugConsole&, const Words& inWords)
	{
		if (inWords.size() != 2)
			return UiConsole::WriteLine("Error!! Invalid number of args. Enter language you want to set.");
		const auto& languages = GSConfiguration::mCatalog().supportedLanguages;
		const auto chosen = std::ranges::find_if(languages, [&](const auto& l) { return l.first == inWords[1] || EqualsIgnoringCase(l.second.language, inWords[1]); });
		if (chosen == languages.end())
			return IConsole::Refuse(inWords);
		SwazzleManager::Instance().userData.SelectedLanguage = chosen->first;		// texts go by it
		Localization::pLanguage(ToUpper(chosen->second.language));
		Localization::Refresh();
	}

	void TellNotificationId(DebugConsole&, const Words&)
	{
		constexpr const char* cKey = "OneSignalID";
		DebugConsole::Tell("OpenSignal UserID : " + (UserData::HasKey(cKey) ? UserData::GetString(cKey) : "Not Available"));
	}

	void ShowAdvert(DebugConsole&, const Words& inWords)
	{
		if (inWords.size() != 2)
			return UiConsole::WriteLine("Invalid arguments, try \"dbg ad int/vid\" to show an ad.");
		if (EqualsIgnoringCase(inWords[1], "int"))
			AdLogic::ShowInterstitials(AdsPlacementType::LevelCompleted);
		else if (EqualsIgnoringCase(inWords[1], "vid"))
			AdLogic::ShowRewardAds(VideoRewardTypes::Coins, Callback<AdState>::Free([](AdState inState) {
				UiConsole::WriteLine("Tried to show a reward video with status -> " + EnumName(inState));
			}), "from_dbg");
		else
			UiConsole::WriteLine("Invalid command!, try \"dbg ad int/vid\" to show an ad.");
	}

	void SwitchLights(DebugConsole&, const Words&)
	{
		for (const Ref<Light>& light : Scenes::All<Light>())
			if (light->pKind() == LightKind::Point)
				light->pEnabled(!light->pEnabled());
	}

	/// Opens the buttons that dress the player's figure, or the list of all clothes. The same again closes them.
	void ShowOutfits(DebugConsole&, const Words& inWords)
	{
		const bool list = inWords.size() == 2 && inWords[1] == "list";
		if (inWords.size() != 1 && !list)
			return IConsole::Refuse(inWords);
		const char* name = list ? "OutfitList" : "OutfitChooser";
		const Ref<SceneObject> open = Scenes::Find(name);
		UiConsole::WriteLine(Format("{0} : {1}", name, !open));
		if (open)
			return open->Destroy();
		SceneObject& chooser = SceneObject::Create(name);
		if (list)
			chooser.Add<SerObjGUI>();
		else
			chooser.Add<MannequinUI>([](MannequinUI& outChooser) { outChooser.mann = Mannequin::Instance(); });
	}

	template <class T>
	void ListWidgets(DebugConsole&, const Words&)
	{
		const std::vector<Ref<T>> widgets = Scenes::All<T>();
		for (size_t i = 0; i < widgets.size(); ++i)
			Log::Error(Format("{0}  {1}", i, widgets[i]->pObject().pName()));
	}

	void ListPanels(DebugConsole&, const Words&)
	{
		std::vector<Ref<UiPanel>> panels = Scenes::All<UiPanel>();
		std::ranges::stable_sort(panels, [](const Ref<UiPanel>& a, const Ref<UiPanel>& b) { return a->pDepth() > b->pDepth(); });
		for (const Ref<UiPanel>& panel : panels)
			if (panel->pEnabled())
				UiConsole::WriteLine(Format("{0} : {1}", panel->pObject().pName(), panel->pDepth()));
	}

	/// Reports so many won matches, or lost ones for a number below 0.
	void ReportMatches(DebugConsole& ioConsole, const Words& inWords)
	{
		const int count = inWords.size() < 2 ? 0 : static_cast<int>(ParseWhole(inWords[1]).value_or(0));
		if (count == 0)
			return IConsole::Refuse(inWords);
		const bool won = count > 0;
		for (int i = 0; i < std::abs(count); ++i)
			GSPVPResults::PostResult(5, won ? 3 : 1, won ? 1 : 3, won, won ? 4 : 1, false, UserData::mPlayer().arenaTier - 1, false, {},
				CallbackTo<&DebugConsole::OnResultRecieved>(ioConsole));
	}
}

const std::vector<DebugCommand> cGameCommands{
	{"kbts", &SlowBall, false, 2},
	{"ui", &TellScreens},
	{"lang", &ChangeLanguage},
	{"onesignal", &TellNotificationId},
	{"showad", &ShowAdvert},
	{"lights", &SwitchLights},
	{"outfits", &ShowOutfits},
	{"toggledbgbtns", [](DebugConsole&, const Words&) { UiConsole::WriteLine("Toggled debug buttons in settings!"); }},
	{"ad", [](DebugConsole&, const Words&) { UiConsole::WriteLine("Launching Mediation debugger!"); }},
	{"autopopup", [](DebugConsole&, const Words&) {
		if (const Ref<UserNotifyManager> popups = UserNotifyManager::pInstance())
			popups->ToggleAutoPopup();
		else
			UiConsole::WriteLine("The main menu must have been open once.");
	}},
	{"getsprite", &ListWidgets<Sprite>},
	{"gettexture", &ListWidgets<TextureWidget>},
	{"medal", &ReportMatches},
	{"activepanels", &ListPanels},
	{"activetut", [](DebugConsole&, const Words&) { }},
};
