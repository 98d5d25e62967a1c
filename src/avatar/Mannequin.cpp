#include "avatar/Mannequin.h"

#include "platform/render/Renderer.h"

REGISTER(Mannequin)

void Mannequin::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
	if (const Ref<SceneObject> shirt = shirtRenderer ? Ref<SceneObject>() : pObject().Child("CharM_TShirt"))
		shirtRenderer = shirt->Get<SkinnedRenderer>();
}

void Mannequin::EquipBall(const std::string& inId)
{
	mWornBall = std::make_unique<BallData>();
	mWornBall->ID = inId;
	ball = *mWornBall;
	OnBallEquipped(inId);
}
