#pragma once

#include "platform/render/Material.h"

/// A material as it lies in a bundle: {"shader": "Lit/Skin", "_Gloss": 0.3, "_Color": "#F7F7F7", "_MainTex": "figures/face",
/// "scale": [4, 4], "offset": [0, 0], "repeat": true, "sharpness": 4}. The last two say how the main texture is shown: again and
/// again beside itself, and with how many samples along slanted surfaces.
std::shared_ptr<Material> ReadMaterial(const std::string& inName, const Bytes& inBytes);
