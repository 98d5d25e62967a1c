#pragma once

#include "framework/device/ConnectivityMonitor.h"
#include "services/friends/FacebookManager.h"
#include "ui/messages/GameSignals.h"
#include "ui/panels/GuiPanel.h"

class Button;
class HitBox;
class Label;
class PlayerMedalsUpdater;
class UIProfilePictureBase;
class UISwazzleInventory;
enum class MainScreenType;

/// What stands over the live pitch until the first kick. It also keeps the player's name, picture and medals up to date, which
/// the main menu shows.
class MainScreen : public GuiPanel
{
public:
	void Show(bool inAnimate) override;
	void Hide(bool inAnimate) override;								// the inventory first
	void RefreshScreen();
	void UpdatePlayerPic();

	void OnMenuBtnClicked();										// to the main menu with all modes
	void OnCareerButtonClicked();									// plays the next level
	void OnLeaderBordClicked()										{ mSigShowLeaderboard->Dispatch(true); }
	void OnInventoryBtnClicked();

	void CheckFBLogin(bool inSuccess);								// only guests are asked to connect
	void TryShowFBPopUp();
	void HandlePlayerNameChanged(const std::string& inName);
	Ref<HitBox> pPlayButton() const									{ return mPlayButton; }

	DESCRIBE(MainScreen, BASE(GuiPanel), mUISwazzleInventory, _ProfilPic, _PlayerMedals, _DailyBag, _Arena, _Profile, _Adds, _ContainerFB, _PlayButtonSound,
		_PlayButtonSoundVolume, mSpecialOfferContainer, mDiscountOfferContainer, FBButton, playerName, mPlayButton, TAG(InjectSignal, mSigShowLeaderboard),
		TAG(InjectSignal, mSigLoadStoreData), TAG(InjectSignal, mSigShowNoNetworkMessage), METHOD(OnMenuBtnClicked), METHOD(OnCareerButtonClicked),
		METHOD(OnLeaderBordClicked), METHOD(OnInventoryBtnClicked))

protected:
	void Created() override;
	void Started() override;

private:
	void OnInternetStatusChanged(ConnectivityMonitor::Status inStatus);
	void OnMainMenuShown();
	void OnScreenLoaded(MainScreenType inType);
	void OnFBLogin(bool inSuccess);
	void OnFBUserData(std::optional<FacebookManager::User> inUser);

	Ref<UISwazzleInventory> mUISwazzleInventory;
	Ref<UIProfilePictureBase> _ProfilPic;
	Ref<PlayerMedalsUpdater> _PlayerMedals;
	Ref<SceneObject> _DailyBag, _Arena, _Profile, _Adds, _ContainerFB, mSpecialOfferContainer, mDiscountOfferContainer;
	std::string _PlayButtonSound;
	float _PlayButtonSoundVolume = 1.0f;
	Ref<Button> FBButton;
	Ref<Label> playerName;
	Ref<HitBox> mPlayButton;
	Ref<SigShowLeaderboard> mSigShowLeaderboard;
	Ref<SigLoadStoreData> mSigLoadStoreData;
	Ref<SigShowNoNetworkMessage> mSigShowNoNetworkMessage;
};
