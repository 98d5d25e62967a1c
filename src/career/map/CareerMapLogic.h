#pragma once

#include "match/MatchData.h"
#include "ui/panels/StateBase.h"

class CareerMap;
class CareerMapPanel;
class PreLevelPanel;
class UICareerHud;

/// The state "Career Map": opens the map with its panel and HUD, and closes them.
class CareerMapLogic : public StateBase
{
public:
	/// Reads the matches of all stages first, when they aren't there yet.
	static void		Enter();
	static void		Leave();										// to the main screen

	void			Init() override;
	void			DeInit() override;

	bool			pCanEnterCareerMode() const;					// the levels' settings are there
	void			HandleMatchInfo(std::vector<MatchInfo> inMatches);
	void			HideUI();										// all screens that are on show, also those of others
	void			OnMatchButtonPressed(int inId);					// from the map's panel
	void			HandleOnPlayPressed();							// plays the map's match

	DESCRIBE(CareerMapLogic, BASE(StateBase), careerMapPanel, _CareerMapHud, _PreLevelUI, _CareerMap)

protected:
	void			Started() override;

private:
	void			HandleOnStateChange();
	void			ShowErrorMessage();
	void			OnOkayClicked();

	void			InitPreLevelPanel();
	void			HandleOnTweenOutComplete()						{ mIsLoadingPreLevelUI = false; }

	Ref<CareerMapPanel> careerMapPanel;
	Ref<UICareerHud> _CareerMapHud;
	Ref<PreLevelPanel> _PreLevelUI;									// loaded when the scene has none
	Ref<CareerMap> _CareerMap;

	bool mIsLoadingPreLevelUI = false;								// or it is on show
};
