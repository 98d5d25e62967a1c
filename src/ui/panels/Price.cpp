#include "ui/panels/Price.h"

#include "platform/core/Time.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Ui.h"
#include "platform/ui/UiPanel.h"

REGISTER(Price)

void Price::Enabled()
{
	mCame = Time::pReal();
	mHearsFrom = mCame + 0.3;
}

void Price::OnClick()												{ mHearsFrom = Time::pReal() + 0.5; }

bool Price::HearsTouches() const
{
	const Ref<DragToScroll> item = Get<DragToScroll>();
	const std::optional<double> click = Ui::ClickBefore(pObject());
	return Time::pReal() >= (click ? std::max(mHearsFrom, std::max(mCame, *click) + 1.0) : mHearsFrom) && !(item && item->pHasStopped());
}
