#include "screens/profile/UiChosePicture.h"

#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "platform/data/Bundle.h"
#include "platform/ui/Button.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/UiPanel.h"
#include "player/backend/GSEquipment.h"
#include "player/backend/GSUserData.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerCard.h"
#include "player/profile/UserData.h"
#include "services/friends/FacebookManager.h"
#include "ui/panels/OpenScreen.h"

REGISTER(UiChosePicture)

static constexpr const char* cPath = "profile/Panel - ChoosePicture";
static constexpr const char* cSocialCell = "FBPic";
static const Color cChosenFrame = Color::FromHex(0xFFC81F);

static void Fail(const std::string& inText)							{ TDDebug::LogError(inText, TDDebug::Mask::None, TDDebug::Priority::High); }

void UiChosePicture::ShowUi()
{
	if (const Ref<UiChosePicture> screen = Scenes::First<UiChosePicture>(true))
		return screen->Show(true);
	OpenScreen<UiChosePicture>(cPath, GuiManager::Instance()._OverlayPanels, [](UiChosePicture& inScreen) { inScreen.Show(true); });
}

void UiChosePicture::Created()
{
	GuiPanel::Created();
	pObject().pActive(true);										// the cells are made while nobody sees them
	StartRoutine(InitializeGrid());
}

// The pictures -------------------------------------------------------------------------------------------------------

Routine UiChosePicture::InitializeGrid()
{
	co_await EndOfFrame{};
	const float width = std::floor(_ScrollView_ProfilePic->pPanel()->pClipSize().x / 3.0f);
	_GridProfilePic->pCellWidth(width);
	_GridProfilePic->pCellHeight(width);
	if (const auto user = FacebookManager::pIsLoggedIn() ? FacebookManager::pCurrentUser() : std::nullopt)
	{
		const Ref<UIProfilePic> cell = AddCell(cSocialCell);
		if (user->Picture)
			cell->_Texture->pTexture(user->Picture);
		else
			ResourceManager::LoadURL(user->UrlToPicture, {*cell, [cell](ResourceEvent inEvent, const std::string&, const Asset& inPicture) {
				if (inEvent == ResourceEvent::COMPLETE)
					cell->_Texture->pTexture(inPicture);
			}});
	}
	ResourceManager::Load("avatars", CallbackTo<&UiChosePicture::OnAvatarsLoaded>(*this), ResourceType::AssetBundle);
}

Ref<UIProfilePic> UiChosePicture::AddCell(const std::string& inName)
{
	const Ref<UIProfilePic> cell = Utilities::Instantiate<UIProfilePic>(_PFProfilePic, inName, _GridProfilePic->pObject());
	cell->pObject().pActive(true);
	cell->_Sprite->pWidth(static_cast<int>(0.9f * _GridProfilePic->pCellWidth()));
	cell->_Sprite->pHeight(static_cast<int>(0.9f * _GridProfilePic->pCellHeight()));
	cell->GetOrAdd<Button>().mClicks.Add(*this, &UiChosePicture::OnProfilePicSelected);
	return cell;
}

void UiChosePicture::OnAvatarsLoaded(ResourceEvent inEvent, const std::string&, const Asset& inBundle)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	if (inEvent == ResourceEvent::ERROR || !inBundle)
		return Fail("[UiChosePicture] : assetbundle avatars load Error");
	for (const Asset& picture : AssetOf<Bundle>(inBundle)->All(AssetKind::Texture))
		AddCell(picture.pName())->_Texture->pTexture(picture);
	_GridProfilePic->OnLaidOut.AddOnce(*this, &UiChosePicture::OnGridReposition);
	_GridProfilePic->LayOutLater();
}

/// A single row stands in the middle.
void UiChosePicture::OnGridReposition()
{
	_ScrollView_ProfilePic->pContentPivot(_GridProfilePic->pObject().pChildren().size() < 4 ? Pivot::Centre : Pivot::Top);
	_ScrollView_ProfilePic->ResetPosition();
	MarkChosen();
}

void UiChosePicture::OnImageLoaded(ResourceEvent inEvent, const std::string& inAddress, const Asset& inPicture)
{
	if (inEvent == ResourceEvent::ERROR)
		Fail("UiChoosePicture: Profile Picture, " + inAddress + " not loaded");
	else if (inEvent == ResourceEvent::COMPLETE && _FacebookPic)
		_FacebookPic->pTexture(inPicture);
}

// The choice ---------------------------------------------------------------------------------------------------------

void UiChosePicture::OnShown()
{
	GuiPanel::OnShown();
	mIsAnyThingChangedForProfilePic = false;
	mUseFbPic = UserData::mPlayer().useFBAvatar.value_or(false);
	MarkChosen();
}

void UiChosePicture::OnProfilePicSelected()
{
	const Ref<Button> cell = Button::pCurrent();
	if (!UserData::pInstance())
		return Fail("[UiChosePicture] : OnProfilePicSelected UserData.pInstance is null");
	if (!cell)
		return;
	const std::string& name = cell->pObject().pName();
	LocalPlayerData& player = UserData::mPlayer();
	player.useFBAvatar = name == cSocialCell;
	if (*player.useFBAvatar)
		return;
	const auto worn = player.equippedItems.find(GameItem::ItemType::Avatar);
	if (worn == player.equippedItems.end() || worn->second != name)
		mIsAnyThingChangedForProfilePic = true;
	player.SetEquippedItem(GameItem::ItemType::Avatar, name);
	PlayerCard::SetPicture(name);
	MarkChosen();
}

void UiChosePicture::MarkChosen()
{
	const std::string chosen = UserData::GetData(UserData::PLAYER_PIC_KEY, {}).AsText();
	for (const Ref<UIProfilePic>& cell : _GridProfilePic->AllBelow<UIProfilePic>())
		cell->_Sprite->pColor(cell->pObject().pName() == chosen ? cChosenFrame : Color());
}

void UiChosePicture::Hide(bool inAnimate)
{
	GuiPanel::Hide(inAnimate);
	const LocalPlayerData& player = UserData::mPlayer();
	if (std::exchange(mIsAnyThingChangedForProfilePic, false))
		GSEquipment::SaveEquipped(player.equippedItems, {});
	if (player.useFBAvatar && *player.useFBAvatar != mUseFbPic)
		GSUserData::ChangeUserDetails({});
}

void UiChosePicture::ShowConfirmationPopup(bool inUseAvatarPic)
{
	const auto text = [](const char* inKey) { return ToUpper(Localization::Text(inKey)); };
	PopupData question;
	question.title = text("confirm");
	question.message = text(inUseAvatarPic ? "choose_pic_avatar" : "choose_pic_fb");
	question.okayText = text("yes");
	question.cancelText = text("no");
	question.showOk = question.showCancel = true;
	question.onOkayClicked = {*this, [this, inUseAvatarPic] {
		OnPlayerPictureChanged(inUseAvatarPic);
		Hide(true);
	}};
	if (const Ref<PopupPanel> popup = GuiManager::Instance().popupPanel)
		popup->ShowPanel(question, false);
}
