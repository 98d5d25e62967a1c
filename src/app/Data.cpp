#include "app/Data.h"

#include "platform/core/Service.h"

PersistentData& Data::Persistent()
{
	return State<PersistentData>();
}
