#include "screens/menu/UISwazzleTopBar.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/util/TextExtensions.h"
#include "framework/util/TimeUtilities.h"
#include "framework/util/Utilities.h"
#include "platform/core/Service.h"
#include "platform/ui/Label.h"
#include "player/levels/SwazzleManager.h"
#include "screens/profile/UISetting.h"
#include "ui/panels/GuiManager.h"

REGISTER(UISwazzleTopBar)

namespace
{
	constexpr const char* cPath = "strikoraui/Panel - Strikora Topnavbar";

	struct TopBar
	{
		Ref<UISwazzleTopBar> topBar;
		bool mIsLoading = false, mIsWanted = false;					// to be shown as soon as it is there
	};

	/// Pause and score have the same place.
	void ShowMatchPanels(bool inShow)
	{
		if (const Ref<SceneObject> panels = GuiManager::HasInstance() ? GuiManager::Instance()._StatePanels : Ref<SceneObject>())
			panels->pActive(inShow);
	}

	void Fail(const std::string& inText)							{ TDDebug::LogError(inText, TDDebug::Mask::None, TDDebug::Priority::High); }
}

void UISwazzleTopBar::Initialize()
{
	const auto refresh = [] {
		const Ref<UISwazzleTopBar> bar = State<TopBar>().topBar;
		bar->UpdateCurrency();
		bar->UpdateLives(SwazzleManager::Instance().userData.Lives);
	};
	if (State<TopBar>().topBar)
		return refresh();
	if (std::exchange(State<TopBar>().mIsLoading, true))
		return;
	ResourceManager::Load(cPath, ResourceCallback::Free([refresh](ResourceEvent inEvent, const std::string&, const Asset& inBar) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		State<TopBar>().mIsLoading = false;
		const Ref<UISwazzleTopBar> bar = inBar ? Utilities::Instantiate<UISwazzleTopBar>(inBar, "TopBar", GuiManager::Instance()._Root) : Ref<UISwazzleTopBar>();
		if (!bar)
			return Fail(std::string("Not loaded ") + cPath);
		State<TopBar>().topBar = bar;
		SwazzleUserData& profile = SwazzleManager::Instance().userData;
		profile.OnCurrencyUpdate.Add(*bar, &UISwazzleTopBar::UpdateCurrency);
		profile.OnLivesUpdated.Add(*bar, &UISwazzleTopBar::UpdateLives);
		refresh();
		if (State<TopBar>().mIsWanted)
			Show("");
	}));
}

void UISwazzleTopBar::Show(const std::string&)
{
	ShowMatchPanels(false);
	if (const Ref<UISwazzleTopBar> bar = State<TopBar>().topBar)
		bar->GuiPanel::Show(!bar->isShown);
	else if (State<TopBar>().mIsLoading)
		State<TopBar>().mIsWanted = true;
	else
		Fail("No top bar exists");
}

void UISwazzleTopBar::Hide()
{
	ShowMatchPanels(true);
	if (const Ref<UISwazzleTopBar> bar = State<TopBar>().topBar)
		bar->GuiPanel::Hide(false);									// at once: they are where it was
	else if (State<TopBar>().mIsLoading)
		State<TopBar>().mIsWanted = false;
	else
		Fail("No top bar exists");
}

void UISwazzleTopBar::UpdateCurrency()								{ currencyLabel->pText(Korvath::ToUSNumber(SwazzleManager::Instance().userData.TotalCurrency())); }
void UISwazzleTopBar::UpdateLives(int inLives)						{ livesLabel->pText(std::to_string(inLives)); }
void UISwazzleTopBar::SettingsButttonClick()							{ UISetting::Initialize(); }
