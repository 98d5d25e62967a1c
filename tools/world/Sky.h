#pragma once

#include "common/Painting.h"
#include "world/Stadium.h"

/// The sky around the kicker: a dome and what is painted on it.
Painting SkyPicture(const Sky& inSky);
MeshData SkyDome();
