#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/core/Event.h"
#include "player/configuration/records/GameItem.h"

class HitBox;
class Label;
class Sprite;
class TextureWidget;

/// A ball of the loadout beside the pitch: picked before a kick, with the sign of its power once its level has unlocked it.
class BallTemplate : public BaseBehaviour
{
public:
	static constexpr const char* POWERUP_BUNDLE_ICON = "powerupicons/";

	/// Name of the power's picture and sprite; empty for balls without one.
	static const std::string& PowerUpIcon(GameItem::AbilityType inAbility);

	void	Init(const GameItem& inBallItem, int inId);				// its place in the loadout
	void	DeInit();
	void	SubscribeOnClick(const Callback<const GameItem&, int>& inCallback)	{ OnSelected.Add(inCallback); }

	void	OnSelect();
	void	MarkBallToDefaultState()								{ Mark(mBallDefaultScale, false); }
	void	MarkBallToActivatedState(float inAbilityProgressValue)	{ Mark(mBallActivatedScale, _isAbilityAvailable && inAbilityProgressValue >= 100.0f); }
	void	OnReposition();											// the chosen one stands higher
	void	SetAbilityStatus(bool inIsAvailable);

	Ref<HitBox>			pCollider() const							{ return mCollider; }
	Ref<TextureWidget>	pAbility() const							{ return mAbility; }
	Ref<Sprite>			pAbilityShadow() const						{ return mAbilityShadow; }
	Transform&			pBallTransform() const;						// of its picture
	const GameItem*		pGameItemData() const						{ return mData; }			// or none
	bool				pIsInteractable() const;					// until the kick
	void				pIsInteractable(bool inIsInteractable);
	bool				pCanAbilityActivate() const					{ return mCanAbilityActivate; }

	DESCRIBE(BallTemplate, BASE(BaseBehaviour), mParticleSystem, mTexture, mCollider, mAbility, mAbilityShadow, mMana, mAbilityDefaultPosition, mAbilityActivatedPosition,
		mAbilityDefaultScale, mAbilityActivatedScale, mBallActivatedScale, mBallDefaultScale, METHOD(OnSelect))

private:
	void	HandleOnScenarioStart(const std::string&, bool)			{ pIsInteractable(true); }
	void	HandleOnKick()											{ pIsInteractable(false); }
	void	Mark(Vec3 inScale, bool inCanAbilityActivate);

	bool _isAbilityAvailable = false;
	int _Id = 0;
	Ref<SceneObject> mParticleSystem;								// seen while the power is ready
	Ref<TextureWidget> mTexture, mAbility;
	Ref<HitBox> mCollider;
	Ref<Sprite> mAbilityShadow;
	Ref<SceneObject> mMana;											// the rim that fills up for its power
	Vec3 mAbilityDefaultPosition{-47.0f, -30.0f, 0.0f}, mAbilityActivatedPosition{0.0f, 10.0f, 0.0f};
	Vec3 mAbilityDefaultScale{0.8f, 0.8f, 1.0f}, mAbilityActivatedScale{1.3f, 1.3f, 1.0f};
	Vec3 mBallActivatedScale{0.7f, 0.7f, 1.0f}, mBallDefaultScale{0.5f, 0.5f, 1.0f};
	Vec3 mScale;													// to which it grows or shrinks
	const GameItem* mData = nullptr;								// in the catalogue, which lives as long as the game
	Event<const GameItem&, int> OnSelected;
	bool mCanAbilityActivate = false;
};

/// An entry of the loadout with its badge.
struct LoudOut
{
	Ref<BallTemplate> _BallTemplate;
	Ref<Sprite> _BadgeBkg;
	Ref<Label> _BadgeLevel;

	DESCRIBE(LoudOut, _BallTemplate, _BadgeBkg, _BadgeLevel)
};

/// Writes the balls' levels on their badges, in the colours of their rarities.
class LoudOutBallBadge : public BaseBehaviour
{
public:
	void	Init();
	void	SetBadgeBkgColor(Sprite& ioBadge, Rarity inRarity) const;

	Color	pCommonBallBkgColor() const								{ return mCommonBallBkgColor; }
	Color	pRareBallBkgColor() const								{ return mRareBallBkgColor; }
	Color	pmEpicBallBkgColor() const								{ return mEpicBallBkgColor; }

	DESCRIBE(LoudOutBallBadge, BASE(BaseBehaviour), mLoadOut, mCommonBallBkgColor, mRareBallBkgColor, mEpicBallBkgColor)

private:
	std::vector<LoudOut> mLoadOut;
	Color mCommonBallBkgColor, mRareBallBkgColor, mEpicBallBkgColor;
};
