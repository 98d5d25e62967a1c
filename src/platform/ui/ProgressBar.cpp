#include "platform/ui/ProgressBar.h"

#include "platform/ui/Sprite.h"

REGISTER(ProgressBar)

void ProgressBar::Created()
{
	_Value = Clamp01(_Value);
	Show();
}

void ProgressBar::pValue(float inValue)
{
	const float old = _Value;
	SetQuietly(inValue);
	if (_Value != old)
		OnChange(*this);
}

void ProgressBar::SetQuietly(float inValue)
{
	_Value = Clamp01(inValue);
	Show();
}

void ProgressBar::pForeground(Ref<Widget> inWidget)
{
	_Foreground = inWidget;
	mFullWidth = 0;
	Show();
}

void ProgressBar::Show()
{
	if (!_Foreground)
		return;
	if (auto* sprite = dynamic_cast<Sprite*>(_Foreground.Get()))
		return sprite->pFillAmount(_Value);
	if (mFullWidth == 0)
		mFullWidth = _Foreground->pWidth();
	_Foreground->pWidth(static_cast<int>(std::lround(static_cast<float>(mFullWidth) * _Value)));
}
