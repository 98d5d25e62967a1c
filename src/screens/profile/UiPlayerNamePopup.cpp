#include "screens/profile/UiPlayerNamePopup.h"

#include "framework/log/TDDebug.h"
#include "match/versus/MultiplayerBot.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Names.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextInput.h"
#include "player/backend/GSUserData.h"
#include "player/configuration/CommonData.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "ui/messages/UserNotifyManager.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(UiPlayerNamePopup)
REGISTER(UiCustomNames)

namespace
{
	constexpr const char* cBotNames = "BotNames";

	struct NamePopup
	{
		Ref<UiPlayerNamePopup> popup;
		Event<const std::string&> mOnPlayerNameChanged;
	};
}

Event<const std::string&>& UiPlayerNamePopup::OnPlayerNameChanged()	{ return State<NamePopup>().mOnPlayerNameChanged; }

void UiPlayerNamePopup::Load(Callback<const std::string&> inSetter)
{
	if (State<NamePopup>().popup)
		return;
	OpenScreen<UiPlayerNamePopup>("profile/Panel - Playername", GuiManager::Instance()._StatePanels, [setter = std::move(inSetter)](UiPlayerNamePopup& inPopup) {
		State<NamePopup>().popup = inPopup;
		inPopup.mSetter = setter;
		ShowPart(inPopup.mLblDescription, true);
		WriteText(inPopup.mLblDescription, Localization::Text("know_Your_Name"));
		ShowPart(inPopup.mIllustration, false);
		ShowPart(inPopup.mLblDescriptionBig, false);
		inPopup.Show(true);
		if (inPopup.mTblAligner)
			inPopup.mTblAligner->LayOutLater();
	});
}

void UiPlayerNamePopup::OnShown()
{
	GuiPanel::OnShown();
	if (mName)
	{
		mName->pText(UserData::GetName());
		mName->OnChange.Add(*this, [this](TextInput&) { ShowPart(mInvalidTextObject, false); });
	}
	ShowPart(mInvalidTextObject, false);
	if (UserData::mPlayer().canChangeDisplayName.has_value())
		mDescription->SetText(Localization::Text("Change_name"));
	else															// the first name can't be put off
	{
		ShowPart(mCloseButton, false);
		if (mDescription->_Sprite)
			mDescription->_Sprite->pColor({0.0f, 0.0f, 0.0f, 0.0f});
	}
}

bool UiPlayerNamePopup::IsValid(const std::string& inName)
{
	return Names::CanBeRead(inName) && std::ssize(ToUtf16(inName)) >= CommonData::GetInt("MinLettersForDisplayName", 2);
}

void UiPlayerNamePopup::OnOKClicked()
{
	const std::string name = mName->pText();
	if (!IsValid(name))
		return ShowInvalid();
	GSUserData::SetNewDisplayName(name, name == mLastBotNameSelected, CallbackTo<&UiPlayerNamePopup::OnNameChangedSuccessfully>(*this));
	UserNotifyManager::DisableShowiningPopup();
}

void UiPlayerNamePopup::ShowInvalid()
{
	if (!mInvalidTextObject)
		return;
	mInvalidTextObject->SetText(Localization::Text("invalidName"));
	ShowPart(mInvalidTextObject, true);
	if (const Ref<AnimationController> animator = mInvalidTextObject->Get<AnimationController>())
		animator->Trigger("In");
}

void UiPlayerNamePopup::OnNameChangedSuccessfully(bool inSuccess)
{
	if (!inSuccess)
		return ShowInvalid();
	const std::string name = mName->pText();
	UserData::mPlayer().SetDisplayName(name);
	mSetter(name);
	OnPlayerNameChanged()(name);
	Hide(true);
}

void UiPlayerNamePopup::OnNameChange(const std::string& inText)		{ mName->pText(inText); }

void UiPlayerNamePopup::OnRandomNamePickClicked()
{
	const auto& table = GSConfiguration::mCatalog().botNames;
	const auto names = table.find(cBotNames);
	if (names == table.end() || names->second.empty())
	{
		TDDebug::Log("Bot names not available fetching now", TDDebug::Mask::None, TDDebug::Priority::High);
		return BotNames::GetBotNames(CallbackTo<&UiPlayerNamePopup::OnBotNamesReceived>(*this));
	}
	if (mRandomNameList.size() <= 1)
		mRandomNameList.insert(mRandomNameList.end(), names->second.begin(), names->second.end());
	const auto picked = mRandomNameList.begin() + Random::Whole(0, static_cast<int>(mRandomNameList.size()));
	mLastBotNameSelected = *picked;
	mRandomNameList.erase(picked);
	mName->pText(mLastBotNameSelected);
}

void UiPlayerNamePopup::OnBotNamesReceived(const std::vector<std::string>& inBotNames)
{
	if (inBotNames.empty())
		return;
	GSConfiguration::mCatalog().SetBotNames(inBotNames);
	OnRandomNamePickClicked();
}
