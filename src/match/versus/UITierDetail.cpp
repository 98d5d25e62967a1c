#include "match/versus/UITierDetail.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "match/versus/ArenaStakes.h"
#include "match/versus/BettingSystemUtilities.h"
#include "match/versus/UIContainerTier.h"
#include "platform/animation/AnimationController.h"
#include "platform/render/Texture.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Spring.h"
#include "platform/ui/TextureWidget.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/records/MatchTypes.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "ui/messages/UserNotifyManager.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UITierDetail)
REGISTER(UiArenaUnlockPopup)

static std::string ArenaName(int inIndex)							{ return EnumName(static_cast<Stage>(inIndex)); }
static int OwnArena()												{ return UserData::mPlayer().arenaTier - 1; }

void UITierDetail::Open()											{ Open(std::max(OwnArena(), 0)); }
void UITierDetail::Open(int inTier)
{
	OpenScreen<UITierDetail>("tierdetail/Panel- TierDetail", GuiManager::Instance()._Root, [inTier](UITierDetail& inScreen) { inScreen.ShowAtTier(inTier); });
}

void UITierDetail::ShowAtTier(int inTier)
{
	Show(true);
	mPlayersCurrentArena = inTier;
	PopulateTiers();
	if (mSpringPanel)
		mSpringPanel->pStrength(800.0f);
}

void UITierDetail::PopulateTiers()
{
	const auto& medals = GSConfiguration::mCatalog().pvpMedals;
	const int count = static_cast<int>(medals.size());
	mStadiumTables.clear();
	for (int i = 0; i < count; ++i)
	{
		const Ref<UIContainerTier> row = Utilities::Instantiate<UIContainerTier>(Ref(mPfUIContainerTier->pObject()), std::to_string(i), mPfUIContainerTier->pObject().pParent());
		mStadiumTables.push_back(row);
		const auto arena = medals.find(i + 1);
		if (arena == medals.end())
			continue;
		row->PopulateMe(Localization::Text(ArenaName(i)), arena->second.promoteMedals, i);
		ShowPicture("tierimages/" + arena->second.stadiumName, row->pArenaTexture());
		ShowPart(row->pLockedIndicator(), i > OwnArena());
	}
	AddCardsAndReposition(count);
}

void UITierDetail::AddCardsAndReposition(int inNumberOfStadiums)
{
	for (const auto& [id, item] : GSConfiguration::mCatalog().gameItems)
		if (item.type == GameItem::ItemType::Ball && item.stadiumTierUnlock >= 1 && item.stadiumTierUnlock <= inNumberOfStadiums)
			mStadiumTables[static_cast<size_t>(item.stadiumTierUnlock - 1)]->AddCard(id, UICard::CardName::PLAYERPROFILE, id, false);
	for (const Ref<UIContainerTier>& row : mStadiumTables)
		row->EndAddingGameItems();
	mMainContainerTable->OnLaidOut.AddOnce(*this, &UITierDetail::OnTablePositioned);
	mMainContainerTable->LayOutLater();
}

void UITierDetail::OnTablePositioned()
{
	mMainContainerTable->OnLaidOut.Remove(*this, &UITierDetail::OnTablePositioned);
	StartRoutine(ShowSelectedArena(mPlayersCurrentArena));
}

Routine UITierDetail::ShowSelectedArena(int inSelectedArena)
{
	if (inSelectedArena < 0 || inSelectedArena >= std::ssize(mStadiumTables))
		co_return;
	const Ref<UIContainerTier> row = mStadiumTables[static_cast<size_t>(inSelectedArena)];
	if (mTargetPosition && mSpringPanel)
	{
		const Transform& frame = mTargetPosition->pParent() ? mTargetPosition->pParent()->pTransform() : mTargetPosition->pTransform();
		const float way = frame.ToLocal(row->pTransform().pPosition()).y - mTargetPosition->pTransform().pLocalPosition().y;
		Vec3 target = mSpringPanel->pTarget();
		target.y -= way;
		mSpringPanel->pTarget(target);
		mSpringPanel->pEnabled(true);
	}
	co_await EndOfFrame{};
	LocalPlayerData& player = UserData::mPlayer();
	if (!player._NewArenaUnlocked)
		co_return;
	player.SetArenaUnlockStatus(false);
	if (const Ref<AnimationController> animator = row->Get<AnimationController>())
		animator->Trigger("Tier_Unlock");
}

void UITierDetail::OnCloseBtnClicked()
{
	_DestroyOnHide = true;											// when it has gone
	Hide(true);
}

void UITierDetail::OnHidden()
{
	GuiPanel::OnHidden();
	UserNotifyManager::DisableShowiningPopup();
}

void UiArenaUnlockPopup::Announce()
{
	if (UserData::HasKey(ArenaStakes::cNewArena))
		UserNotifyManager::AddUserNotifyActionList(Callback<>::Free(&UiArenaUnlockPopup::ShowNewArena), 0);
}

void UiArenaUnlockPopup::ShowNewArena()
{
	if (UserData::HasKey(ArenaStakes::cNewArena))
		OpenScreen<UiArenaUnlockPopup>("multiplayer/Panel - ArenaUnlock", GuiManager::Instance()._Root, [](UiArenaUnlockPopup& inScreen) { inScreen.Show(true); });
}

void UiArenaUnlockPopup::OnShown()
{
	GuiPanel::OnShown();
	ShowArenaUnlock();
}

void UiArenaUnlockPopup::ShowArenaUnlock()
{
	UserData::mPlayer().SetArenaUnlockStatus(false);				// it is celebrated now
	UserData::RemoveKey(ArenaStakes::cNewArena);
	const int number = std::max(OwnArena(), 0);
	const std::string arena = ArenaName(number);
	WriteText(arenaName, Localization::Text(arena));
	WriteText(_Prize, "+" + std::to_string(BettingSystemUtilities::GetRewardAmountForArena(number)));
	WriteText(_Medals, "+" + BettingSystemUtilities::GetMedalForWinningMatchInArena(number));
	ShowPicture("tierimages/" + arena, _Picture);
	ResourceManager::Load("stadiumtiericons/" + arena, CallbackTo<&UiArenaUnlockPopup::OnArenaIconLoaded>(*this));
}

void UiArenaUnlockPopup::OnClose()
{
	Hide(true);
	UserNotifyManager::DisableShowiningPopup();
}

void UiArenaUnlockPopup::OnArenaIconLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inIcon)
{
	if (inEvent == ResourceEvent::ERROR)
		TDDebug::LogError("Failed to load arena texture at path: " + inPath, TDDebug::Mask::None, TDDebug::Priority::High);
	else if (inEvent == ResourceEvent::COMPLETE && inIcon && inIcon.As<Texture>())
		arenaTexture->pTexture(inIcon);
}
