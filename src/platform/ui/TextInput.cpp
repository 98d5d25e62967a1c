#include "platform/ui/TextInput.h"

#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/input/Input.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Names.h"

REGISTER(TextInput)

namespace
{
	struct FocusState
	{
		Ref<TextInput> mFocused;
	};
}

Ref<TextInput> TextInput::pFocused()	{ return State<FocusState>().mFocused; }
bool TextInput::pFocus() const			{ return pFocused() == this; }

void TextInput::pFocus(bool inFocus)
{
	const Ref<TextInput> before = pFocused();
	if (inFocus == (before == this))
		return;
	State<FocusState>().mFocused = inFocus ? this : nullptr;
	if (before)
		before->Show();
	Show();
}

int TextInput::pLength() const
{
	return static_cast<int>(ToUtf16(_Text).size());
}

static std::string Shortened(const std::string& inText, int inMostUnits)
{
	std::u16string units = ToUtf16(inText);
	if (inMostUnits <= 0 || static_cast<int>(units.size()) <= inMostUnits)
		return inText;
	const bool splitsPair = (units[static_cast<size_t>(inMostUnits)] & 0xFC00) == 0xDC00;
	units.resize(static_cast<size_t>(inMostUnits) - (splitsPair ? 1 : 0));
	return ToUtf8(units);
}

void TextInput::pText(std::string inText)
{
	inText = Shortened(inText, _MostLength);
	if (inText == _Text)
		return;
	_Text = std::move(inText);
	Show();
	OnChange(*this);
}

void TextInput::Started()		{ Show(); }
void TextInput::Disabled()		{ pFocus(false); }
void TextInput::OnClick()		{ pFocus(pEnabled()); }

void TextInput::Show()
{
	if (!_Label)
		return;
	const bool isDark = std::fmod(Time::pReal(), 1.0) < 0.6;
	const char* caret = isDark ? "|" : "[ffffff]|";					// white on white, so that it always takes the same room
	_Label->pText(pFocus() ? Names::AsWritten(_Text) + caret : _Text.empty() ? Localization::Text(_Hint) : Names::AsWritten(_Text));
}

static std::string WithoutLast(const std::string& inText)
{
	size_t last = 0;
	for (size_t i = 0; i < inText.size();)
	{
		last = i;
		NextCharacter(inText, i);
	}
	return inText.substr(0, last);
}

void TextInput::Frame()
{
	if (!pFocus())
		return;
	std::string text = _Text + Input::pText();
	if (Input::KeyTyped(Key::Backspace))
		text = WithoutLast(text);
	pText(std::move(text));

	if (Input::KeyDown(Key::Enter))
	{
		pFocus(false);
		OnSubmit(*this);
	}
	else if (Input::KeyDown(Key::Escape))
		pFocus(false);
	for (const Touch& touch : Input::pTouches())
		if (touch.mPhase == TouchPhase::Began && touch.pOwner() != &pObject())
			pFocus(false);
	Show();
}
