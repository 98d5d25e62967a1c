#pragma once

enum class KickType { FreeKick, Volley, Header, BicycleKick, ScissorKick, HighVolley, LowVolley };
