#pragma once

/// Does the work when the running frame is over, once, however often it was asked for. Outside frames it is done at once.
void AtEndOfFrame(void (*inWork)());
