#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/core/Event.h"
#include "player/configuration/records/GameItem.h"

class HitBox;
class Label;
class Sprite;
class TextureWidget;

/// A ball of the loadout beside the pitch: picked before a kick, with the icon of its power once its level has unlocked it.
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
	void	MarkBallToDefaultState();
	void	MarkBallToActivatedState(float inAbilityProgressValue);	// percent; full, the power is ready
	void	OnReposition();											// the list was laid out: the chosen one stands higher
	void	SetAbilityStatus(bool inIsAvailable);

	Ref<HitBox>			pCollider() const							{ return mCollider; }
	Ref<TextureWidget>	pAbility() const							{ return mAbility; }
	Ref<Sprite>			pAbilityShadow() const						{ return mAbilityShadow; }
	Transform&			pBallTransform() const;						// of its picture
	const std::optional<GameItem>& pGameItemData() const			{ return mData; }
	bool				pIsInteractable() const;
	void				pIsInteractable(bool inIsInteractable);
	bool				pCanAbilityActivate() const					{ return mCanAbilityActivate; }

	DESCRIBE(BallTemplate, BASE(BaseBehaviour), _SelectionCircle, mParticleSystem, mTexture, mCollider, mAbility, mAbilityShadow, mAbilityDefaultPosition,
		mAbilityActivatedPosition, mAbilityDefaultScale, mAbilityActivatedScale, mBallActivatedScale, mBallDefaultScale, METHOD(OnSelect), METHOD(OnReposition))

private:
	void	HandleOnScenarioStart(const std::string&, bool)			{ mIsBallClickable = true; }
	void	HandleOnKick()											{ mIsBallClickable = false; }
	void	Lift(float inUnits);

	bool _InitDone = false;											// its picture is there
	bool _isAbilityAvailable = false;
	int _Id = 0;
	Ref<SceneObject> _SelectionCircle, mParticleSystem;
	Ref<TextureWidget> mTexture, mAbility;
	Ref<HitBox> mCollider;
	Ref<Sprite> mAbilityShadow;
	Vec3 mAbilityDefaultPosition{-47.0f, -30.0f, 0.0f}, mAbilityActivatedPosition{0.0f, 10.0f, 0.0f};
	Vec3 mAbilityDefaultScale{0.8f, 0.8f, 1.0f}, mAbilityActivatedScale{1.3f, 1.3f, 1.0f};
	Vec3 mBallActivatedScale{0.7f, 0.7f, 1.0f}, mBallDefaultScale{0.5f, 0.5f, 1.0f};
	std::optional<GameItem> mData;
	Event<const GameItem&, int> OnSelected;
	bool mIsBallClickable = true;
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
	Color mCommonBallBkgColor{0.0f, 0.0f, 0.0f, 0.0f}, mRareBallBkgColor{0.0f, 0.0f, 0.0f, 0.0f}, mEpicBallBkgColor{0.0f, 0.0f, 0.0f, 0.0f};
};
