#pragma once

/// Does the work at the end of each frame from now on, when all else is done.
void AtEndOfEachFrame(void (*inWork)());

bool IsInFrame();
