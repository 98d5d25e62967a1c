#pragma once

#include "common/Painting.h"
#include "world/Stadium.h"

/// All boards of a stadium above each other; the number of rows is a power of two.
Painting BoardsPicture(const std::vector<Board>& inBoards);
int BoardsHigh(size_t inBoards);
