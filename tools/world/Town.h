#pragma once

#include "common/Painting.h"

/// One mesh of a wire fence.
Painting FencePicture();
