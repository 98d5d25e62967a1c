#pragma once

#include "framework/core/BaseBehaviour.h"

class Anim3D;
class Asset;
class Button;
class HitBox;
class Label;
class Sprite;
class TDUI;
class TextureWidget;
class Widget;

/// A label, a sprite and a texture that belong together. Keeps their first colours while they are hidden or disabled.
class TDWidget : public BaseBehaviour
{
public:
	Ref<TDUI>		pParentUI();									// the nearest above; knows this widget from then on

	void			SetText(const std::string& inText, bool inVisibility = true);		// an empty one keeps the text
	void			SetSprite(const std::string& inName, bool inVisibility = true);
	void			SetTexture(const std::string& inURL);			// from the network
	void			SetTextureFromBundle(const std::string& inPath);

	void			SetVisibility(bool inVisibility);
	bool			GetVisibility() const							{ return mVisible; }
	void			SetLabelVisibility(bool inVisibility);
	void			SetSpriteVisibility(bool inVisibility);
	void			SetTextureVisibility(bool inVisibility);

	/// Takes no touches and shows the disabled colour, the label only if asked.
	void			SetDisabled(bool inStatus, bool inUpdateLabelColor = false);
	bool			isEnabled() const;								// takes touches

	void			SetIndex(int inIndex)							{ mIndex = inIndex; }		// its entry in a list
	int				GetIndex() const								{ return mIndex; }
	void			PlayAnim(const std::string& inName);

	Ref<Label> _Label;
	Ref<Sprite> _Sprite;
	Ref<TextureWidget> _Texture;
	Color _DisableColor;

	DESCRIBE(TDWidget, BASE(BaseBehaviour), _Label, _Sprite, _Texture, _DisableColor, METHOD(PlayAnim))

protected:
	void			Created() override;

private:
	void			InitDefaultValues();
	void			Load(const std::string& inPath, bool inIsAddress);
	void			Fade(Widget& ioWidget, Color inCached, bool inVisibility);
	void			Tint(Widget& ioWidget, Color inCached, bool inStatus) const;

	Ref<TDUI> mParentUI;
	Ref<Anim3D> mAnim3D;
	Ref<HitBox> mBoxCollider;
	Ref<Button> mUiButton;
	Color mCachedLabelColor{0.0f, 0.0f, 0.0f, 1.0f}, mCachedSpriteColor{0.0f, 0.0f, 0.0f, 1.0f};
	bool mVisible = true, mIsInitialized = false;
	int mIndex = -1;
};
