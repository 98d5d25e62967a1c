#include "ui/messages/DialogBoxBig.h"

#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Spring.h"
#include "platform/ui/UiPanel.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/ScreenParts.h"

REGISTER(DialogPage)
REGISTER(DialogBoxTemplate)
REGISTER(DialogBoxBig)
REGISTER(BigDialogBoxBuilder)

namespace
{
	constexpr float cSpringStrength = 100.0f;

	void Write(const Ref<Label>& ioLabel, const std::string& inText)
	{
		ShowPart(ioLabel, !inText.empty());
		WriteText(ioLabel, inText);
	}
}

void DialogBoxTemplate::UpdateDialogTemplate(const std::string& inHeaderText, const std::string& inContent)
{
	Write(_Header, inHeaderText);
	Write(_Content, inContent);
	if (_Content)
		pObject().pActive(true);
}

float DialogBoxTemplate::pHeight() const
{
	return _Content ? static_cast<float>(_Content->pHeight()) : 0.0f;
}

void DialogPage::SetPageTitle()
{
	if (!mCurrentDisplayData._PageName.empty())
		Write(_MainTitleLabel, mCurrentDisplayData._PageName);
}

void DialogPage::ShowDialogPage(const DialogPageData& inDisplayData, bool inShowPage)
{
	mCurrentDisplayData = inDisplayData;
	const Ref<Layout> container = _Page ? Ref<Layout>(_Page) : Ref<Layout>(_Table);
	if (!container || !_Template)
		return;
	float highest = 0.0f;
	for (const DialogPageDisplayData& entry : inDisplayData._DisplayData)
	{
		const Ref<DialogBoxTemplate> copy = SceneObject::Copy(_Template->pObject(), container->pObject(), Pose()).Get<DialogBoxTemplate>();
		copy->UpdateDialogTemplate(entry._SubTitle, entry._Content);
		highest = std::max(highest, copy->pHeight());
	}
	container->pObject().pActive(inShowPage);
	if (_Page)
		_Page->pCellHeight(highest + _CellHeightOffset);
	container->LayOutNow();
}

void DialogBoxBig::ShowDBPageFor(const Pages& inPages, int inCurrentPageIdx)
{
	OpenScreen<DialogBoxBig>(DialogBoxBigURL, GuiManager::Instance()._StatePanels, [inPages, inCurrentPageIdx](DialogBoxBig& inBox) {
		inBox.ImplShowDBFor(inPages, inCurrentPageIdx);
		inBox.Show(true);
	});
}

void DialogBoxBig::Created()
{
	GuiPanel::Created();
	if (_PageTemplate)
		_PageTemplate->pObject().pActive(false);
}

void DialogBoxBig::Destroyed()
{
	GuiPanel::Destroyed();
	ResourceManager::Unload(DialogBoxBigURL);
}

void DialogBoxBig::ImplShowDBFor(const Pages& inPages, int inCurrentPageIdx)
{
	mPages.clear();
	mCurrentPageIdx = std::clamp(inCurrentPageIdx, 0, std::max(static_cast<int>(std::ssize(inPages)) - 1, 0));
	if (_PageTemplate && _ScrollViewParent)
		for (const DialogPage::DialogPageData& page : inPages)
		{
			const Ref<DialogPage> copy = SceneObject::Copy(_PageTemplate->pObject(), _ScrollViewParent->pObject(), Pose()).Get<DialogPage>();
			copy->pObject().pActive(false);
			copy->ShowDialogPage(page, true);
			mPages.push_back(copy);
		}
	if (!mPages.empty())
	{
		const Ref<DialogPage> page = mPages[static_cast<size_t>(mCurrentPageIdx)];
		page->SetPageTitle();
		page->pObject().pActive(true);
	}
	SpringToStart();
	ShowArrows(false);
}

void DialogBoxBig::SpringToStart()
{
	if (_ScrollViewParent)
		Spring::Begin(_ScrollViewParent->pObject(), _FinalSpringPosition, cSpringStrength);
}

void DialogBoxBig::ShowArrows(bool inCycles)
{
	const int last = static_cast<int>(std::ssize(mPages)) - 1;
	ShowPart(_RightArrow, inCycles || mCurrentPageIdx < last);
	ShowPart(_LeftArrow, inCycles || (mCurrentPageIdx > 0 && last >= 0));
}

void DialogBoxBig::ShowSubPageFor(bool inIsRight)
{
	if (mPages.empty())
		return TDDebug::LogError("There are no pages present to show!!");
	const int count = static_cast<int>(std::ssize(mPages));
	const int next = mCurrentPageIdx + (inIsRight ? 1 : -1);
	mPages[static_cast<size_t>(mCurrentPageIdx)]->pObject().pActive(false);
	mCurrentPageIdx = _CyclePagesOnEnd ? (next + count) % count : std::clamp(next, 0, count - 1);
	ShowArrows(_CyclePagesOnEnd);
	const Ref<DialogPage> page = mPages[static_cast<size_t>(mCurrentPageIdx)];
	page->pObject().pActive(true);
	page->SetPageTitle();
	if (_ScrollViewParent)
		_ScrollViewParent->ResetPosition();
	SpringToStart();
}

void BigDialogBoxBuilder::LocalizePageData(DialogPage::DialogPageData& ioPage)
{
	ioPage._PageName = Localization::Text(ioPage._PageName);
	for (DialogPage::DialogPageDisplayData& entry : ioPage._DisplayData)
	{
		entry._Content = Localization::Text(entry._Content);
		entry._SubTitle = Localization::Text(entry._SubTitle);
	}
}

void BigDialogBoxBuilder::BuildDialogBox()
{
	DialogBoxBig::Pages pages = _Pages;								// the keys stay for the next time
	for (size_t i = 0; i < pages.size(); ++i)
	{
		if (_AutoSetIndex)
			pages[i]._Index = static_cast<int>(i);
		if (_Localize)
			LocalizePageData(pages[i]);
	}
	DialogBoxBig::ShowDBPageFor(pages, _CurrentPage < std::ssize(pages) ? _CurrentPage : 0);
}
