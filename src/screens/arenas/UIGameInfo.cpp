#include "screens/arenas/UIGameInfo.h"

#include "framework/log/TDDebug.h"
#include "platform/core/EnumNames.h"
#include "platform/core/Service.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/TextureWidget.h"
#include "player/backend/GSUserData.h"
#include "player/configuration/CommonData.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerCard.h"
#include "player/profile/UserData.h"
#include "screens/menu/UiMainMenu.h"
#include "ui/messages/UserNotifyManager.h"
#include "ui/panels/OpenScreen.h"

REGISTER(UIGameInfo)
REGISTER(UIGameAbility)
REGISTER(DefenceAbilityTemplate)
REGISTER(UIGameInfoNotification)

namespace
{
	struct Closed { Event<> mOnCloseGameInfo, mOnCloseClicked; };

	constexpr std::array<std::pair<AudibleType, const char*>, 9> cDefenceCards{{
		{AudibleType::Approach, "Approach_info"}, {AudibleType::Guard, "Guard_info"}, {AudibleType::Goalie, "Goalie_info"},
		{AudibleType::StrongerWind, "Increase_Wind_info"}, {AudibleType::ReverseWind, "Reverse_Wind_info"}, {AudibleType::Rain, "Rain_info"},
		{AudibleType::DeflateBall, "Deflate_Ball_info"}, {AudibleType::Wall, "Wall_info"}, {AudibleType::Runner, "Runner_info"}}};

	void Write(const Ref<Label>& ioLabel, const std::string& inKey)
	{
		if (ioLabel)
			ioLabel->pText(Localization::Text(inKey));
	}
}

Event<>& UIGameInfo::OnCloseGameInfo()								{ return State<Closed>().mOnCloseGameInfo; }
Event<>& UIGameAbility::OnCloseClicked()							{ return State<Closed>().mOnCloseClicked; }

void UIGameInfo::ShowUi()
{
	OpenScreen<UIGameInfo>("mainmenu/Panel- GameInfoPopup", GuiManager::Instance()._StatePanels, [](UIGameInfo& inScreen) { inScreen.Show(true); });
}

void UIGameInfo::OnClose()
{
	OnCloseGameInfo()();
	Hide(true);
}

/// This screen gives way to the other one, and comes back when that closes.
void UIGameInfo::ShowAbilities(bool inDefence)
{
	UIGameAbility::OnCloseClicked().AddOnce(*this, &UIGameInfo::OnGameAbilityScreenClosed);
	pObject().pActive(false);
	UIGameAbility::ShowUi(inDefence);
}

void UIGameInfo::OnGameAbilityScreenClosed()
{
	UIGameAbility::OnCloseClicked().Remove(*this, &UIGameInfo::OnGameAbilityScreenClosed);
	pObject().pActive(true);
}

void UIGameAbility::ShowUi(bool inDefence)
{
	OpenScreen<UIGameAbility>("mainmenu/Panel- Gameinfo", GuiManager::Instance()._Root, [inDefence](UIGameAbility& inScreen) {
		inScreen.mIsdefence = inDefence;
		inScreen.Show(true);
	}, Callback<>::Free([] { OnCloseClicked()(); }));				// whoever gave way comes back
}

void UIGameAbility::Show(bool inAnimate)
{
	GuiPanel::Show(inAnimate);
	if (const Ref<SceneObject> page = mIsdefence ? mDefenceObject : mAttackObject)
		page->pActive(true);
	if (mIsdefence)
		PopulateDefenceCards();
}

void UIGameAbility::PopulateDefenceCards()
{
	if (!mTemplate || !mTable)
		return;
	for (const auto& [type, description] : cDefenceCards)
	{
		SceneObject& card = SceneObject::Copy(mTemplate->pObject(), mTable->pObject());
		card.Get<DefenceAbilityTemplate>()->Init(type, description);
		card.pActive(true);
	}
	mTable->LayOutLater();
}

void UIGameAbility::OnClose()
{
	Hide(true);
	OnCloseClicked()();
}

void DefenceAbilityTemplate::Init(AudibleType inType, const std::string& inDescription)
{
	const std::string name = EnumName(inType);
	Write(mAbilityName, name);
	Write(mAbilityType, name + "_Title");
	Write(mAbilityDescription, inDescription);
	Write(mAbilityTip, name + "_Tip");
	LoadTexture(name);
}

void DefenceAbilityTemplate::LoadTexture(const std::string& inId)
{
	const auto& items = GSConfiguration::mCatalog().gameItems;
	if (const auto item = items.find(inId); item != items.end())
		ResourceManager::Load(item->second.previewImgId, CallbackTo<&DefenceAbilityTemplate::OnTextureLoaded>(*this));
}

void DefenceAbilityTemplate::OnTextureLoaded(ResourceEvent inEvent, const std::string&, const Asset& inPicture)
{
	if (inEvent == ResourceEvent::ERROR)
		TDDebug::LogError("Failed to load texture for audile ", TDDebug::Mask::None, TDDebug::Priority::High);
	else if (inEvent == ResourceEvent::COMPLETE && mTexture)
		mTexture->pTexture(inPicture);
}

// The invitation to read it ------------------------------------------------------------------------------------------

static constexpr const char* cSeen = "GameInfoNotification";

void UIGameInfoNotification::Initialize()							{ UiMainMenu::AddListener(CallbackTo<&UIGameInfoNotification::OnMainMenuShown>(*this)); }

void UIGameInfoNotification::OnMainMenuShown()
{
	const Ref<UiMainMenu> menu = UiMainMenu::Instance();
	if (!menu)
		return;
	menu->OnScreenLoaded.AddOnce(*this, &UIGameInfoNotification::OnMainMenuLoaded);
	OnMainMenuLoaded(menu->pEndScreenType());						// it is there already
}

void UIGameInfoNotification::OnMainMenuLoaded(MainScreenType inScreenType)
{
	PlayerCard::FillRecord();										// the menu does so later
	const LocalPlayerData& player = UserData::mPlayer();
	if (inScreenType == MainScreenType::MAINMENU && player.totalMatches >= CommonData::GetInt("total_matches_to_show_game_info", 5) && !player.publicData.contains(cSeen))
		UserNotifyManager::AddUserNotifyActionList(CallbackTo<&UIGameInfoNotification::ShowGameInfoNotification>(*this), 0);
}

void UIGameInfoNotification::ShowGameInfoNotification()
{
	Show(true);
	mIsGameInfoNotificationShown = true;
}

void UIGameInfoNotification::OnLearnMoreClicked()
{
	Hide(true);
	UIGameInfo::ShowUi();
}

void UIGameInfoNotification::OnHidden()
{
	if (std::exchange(mIsGameInfoNotificationShown, false))
	{
		UserData::mPlayer().publicData[cSeen] = true;				// for this run, whoever keeps it
		GSUserData::SavePlayerData({{cSeen, true}}, {}, true);
		UserNotifyManager::DisableShowiningPopup();
	}
	GuiPanel::OnHidden();
}
