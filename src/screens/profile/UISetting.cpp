#include "screens/profile/UISetting.h"

#include "devtools/UiConsole.h"
#include "framework/assets/ProductSettings.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/sound/AudioController.h"
#include "framework/util/Utilities.h"
#include "framework/util/VibrationUtility.h"
#include "platform/core/Text.h"
#include "platform/data/Preferences.h"
#include "platform/ui/Label.h"
#include "presentation/sound/AudioGameplayController.h"
#include "screens/profile/UILanguageSelection.h"
#include "ui/panels/GuiManager.h"

REGISTER(UISetting)

namespace
{
	constexpr int cShowingsForConsole = 10;							// more of them in one run start the watch for its touches

	struct Shown
	{
		Ref<UISetting> instance;
	};

	void Switch(const Ref<SceneObject>& inMark, bool inOn)
	{
		if (inMark)
			inMark->pActive(inOn);
	}
}

void UISetting::Initialize()
{
	if (const Ref<UISetting> existing = State<Shown>().instance)
		return existing->Show(true);
	ResourceManager::Load("strikoraui/Panel - StrikoraSettings", ResourceCallback::Free([](ResourceEvent inEvent, const std::string&, const Asset& inPanel) {
		if (inEvent != ResourceEvent::COMPLETE || !inPanel || State<Shown>().instance)
			return;
		const Ref<UISetting> made = Utilities::Instantiate<UISetting>(inPanel, "Settings", GuiManager::Instance()._Root);
		State<Shown>().instance = made;
		made->mSigPurchaseRestored->AddListener(*made, &UISetting::OnPurchaseRestored);
		made->Show(true);
	}));
}

void UISetting::OnShown()
{
	if (++mOpenCount > cShowingsForConsole)
		UiConsole::pEnableConsole(true);
	GuiPanel::OnShown();
	Switch(mSound, !AudioController::SoundMuted());
	Switch(mMusic, !AudioController::MusicMuted());
	Switch(mVibration, VibrationUtility::CanVibrate());
	if (mLblVersion)
		mLblVersion->pText(ProductSettings::GetVersionInfo());
	mSigShowPlumvaneMoreGames->Dispatch(false);
	mSigLanguageSelectionClosed->AddListener(*this, &UISetting::OnLanguageSelectionClosed);
	CrossPromoContainer(mCrossPromoContainer && mCrossPromoContainer->pActive());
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

void UISetting::CrossPromoContainer(bool inEnable)
{
	const bool isOff = Preferences::Whole("disable_moregames") == 1;
	if (isOff && mRestorePurchaseBtn && mContactUsBtn && mLanguagesBtn)
	{
		const float contact = mContactUsBtn->pTransform().pLocalPosition().y;
		Vec3 place = mRestorePurchaseBtn->pTransform().pLocalPosition();
		place.y = contact - (mLanguagesBtn->pTransform().pLocalPosition().y - contact);		// one row below
		mRestorePurchaseBtn->pTransform().pLocalPosition(place);
	}
	Switch(mCrossPromoContainer, inEnable && !isOff);
}

void UISetting::OnSoundBtnClicked()
{
	AudioController::ToggleSoundMute();
	AudioController::ToggleVOMute();
	Switch(mSound, !AudioController::SoundMuted());
	Log::Info(Format("mSound : {0} {1}", AudioController::SoundMuted(), AudioController::VOMuted()));
}

void UISetting::OnMusicBtnClicked()
{
	AudioController::ToggleMusicMute();
	const bool isOn = !AudioController::MusicMuted();
	Switch(mMusic, isOn);
	if (const Ref<AudioGameplayController> sounds = Scenes::First<AudioGameplayController>())
		isOn ? sounds->PlayBackGroundMusic() : sounds->StopBackgroundMusic();
}

void UISetting::OnVibrationBtnClicked()
{
	VibrationUtility::ToggleVibration();
	Switch(mVibration, VibrationUtility::CanVibrate());
}

void UISetting::OnLanguageBtnClicked()
{
	ResourceManager::Load("strikoraui/Panel - LanguageSelection", {*this, [this](ResourceEvent inEvent, const std::string&, const Asset& inPanel) {
		if (inEvent != ResourceEvent::COMPLETE || !inPanel)
			return;
		if (const Ref<UILanguageSelection> languages = Utilities::Instantiate<UILanguageSelection>(inPanel, "Languages", GuiManager::Instance()._Root))
			languages->Show(true);
		CrossPromoContainer(false);
	}});
}

void UISetting::OnContactBtnClicked()								{ Utilities::SendEmail(); }

void UISetting::OnPurchaseRestored(bool inRestored)
{
	mSigShowGenericPopup->Dispatch({.mMessage = inRestored ? "enjoy_game" : "try_again", .mOkayText = "Ok", .mTitle = inRestored ? "restore_success" : "resrore_fail"});
}
