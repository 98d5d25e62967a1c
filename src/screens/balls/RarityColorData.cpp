#include "screens/balls/RarityColorData.h"

REGISTER(RarityColorData)
