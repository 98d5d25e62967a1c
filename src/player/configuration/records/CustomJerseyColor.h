#pragma once

/// Colours of a jersey with the player's own name. The numbers are stored.
enum class CustomJerseyColor { BLACK, WHITE, YELLOW, RED, GREEN, BLUE, PURPLE, RAINBOW };
