#include "app/GSUserData.h"

#include "platform/core/Service.h"

Event<>& GSUserData::OnPlayerDataChanged()
{
	struct Backend { Event<> mChanged; };
	return State<Backend>().mChanged;
}
