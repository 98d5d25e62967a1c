#include "economy/balls/BallTemplate.h"

#include "framework/assets/ResourceManager.h"
#include "framework/sound/AudioController.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/animation/TweenScale.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "player/profile/BallProgress.h"
#include "ui/panels/ScreenParts.h"

REGISTER(BallTemplate)
REGISTER(LoudOutBallBadge)

const std::string& BallTemplate::PowerUpIcon(GameItem::AbilityType inAbility)
{
	using enum GameItem::AbilityType;
	static const OrderedMap<GameItem::AbilityType, std::string> _powerUpIcons{
		{None, ""}, {EagleEye, "Eagle Eye"}, {Freeze, "Freeze"}, {Slow, "Slow ball"}, {Ghost, "Ghost ball"}, {MultiBall, "Multi ball"}, {MirrorImage, "Mirror ball"},
		{AeroDynamic, "Aerodynamic"}, {Banana, "Curve Ball"}, {Teleport, "Teleport"}, {NegateWindEffect, ""}, {Golden, "Golden ball"}};
	return _powerUpIcons.at(inAbility);
}

void BallTemplate::Init(const GameItem& inBallItem, int inId)
{
	const std::string& power = PowerUpIcon(inBallItem.abilityType);
	_isAbilityAvailable = !power.empty() && BallProgress::Of(inBallItem._id).mLevel >= inBallItem.unlockAbilityLevel;
	SetAbilityStatus(_isAbilityAvailable);
	mData = &inBallItem;
	_Id = inId;
	pIsInteractable(true);
	ShowPicture(inBallItem.previewImgId, mTexture);
	if (_isAbilityAvailable)
		ShowPicture(POWERUP_BUNDLE_ICON + power, mAbility);
	MarkBallToDefaultState();
	ScenarioLogic::OnScenarioStart().AddOnce(*this, &BallTemplate::HandleOnScenarioStart);
	ScenarioLogic::OnKick().AddOnce(*this, &BallTemplate::HandleOnKick);
}

void BallTemplate::DeInit()
{
	OnSelected.Clear();
	ScenarioLogic::OnScenarioStart().Remove(*this, &BallTemplate::HandleOnScenarioStart);
	ScenarioLogic::OnKick().Remove(*this, &BallTemplate::HandleOnKick);
	if (mData)
		ResourceManager::Unload(std::exchange(mData, nullptr)->previewImgId);
}

void BallTemplate::SetAbilityStatus(bool inIsAvailable)
{
	mAbility->pEnabled(inIsAvailable);
	mAbilityShadow->pEnabled(inIsAvailable);
	mMana->pActive(inIsAvailable);
}

void BallTemplate::OnSelect()
{
	if (!pIsInteractable() || !mData)
		return;
	AudioController::PlaySFX("Stage_Locked");
	OnSelected(*mData, _Id);
}

void BallTemplate::Mark(Vec3 inScale, bool inCanAbilityActivate)
{
	if (std::exchange(mScale, inScale) != inScale)
		Tween::Begin<TweenScale>(pObject(), 0.15f, inScale);
	OnReposition();
	mCanAbilityActivate = inCanAbilityActivate;
	mAbility->pTransform().pLocalPosition(inCanAbilityActivate ? mAbilityActivatedPosition : mAbilityDefaultPosition);
	mAbility->pTransform().pLocalScale(inCanAbilityActivate ? mAbilityActivatedScale : mAbilityDefaultScale);
	ShowPart(mParticleSystem, inCanAbilityActivate);
}

void BallTemplate::OnReposition()
{
	const Vec3 place = pTransform().pLocalPosition();
	pTransform().pLocalPosition({place.x, mScale == mBallActivatedScale ? 10.0f : 0.0f, place.z});
}

Transform&	BallTemplate::pBallTransform() const					{ return mTexture->pTransform(); }
bool		BallTemplate::pIsInteractable() const					{ return mCollider->pEnabled(); }
void		BallTemplate::pIsInteractable(bool inIsInteractable)	{ mCollider->pEnabled(inIsInteractable); }

void LoudOutBallBadge::Init()
{
	for (const LoudOut& entry : mLoadOut)
		if (const GameItem* ball = entry._BallTemplate->pGameItemData())
		{
			entry._BadgeLevel->pText(std::to_string(BallProgress::Of(ball->_id).mLevel));
			SetBadgeBkgColor(*entry._BadgeBkg, ball->rarity);
		}
}

void LoudOutBallBadge::SetBadgeBkgColor(Sprite& ioBadge, Rarity inRarity) const
{
	switch (inRarity)
	{
	case Rarity::Common:	return ioBadge.pColor(mCommonBallBkgColor);
	case Rarity::Rare:		return ioBadge.pColor(mRareBallBkgColor);
	case Rarity::Epic:		return ioBadge.pColor(mEpicBallBkgColor);
	default:				return ioBadge.pColor(Color::FromHex(0xB3122A));
	}
}
