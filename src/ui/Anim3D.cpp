#include "ui/Anim3D.h"

REGISTER(Anim3D)
