#pragma once

#include "platform/ui/ScrollView.h"
#include "player/profile/PlayerData.h"

class Label;
class TDWidget;
class TextureWidget;

/// The trophy of a tournament and how often it was won. A tap tells its name.
class TrophiesWidget : public DragToScroll
{
public:
	void	Init(const std::string& inTournament, const OrderedMap<std::string, int>& inTournamentsWon);

	static constexpr float cTap = 0.15f;							// seconds; a longer press is none

	DESCRIBE(TrophiesWidget, BASE(DragToScroll), _Trophies, _TotalTrophiesWon, _ToolTipWidget)

protected:
	void	OnPress(bool inDown) override;

private:
	void	OnDragStarted()											{ mIsDragging = true; }
	void	OnDragEnded()											{ mIsDragging = false; }
	void	ShowToolTip();

	Ref<TextureWidget> _Trophies;
	Ref<Label> _TotalTrophiesWon;
	Ref<TDWidget> _ToolTipWidget;
	double mPressBeginTime = 0.0;									// real seconds
	bool mIsDragging = false;
	std::string mTournamentName;
};
