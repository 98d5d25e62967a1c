#include "career/chapters/UiCareerLevelSelection.h"

#include "career/chapters/UIStageSelect.h"
#include "career/chapters/UiCareerLevelNode.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/core/TarrowFSM.h"
#include "match/ChapterStageMap.h"
#include "match/MatchLogic.h"
#include "match/WayOut.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "modes/levels/LevelRoad.h"
#include "platform/core/Log.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/UiPanel.h"
#include "player/configuration/records/MatchTypes.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "ui/messages/Notices.h"
#include "ui/messages/UiTransitionPanel.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/MenuStrip.h"

REGISTER(UiCareerLevelSelection)

static constexpr const char* cPanel = "levelselection/Panel - Level Selection screen Scrollable";

namespace
{
	struct LevelSelection
	{
		Ref<UiCareerLevelSelection> mInstance;
	};

	Ref<UiCareerLevelSelection>& mInstance()						{ return State<LevelSelection>().mInstance; }
}

void UiCareerLevelSelection::ShowCareerLevelSelection(int inChapter)
{
	if (mInstance())
		return mInstance()->Init(inChapter);
	UiTransitionScreen::Cover(true);
	ResourceManager::Load(cPanel, ResourceCallback::Free([inChapter](ResourceEvent inEvent, const std::string& inPath, const Asset& inPanel) {
		OnPanelLoaded(inEvent, inPath, inPanel, inChapter);
	}));
}

void UiCareerLevelSelection::OnPanelLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inPanel, int inChapter)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	UiTransitionScreen::Cover(false);
	if (inEvent == ResourceEvent::COMPLETE)
		mInstance() = Utilities::Instantiate<UiCareerLevelSelection>(inPanel, "LevelSelection", GuiManager::Instance()._Root);
	if (mInstance())
		return mInstance()->Init(inChapter);
	Log::Error("Failed to load Career level selection at: " + inPath);
	WayOut::TakeForMissingFile();
}

void UiCareerLevelSelection::HideCareerLevelSelection()
{
	if (mInstance())
		mInstance()->DeInit();
}

void UiCareerLevelSelection::Init(int inChapterIndex)
{
	currentChapterIndex = inChapterIndex;
	Show(true);
	LevelRoad::FillChapters();
	const auto& chapters = UserData::mPlayer().careerModeProgress.careerLevelProgress.chapters;
	const auto chapter = static_cast<size_t>(currentChapterIndex - 1);
	currentChapterLevelProgress = chapter < chapters.size() ? chapters[chapter].levels : Levels();
	if (chapter < markerDatas.size())
		currentChapterLevelProgress.resize(std::min(currentChapterLevelProgress.size(), markerDatas[chapter].markers.size()));
	const MapData* map = chapter < mapData.size() ? &mapData[chapter] : nullptr;
	if (map)
		centeringBuffer = map->centeringBuffer;
	ShowChapter(map);												// its size says how far the view can go
	PlaceNodes();
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->Hide(true);
	MatchLogic::StageLoaded().AddOnce(*this, &UiCareerLevelSelection::HandleStageAboutToLoad);
}

void UiCareerLevelSelection::ShowChapter(const MapData* inMap)
{
	if (chapterNameLabel)
		chapterNameLabel->pText(ChapterStageMap::CityName(currentChapterIndex));
	if (inMap && background)
	{
		background->pTexture(inMap->texture);
		background->pWidth(static_cast<int>(inMap->size.x));
		background->pHeight(static_cast<int>(inMap->size.y));
	}
	for (const MapData& map : mapData)
		for (const Ref<SceneObject>& group : map.particleGroups)
			if (group)
				group->pActive(&map == inMap);
}

void UiCareerLevelSelection::DeInit()
{
	if (nodeParent)
		for (SceneObject* node : std::vector(nodeParent->pChildren()))
			if (!nodeTemplate || node != &nodeTemplate->pObject())
				node->Destroy();
	Hide(true);
}

void UiCareerLevelSelection::OnBackClicked()
{
	DeInit();
	UIStageSelect::Initialize();
	TarrowFSM::pInstance()->ChangeState(States::MainMenu);
}

void UiCareerLevelSelection::HandleStageAboutToLoad()
{
	MatchLogic::StageLoaded().Remove(*this, &UiCareerLevelSelection::HandleStageAboutToLoad);
	DeInit();
}

// The levels ---------------------------------------------------------------------------------------------------------

int UiCareerLevelSelection::GetTotalLevelsInChapter(int inMarkerIndex) const
{
	return static_cast<int>(std::ssize(markerDatas.at(static_cast<size_t>(inMarkerIndex)).markers));
}

void UiCareerLevelSelection::PlaceNodes()
{
	const int chapter = currentChapterIndex - 1;
	if (chapter < 0 || chapter >= std::ssize(markerDatas))
		return Log::Error("Level too high or marker data for that level is missing." + std::to_string(chapter));
	const int centred = GetCenteringIndex();
	const std::vector<Vec3>& markers = markerDatas[static_cast<size_t>(chapter)].markers;
	for (size_t i = 0; i < markers.size(); ++i)
		InitializeNode(static_cast<int>(i) + 1, markers[i], centred);
}

void UiCareerLevelSelection::InitializeNode(int inIndex, Vec3 inMarker, int inCentred)
{
	const int unlocked = static_cast<int>(std::ssize(currentChapterLevelProgress));
	const auto node = Utilities::Instantiate<UiCareerLevelNode>(nodeTemplate->pObject(), "node" + std::to_string(inIndex), nodeParent);
	node->chapterIndex = currentChapterIndex;
	node->pTransform().pLocalPosition(inMarker);
	if (inIndex == inCentred)
		InvokeScrollReset();
	node->Initialize(inIndex <= unlocked, inIndex, inIndex <= unlocked ? currentChapterLevelProgress[static_cast<size_t>(inIndex - 1)].score : 0, inCentred, inIndex == unlocked);
}

int UiCareerLevelSelection::GetCenteringIndex()
{
	const int unlocked = static_cast<int>(std::ssize(currentChapterLevelProgress)), last = GetTotalLevelsInChapter(currentChapterIndex - 1) - centeringBuffer;
	if (unlocked >= last)
		return last;
	if (unlocked > centeringBuffer)
		return unlocked;
	StartRoutine(ResetScrollLater());
	return centeringBuffer;
}

Routine UiCareerLevelSelection::ResetScrollLater()
{
	co_await Seconds{0.15f};
	InvokeScrollReset();
}

void UiCareerLevelSelection::InvokeScrollReset()
{
	if (scrollView)
		scrollView->ResetPosition();
}
