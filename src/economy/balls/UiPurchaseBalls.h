#pragma once

#include "player/configuration/records/ArticleType.h"
#include "ui/panels/GuiPanel.h"

class Grid;
class Label;
class ScrollView;
class Table;
class TDWidget;
class Toggle;
class UiBallsMenuItem;
class Widget;

/// The ball screen: the balls that the player owns, with tabs for their groups.
class UiPurchaseBalls : public GuiPanel
{
public:
	/// A tab and the header that it leads to.
	struct BallGroup
	{
		BallGroup() = default;
		BallGroup(std::string inType, Ref<TDWidget> inCategoryHeader, Ref<Toggle> inToggle);		// the type is also the key of its name

		void SetActiveAndNotificationText();						// the count, while there is one
		void SetToolTip(bool inActive);
		void Reset();

		std::string _Type;
		Ref<TDWidget> _CategoryHeader;
		Ref<Toggle> _ToggleButton;
		Ref<Widget> _Widget;
		Ref<TDWidget> _TDWidget, _ToolTip;							// of the toggle
		Ref<Label> _CountLabel;
		int _Count = 0;

		DESCRIBE(BallGroup, _Type, _CategoryHeader, _ToggleButton, _Widget, _TDWidget, _ToolTip, _CountLabel, _Count)
	};

	static void	SetDirty(bool inStatus, std::optional<ArticleType> inType = {});		// the figure has to be drawn anew there

	void		ShowBallsUi(const std::string& inDefaultTab);
	void		PopulateBallItems(const std::string& inDefaultTab);
	void		OnTabChange();
	void		OnTabButtonClicked();
	void		OnGrandParentTableRepositioned();
	void		OnBack();

	DESCRIBE(UiPurchaseBalls, BASE(GuiPanel), _BallMenuTemplate, _TemplateTable, _SubToggle, _SubToggleGrid, _BannerTemplate, _ScrollView, _BagBanner, _Blocker,
		_BagBannerDelay, _ParentTable, METHOD(OnTabChange), METHOD(OnTabButtonClicked), METHOD(OnGrandParentTableRepositioned), METHOD(OnBack))

protected:
	void		Started() override;
	void		OnShown() override;
	void		Frame() override;
	void		Destroyed() override;

private:
	Routine		ShowBanner();
	void		CheckToggleStatus();
	void		HandleOnStateChange();
	void		HandleOnCoasting();
	void		HandleOnStopped();

	Ref<UiBallsMenuItem> _BallMenuTemplate;
	Ref<SceneObject> _TemplateTable, _SubToggle, _BannerTemplate, _BagBanner;
	Ref<SceneObject> _Blocker;										// takes the touches while the list coasts
	Ref<Grid> _SubToggleGrid;
	Ref<ScrollView> _ScrollView;
	Ref<Table> _ParentTable;										// of the balls
	float _BagBannerDelay = 1.0f;									// seconds
	int mTabIndex = 0;
	std::vector<BallGroup> mBallGroups;
	bool mFirstSpring = true;
};
