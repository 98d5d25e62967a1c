#pragma once

#include "framework/core/BaseBehaviour.h"

/// What screens show while they wait: the screen layer's panel with the text "loading". Each `Show(true)` needs its
/// `Show(false)`.
class UiLoadingCursor : public BaseBehaviour
{
public:
	static void Show(bool inShow);
	static bool IsActive();
	static void CreateInstance();									// from the built-in resource "PfUiLoadingCursor"

	DESCRIBE(UiLoadingCursor, BASE(BaseBehaviour))

protected:
	void Created() override;
};
