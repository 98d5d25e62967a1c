#pragma once

#include "common/Painting.h"
#include "world/Stadium.h"

MeshData NetMesh(const Net& inNet);
Painting NetPicture(const Net& inNet);
