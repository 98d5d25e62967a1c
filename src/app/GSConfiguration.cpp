#include "app/GSConfiguration.h"

#include "platform/core/Service.h"

Catalog& GSConfiguration::mCatalog()
{
	return State<Catalog>();
}
