#include "career/chapters/UIStageSelect.h"

#include "career/chapters/UIStage.h"
#include "career/map/CareerMapLogic.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/util/MobileUtilities.h"
#include "match/ChapterStageMap.h"
#include "modes/levels/LevelRoad.h"
#include "platform/core/Service.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/UiPanel.h"
#include "ui/panels/OpenScreen.h"

REGISTER(UIStageSelect)

static constexpr const char* cPanel = "stageselection/Panel - Stage Selection screen";
static constexpr float cTallScreenOffset = -80.0f;					// units

namespace
{
	struct StageSelection { bool mIsVisible = false; };
}

bool& UIStageSelect::_IsStageSelectionVisible()						{ return State<StageSelection>().mIsVisible; }

void UIStageSelect::Initialize()
{
	_IsStageSelectionVisible() = true;
	OpenScreen<UIStageSelect>(cPanel, GuiManager::Instance()._Root, [](UIStageSelect& inScreen) {
		inScreen._DestroyOnHide = true;								// each time a new one
		inScreen.Show(true);
		inScreen.SetData();
	});
}

void UIStageSelect::SetData()
{
	LevelRoad::FillChapters();
	const auto& chapters = ChapterStageMap::MapStadium;
	for (size_t i = std::size(chapters); i-- > 0;)
	{
		const auto card = Utilities::Instantiate<UIStage>(mStagePrefab->pObject(), chapters[i].mCity, mGridStage->pObject());
		card->Init(chapters[i].mCity, i > 0 ? ChapterStageMap::CityName(static_cast<int>(i)) : "", static_cast<int>(i) + 1, *this);
	}
	mStagePrefab->pObject().pActive(false);
	mGridStage->LayOutNow();
	if (const Ref<ScrollView> view = mGridStage->Above<ScrollView>())
		view->ResetPosition();										// to the first chapter
}

void UIStageSelect::OnShown()
{
	GuiPanel::OnShown();
	if (GuiManager::HasInstance() && GuiManager::Instance()._iPhoneXScaler && _AllowiPhoneXScaling && MobileUtilities::IsIPhoneX())
		pTransform().pLocalPosition(pTransform().pLocalPosition() + Vec3{0.0f, cTallScreenOffset, 0.0f});
}

void UIStageSelect::OnBackButtonClicked()
{
	_IsStageSelectionVisible() = false;
	Hide(true);
	CareerMapLogic::Leave();
}
