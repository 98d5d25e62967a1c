#pragma once

class Canvas;

/// The drawing of developer panels, over all widgets. For this folder.
namespace PanelsOnCanvas
{
	bool	pAny();													// they are shown, or were in the last frame
	void	Draw(Canvas& outCanvas);
}
