#include "screens/RarityColorData.h"

REGISTER(RarityColorData)
