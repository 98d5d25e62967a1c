#include "screens/menu/CurrencyDisplay.h"

#include "app/profile/UserData.h"
#include "framework/util/Utilities.h"
#include "platform/core/Time.h"
#include "platform/ui/Label.h"

REGISTER(CurrencyDisplay)

void CurrencyDisplay::Enabled()
{
	if (UserData* profile = UserData::pInstance())
	{
		profile->OnCurrencyUpdate.AddOnce(*this, &CurrencyDisplay::HandleOnCurrencyUpdate);
		profile->OnCurrencyUpdateWithAnimation.AddOnce(*this, &CurrencyDisplay::HandleOnAnimatedUpdate);
	}
	Write(Balance());
}

void CurrencyDisplay::Disabled()
{
	if (UserData* profile = UserData::pInstance())
	{
		profile->OnCurrencyUpdate.Remove(*this, &CurrencyDisplay::HandleOnCurrencyUpdate);
		profile->OnCurrencyUpdateWithAnimation.Remove(*this, &CurrencyDisplay::HandleOnAnimatedUpdate);
	}
}

int CurrencyDisplay::Balance() const								{ return _Currency == CurrencyType::HardCurrency ? UserData::GetHardcurrency() : UserData::GetSoftcurrency(); }

void CurrencyDisplay::Write(int inAmount)
{
	mShown = inAmount;
	if (const Ref<Label> label = Get<Label>())
		label->pText(Utilities::GetNumInUSFormat(inAmount));
}

void CurrencyDisplay::HandleOnCurrencyUpdate()						{ Write(Balance()); }

void CurrencyDisplay::HandleOnAnimatedUpdate(float inSeconds)
{
	StopRoutines();
	StartRoutine(Count(inSeconds));
}

Routine CurrencyDisplay::Count(float inSeconds)
{
	const float start = static_cast<float>(mShown);
	for (float time = 0.0f; time < inSeconds; time += Time::pRealStep())
	{
		Write(static_cast<int>(Blend(start, static_cast<float>(Balance()), time / inSeconds)));
		co_await NextFrame{};
	}
	Write(Balance());
}
