#include "ui/RoundObjectives.h"

#include "platform/ui/Localization.h"
#include "ui/TDWidget.h"

void RoundObjectives::Deactivate()
{
	if (_ParentContainer)
		_ParentContainer->pActive(false);
}

void RoundObjectives::SetTypeWidget(Quest_Type inType, const std::string& inText)
{
	if (inType == Quest_Type::NONE)
		return;
	const bool timed = inType == Quest_Type::TIMER;
	if (_ShootType)
		_ShootType->pObject().pActive(!timed);
	if (_TimerType)
		_TimerType->pObject().pActive(timed);
	if (timed && _TimerType)
		_TimerType->SetText(inText);
	else if (!timed && _ShootType)
		_ShootType->SetText(inText + " " + Localization::Text("kicks"));
}
