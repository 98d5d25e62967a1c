#pragma once

#include "framework/assets/ResourceTypes.h"
#include "player/reports/AdState.h"
#include "ui/panels/GuiPanel.h"

class Label;
class Sprite;

/// Offers coins for a video.
class VideoAdOffers : public GuiPanel
{
public:
	static void		ShowPopup();									// loads the panel if need be
	static bool		pIsShowing();									// from the end of its way in to the end of its way out

	void			OnClickWatch();
	void			OnClose()										{ Hide(true); }

	DESCRIBE(VideoAdOffers, BASE(GuiPanel), _Title, _Description, _RewardIcon, METHOD(OnClickWatch), METHOD(OnClose))

protected:
	void			OnAnimInComplete() override;
	void			OnAnimOutComplete() override;

private:
	void			VideoAdStateHandler(AdState inState);

	Ref<Label> _Title, _Description;
	Ref<Sprite> _RewardIcon;
};
