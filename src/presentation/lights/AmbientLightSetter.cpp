#include "presentation/lights/AmbientLightSetter.h"

#include "platform/render/Light.h"

REGISTER(AmbientLightSetter)

void AmbientLightSetter::Started()
{
	mHasStarted = true;
	originalLight = Lighting::pAmbient();
	if (changeOnStart)
		Lighting::pAmbient(ambientLight);
}

void AmbientLightSetter::Destroyed()
{
	if (changeBackOnDestroy && mHasStarted)
		Lighting::pAmbient(originalLight);
}
