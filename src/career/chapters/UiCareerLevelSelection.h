#pragma once

#include "framework/assets/ResourceTypes.h"
#include "player/backend/GSCareerLevelProgress.h"
#include "ui/panels/GuiPanel.h"

class Label;
class ScrollView;
class TextureWidget;
class Texture;
class UiCareerLevelNode;

/// The levels of a chapter along a scrolled map. The view opens at the last one that is unlocked.
class UiCareerLevelSelection : public GuiPanel
{
public:
	/// Where the levels of a chapter stand: the first one at the first place.
	struct MarkerData
	{
		std::vector<Vec3> markers;
		DESCRIBE(MarkerData, markers)
	};
	struct MapData
	{
		AssetOf<Texture> texture;
		Vec2 size;													// units
		std::vector<Ref<SceneObject>> particleGroups;
		int centeringBuffer = 0;									// levels between the middle of the view and either end
		DESCRIBE(MapData, texture, size, particleGroups, centeringBuffer)
	};

	static void	ShowCareerLevelSelection(int inChapter);			// counted from 1
	static void	HideCareerLevelSelection();

	void		Init(int inChapterIndex);
	void		DeInit();
	void		OnBackClicked();									// to the chapters
	int			GetTotalLevelsInChapter(int inMarkerIndex) const;	// counted from 0
	void		InvokeScrollReset();

	DESCRIBE(UiCareerLevelSelection, BASE(GuiPanel), nodeTemplate, markerDatas, nodeParent, scrollView, chapterNameLabel, mapData, background, METHOD(OnBackClicked))

private:
	using Levels = std::vector<GSCareerLevelProgress::Level>;

	static void	OnPanelLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inPanel, int inChapter);
	void		ShowChapter(const MapData* inMap);
	void		PlaceNodes();
	void		InitializeNode(int inIndex, Vec3 inMarker, int inCentred);
	int			GetCenteringIndex();
	Routine		ResetScrollLater();
	void		HandleStageAboutToLoad();							// a match covers it

	Ref<UiCareerLevelNode> nodeTemplate;
	std::vector<MarkerData> markerDatas;							// by chapter
	Ref<SceneObject> nodeParent;
	Ref<ScrollView> scrollView;
	Ref<Label> chapterNameLabel;
	std::vector<MapData> mapData{MapData()};						// by chapter
	Ref<TextureWidget> background;

	int currentChapterIndex = 1;
	int centeringBuffer = 0;
	Levels currentChapterLevelProgress;								// those that are unlocked
};
