#include "career/map/MapBall.h"

#include "framework/assets/ResourceManager.h"
#include "gameplay/kick/BallSystemManager.h"
#include "platform/render/Renderer.h"
#include "platform/scene/SceneFile.h"

REGISTER(MapBall)

void MapBall::Enabled()
{
	const GameItem* ball = BallSystemManager::GetEquippedBall();
	if (!ball)
		return;
	ResourceManager::Load(ball->maleAssetId, {*this, [this](ResourceEvent inEvent, const std::string&, const Asset& inBall) {
		const auto* model = inEvent == ResourceEvent::COMPLETE && inBall ? inBall.As<Template>() : nullptr;
		const Ref<MeshRenderer> look = model ? model->pRoot().Below<MeshRenderer>(true) : Ref<MeshRenderer>(), own = Below<MeshRenderer>(true);
		if (!look || !own)
			return;
		own->pMesh(look->pMesh());
		own->SetMaterials(look->SharedMaterials());
	}});
}
