#pragma once

#include "ui/GuiPanel.h"

/// Asks whether a first download may begin.
class UIInitialDownload : public GuiPanel
{
public:
	using GuiPanel::Show;
	/// The size in MB.
	void Show(float inSize, const Callback<>& inOnStart)			{ inOnStart(); }		// doesn't ask yet

	DESCRIBE(UIInitialDownload, BASE(GuiPanel))
};
