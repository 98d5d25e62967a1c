#pragma once

#include "framework/core/Singleton.h"

class SkinnedRenderer;

/// A ball that can be equipped.
class BallData : public Tracked
{
public:
	std::string ID;
	float _Accuracy = 100.0f;										// 0 to 100
};

/// What the player's figure wears.
class Mannequin : public Singleton<Mannequin>
{
public:
	Event<const std::string&> OnBallEquipped;						// its id
	Ref<BallData> ball;
	Ref<SkinnedRenderer> shirtRenderer;								// the child "CharM_TShirt" unless the scene names another

	void EquipBall(const std::string& inId);

protected:
	void Created() override;

private:
	std::unique_ptr<BallData> mWornBall;

	DESCRIBE(Mannequin, BASE(BaseBehaviour), shirtRenderer)
};
