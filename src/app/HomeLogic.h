#pragma once

#include "framework/core/BaseBehaviour.h"
#include "framework/assets/ResourceTypes.h"

class PrototypePlayer;

/// Brings the player onto the pitch when the main scene is there, and lets play begin.
class HomeLogic : public BaseBehaviour
{
public:
	DESCRIBE(HomeLogic, BASE(BaseBehaviour), _Player)

protected:
	void Started() override;

private:
	void OnLevelDataLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inData);

	Ref<PrototypePlayer> _Player;
};
