#pragma once

// Precompiled for the game and most of the engine: what nearly every class needs.
#include "Pch.h"

#include "platform/scene/Component.h"
