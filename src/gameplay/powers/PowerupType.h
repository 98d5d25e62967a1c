#pragma once

enum class PowerupType
{
	Undefined = -1, FireBall, MagnetBall, GoldenBall, FreezeBall, MultiBall, Retake, BonusShot, ComboBooster, Slacken, EagleEye,
	MultiBallCurveCone, Mirror, AeroDynamic, Banana, Teleport
};
