#include "economy/balls/BallTemplate.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/render/Texture.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Label.h"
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
	const BallProgress progress = BallProgress::Of(inBallItem._id);
	_isAbilityAvailable = progress.mIsOwned && progress.mLevel >= inBallItem.unlockAbilityLevel && !PowerUpIcon(inBallItem.abilityType).empty();
	SetAbilityStatus(_isAbilityAvailable);
	mData = inBallItem;
	_Id = inId;
	pIsInteractable(true);
	const auto load = [this](const std::string& inPath, const Ref<TextureWidget>& inWidget, const char* inWhat) {
		ResourceManager::Load(inPath, {*this, [this, inWidget, inWhat](ResourceEvent inEvent, const std::string& inLoaded, const Asset& inPicture) {
			if (inEvent == ResourceEvent::PROGRESS)
				return;
			if (inEvent == ResourceEvent::ERROR || !inPicture)
				return TDDebug::LogError(std::string("Failed to load ") + inWhat + " icon at path: " + inLoaded, TDDebug::Mask::None, TDDebug::Priority::High);
			if (inWidget)
				inWidget->pTexture(inPicture);
			_InitDone = _InitDone || inWidget == mTexture;
		}});
	};
	load(inBallItem.previewImgId, mTexture, "Ball");
	if (const std::string& icon = PowerUpIcon(inBallItem.abilityType); !icon.empty())
		load(POWERUP_BUNDLE_ICON + icon, mAbility, "ability");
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
		ResourceManager::Unload(mData->previewImgId);
	mData.reset();
}

void BallTemplate::SetAbilityStatus(bool inIsAvailable)
{
	if (mAbility)
		mAbility->pEnabled(inIsAvailable);
	if (mAbilityShadow)
		mAbilityShadow->pEnabled(inIsAvailable);
}

void BallTemplate::OnSelect()
{
	if (!mIsBallClickable)
		return;
	AudioController::PlaySFX("Stage_Locked");
	if (mData)
		OnSelected(*mData, _Id);
	else
		TDDebug::LogError("Cant equip item, data not available", TDDebug::Mask::None, TDDebug::Priority::High);
}

void BallTemplate::Lift(float inUnits)
{
	const Vec3 place = pTransform().pLocalPosition();
	pTransform().pLocalPosition({place.x, inUnits, place.z});
}

void BallTemplate::MarkBallToDefaultState()
{
	if (mAbility)
	{
		mAbility->pTransform().pLocalPosition(mAbilityDefaultPosition);
		mAbility->pTransform().pLocalScale(mAbilityDefaultScale);
	}
	mCanAbilityActivate = false;
	ShowPart(mParticleSystem, false);
	pTransform().pLocalScale(mBallDefaultScale);
	Lift(0.0f);
}

void BallTemplate::MarkBallToActivatedState(float inAbilityProgressValue)
{
	pTransform().pLocalScale(mBallActivatedScale);
	Lift(10.0f);
	if (inAbilityProgressValue < 100.0f || !_isAbilityAvailable)
		return;
	mCanAbilityActivate = true;
	if (mAbility)
	{
		mAbility->pTransform().pLocalPosition(mAbilityActivatedPosition);
		mAbility->pTransform().pLocalScale(mAbilityActivatedScale);
	}
	ShowPart(mParticleSystem, true);
}

void		BallTemplate::OnReposition()							{ Lift(pTransform().pLocalScale() == mBallActivatedScale ? 10.0f : 0.0f); }
Transform&	BallTemplate::pBallTransform() const					{ return mTexture->pTransform(); }
bool		BallTemplate::pIsInteractable() const					{ return mCollider && mCollider->pEnabled(); }

void BallTemplate::pIsInteractable(bool inIsInteractable)
{
	if (mCollider)
		mCollider->pEnabled(inIsInteractable);
}

void LoudOutBallBadge::Init()
{
	for (const LoudOut& entry : mLoadOut)
		if (const auto& ball = entry._BallTemplate->pGameItemData())
		{
			WriteText(entry._BadgeLevel, std::to_string(BallProgress::Of(ball->_id).mLevel));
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
	default:
		ioBadge.pColor(Color::FromHex(0xFF0000));
		TDDebug::LogException("Ball has unknown rarity", TDDebug::Priority::High);
	}
}
