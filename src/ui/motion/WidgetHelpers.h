#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/data/Asset.h"

class Atlas;
class Label;
class Sprite;

// Small components that screens place on their widgets.

/// Shows the pictures of an atlas one after the other.
class TDSpriteFrameAnimator : public BaseBehaviour
{
public:
	enum class SortAs { None, Alphabetical };

	void	Initialize();
	void	Initialize(AssetOf<Atlas> inAtlas, Ref<Sprite> inSprite);
	void	PlayAnimation();										// the next picture

	AssetOf<Atlas> uiAtlas;
	Ref<Sprite> sprite;
	SortAs sortAs = SortAs::None;
	float delay = 0.1f;												// seconds for each
	bool playOnStart = false, playAnimation = false;

	DESCRIBE(TDSpriteFrameAnimator, BASE(BaseBehaviour), uiAtlas, sprite, AS_NAME(sortAs), delay, playOnStart, playAnimation)

protected:
	void	Started() override;
	void	Frame() override;

private:
	std::vector<std::string> spriteNames;
	size_t currentIndex = 0;
	float currentTime = 0.0f;
};

/// Tips in any order, each for a while.
class TDTipText : public BaseBehaviour
{
public:
	std::vector<std::string> keys;
	float duration = 3.0f;											// seconds for each

	DESCRIBE(TDTipText, BASE(BaseBehaviour), keys, duration)

protected:
	void	Enabled() override;
	void	Frame() override;

private:
	void	ShowNext();

	size_t currentIndex = 0;
	float currentDelta = 0.0f;
};

/// Stands higher on tall screens.
class TDiPhoneXOffset : public BaseBehaviour
{
public:
	float otherXResOffset = 0.0f;									// units

	DESCRIBE(TDiPhoneXOffset, BASE(BaseBehaviour), otherXResOffset)

protected:
	void	Started() override;
};

/// Lets a finger move farther on dense screens until it counts as a drag.
class CameraDpiCorrection : public BaseBehaviour
{
public:
	struct Correction
	{
		float ppi = 320.0f;											// pixels per inch
		float touchDrag = 2.0f, touchTap = 2.0f;					// pixels

		std::string ToString() const;
		DESCRIBE(Correction, ppi, touchDrag, touchTap)
	};

	Correction Fallback;											// for an unknown density
	std::vector<Correction> _Correction;

	DESCRIBE(CameraDpiCorrection, BASE(BaseBehaviour), Fallback, _Correction)

protected:
	void	Started() override;
};

/// Writes the text of a key into a label, again in each language.
class localizeMe : public BaseBehaviour
{
public:
	void	UpdateText();
	const std::string& pLocalizeKey() const							{ return mLocalizeKey; }
	void	pLocalizeKey(std::string inKey)							{ mLocalizeKey = std::move(inKey); }

	DESCRIBE(localizeMe, BASE(BaseBehaviour), mLblToLocalize, mLocalizeKey)

protected:
	void	Started() override										{ UpdateText(); }
	void	OnLocalize() override									{ UpdateText(); }

private:
	Ref<Label> mLblToLocalize;
	std::string mLocalizeKey;										// empty: the label's own text at the start
};

/// Flies to a target, and returns when it is switched off.
class UIOutAnimationTargetSeeker : public Component
{
public:
	Ref<SceneObject> mTarget;
	Vec3 mStartPosition;											// of its parent
	float mDuration = 0.0f;											// seconds

	DESCRIBE(UIOutAnimationTargetSeeker, mTarget, mStartPosition, mDuration)

protected:
	void	Enabled() override;
	void	Disabled() override										{ ResetPosition(); }
	void	AfterFrame() override;

private:
	void	ResetPosition();

	float mElapsedTime = 0.0f;
};
