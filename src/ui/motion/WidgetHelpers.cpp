#include "ui/motion/WidgetHelpers.h"

#include "framework/log/TDDebug.h"
#include "framework/util/MobileUtilities.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/input/Input.h"
#include "platform/render/Camera.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/Ui.h"

REGISTER(TDSpriteFrameAnimator)
REGISTER(TDTipText)
REGISTER(TDiPhoneXOffset)
REGISTER(CameraDpiCorrection)
REGISTER(localizeMe)
REGISTER(UIOutAnimationTargetSeeker)

void TDSpriteFrameAnimator::Started()
{
	if (playOnStart && uiAtlas)
		Initialize();
}

void TDSpriteFrameAnimator::Initialize(AssetOf<Atlas> inAtlas, Ref<Sprite> inSprite)
{
	uiAtlas = std::move(inAtlas);
	sprite = inSprite;
	Initialize();
}

void TDSpriteFrameAnimator::Initialize()
{
	currentIndex = 0;
	currentTime = 0.0f;
	spriteNames = uiAtlas ? uiAtlas->pNames() : std::vector<std::string>();
	if (sortAs == SortAs::Alphabetical)
		std::ranges::sort(spriteNames);
	if (!sprite)
		return;
	sprite->pAtlas(uiAtlas);
	if (!spriteNames.empty())
		sprite->pName(spriteNames.front());
}

void TDSpriteFrameAnimator::Frame()
{
	if (!playAnimation || (currentTime += Time::pStep()) < delay)
		return;
	PlayAnimation();
	currentTime = 0.0f;
}

void TDSpriteFrameAnimator::PlayAnimation()
{
	if (spriteNames.empty() || !sprite)
		return;
	sprite->pName(spriteNames[currentIndex]);
	currentIndex = (currentIndex + 1) % spriteNames.size();
}

void TDTipText::Enabled()
{
	Random::Shuffle(keys);
	currentIndex = 0;
	ShowNext();
}

void TDTipText::ShowNext()
{
	currentDelta = 0.0f;
	if (keys.empty())
		return;
	if (const Ref<Label> tipLabel = Get<Label>())
		tipLabel->pText(Localization::Text(keys[currentIndex]));
	currentIndex = (currentIndex + 1) % keys.size();
}

void TDTipText::Frame()
{
	currentDelta += Time::pStep();
	if (currentDelta >= duration)
		ShowNext();
}

void TDiPhoneXOffset::Started()
{
	if (MobileUtilities::IsIPhoneX())
		pTransform().pLocalPosition(pTransform().pLocalPosition() + Vec3{0.0f, otherXResOffset, 0.0f});
}

std::string CameraDpiCorrection::Correction::ToString() const
{
	return Format("PPI: {0} Drag: {1} Tap: {2}", ppi, touchDrag, touchTap);
}

void CameraDpiCorrection::Started()
{
	float density = Input::pDotsPerInch();
	Correction base = Fallback;
	std::ranges::sort(_Correction, {}, &Correction::ppi);
	if (density <= 0.0f)
	{
		TDDebug::LogError("The screen's density is unknown. " + Fallback.ToString());
		density = Fallback.ppi;
	}
	else if (!_Correction.empty())
	{
		base = _Correction.front();
		for (const Correction& entry : _Correction)
			if (density >= entry.ppi)
				base = entry;
	}
	if (!Get<Camera>())
		return TDDebug::LogError("There is no UI camera on " + pObject().pName());

	const float factor = std::max(density / base.ppi, 1.0f);
	Ui::pDragThreshold(base.touchDrag * factor);
	Ui::pClickThreshold(base.touchTap * factor);
	TDDebug::Log(Format("Density {0}, factor {1}. {2}", density, factor, base.ToString()));
}

void localizeMe::UpdateText()
{
	if (!mLblToLocalize)
		return;
	if (mLocalizeKey.empty())
		mLocalizeKey = mLblToLocalize->pText();
	mLblToLocalize->pText(Localization::Text(mLocalizeKey));
}

void UIOutAnimationTargetSeeker::Enabled()
{
	mElapsedTime = 0.0f;
	ResetPosition();
}

void UIOutAnimationTargetSeeker::ResetPosition()
{
	if (const Ref<SceneObject> parent = pObject().pParent())
	{
		parent->pTransform().pLocalPosition(mStartPosition);
		pTransform().pLocalPosition({});
	}
	else
		pTransform().pLocalPosition(mStartPosition);
}

void UIOutAnimationTargetSeeker::AfterFrame()
{
	if (!mTarget || mDuration <= 0.0f)
		return;
	const Vec3 target = mTarget->pTransform().pPosition();
	const Ref<SceneObject> parent = pObject().pParent();
	pTransform().pLocalPosition(Blend(parent ? Vec3() : mStartPosition, parent ? parent->pTransform().ToLocal(target) : target, mElapsedTime / mDuration));
	if (mElapsedTime > mDuration)
		return pEnabled(false);
	mElapsedTime += Time::pStep();
}
