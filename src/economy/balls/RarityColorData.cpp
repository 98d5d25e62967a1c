#include "economy/balls/RarityColorData.h"

REGISTER(RarityColorData)
