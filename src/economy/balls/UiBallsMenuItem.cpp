#include "economy/balls/UiBallsMenuItem.h"

#include "economy/balls/BallPopUp.h"
#include "economy/balls/RankUpPopup.h"
#include "platform/core/Text.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ProgressBar.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "player/backend/GSEquipment.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/BallProgress.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(UiBallsMenuItem)

void UiBallsMenuItem::InitBallData(const GameItem& inItem)
{
	mInventoryItem = inItem;
	pObject().pActive(true);
	if (_BallInfo)
		_BallInfo->SetText(Localization::Text(inItem.description));
	WriteText(_Name, inItem.displayName);
	ShowPicture(inItem.previewImgId, _BallTexture);
	ShowPicture(inItem.previewImgId, _BallInfo ? _BallInfo->_Texture : Ref<TextureWidget>());
}

void UiBallsMenuItem::SetOwnedStatus()								{ SetStatus(false, "owned", _UnlockedColor); }
void UiBallsMenuItem::SetInUseStatus()								{ SetStatus(true, "in_use", _InUseColor); }

void UiBallsMenuItem::SetStatus(bool inIsInUse, const char* inText, Color inColor)
{
	mInUse = inIsInUse;
	ShowPart(_AmountTab, true);
	if (_AmountTab)
		_AmountTab->pColor(inColor);
	WriteText(_CardCount, Localization::Text(inText));
	if (_ProgressBar)
		ShowPart(_ProgressBar->pObject().pParent(), false);
}

void UiBallsMenuItem::ResetHighlight()
{
	for (const Ref<Sprite>& highlight : _Highlight)
		highlight->pColor(Color());
}

void UiBallsMenuItem::SetBallPopupData()
{
	if (!mInventoryItem || !_BallPopUp)
		return;
	BallPopUp& popup = *_BallPopUp;
	popup._CurrentBallsMenuItem = *this;
	popup._ID = mInventoryItem->_id;
	popup._BallCost = mInventoryItem->minTier;
	popup._InUse = mInUse;
	WriteText(popup._BallName, _Name ? _Name->pText() : "");
	if (popup._BallTexture && _BallInfo && _BallInfo->_Texture)
		popup._BallTexture->pTexture(_BallInfo->_Texture->pTexture());
	SetStats(popup);
	popup.Show(true);
}

void UiBallsMenuItem::SetStats(BallPopUp& outPopup) const
{
	const GameItem& ball = *mInventoryItem;
	const BallProgress progress = BallProgress::Of(ball._id);
	if (!progress.mIsOwned || ball.levels.empty())
		return;
	const size_t last = ball.levels.size() - 1, now = std::min(static_cast<size_t>(std::max(progress.mLevel, 1)) - 1, last);
	const GameItem::ItemLevel &current = ball.levels[now], &next = ball.levels[std::min(now + 1, last)];		// the last level gains nothing
	const auto show = [&](float GameItem::ItemLevel::* inStat, const Ref<ProgressBar>& inBar, const Ref<Label>& inValue, const Ref<Label>& inGain) {
		if (inBar)
			inBar->pValue(current.*inStat / 100.0f);
		WriteText(inValue, ToText(current.*inStat));
		const float gain = next.*inStat - current.*inStat;
		WriteText(inGain, gain > 0.0f ? "+%" + ToText(gain) : "");
	};
	const RankUpPopup& rankUp = *outPopup._RankUpPopup;
	show(&GameItem::ItemLevel::curve, outPopup._Curve, outPopup._CurveValue, rankUp._CurveUpgradeingValue);
	show(&GameItem::ItemLevel::speed, outPopup._Speed, outPopup._SpeedValue, rankUp._SpeedUpgradeingValue);
	show(&GameItem::ItemLevel::accuracy, outPopup._Accuracy, outPopup._AccuracyValue, rankUp._AccuracyUpgradeingValue);
	WriteText(outPopup._ItemLevel, Localization::Text("level") + std::to_string(progress.mLevel));
	const auto cost = [&](int inLevel) { return GSEquipment::GetSoftCurrencyCostRequiredToUpgrate(ball.upgradePath, inLevel, GSConfiguration::mCatalog()); };
	const int paid = cost(progress.mLevel), following = cost(progress.mLevel + 1);
	if (rankUp._UpgradeButton)
		rankUp._UpgradeButton->SetText(std::to_string(following));
	if (outPopup._CarrerProgress)
		outPopup._CarrerProgress->pValue(following > 0 ? static_cast<float>(paid) / static_cast<float>(following) : 0.0f);
	WriteText(outPopup._BallProgressText, std::to_string(paid) + "/" + std::to_string(following));
	WriteText(outPopup._AbilityValue, EnumName(ball.abilityType));
}
