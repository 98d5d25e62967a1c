#pragma once

#include "framework/core/BaseBehaviour.h"

class TextInput;

/// Where the player writes his name and number. They stand on his shirt at once, and are kept.
class JerseyEditor : public BaseBehaviour
{
public:
	void PickColour(int inColour);									// a `CustomJerseyColor`

	DESCRIBE(JerseyEditor, BASE(BaseBehaviour), _Name, _Number, METHOD(PickColour))

protected:
	void Created() override;
	void Enabled() override;

private:
	void HandleOnName(TextInput& inName);
	void HandleOnNumber(TextInput& inNumber);

	Ref<TextInput> _Name, _Number;
};
