#pragma once

#include "platform/scene/Component.h"

/// Where an object can be touched. Disabled it is not there; nor while the object's widget is faded out completely.
class HitBox : public Component
{
public:
	Vec2			pSize() const;									// units
	void			pSize(Vec2 inSize)								{ _Size = inSize; _FitsWidget = false; }
	Vec2			pCentre() const;								// units from the object
	void			pCentre(Vec2 inCentre)							{ _Centre = inCentre; _FitsWidget = false; }
	bool			Contains(Vec2 inUnits) const;					// in the UI world
	bool			pFitsWidget() const								{ return _FitsWidget; }
	void			pFitsWidget(bool inFits)						{ _FitsWidget = inFits; }		// as large as the object's widget, always

private:
	Vec2 _Size{100.0f, 100.0f}, _Centre;
	bool _FitsWidget = true;

	DESCRIBE(HitBox, _Size, _Centre, _FitsWidget)
};
