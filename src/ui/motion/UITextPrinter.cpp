#include "ui/motion/UITextPrinter.h"

#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"

REGISTER(UITextPrinter)

void UITextPrinter::Created()
{
	BaseBehaviour::Created();
	mLabel = Get<Label>();
	Localization::OnChanged().Add(*this, &UITextPrinter::OnTextLocalized);
}

void UITextPrinter::Enabled()
{
	CacheText();
	if (pEnabled())
		PrintFormattedText();
}

void UITextPrinter::CacheText()
{
	if (_PrintingFormat == PrintingFormat::NONE || !mLabel)
		return OnDone();
	const std::string text = mLabel->pProcessedText();
	if (text == mText || CountCharacters(text) <= 1)
		return;
	mText = text;
	mSplittedString.clear();
	if (_PrintingFormat == PrintingFormat::LETTER_BY_LETTER)
		for (size_t at = 0; at < text.size();)
		{
			const size_t start = at;
			NextCharacter(text, at);
			mSplittedString.push_back(text.substr(start, at - start));
		}
	else
		mSplittedString = Split(text, _PrintingFormat == PrintingFormat::WORD_BY_WORD ? " " : "\n");
	mLabel->pText({});
	mElapsedTime = _Delay;
	mIndex = 0;
	pEnabled(true);
}

void UITextPrinter::Frame()
{
	if (mText.empty())
		return pEnabled(false);
	if (mElapsedTime > 0.0f && (mElapsedTime -= Time::pStep()) <= 0.0f)
		PrintFormattedText();
}

void UITextPrinter::PrintFormattedText()
{
	if (mIndex >= mSplittedString.size())
		return OnDone();
	const bool isSpaced = mIndex > 0 && _PrintingFormat != PrintingFormat::LETTER_BY_LETTER;
	mLabel->pText(mLabel->pText() + (isSpaced ? " " : "") + mSplittedString[mIndex++]);
	mElapsedTime = _Delay;
}

void UITextPrinter::OnDone()
{
	mElapsedTime = 0.0f;
	_OnPrintingDone();
	pEnabled(false);
}
