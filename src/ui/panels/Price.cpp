#include "ui/panels/Price.h"

#include "platform/core/Time.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/UiPanel.h"

REGISTER(Price)

void Price::Enabled()												{ mHearsFrom = Time::pReal() + 0.3; }
void Price::OnClick()												{ mHearsFrom = Time::pReal() + 0.5; }

bool Price::HearsTouches() const
{
	const Ref<DragToScroll> item = Get<DragToScroll>();
	return Time::pReal() >= mHearsFrom && !(item && item->pHasStopped());
}
