#pragma once

#include "platform/scene/BoundEvent.h"

class Widget;

/// Shows a part of a whole by its foreground: a sprite fills up, any other widget becomes wider.
class ProgressBar : public Component
{
public:
	float			pValue() const									{ return _Value; }			// 0 to 1
	void			pValue(float inValue);							// not a number is 0
	void			SetQuietly(float inValue);						// without notice

	Ref<Widget>		pForeground() const								{ return _Foreground; }
	void			pForeground(Ref<Widget> inWidget);

	/// The value has changed.
	BoundEvent<ProgressBar&> OnChange;

protected:
	void			Created() override;

private:
	void			Show();

	float _Value = 0.0f;
	Ref<Widget> _Foreground;
	int mFullWidth = 0;												// of a foreground that is no sprite

	DESCRIBE(ProgressBar, _Value, _Foreground, OnChange)
};
