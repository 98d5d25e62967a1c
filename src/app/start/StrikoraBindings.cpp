#include "app/start/StrikoraBindings.h"

#include "app/flow/CmdAwaitKick.h"
#include "app/flow/CmdShowRateUsPopup.h"
#include "app/start/CmdNoInternetMessage.h"
#include "app/start/LoadCommands.h"
#include "avatar/articles/InventoryCommands.h"
#include "economy/purchases/CmdAddRewards.h"
#include "economy/purchases/CmdInitPurchaseManager.h"
#include "economy/purchases/CmdPurchase.h"
#include "economy/purchases/CmdShowNoAds.h"
#include "framework/ioc/Signals.h"
#include "modes/league/LeagueCommands.h"
#include "player/configuration/CatalogueCommands.h"
#include "screens/profile/CmdShowPlayerCard.h"
#include "services/accounts/AccountCommands.h"
#include "services/updates/CmdShowAppUpdate.h"
#include "services/web/MoreGames.h"
#include "ui/messages/BundleCommand.h"
#include "ui/messages/CmdShowLoadingScreen.h"
#include "ui/messages/CmdShowPopup.h"
#include "ui/messages/GameSignals.h"
#include "ui/messages/PopupPanel.h"

REGISTER(StrikoraBindings)

void StrikoraBindings::SetBindings()
{
	BindSignal<SigEngineReady>();
	BindSignal<SigLoadAssetFromBundle>();
	BindSignal<SigGameLoader>();
	BindSignal<SigAllLoadDone>();
	BindSignal<SigAddReward>();
	BindSignal<SigRemoteSetting>();
	BindSignal<SigCheckAppUpdate>();
	BindSignal<SigShowNoNetworkMessage>();
	BindSignal<SigShowNoAdsUI>();
	BindSignal<SigNoAdsPurchased>();
	BindSignal<SigShowGenericPopup>();
	BindSignal<SigShowRateUsPopup>();
	BindSignal<SigShowLoadingScreen>();
	BindSignal<SigShowPlumvaneMoreGames>();
	BindSignal<SigLanguageSelectionClosed>();
	BindSignal<SigOnFTUE>();
	BindSignal<SigOnFTUEMsg>();
	BindSignal<SigLoadStoreData>();
	BindSignal<SigPurchase>();
	BindSignal<SigInitIAPStore>();
	BindSignal<SigPurchaseItem>();
	BindSignal<SigPurchaseStarted>();
	BindSignal<SigPurchaseSuccessful>();
	BindSignal<SigPurchaseFailed>();
	BindSignal<SigPurchaseInitFailed>();
	BindSignal<SigPurchaseCancelled>();
	BindModel<IAPStoreModel>();
	BindSignal<SigPurchaseManagerReady>();
	BindSignal<SigRestorePurchases>();
	BindSignal<SigPurchaseRestored>();
	BindModel<StoreDataModel>();
	BindSignal<SigSendCustomEventPlumvane>();
	BindSignal<SigShowLeaderboard>();
	BindSignal<SigShowPlayerCard>();
	BindSignal<SigLoginWithFacebook>();
	BindSignal<SigGetPlayerFbDetails>();
	BindSignal<SigInvitePlayers>();
	BindSignal<SigShowConnectToFacebookPopup>();
	BindModel<LeaderBoardDataModel>();
	BindModel<AvailableFlagsModel>();
	BindModel<AvailableDummyNames>();
	BindSignal<SigOnLeaderboardHidden>();
	BindSignal<SigShowLoginPage>();
	BindSignal<SigShowGuestLoginPopup>();
	BindSignal<SigOnGuestLoginHidden>();
	BindSignal<SigOnLoginMerge>();
	BindModel<PVLeaderboardUserModel>();
	BindModel<PVUserDataModel>();
	BindSignal<SigMoreGamesReady>();
	BindModel<MoreGamesModel>();
}

void StrikoraBindings::SetFlow()
{
	On<SigLoadAssetFromBundle>().Do<CmdLoadAssetFromBundle>();
	On<SigGameLoader>()
		.Do<cmdCatlgSupportLngLoader>()
		.Do<cmdCatlgLocalizationLoader>()
		.Do<CmdShowAppUpdate>()										// asks in the player's language
		.Do<cmdCatlgGameItemsLoader>()
		.Do<cmdCatlgFaceItemsLoader>()
		.Do<cmdCatlgUpgradePathsLoader>()
		.Do<cmdCatlgVirtualGoodsLoader>()
		.Do<cmdCatlgBettingsLoader>()
		.Do<cmdCatlgMedalsLoader>()
		.Do<cmdCatlgLevelDataLoader>()
		.Do<cmdCatlgCareerDataLoader>()
		.Do<cmdCatlgCareerRewardsLoader>()
		.Do<cmdCatlgBallXPLoader>()
		.Do<cmdCatlgPopupPriorityLoader>()
		.Do<cmdCatlgVipSystemLoader>()
		.Do<cmdCatlgCommonDataLoader>()
		.Do<cmdCatlgLocalNotificationLoader>()
		.Do<CmdCatlgInjectArticle>()
		.Do<CmdInventoryLoader>()
		.Do<CmdMiscellaneousLoader>()
		.Do<CmdAllLoadDone>()
		.Do<CmdLoadLeaderBoardData>()
		.Do<CmdInitializeAccountManager>();
	On<SigAddReward>().Do<CmdAddRewards>();
	On<SigCheckAppUpdate>().Do<CmdShowAppUpdate>();
	On<SigShowNoNetworkMessage>().Do<CmdNoInternetMessage>();
	On<SigShowNoAdsUI>().Do<CmdShowNoAds>();
	On<SigShowGenericPopup>().Do<CmdShowPopup>();
	On<SigShowRateUsPopup>().Do<CmdShowRateUsPopup>();
	On<SigShowLoadingScreen>().Do<CmdShowLoadingScreen>();
	On<SigLoadStoreData>().Do<CmdInitPurchaseManager>();
	On<SigPurchase>().Do<CmdPurchase>();
	On<SigShowLeaderboard>().Do<CmdShowLeaderboard>();
	On<SigShowPlayerCard>().Do<CmdShowPlayerCard>();
	On<SigShowLoginPage>().Do<CmdAwaitKick>().Do<CmdShowLoginPage>();
	On<SigShowGuestLoginPopup>().Do<CmdShowGuestLoginPopup>();
	On<SigOnLoginMerge>().Do<CmdOnLoginMerge>();
	On<SigSendCustomEventPlumvane>().Do<CmdLogCustomEvent>();
}
