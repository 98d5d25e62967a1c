#include "services/updates/UIInitialDownload.h"

#include "platform/core/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"

REGISTER(UIInitialDownload)

void UIInitialDownload::Show(float inSize, const Callback<>& inOnStart)
{
	if (!mBtnStartDownload)
		return inOnStart();											// nobody could agree
	if (mLblFileSize)
		mLblFileSize->pText(Format("{0:0.0}MB", inSize));
	mBtnStartDownload->mClicks.Add(inOnStart);
	Show(true);
}
