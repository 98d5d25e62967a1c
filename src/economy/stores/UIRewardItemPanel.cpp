#include "economy/stores/UIRewardItemPanel.h"

#include "framework/log/TDDebug.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ProgressBar.h"
#include "platform/ui/Sprite.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/BallProgress.h"
#include "player/profile/PreviousPlayerData.h"
#include "player/profile/UserData.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UIRewardItemPanel)

static constexpr float cBagOpens = 0.9f;							// seconds, of its animation

/// Clothes are won with all that belongs to them.
static bool IsKit(const GameItem& inItem)							{ return !inItem.packImageIcon.empty(); }

/// Seconds since the start at which the last one was made.
static double& instantiatedAt()
{
	struct Last { double mTime = 0.0; };
	return State<Last>().mTime;
}

void UIRewardItemPanel::Init(const std::vector<Rewards::Item>& inItems, const std::string& inBag)
{
	OpenScreen<UIRewardItemPanel>("itemreward/Panel - Events Reward Screen", GuiManager::Instance()._Root, [inItems, inBag](UIRewardItemPanel& inPanel) {
		inPanel.Fill(inItems);
		inPanel.Show(true);
		if (!inBag.empty() && inPanel._Animator)
		{
			ShowPicture(inBag, inPanel._Bag);
			inPanel._Animator->Trigger("OpenBag");
		}
		instantiatedAt() = Time::pReal();
		inPanel.StartRoutine(inPanel.Deal(inBag.empty() ? 0.0f : cBagOpens));
	});
}

void UIRewardItemPanel::Fill(const std::vector<Rewards::Item>& inItems)
{
	for (const Rewards::Item& reward : inItems)
		if (const GameItem* item = GSConfiguration::GetItem(reward.id))
			mWon.push_back({reward, item, AddCard(reward, *item)});
	const Ref<Grid> grid = cardContainer->Get<Grid>();
	if (mWon.size() == 4)
		grid->pPerRow(2);											// else the last one would stand alone
	if (mWon.size() > 6)											// of two bags: a third row would hide what they are called
	{
		grid->pPerRow(4);
		cardContainer->pTransform().pLocalScale(Vec3::One() * 0.7f);
	}
	grid->LayOutLater();
}

Routine UIRewardItemPanel::Deal(float inDelay)
{
	constexpr float cGrows = 0.18f, cRests = 0.35f;					// seconds
	co_await RealSeconds{inDelay};
	while (mShown < mWon.size())
	{
		Transform& card = mWon[mShown].mCard->pTransform();
		for (float part = 0.0f; part < 1.0f; part += Time::pRealStep() / cGrows)
		{
			card.pLocalScale(Vec3::One() * (part + 0.5f * part * std::sin(cPi * part)));		// a little beyond its size, and back
			co_await NextFrame{};
		}
		ShowNext();
		co_await RealSeconds{cRests};
	}
}

void UIRewardItemPanel::ShowNext()
{
	const auto& [reward, item, card] = mWon[mShown++];
	card->pTransform().pLocalScale(Vec3::One());
	BallProgress progress = BallProgress::Of(reward.id);
	if (!progress.mIsOwned)
		progress.mOwned = reward.qty;
	const bool isBall = item->type == GameItem::ItemType::Ball;
	WriteText(levelStats, progress.Text());
	if (levelProgressBar)
	{
		levelProgressBar->pValue(progress.Part());
		levelProgressBar->pForeground()->pColor(progress.CanUpgrade() ? _Card->_UpgradedProgressBarColor : _Card->_DefaultProgressBarColor);
	}
	ShowPart(levelStats, isBall);
	ShowPart(levelProgressBar, isBall);
	ShowPart(upgradeButton, isBall);
	currentItemRarity = EnumName(item->rarity);
	WriteText(itemNameLabel, Localization::Text(IsKit(*item) ? "new_costume" : item->displayName));
	WriteText(itemRarityLabel, Localization::Text(currentItemRarity));
	if (const auto colours = std::ranges::find(_Card->_CardColorData, item->rarity, &UICard::CardColorData::_Rarity); colours != _Card->_CardColorData.end() && itemRarityLabel)
		itemRarityLabel->pColor(colours->_BaseGradientTop);
	if (_Animator)
		_Animator->Trigger("RewardAnim" + currentItemRarity);
}

Ref<UICard> UIRewardItemPanel::AddCard(const Rewards::Item& inReward, const GameItem& inItem)
{
	const Ref<UICard> card = Utilities::Instantiate<UICard>(Ref(_Card->pObject()), "ItemReward", cardContainer);
	for (const Ref<HitBox>& box : card->AllBelow<HitBox>(true))
		box->Destroy();
	card->pObject().pActive(true);
	card->Init(UICard::CardName::None);
	card->HideControlsNotUsedForChallengeReward();
	card->UpdateItemQuantity(inReward.qty);
	card->SetCardColor(inItem.rarity);
	ShowPicture(IsKit(inItem) ? inItem.packImageIcon : inItem.previewImgId, card->_TextureAssetImage);
	ShowPart(card->_SpriteLevelBadge, !IsKit(inItem));
	const PreviousPlayerData* before = UserData::pPreviousPlayerData();
	const bool wasThere = before && before->inventoryitems().contains(inReward.id);
	const std::vector<std::string> marked = PreviousPlayerData::GetNewItems();
	card->SetNewItemSprite(!wasThere || std::ranges::find(marked, inReward.id) != marked.end());
	card->UpdateItemLevel(BallProgress::Of(inReward.id).mLevel);
	card->pTransform().pLocalScale({});
	return card;
}

void UIRewardItemPanel::HideMe()
{
	if (Time::pReal() - instantiatedAt() <= 1.0)
		return;
	if (mShown == mWon.size())
		return Hide(true);
	StopRoutines();
	while (mShown < mWon.size())
		ShowNext();
}
