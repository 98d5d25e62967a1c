#include "app/flow/HomeLogic.h"

#include "app/start/LevelInit.h"
#include "avatar/articles/CatalogueManager.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/Mannequin.h"
#include "framework/assets/ProductSettings.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/WaitList.h"
#include "framework/log/TDDebug.h"
#include "match/NextLevel.h"
#include "platform/core/Dates.h"
#include "platform/core/Engine.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/data/Preferences.h"
#include "platform/device/Adverts.h"
#include "platform/scene/Scenes.h"
#include "player/configuration/ServerTime.h"
#include "player/levels/SwazzleData.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "screens/menu/UiMainMenu.h"
#include "services/adverts/AdLogic.h"
#include "services/friends/FacebookManager.h"
#include "ui/messages/Notices.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/GuiManager.h"

REGISTER(HomeLogic)

static constexpr const char* mFirstLaunch = "FirstLaunch";
static constexpr const char* cConnectTime = "FBConnectTimeStamp";		// when the player was last asked to connect

Event<>& HomeLogic::OnUserLoggedOn()
{
	struct LogIns { Event<> mEvent; };
	return State<LogIns>().mEvent;
}

void HomeLogic::OnAwake()
{
	Preferences::SetWhole("UserCreated", 1);
	UiMainMenu::AddListener(CallbackTo<&HomeLogic::OnMainMenuShown>(*this));
	LevelInit::OnLevelReady().Add(*this, &HomeLogic::HandleOnLevelReady);
}

void HomeLogic::Init()
{
	StateBase::Init();
	PlayerIOManager::SetDatabase();
	GuiManager::HideTransitionPanel();
	UiLoadingCursor::Show(false);
}

// Signing in ---------------------------------------------------------------------------------------------------------

/// The player hasn't been here before, or the profile doesn't know yet when he was last asked to connect.
static void MarkFirstLaunch()
{
	constexpr int cMark = 133;
	if (!UserData::HasKey(mFirstLaunch))
		UserData::AddData(mFirstLaunch, cMark);
	if (!UserData::HasKey(cConnectTime))
		UserData::AddData(cConnectTime, ServerTime::pCurrentTimeString());
}

void HomeLogic::LogIn()
{
	PlayerIOManager::UserData().RefreshData();
	OnLoginComplete(true);
}

void HomeLogic::OnLoginComplete(bool inResult)
{
	Guarded("HomeLogic::OnLoginComplete", [&] {
		UserData& profile = PlayerIOManager::UserData();
		const Date asked = UserData::GetData(cConnectTime, {}).AsDate();
		if (TimeSpan::Between(asked, ServerTime::pCurrentTime()).TotalHours() >= 24.0)
			profile.FBConnectShown = 0;
		if (const auto settings = ProductSettings::pInstance())
			UserData::AddData("BuildInfo", ProductSettings::GetProductVersion() + "(" + settings->_BuildNumber + ")");

		UiLoadingCursor::Show(false);
		if (!inResult && FacebookManager::HasInstance() && FacebookManager::Instance().pLoginCancelled())
			return;
		PlayerIOManager::SetDatabase();
		if (!AvatarManager::pCurrentPlayer())						// else the game is on already
		{
			UiLoadingCursor::Show(true);
			AvatarManager::OnPlayerInitialized().AddOnce(*this, &HomeLogic::OnPlayerInitialized);
			AvatarManager::Instance().Init();
		}

		MarkFirstLaunch();
		UserData::pLoggedIn() = true;
		OnUserLoggedOn()();
		Log::Info("Guest login complete : " + ToText(static_cast<float>(Time::pReal())));
	});
}

void HomeLogic::CheckForFirstLaunch()
{
	MarkFirstLaunch();
	StartRoutine(HandleOnLoadMap(0.0f));
	MarkReady(true);
}

Routine HomeLogic::ChangeState(std::string inState, float inDelay)
{
	co_await Seconds{inDelay};
	if (fsm)
		fsm->ChangeState(inState);
}

// The figure ---------------------------------------------------------------------------------------------------------

void HomeLogic::OnPlayerInitialized()
{
	AvatarManager::OnPlayerInitialized().Remove(*this, &HomeLogic::OnPlayerInitialized);
	Mannequin::Instance().LoadOutfitDataFromDatabase();
	ResourceManager::Load("strikoradata/LevelData", CallbackTo<&HomeLogic::OnLevelDataLoaded>(*this));
}

void HomeLogic::OnLevelDataLoaded(ResourceEvent inEvent, const std::string&, const Asset& inData)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	SwazzleManager::SetLevelData(inData);
	OnMannequinOutfitLoaded();
}

void HomeLogic::OnMannequinOutfitLoaded()
{
	NextLevel::Get().mReturn();
}

void HomeLogic::OnCostumeDataLoaded(ResourceEvent inEvent, const std::string&, const Asset& inCostumes)
{
	const auto* costumes = inEvent == ResourceEvent::COMPLETE ? AssetOf<SwazzleCostumeData>(inCostumes).Get() : nullptr;
	const StrikoraCostumeData* costume = costumes ? costumes->Find(SwazzleManager::Instance().userData.EquippedCostume) : nullptr;
	if (!costume)
		return;
	for (const std::string& id : {costume->_ShoesGameItemId, costume->_TopGameItemId, costume->_SocksGameItemId, costume->_HeadGearGameItemId, costume->_BottomGameItemId})
		if (const auto article = id.empty() ? Ref<AbstractArticle>() : CatalogueManager::GetArticleByID(id))
			Mannequin::Instance().ApplyCategory(article->slot(), article);
}

// The scene ----------------------------------------------------------------------------------------------------------

void HomeLogic::MarkReady(bool inStatus)
{
	if (const auto entry = pObject().Get<WaitList>())
		entry->_IsReady = inStatus;
}

void HomeLogic::OnMainMenuShown()									{ MarkReady(true); }

void HomeLogic::HandleOnLevelReady(const std::string& inScene)
{
	if (inScene == "mainscene")
		mLevelReady = true;
}

void HomeLogic::Frame()
{
	if (mLevelReady && UserData::pLoggedIn())
		OnReady();
}

/// A new session of adverts, and on a new day a new day of them.
void HomeLogic::OnReady()
{
	mLevelReady = false;
	AdLogic::pAdsWatchedInSession() = 0;
	Preferences::SetWhole("AdsCountInSession", 0);
	const bool isToday = ServerTime::IsToday(Dates::Parse(Preferences::Text("LastInterstialsTime")));
	AdLogic::pAdsWatchedInDay() = isToday ? static_cast<int>(Preferences::Whole("AdsCountInDay")) : 0;
	if (auto* adverts = dynamic_cast<PlaceholderAdverts*>(&Adverts::Get()))
		adverts->mMayInterrupt = &AdLogic::TakeInterstitial;		// a real service knows by itself
}

void HomeLogic::HandleOnFacebookPressed()
{
	if (!CheckNetwork())
		return;
	UiLoadingCursor::Show(true);
	TDDebug::Log("Already connected to FB, Do a sync", TDDebug::Mask::Facebook);
	FacebookManager::Instance().GetUserData({*this, [this](const auto&) { OnGettingFBUserData(); }});
}

void HomeLogic::HandleBackQuitConfirm()
{
	Engine::Quit();
}
