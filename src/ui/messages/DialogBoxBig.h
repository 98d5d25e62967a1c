#pragma once

#include "framework/assets/ResourceTypes.h"
#include "ui/panels/GuiPanel.h"

class DialogBoxTemplate;
class Grid;
class Label;
class ScrollView;
class Sprite;
class Table;

/// A page of the big dialog box.
class DialogPage : public BaseBehaviour
{
public:
	struct DialogPageDisplayData
	{
		std::string _SubTitle, _Content;
		DESCRIBE(DialogPageDisplayData, _SubTitle, _Content)
	};
	struct DialogPageData
	{
		std::string _PageName;
		int _Index = 0;
		std::vector<DialogPageDisplayData> _DisplayData;
		DESCRIBE(DialogPageData, _PageName, _Index, _DisplayData)
	};

	void	ShowDialogPage(const DialogPageData& inDisplayData, bool inShowPage);
	void	SetPageTitle();											// a page without a name keeps the last title

	DESCRIBE(DialogPage, BASE(BaseBehaviour), _Template, _Page, _Table, _MainTitleLabel, _CellHeightOffset)

private:
	Ref<DialogBoxTemplate> _Template;								// of the entries
	Ref<Grid> _Page;												// holds them; else the table does
	Ref<Table> _Table;
	Ref<Label> _MainTitleLabel;
	float _CellHeightOffset = 50.0f;								// beyond the highest text
	DialogPageData mCurrentDisplayData;
};

/// An entry of a page: a headline and a text.
class DialogBoxTemplate : public BaseBehaviour
{
public:
	void	UpdateDialogTemplate(const std::string& inHeaderText, const std::string& inContent);
	float	pHeight() const;										// of the text, units

	DESCRIBE(DialogBoxTemplate, BASE(BaseBehaviour), _Header, _Content, _Divider)

private:
	Ref<Label> _Header, _Content;
	Ref<Sprite> _Divider;
};

/// Rules and explanations on several pages, with arrows between them.
class DialogBoxBig : public GuiPanel
{
public:
	using Pages = std::vector<DialogPage::DialogPageData>;
	static constexpr const char* DialogBoxBigURL = "dialogboxes/Panel - DialogBoxBig";

	/// Loads a new box and opens it on one of its pages.
	static void	ShowDBPageFor(const Pages& inPages, int inCurrentPageIdx);

	void	HandleOnRightArrowClick()								{ ShowSubPageFor(true); }
	void	HandleOnLeftArrowClick()								{ ShowSubPageFor(false); }
	void	OnCloseButtonClick()									{ Hide(true); }
	void	ImplShowDBFor(const Pages& inPages, int inCurrentPageIdx = 0);

	DESCRIBE(DialogBoxBig, BASE(GuiPanel), _PageTemplate, _RightArrow, _LeftArrow, _ScrollViewParent, _CyclePagesOnEnd, _FinalSpringPosition,
		METHOD(HandleOnRightArrowClick), METHOD(HandleOnLeftArrowClick), METHOD(OnCloseButtonClick))

protected:
	void	Created() override;
	void	Destroyed() override;

private:
	void	ShowSubPageFor(bool inIsRight);
	void	ShowArrows(bool inCycles);
	void	SpringToStart();

	Ref<DialogPage> _PageTemplate;
	Ref<SceneObject> _RightArrow, _LeftArrow;
	Ref<ScrollView> _ScrollViewParent;
	bool _CyclePagesOnEnd = false;
	Vec3 _FinalSpringPosition{-268.0f, 576.0f, 0.0f};				// where the pages stand

	std::vector<Ref<DialogPage>> mPages;
	int mCurrentPageIdx = 0;
};

/// Opens the big dialog box with texts from the scene.
class BigDialogBoxBuilder : public BaseBehaviour
{
public:
	void	BuildDialogBox();

	DESCRIBE(BigDialogBoxBuilder, BASE(BaseBehaviour), _Localize, _AutoSetIndex, _CurrentPage, _Pages, METHOD(BuildDialogBox))

private:
	static void LocalizePageData(DialogPage::DialogPageData& ioPage);

	bool _Localize = true, _AutoSetIndex = true;
	int _CurrentPage = 0;
	DialogBoxBig::Pages _Pages;										// keys when localised
};
