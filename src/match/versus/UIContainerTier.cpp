#include "match/versus/UIContainerTier.h"

#include "framework/util/Utilities.h"
#include "match/versus/BettingSystemUtilities.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/records/MatchTypes.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UIContainerTier)

void UIContainerTier::PopulateMe(const std::string& inArenaName, int inRequiredTrophies, int inArenaIndex)
{
	pObject().pActive(true);
	WriteText(mLblTrophyRequired, std::to_string(inRequiredTrophies));
	WriteText(mLblArenaName, inArenaName);
	WriteText(mLblTierIndex, std::to_string(inArenaIndex + 1));
	const int prize = BettingSystemUtilities::GetRewardAmountForArena(inArenaIndex);
	WriteText(_Prize, "+" + std::to_string(prize));
	if (_Prize)
		ShowPart(_Prize->pObject().pParent(), prize > 0);
	ShowPicture("stadiumtiericons/" + EnumName(static_cast<Stage>(inArenaIndex)), mArenaIcon);
}

void UIContainerTier::AddCard(const std::string& inAssetId, UICard::CardName inType, const std::string& inId, bool inIsRotatingItem)
{
	const Ref<UICard> card = Utilities::Instantiate<UICard>(Ref(_Card->pObject()), "Card_" + inId, mGameItemContainer->pObject());
	card->pObject().pActive(true);
	card->Init(inType);
	ShowPart(card->_LblBallName, true);
	if (const GameItem* item = GSConfiguration::GetItem(inId); item && card->_LblBallName)
		card->_LblBallName->GetOrAdd<LocalizedLabel>().pKey(item->displayName);
	card->pIsDeal(inIsRotatingItem);
	card->SetItemsInCard(inAssetId, 0, 0, 0.0f, inId, true, "", "");
	for (const Ref<HitBox>& box : card->AllBelow<HitBox>(true))
		box->pEnabled(false);
	card->SetBallPrimaryType(inId);
}

void UIContainerTier::EndAddingGameItems()							{ mGameItemContainer->LayOutLater(); }
