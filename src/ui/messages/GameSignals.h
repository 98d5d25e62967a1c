#pragma once

#include "framework/ioc/Signal.h"
#include "platform/device/SocialNetwork.h"
#include "player/configuration/ResourcesDataSo.h"

class SceneObject;

// What parts of the game tell each other without knowing each other. `StrikoraBindings` says which commands follow.

// Start-up
class SigGameLoader : public Signal<AssetOf<ResourcesDataSo>> { };	// read all that the game needs
class SigAllLoadDone : public Signal<> { };							// all of it is there
class SigRemoteSetting : public Signal<> { };						// the remote settings have answered, or never will
class SigCheckAppUpdate : public Signal<> { };

/// A question or message for the player. All texts are keys.
struct GenericPopup
{
	std::string mMessage;
	std::string mOkayText = "ok";
	Callback<> mOnOkay;
	bool mShowCancel = false;
	Callback<> mOnCancel;
	std::string mCancelText;
	std::string mTitle;
};
class SigShowGenericPopup : public Signal<GenericPopup> { };
class SigShowNoNetworkMessage : public Signal<> { };				// somebody wanted to do what needs the network
class SigShowRateUsPopup : public Signal<int> { };					// levels played
class SigLanguageSelectionClosed : public Signal<> { };

// Tutorials
class SigOnFTUE : public Signal<std::string, Ref<SceneObject>> { };	// the step, and what it is about
class SigOnFTUEMsg : public Signal<int> { };

// Store
class SigLoadStoreData : public Signal<std::string> { };			// the file with the store's items
class SigPurchase : public Signal<std::string, Callback<bool>> { };	// the product; whether it was bought
class SigShowNoAdsUI : public Signal<Callback<>> { };
class SigNoAdsPurchased : public Signal<bool> { };
class SigSendCustomEventPlumvane : public Signal<std::string> { };

// League, friends and accounts
class SigShowLeaderboard : public Signal<bool> { };					// whether the main screen asks
class SigOnLeaderboardHidden : public Signal<> { };
class SigShowPlayerCard : public Signal<std::string> { };				// of another one, by his name
class SigLoginWithFacebook : public Signal<Callback<bool>> { };
class SigGetPlayerFbDetails : public Signal<> { };
class SigShowConnectToFacebookPopup : public Signal<Callback<bool>, int> { };
class SigShowLoginPage : public Signal<> { };
class SigShowGuestLoginPopup : public Signal<> { };
class SigOnGuestLoginHidden : public Signal<> { };
class SigOnLoginMerge : public Signal<> { };						// the player has chosen who to sign in with

struct InvitePlayers
{
	std::string mTitle, mMessage;
	SocialAnswer mAnswer;
};
class SigInvitePlayers : public Signal<InvitePlayers> { };
