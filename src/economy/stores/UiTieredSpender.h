#pragma once

#include "economy/balls/UICard.h"
#include "player/configuration/records/TieredSpender.h"
#include "ui/panels/GuiPanel.h"

class UiTieredInfoPopup;
class UiTieredSpenderItem;

/// The spending event: how much the player has spent, on a bar with a segment for each tier, and what the tiers bring.
///
/// Made anew from the catalogue each time it is shown.
class UiTieredSpender : public GuiPanel
{
public:
	struct FinalInfoWidget
	{
		Ref<Label> _GoalValue, _NextTierValue;
		DESCRIBE(FinalInfoWidget, _GoalValue, _NextTierValue)
	};
	struct ProgressBarData
	{
		Ref<Table> _Table;											// of the segments
		Ref<Widget> _StartEndWidget, _MidWidget;					// templates; the first one turned is the last
		Ref<TDWidget> _ProgressDividerWidgetTemplate;
		Ref<Widget> _BarLengthWidget;								// as wide as the whole bar
		Ref<Label> _NextTierValue;
		FinalInfoWidget _FinalTierWidget;
		std::vector<Ref<Widget>> _BarWidgets;						// the segments

		DESCRIBE(ProgressBarData, _Table, _StartEndWidget, _MidWidget, _ProgressDividerWidgetTemplate, _BarLengthWidget, _NextTierValue, _FinalTierWidget)
	};
	/// A part of the bar.
	struct Segment
	{
		int mWidth = 0;												// units
		float mFill = 0.0f;											// 0 to 1
		bool operator==(const Segment&) const = default;
	};

	/// Each as long as the way from the last goal to its own. The gap stands between two of them.
	static std::vector<Segment> SegmentsOf(const TieredSpender& inEvent, int inWidth, int inGap);
	static std::optional<size_t> CurrentTier(const TieredSpender& inEvent);		// the first that isn't reached; none when all are

	const TieredSpender::Tier* GetCurrentTier() const;
	void		CloseBtnClicked();

	DESCRIBE(UiTieredSpender, BASE(GuiPanel), _GoldSpent_Required, _FinalTierValue, _TimeRemaining, _TierItem, _InfoPopUp, _ItemTable, mProgressBarData, METHOD(CloseBtnClicked))

protected:
	void		OnShown() override;
	void		OnHidden() override;

private:
	void		BuildTiers(const TieredSpender& inEvent);
	Routine		BuildBar();
	void		BuildDividers();
	Routine		CountDown();
	void		ListenToOthers(bool inListen);
	void		HandleOnOtherScreen();

	Ref<Label> _GoldSpent_Required, _FinalTierValue, _TimeRemaining;
	Ref<UiTieredSpenderItem> _TierItem;								// the template
	Ref<UiTieredInfoPopup> _InfoPopUp;
	Ref<Table> _ItemTable;
	ProgressBarData mProgressBarData;
	int64_t mTimeRemaining = 0;										// seconds
	int mBarActiveIndex = -1;										// the segment that is being filled
};

/// A tier: its goal, its prizes, and whether it is reached.
class UiTieredSpenderItem : public BaseBehaviour
{
public:
	void		Init(const TieredSpender::Tier& inTier);
	void		SetupPrize();
	void		InstantiateCard(const std::string& inAssetId, std::optional<int> inNoOfItem, std::optional<int> inCardLevel, std::optional<int> inProgressValue);

	static bool& _TierSelected();									// a row is marked as the current one already

	Ref<Button> _MoreBtn;											// tells more of the prizes

	DESCRIBE(UiTieredSpenderItem, BASE(BaseBehaviour), _CheckGroup, _MoreBtn, _TierGoal, _PrizeTable, _Card, _CurrentTier, _CurrentTierColor)

private:
	bool		IsReached() const;

	Ref<SceneObject> _CheckGroup;
	Ref<Label> _TierGoal;
	Ref<Table> _PrizeTable;
	Ref<UICard> _Card;												// the template
	Ref<Sprite> _CurrentTier;
	Color _CurrentTierColor = Color::FromHex(0xFFEB04);
	TieredSpender::Tier mTier;
};

/// All that a tier brings, row by row.
class UiTieredInfoPopup : public GuiPanel
{
public:
	void		Init(const TieredSpender::Tier& inTier);
	void		OnClose()											{ Hide(true); }

	DESCRIBE(UiTieredInfoPopup, BASE(GuiPanel), _TierRewardsTemplate, _Table, METHOD(OnClose))

protected:
	void		OnShown() override;

private:
	Ref<SceneObject> _TierRewardsTemplate;							// its label says what and how many
	Ref<Table> _Table;
};
