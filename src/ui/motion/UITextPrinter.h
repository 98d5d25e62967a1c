#pragma once

#include "framework/core/BaseBehaviour.h"

class Label;

/// Writes the text of its label bit by bit, anew in each language.
class UITextPrinter : public BaseBehaviour
{
public:
	enum class PrintingFormat { NONE, LETTER_BY_LETTER, WORD_BY_WORD, LINE_BY_LINE };

	Callback<> _OnPrintingDone;
	float _Delay = 0.3f;											// seconds between two steps
	PrintingFormat _PrintingFormat = PrintingFormat::NONE;

	void	OnTextLocalized()										{ CacheText(); }

	DESCRIBE(UITextPrinter, BASE(BaseBehaviour), _Delay, AS_NAME(_PrintingFormat))

protected:
	void	Created() override;
	void	Enabled() override;
	void	Frame() override;

private:
	void	CacheText();
	void	PrintFormattedText();
	void	OnDone();

	Ref<Label> mLabel;
	std::string mText;												// the whole one
	std::vector<std::string> mSplittedString;						// its letters, words or lines
	size_t mIndex = 0;
	float mElapsedTime = 0.0f;										// seconds until the next step
};
