#pragma once

#include "framework/core/BaseBehaviour.h"

class Label;
enum class MainScreenType;

/// Keeps a label at the number of medals that the player has.
class PlayerMedalsUpdater : public BaseBehaviour
{
public:
	void	UpdateMedals();
	void	UpdateMedals(int inMedals);								// another player's

	DESCRIBE(PlayerMedalsUpdater, BASE(BaseBehaviour), mMedals, mUpdateOnEnable)

protected:
	void	Started() override;
	void	Enabled() override;

private:
	void	OnScreenLoaded(MainScreenType inScreenType);

	Ref<Label> mMedals;
	bool mUpdateOnEnable = true;
};
