#include "gameplay/obstacles/Deflector.h"

#include "platform/physics/Contact.h"

REGISTER(Deflector)

void Deflector::ContactBegan(const Contact& inContact)
{
	if (inContact.mObject && inContact.mObject->pTag() == "Ball" && inContact.mBody)
		inContact.mBody->pVelocity(inContact.mBody->pVelocity() * velocityMultiplier);
}
