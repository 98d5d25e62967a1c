#include "ui/panels/Price.h"

#include "platform/core/Time.h"

REGISTER(Price)

void Price::Enabled()												{ mHearsFrom = Time::pReal() + 0.3; }
void Price::OnClick()												{ mHearsFrom = Time::pReal() + 0.5; }
bool Price::HearsTouches() const									{ return Time::pReal() >= mHearsFrom; }
