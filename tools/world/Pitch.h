#pragma once

#include "common/Painting.h"
#include "world/Stadium.h"

// The ground, and the lines and worn places that lie on it.
MeshData GroundMesh(const Pitch& inPitch);
Painting GroundPicture(const Pitch& inPitch);
MeshData MarksMesh();
Painting MarksPicture(const Pitch& inPitch);
