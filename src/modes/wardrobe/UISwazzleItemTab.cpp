#include "modes/wardrobe/UISwazzleItemTab.h"

#include "avatar/articles/ArticleAsset.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "platform/ui/Layout.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/UiPanel.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/UserData.h"

REGISTER(UISwazzleBallInventory)
REGISTER(UISwazzleGearInventory)

namespace
{
	constexpr float cSeenAfter = 0.5f;								// game seconds

	SwazzleUserData& Profile()										{ return SwazzleManager::Instance().userData; }

	/// Both halves keep their order.
	template <class T, class IdOf>
	void PutOwnedFirst(std::vector<T>& ioList, IdOf inIdOf)
	{
		std::vector<T> sorted;
		for (const bool owned : {true, false})
			for (const T& item : ioList)
				if (UserData::IsItemOwned(inIdOf(item)) == owned)
					sorted.push_back(item);
		ioList = std::move(sorted);
	}
}

void UISwazzleItemTab::Created()
{
	BaseBehaviour::Created();
	ResourceManager::Load("strikoradata/RewardData", {*this, [this](ResourceEvent inEvent, const std::string&, const Asset& inRewards) {
		if (inEvent != ResourceEvent::COMPLETE)
			return;
		mRewardData = inRewards;
		ResourceManager::Load(pDataPath(), {*this, [this](ResourceEvent inDataEvent, const std::string&, const Asset& inData) {
			if (inDataEvent == ResourceEvent::COMPLETE && inData)
				Build(inData);
		}});
	}});
}

void UISwazzleItemTab::Build(const Asset& inData)
{
	mEntries = Read(inData);
	PutOwnedFirst(mEntries, [](const Entry& inEntry) { return inEntry.mId; });
	for (const Entry& entry : mEntries)
	{
		const Ref<UIBallGearCard> card = Utilities::Instantiate<UIBallGearCard>(mCard->pObject(), entry.mName, mGrid->pObject());
		card->pObject().pActive(true);
		card->pTransform().pLocalScale(mDummyScale->pTransform().pLocalScale());
		mCards.push_back(card);
		card->Init(pCardType(), entry.mId, entry.mName, entry.mPrice, LookOf(entry), *this);
		card->ShowPicture(PictureForPlayer(entry.mIcon));
		card->SetCostume(entry.mCostume);
		CheckAndHideIfRequired(entry, *card);
	}
	mCard->pObject().pActive(false);
	mGrid->LayOutNow();
	mScrollView->ResetPosition();
	ShowCard(mWanted);
}

void UISwazzleItemTab::ShowCard(const std::string& inId)
{
	mWanted = inId;
	for (const Ref<UIBallGearCard>& card : mCards)
		if (card->_Id == inId)
			mScrollView->CentreOn(card->pObject());
}

UIBallGearCard::Look UISwazzleItemTab::LookOf(const Entry& inEntry) const
{
	return {UserData::IsItemOwned(inEntry.mId), inEntry.mId == pEquipped(), inEntry.mCanUnlockWithVideoAd};
}

Ref<UIBallGearCard> UISwazzleItemTab::CardOf(const Entry& inEntry) const
{
	const auto found = std::find_if(mCards.begin(), mCards.end(), [&](const auto& inCard) { return inCard->_Id == inEntry.mId; });
	return found == mCards.end() ? Ref<UIBallGearCard>() : *found;
}

/// What only levels bring is seen once its level has been won.
void UISwazzleItemTab::CheckAndHideIfRequired(const Entry& inEntry, UIBallGearCard& ioCard) const
{
	if (!inEntry.mIsHidden)
		return;
	const auto isReached = [&] {
		const auto& rewards = mRewardData->_Rewards;
		for (int i = 0; i < std::ssize(rewards) && i < Profile().LevelCompleted; ++i)
			if (rewards[static_cast<size_t>(i)]._RewardedGameItem == inEntry.mId)
				return true;
		return false;
	};
	ioCard.pObject().pActive(UserData::IsItemOwned(inEntry.mId) || isReached());
}

void UISwazzleItemTab::Enabled()
{
	if (!mCards.empty())
	{
		Sort();
		Refresh();
		mGrid->LayOutNow();
	}
	StartRoutine(MarkAsSeen());
}

void UISwazzleItemTab::Sort()
{
	PutOwnedFirst(mCards, [](const auto& inCard) { return inCard->_Id; });
	for (int i = 0; i < std::ssize(mCards); ++i)
		mCards[static_cast<size_t>(i)]->pObject().pSiblingIndex(i);
}

void UISwazzleItemTab::Refresh()
{
	for (const Entry& entry : mEntries)
		if (const Ref<UIBallGearCard> card = CardOf(entry))
		{
			CheckAndHideIfRequired(entry, *card);
			card->ShowPicture(PictureForPlayer(entry.mIcon));
			card->Refresh(LookOf(entry));
		}
	mNotificationIcon->pActive(std::any_of(mCards.begin(), mCards.end(), [](const auto& inCard) { return inCard->_NotificationIcon->pActive(); }));
}

Routine UISwazzleItemTab::MarkAsSeen()
{
	co_await Seconds{cSeenAfter};
	std::erase_if(Profile().NewRewardedItems, [&](const std::string& inId) { return HasSeen(inId); });
	mNotificationIcon->pActive(false);								// the cards keep theirs while they are on show
}

std::vector<UISwazzleItemTab::Entry> UISwazzleBallInventory::Read(const Asset& inData) const
{
	std::vector<Entry> entries;
	for (const SwazzleBallData::BallData& ball : AssetOf<SwazzleBallData>(inData)->_Balls)
		if (const GameItem* item = GSConfiguration::FindItem(ball._GameItemId))
			entries.push_back({ball._GameItemId, item->displayName, item->previewImgId, ball._Price, ball._CanUnlockWithVideoAd, ball._IsHidden, {}});
		else
			TDDebug::LogError("catalog does not have game item " + ball._GameItemId, TDDebug::Mask::None, TDDebug::Priority::High);
	return entries;
}

const std::string& UISwazzleBallInventory::pEquipped() const		{ return Profile().EquippedBall; }

bool UISwazzleBallInventory::HasSeen(const std::string& inNewItem) const
{
	const GameItem* item = GSConfiguration::FindItem(inNewItem);
	return item && item->type == GameItem::ItemType::Ball;
}

std::vector<UISwazzleItemTab::Entry> UISwazzleGearInventory::Read(const Asset& inData) const
{
	std::vector<Entry> entries;
	for (const StrikoraCostumeData& costume : AssetOf<SwazzleCostumeData>(inData)->_Costumes)
		entries.push_back({costume._CostumeName, "costume_" + costume._CostumeName, costume._CostumeIcon, costume._Price, costume._CanUnlockWithVideoAd,
			costume._IsHidden, costume});
	return entries;
}

const std::string& UISwazzleGearInventory::pEquipped() const		{ return Profile().EquippedCostume; }
bool UISwazzleGearInventory::HasSeen(const std::string& inNewItem) const	{ return !GSConfiguration::FindItem(inNewItem); }
