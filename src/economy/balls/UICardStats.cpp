#include "economy/balls/UICard.h"

#include "economy/balls/BallTemplate.h"
#include "economy/balls/UIInventory.h"
#include "platform/animation/AnimationController.h"
#include "platform/ui/Label.h"
#include "platform/ui/ProgressBar.h"
#include "platform/ui/Sprite.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/BallProgress.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

// How a ball compares with the one that is to take its place in the loadout.

namespace
{
	const Color cValue = Color::FromHex(0xFFD92E);
	const Color cBetter = Color::FromHex(0x6BE36B);
	const Color cWorse = Color::FromHex(0xFF6B6B);

	struct Stats { int mAccuracy = 0, mCurve = 0, mSpeed = 0; };

	/// At the level that the player has.
	Stats StatsOf(const std::string& inId)
	{
		const auto& items = GSConfiguration::mCatalog().gameItems;
		const auto item = items.find(inId);
		if (item == items.end() || item->second.levels.empty())
			return {};
		const auto& levels = item->second.levels;
		const GameItem::ItemLevel& level = levels[static_cast<size_t>(std::clamp(BallProgress::Of(inId).mLevel, 1, static_cast<int>(levels.size())) - 1)];
		return {static_cast<int>(level.accuracy), static_cast<int>(level.curve), static_cast<int>(level.speed)};
	}

	void ShowStat(const Ref<ProgressBar>& inBar, const Ref<Label>& inLabel, int inValue)
	{
		if (inBar)
			inBar->pValue(static_cast<float>(inValue) / 100.0f);
		if (inLabel)
			inLabel->pColor(cValue);
		WriteText(inLabel, std::to_string(inValue));
	}

	/// What the player would win or lose by the other ball.
	void ShowDifference(const Ref<Label>& inLabel, int inOwn, int inOther)
	{
		if (!inLabel)
			return;
		ShowPart(inLabel, true);
		inLabel->pColor(inOther > inOwn ? cBetter : inOther < inOwn ? cWorse : Color());
		inLabel->pText(inOther == inOwn ? "0" : (inOther > inOwn ? "+" : "-") + std::to_string(std::abs(inOther - inOwn)));
	}
}

/// The statistics take the place of progress and power.
void UICard::BeginStats()
{
	Animate("GlowOff");
	ShowPart(_SliderCardLevelProgress, false);
	ShowPart(_BallAbility, false);
	if (const GameItem* item = Item())
		if (const CardColorData* colours = ColorsOf(item->rarity); colours && _StatsBase)
			_StatsBase->pColor(colours->_BadgeColor);
	ShowPart(_StasWidget, true);
}

void UICard::SetLoadoutStats()
{
	if (!_IsLoadoutMode())
	{
		ShowUpgradeGlow(_SliderCardLevelProgress && _SliderCardLevelProgress->pValue() >= 1.0f);
		ShowPart(_SliderCardLevelProgress, true);
		ShowPart(_StasWidget, false);
		pTransform().pLocalScale(Vec3::One() * mCurrentCardData._ScaleValue);
		return SetBallAbility(mCardId);
	}
	BeginStats();
	pTransform().pLocalScale(Vec3::One() * ballCardLoadoutScale);
	const Stats own = StatsOf(mCardId);
	const Ref<UICard> chosen = UIInventory::pSelectedCollectionCard();
	const Stats other = chosen ? StatsOf(chosen->pCardId()) : own;
	ShowDifference(_AccuracyDiff, own.mAccuracy, other.mAccuracy);
	ShowDifference(_CurveDiff, own.mCurve, other.mCurve);
	ShowDifference(_SpeedDiff, own.mSpeed, other.mSpeed);
	ShowStat(accuracyStatBar, accuracyValue, own.mAccuracy);
	ShowStat(curveStatBar, curveValue, own.mCurve);
	ShowStat(speedStatBar, speedValue, own.mSpeed);
	SetLoadoutBallAbility(mCardId);
}

void UICard::SetCardStats()
{
	BeginStats();
	SetLoadoutBallAbility(mCardId);
	const Ref<UICard> chosen = UIInventory::pSelectedCollectionCard();
	const Stats stats = StatsOf(chosen ? chosen->pCardId() : mCardId);
	ShowStat(accuracyStatBar, accuracyValue, stats.mAccuracy);
	ShowStat(curveStatBar, curveValue, stats.mCurve);
	ShowStat(speedStatBar, speedValue, stats.mSpeed);
	for (const Ref<Label>& difference : {_AccuracyDiff, _CurveDiff, _SpeedDiff})
		ShowPart(difference, false);
}

void UICard::SetSelectedItemStats()
{
	if (_IsLoadoutMode())
	{
		BeginStats();
		if (const GameItem* item = Item(); item && _BallAbility)
			_BallAbility->SetSprite(BallTemplate::PowerUpIcon(item->abilityType), false);
		return;
	}
	Animate("UpgradeGlow");
	ShowPart(_SliderCardLevelProgress, true);
	ShowPart(_StasWidget, false);
	pTransform().pLocalScale(Vec3::One() * mCurrentCardData._ScaleValue);
	SetBallAbility(mCardId);
	if (pObject().pActiveInTree())
		StartRoutine(ScaleAfterAnimation());
}

/// The animation under way may have written another size.
Routine UICard::ScaleAfterAnimation()
{
	const StateInfo state = _Animator ? _Animator->State() : StateInfo();
	co_await Seconds{state.mLength * state.mSpeed};
	pTransform().pLocalScale(Vec3::One() * mCurrentCardData._ScaleValue);
}
