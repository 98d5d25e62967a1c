#pragma once

#include "platform/scene/BoundEvent.h"

class Label;

/// A line that the player writes. A click gives it the focus, one elsewhere, Enter or the back key takes it away.
class TextInput : public Component
{
public:
	const std::string& pText() const								{ return _Text; }
	void			pText(std::string inText);						// too long a text is cut
	int				pLength() const;								// in UTF-16 units
	int				pMostLength() const								{ return _MostLength; }		// 0: any
	void			pMostLength(int inUnits)						{ _MostLength = inUnits; }

	Ref<Label>		pLabel() const									{ return _Label; }
	void			pLabel(Ref<Label> inLabel)						{ _Label = inLabel; }
	bool			pFocus() const;
	void			pFocus(bool inFocus);
	static Ref<TextInput> pFocused();								// or none

	BoundEvent<TextInput&> OnChange;								// the text has changed
	BoundEvent<TextInput&> OnSubmit;								// Enter

protected:
	void			Started() override;
	void			Frame() override;
	void			Disabled() override;
	void			OnClick() override;

private:
	void			Show();

	std::string _Text;
	int _MostLength = 0;
	Ref<Label> _Label;
	std::string _Hint;												// shown while it is empty and not in focus; a key of `Localization`

	DESCRIBE(TextInput, _Text, _MostLength, _Label, _Hint, OnChange, OnSubmit)
};
