#include "presentation/CrowdManager.h"

REGISTER(CrowdManager)

void CrowdManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
}
