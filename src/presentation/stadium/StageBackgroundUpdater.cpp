#include "presentation/stadium/StageBackgroundUpdater.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "gameplay/scenario/Occasion.h"
#include "platform/render/Texture.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/UiPanel.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

REGISTER(StageBackgroundUpdater)

void StageBackgroundUpdater::UpdateBackground()
{
	if (!mStage)
		return;
	const std::string state = TarrowFSM::pCurrentStateName();
	const bool plays = state == States::TurnBased || state == States::PlayWithFriends || state == States::PostMatch;
	const Stage stage = plays ? Occasion::Now().mStage : static_cast<Stage>(UserData::pPlayer().arenaTier - 1);
	ResourceManager::Load("stagebackgrounds/" + EnumName(stage), CallbackTo<&StageBackgroundUpdater::HandleLoaded>(*this));
}

void StageBackgroundUpdater::HandleLoaded(ResourceEvent inEvent, const std::string& inUrl, const Asset& inPicture)
{
	if (inEvent == ResourceEvent::ERROR)
		TDDebug::LogError("Failed to load background texture at path " + inUrl, TDDebug::Mask::None, TDDebug::Priority::High);
	else if (inEvent == ResourceEvent::COMPLETE && mStage && inPicture && inPicture.As<Texture>())
		mStage->pTexture(AssetOf<Texture>(inPicture));
}
