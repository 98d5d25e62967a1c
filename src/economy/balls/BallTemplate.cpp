#include "economy/balls/BallTemplate.h"

#include "platform/animation/TweenScale.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "player/profile/BallProgress.h"
#include "ui/panels/ScreenParts.h"

REGISTER(BallTemplate)

const std::string& BallTemplate::PowerUpIcon(GameItem::AbilityType inAbility)
{
	using enum GameItem::AbilityType;
	static const OrderedMap<GameItem::AbilityType, std::string> _powerUpIcons{
		{None, ""}, {EagleEye, "Eagle Eye"}, {Freeze, "Freeze"}, {Slow, "Slow ball"}, {Ghost, "Ghost ball"}, {MultiBall, "Multi ball"}, {MirrorImage, "Mirror ball"},
		{AeroDynamic, "Aerodynamic"}, {Banana, "Curve Ball"}, {Teleport, "Teleport"}, {NegateWindEffect, ""}, {Golden, "Golden ball"}};
	return _powerUpIcons.at(inAbility);
}

void BallTemplate::Init(const GameItem& inBallItem)
{
	const int level = BallProgress::Of(inBallItem._id).mLevel;
	const std::string& power = PowerUpIcon(inBallItem.abilityType);
	_isAbilityAvailable = !power.empty() && level >= inBallItem.unlockAbilityLevel;
	mData = &inBallItem;
	ShowPicture(inBallItem.previewImgId, mTexture);
	ShowPart(mAbility, _isAbilityAvailable);
	if (_isAbilityAvailable)
		mAbility->pName(power);
	_BadgeLevel->pText(std::to_string(level));
	_BadgeBkg->pColor(_BadgeColors.at(static_cast<size_t>(inBallItem.rarity)));
	Mark(Look::Waits);
}

void BallTemplate::Mark(Look inLook)
{
	if (std::exchange(mLook, inLook) == inLook)
		return;
	const bool isChosen = inLook != Look::Waits, isReady = inLook == Look::Ready;
	Tween::Begin<TweenScale>(pObject(), 0.15f, isChosen ? mBallActivatedScale : mBallDefaultScale);
	pTransform().pLocalPosition({0.0f, isChosen ? 10.0f : 0.0f, 0.0f});
	mAbility->pTransform().pLocalPosition(isReady ? mAbilityActivatedPosition : mAbilityDefaultPosition);
	mAbility->pTransform().pLocalScale(isReady ? mAbilityActivatedScale : mAbilityDefaultScale);
	ShowPart(mParticleSystem, isReady);
}
