#pragma once

#include "ui/panels/GuiPanel.h"

class Button;
class Label;

/// Asks whether a first download may begin.
class UIInitialDownload : public GuiPanel
{
public:
	using GuiPanel::Show;
	/// The size in MB.
	void Show(float inSize, const Callback<>& inOnStart);

	DESCRIBE(UIInitialDownload, BASE(GuiPanel), mLblFileSize, mBtnStartDownload)

private:
	Ref<Label> mLblFileSize;
	Ref<Button> mBtnStartDownload;
};
