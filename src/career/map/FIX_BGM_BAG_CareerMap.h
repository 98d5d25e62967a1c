#pragma once

#include "platform/scene/Component.h"

class TDBackgroundMusicComponent;

/// Lets the music beside it play only on the career map.
class FIX_BGM_BAG_CareerMap : public Component
{
	DESCRIBE(FIX_BGM_BAG_CareerMap)

protected:
	void Created() override;
	void Enabled() override;
	void Disabled() override										{ Play(false); }

private:
	void Play(bool inPlays);

	Ref<TDBackgroundMusicComponent> bgm;
};
