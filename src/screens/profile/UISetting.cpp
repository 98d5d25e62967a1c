#include "screens/profile/UISetting.h"

#include "framework/assets/PlatformUtilities.h"
#include "framework/assets/ProductSettings.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/device/DeveloperMode.h"
#include "framework/sound/AudioController.h"
#include "framework/util/VibrationUtility.h"
#include "platform/core/Text.h"
#include "platform/device/Device.h"
#include "platform/ui/Label.h"
#include "player/profile/PlayerUtilities.h"
#include "screens/profile/NotificationsTogglePanel.h"
#include "screens/profile/UILanguageSelection.h"
#include "services/publisher/CrossPromo.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/SmallPanels.h"

REGISTER(UISetting)

namespace
{
	constexpr int cShowingsForConsole = 10;							// more of them in one run start the watch for its touches

	struct Shown
	{
		Ref<UISetting> instance;
	};
}

void UISetting::Initialize()
{
	if (const Ref<UISetting> existing = State<Shown>().instance)
		return existing->Show(true);
	OpenScreen<UISetting>("strikoraui/Panel - StrikoraSettings", GuiManager::Instance()._Root, [](UISetting& inSettings) {
		State<Shown>().instance = inSettings;
		inSettings.mSigPurchaseRestored->AddListener(inSettings, &UISetting::OnPurchaseRestored);
		inSettings.Show(true);
	});
}

void UISetting::OnShown()
{
	if (++mOpenCount > cShowingsForConsole)
		DeveloperMode::IsOn() = true;
	GuiPanel::OnShown();
	ShowPart(mSound, !AudioController::SoundMuted());
	ShowPart(mMusic, !AudioController::MusicMuted());
	ShowPart(mVibration, VibrationUtility::CanVibrate());
	ShowPart(mVibrationBtn, Device::Get().pIsPhone());
	ShowPart(mNotificationsBtn, NotificationsTogglePanel::HasChoices());
	if (mLblVersion)
		mLblVersion->pText(ProductSettings::GetVersionInfo());
	mSigShowPlumvaneMoreGames->Dispatch(false);
	mSigLanguageSelectionClosed->AddListener(*this, &UISetting::OnLanguageSelectionClosed);
	CrossPromoContainer(true);
	ShowPart(mRestorePurchaseBtn, PlatformUtilities::GetCurrentPlatform() == PlatformUtilities::Platform::iOS);		// other stores do it by themselves
}

void UISetting::OnHidden()
{
	GuiPanel::OnHidden();
	mSigLanguageSelectionClosed->RemoveListener(*this, &UISetting::OnLanguageSelectionClosed);
	if (mOpenCount > 0)												// it also hides at its creation
		mSigShowPlumvaneMoreGames->Dispatch(true);
}

void UISetting::Destroyed()
{
	GuiPanel::Destroyed();
	mSigPurchaseRestored->RemoveListener(*this, &UISetting::OnPurchaseRestored);
}

void UISetting::CrossPromoContainer(bool inEnable)					{ CrossPromo::ShowIn(mCrossPromoContainer, inEnable); }

void UISetting::OnSoundBtnClicked()
{
	AudioController::ToggleSoundAndVOMute();
	ShowPart(mSound, !AudioController::SoundMuted());
	Log::Info(Format("mSound : {0} {1}", AudioController::SoundMuted(), AudioController::VOMuted()));
}

void UISetting::OnMusicBtnClicked()
{
	AudioController::ToggleMusicMute();								// behind the settings lies a stadium, without the menu's music
	ShowPart(mMusic, !AudioController::MusicMuted());
}

void UISetting::OnVibrationBtnClicked()
{
	VibrationUtility::ToggleVibration();
	ShowPart(mVibration, VibrationUtility::CanVibrate());
}

void UISetting::OnNotificationsBtnClicked()
{
	OpenScreen<NotificationsTogglePanel>("strikoraui/Panel - Notifications", GuiManager::Instance()._Root, [](NotificationsTogglePanel& inBoxes) {
		inBoxes.Get<GuiPanel>()->Show(true);
		inBoxes.Show();
	});
}

void UISetting::OnTermsBtnClicked()
{
	OpenScreen<EulaPanel>("strikoraui/Panel - Terms", GuiManager::Instance()._Root, [](EulaPanel& inTerms) { inTerms.ShowEula(false); });
}

void UISetting::OnCreditsBtnClicked()
{
	OpenScreen<CreditsPanel>("strikoraui/Panel - Credits", GuiManager::Instance()._Root, [](CreditsPanel& inCredits) { inCredits.Show(true); });
}

void UISetting::OnLanguageBtnClicked()
{
	OpenScreen<UILanguageSelection>("strikoraui/Panel - LanguageSelection", GuiManager::Instance()._Root, [](UILanguageSelection& inLanguages) { inLanguages.Show(true); });
	CrossPromoContainer(false);
}

void UISetting::OnContactBtnClicked()								{ Utilities::SendEmail(); }

void UISetting::OnPurchaseRestored(bool inRestored)
{
	mSigShowGenericPopup->Dispatch({.mMessage = inRestored ? "enjoy_game" : "try_again", .mOkayText = "Ok", .mTitle = inRestored ? "restore_success" : "resrore_fail"});
}
