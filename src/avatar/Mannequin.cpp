#include "avatar/Mannequin.h"

REGISTER(Mannequin)

void Mannequin::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
}

void Mannequin::EquipBall(const std::string& inId)
{
	mWornBall = std::make_unique<BallData>();
	mWornBall->ID = inId;
	ball = *mWornBall;
	OnBallEquipped(inId);
}
