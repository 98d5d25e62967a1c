#pragma once

#include "platform/render/Material.h"

/// A material as it lies in a bundle: {"shader": "Lit/Skin", "_Gloss": 0.3, "_Color": "#F7F7F7", "_MainTex": "figures/face",
/// "scale": [4, 4], "offset": [0, 0]}.
std::shared_ptr<Material> ReadMaterial(const std::string& inName, const Bytes& inBytes);
