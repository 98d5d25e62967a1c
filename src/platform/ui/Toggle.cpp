#include "platform/ui/Toggle.h"

#include "platform/scene/Scenes.h"
#include "platform/ui/Widget.h"

REGISTER(Toggle)

void Toggle::Started()
{
	mHasStarted = true;
	Show();
}

void Toggle::Show()
{
	if (_Mark)
		for (const Ref<Widget>& part : _Mark->AllBelow<Widget>(true))
			part->pEnabled(_Value);
}

void Toggle::pMark(Ref<Widget> inMark)
{
	_Mark = inMark;
	Show();
}

Ref<Toggle> Toggle::Active(int inGroup)
{
	for (const Ref<Toggle>& toggle : Scenes::All<Toggle>())
		if (toggle->_Group == inGroup && toggle->_Value)
			return toggle;
	return {};
}

void Toggle::pValue(bool inValue)
{
	if (_Value == inValue)
		return;
	const Ref<Toggle> other = inValue && _Group != 0 ? Active(_Group) : nullptr;
	_Value = inValue;
	Show();
	if (other)
		other->pValue(false);
	if (mHasStarted)
		OnChange(*this);
}

void Toggle::OnClick()
{
	if (pEnabled() && !(_Group != 0 && _Value))						// of a group, one stays on
		pValue(!_Value);
}
