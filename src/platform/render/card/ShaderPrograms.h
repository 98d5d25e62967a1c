#pragma once

#include "platform/render/Shaders.h"
#include "platform/render/card/Card.h"

#include <filament/Material.h>

#include <span>

/// The programs of content/shaders, compiled by the build and put into this program. Each is made at its first use.
namespace ShaderPrograms
{
	filament::Material* Get(ShaderFile inFile);

	/// As the build has written it.
	std::span<const unsigned char> Bytes(ShaderFile inFile);
}
