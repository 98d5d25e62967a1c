#pragma once

#include "platform/scene/BoundEvent.h"

class Widget;

/// A box to tick. Each click turns it over; of a group only one is on.
class Toggle : public Component
{
public:
	bool			pValue() const									{ return _Value; }
	void			pValue(bool inValue);							// raises `OnChange` as well, but not before the first frame
	int				pGroup() const									{ return _Group; }			// 0: none
	void			pGroup(int inGroup)								{ _Group = inGroup; }

	Ref<Widget>		pMark() const									{ return _Mark; }			// seen while it is on, with what stands below it
	void			pMark(Ref<Widget> inMark);

	/// The value has changed, by a click or by code.
	BoundEvent<Toggle&> OnChange;

	/// The one in a group that is on, or none.
	static Ref<Toggle> Active(int inGroup);

protected:
	void			Started() override;
	void			OnClick() override;

private:
	void			Show();

	bool _Value = false;
	int _Group = 0;
	Ref<Widget> _Mark;
	bool mHasStarted = false;

	DESCRIBE(Toggle, _Value, _Group, _Mark, OnChange, METHOD(OnClick))
};
