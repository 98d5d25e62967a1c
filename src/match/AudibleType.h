#pragma once

/// The cards with which the opponent of a turn-based match makes a shot harder.
enum class AudibleType { Approach, Guard, Wall, Runner, Goalie, ReverseWind, StrongerWind, Rain, DeflateBall };
