#pragma once

#include "framework/core/BaseBehaviour.h"

class Label;
class TextureWidget;
enum class MainScreenType;

/// The arena in which the next match takes place.
class PlayerArenaUpdater : public BaseBehaviour
{
public:
	void	UpdateArena();

	DESCRIBE(PlayerArenaUpdater, BASE(BaseBehaviour), mArena, mCurrentTier)

protected:
	void	Started() override;
	void	Enabled() override										{ UpdateArena(); }

private:
	void	OnScreenLoaded(MainScreenType inScreenType);

	Ref<TextureWidget> mArena;
	Ref<Label> mCurrentTier;
};

/// The code by which friends find the player.
class LocalPlayerBuddyCodeUpdater : public BaseBehaviour
{
public:
	void	UpdateMyBuddyCodeText();

	DESCRIBE(LocalPlayerBuddyCodeUpdater, BASE(BaseBehaviour), mMyBuddyCodeLabel)

protected:
	void	Enabled() override										{ UpdateMyBuddyCodeText(); }

private:
	Ref<Label> mMyBuddyCodeLabel;
};
