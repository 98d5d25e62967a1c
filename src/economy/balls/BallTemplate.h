#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/core/Event.h"
#include "player/configuration/records/GameItem.h"

class Label;
class Sprite;
class TextureWidget;

/// A ball of the loadout beside the pitch, with its level in the colour of its rarity, and the sign of its power once that level has unlocked it.
class BallTemplate : public BaseBehaviour
{
public:
	/// Name of the power's sprite; empty for balls without one.
	static const std::string& PowerUpIcon(GameItem::AbilityType inAbility);

	enum class Look { Waits, Chosen, Ready };						// ready: a tap lights its power

	void	Init(const GameItem& inBallItem);
	void	OnSelect()												{ OnSelected(*this); }
	void	Mark(Look inLook);

	const GameItem* pGameItemData() const							{ return mData; }			// or none
	bool	pIsAbilityAvailable() const								{ return _isAbilityAvailable; }
	Event<BallTemplate&> OnSelected;

	DESCRIBE(BallTemplate, BASE(BaseBehaviour), mParticleSystem, mTexture, mAbility, _BadgeBkg, _BadgeLevel, _BadgeColors, mAbilityDefaultPosition, mAbilityActivatedPosition,
		mAbilityDefaultScale, mAbilityActivatedScale, mBallActivatedScale, mBallDefaultScale, METHOD(OnSelect))

private:
	bool _isAbilityAvailable = false;
	Ref<SceneObject> mParticleSystem;								// seen while the power is ready
	Ref<TextureWidget> mTexture;
	Ref<Sprite> mAbility, _BadgeBkg;
	Ref<Label> _BadgeLevel;
	std::vector<Color> _BadgeColors;								// by rarity
	Vec3 mAbilityDefaultPosition{-47.0f, -30.0f, 0.0f}, mAbilityActivatedPosition{0.0f, 10.0f, 0.0f};
	Vec3 mAbilityDefaultScale{0.8f, 0.8f, 1.0f}, mAbilityActivatedScale{1.3f, 1.3f, 1.0f};
	Vec3 mBallActivatedScale{0.7f, 0.7f, 1.0f}, mBallDefaultScale{0.5f, 0.5f, 1.0f};
	const GameItem* mData = nullptr;								// in the catalogue, which lives as long as the game
	std::optional<Look> mLook;
};
