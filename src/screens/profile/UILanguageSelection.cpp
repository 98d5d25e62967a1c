#include "screens/profile/UILanguageSelection.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/util/Utilities.h"
#include "platform/data/Preferences.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Toggle.h"
#include "platform/ui/UiListener.h"
#include "player/backend/GSUserData.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

REGISTER(LanguageButton)
REGISTER(UILanguageSelection)
REGISTER(LanguageSelectPanel)

void LanguageButton::Init(const std::string& inLanguage, const std::string& inCode)
{
	_Toggle->pValue(SwazzleManager::Instance().userData.GetLangaugeCode() == inCode);
	languageCode = inCode;
	label->pText(inLanguage);
}

void LanguageButton::OnClick()
{
	if (!languagePanel)
		return;														// in the other panel, which has its own rules
	SwazzleUserData& profile = SwazzleManager::Instance().userData;
	profile.SelectedLanguage = languageCode;
	Localization::Refresh();
	languagePanel->Hide(true);
}

void UILanguageSelection::Created()
{
	GuiPanel::Created();
	for (const auto& [code, language] : GSConfiguration::mCatalog().supportedLanguages)
		if (const Ref<LanguageButton> button = Utilities::Instantiate<LanguageButton>(mLanguageButton->pObject(), code, mTblLanguage->pObject()))
		{
			button->pTransform().pLocalScale(mLanguageButton->pTransform().pLocalScale());
			button->Init(language.language, code);
		}
	mLanguageButton->pObject().pActive(false);
	mTblLanguage->LayOutNow();
}

void UILanguageSelection::OnShown()
{
	GuiPanel::OnShown();
	mWasShown = true;
}

void UILanguageSelection::OnHidden()
{
	GuiPanel::OnHidden();
	if (mWasShown)
		mSigLanguageSelectionClosed->Dispatch();
}

void LanguageSelectPanel::Created()
{
	GuiPanel::Created();
	for (const auto& [code, language] : GSConfiguration::mCatalog().supportedLanguages)
		if (const Ref<LanguageButton> button = Utilities::Instantiate<LanguageButton>(mButtonTemplate->pObject(), code, _Table->pObject()))
			ButtonCreated(*button, language.language);
	mButtonTemplate->pObject().pActive(false);
	OrderButtons();
	SelectLanguage(Localization::pLanguage());
}

void LanguageSelectPanel::Enabled()									{ mSelectedLanguage = Localization::pLanguage(); }

void LanguageSelectPanel::ButtonCreated(LanguageButton& inButton, const std::string& inLanguage)
{
	inButton.label->pText(inLanguage);
	buttonsList.push_back(inButton);
	UiListener::Of(inButton).OnClick.Add(*this, &LanguageSelectPanel::HandleClick);
	inButton.pObject().pActive(true);
}

/// The player's own on top, the others in the order of the table.
void LanguageSelectPanel::OrderButtons()
{
	std::vector<std::string> names{Localization::pLanguage()};
	for (const auto& [code, language] : GSConfiguration::mCatalog().supportedLanguages)
		if (language.language != names.front())
			names.push_back(language.language);
	buttons.clear();
	for (size_t i = 0; i < buttonsList.size() && i < names.size(); ++i)
	{
		buttonsList[i]->label->pText(names[i]);
		buttonsList[i]->pEnabled(i == 0);
		buttons[names[i]] = buttonsList[i];
	}
	_Table->LayOutNow();
}

void LanguageSelectPanel::SelectLanguage(const std::string& inLanguage)
{
	const std::string code = Utilities::GetLanguageCodeFor(inLanguage);
	Preferences::SetText("Language", code);
	UserData::mPlayer().SetPlayerLanguage(code);
	Localization::pLanguage(inLanguage);
	OnLanguageChanged();
}

void LanguageSelectPanel::LanguageChanged(LanguageButton& inButton)	{ SelectLanguage(inButton.label->pText()); }

void LanguageSelectPanel::Close()
{
	Hide(true);
	ResourceManager::Unload("languagepanel/Panel - SelectLanguage");
	if (!mSelectedLanguage.empty() && mSelectedLanguage != Localization::pLanguage())
		GSUserData::ChangeUserDetails({});
}
