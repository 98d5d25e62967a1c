#include "ui/panels/TDWidget.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "platform/render/Texture.h"
#include "platform/ui/Button.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Label.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/TDUI.h"

REGISTER(TDWidget)

void TDWidget::Created()
{
	BaseBehaviour::Created();
	if (!mIsInitialized)
		InitDefaultValues();
}

void TDWidget::InitDefaultValues()
{
	mIsInitialized = true;
	mAnim3D = Get<Anim3D>();
	mBoxCollider = Get<HitBox>();
	mUiButton = Get<Button>();
	if (_Label)
		mCachedLabelColor = _Label->pColor();
	if (_Sprite)
		mCachedSpriteColor = _Sprite->pColor();
	else if (_Texture)
		mCachedSpriteColor = _Texture->pColor();
	pParentUI();
}

Ref<TDUI> TDWidget::pParentUI()
{
	if (!mParentUI && (mParentUI = Above<TDUI>()))
		mParentUI->RegisterWidget(*this);
	return mParentUI;
}

void TDWidget::SetText(const std::string& inText, bool inVisibility)
{
	if (!_Label)
		return;
	if (!inText.empty())
		_Label->pText(inText);
	SetLabelVisibility(inVisibility);
}

void TDWidget::SetSprite(const std::string& inName, bool inVisibility)
{
	if (!_Sprite)
		return;
	if (!inName.empty())
		_Sprite->pName(inName);
	SetSpriteVisibility(inVisibility);
}

void TDWidget::Fade(Widget& ioWidget, Color inCached, bool inVisibility)
{
	if (const Ref<TDUI> parent = pParentUI())
		ioWidget.pAlpha(inVisibility && parent->pVisible() ? inCached.a : 0.0f);
}

void TDWidget::SetLabelVisibility(bool inVisibility)
{
	if (_Label)
		Fade(*_Label, mCachedLabelColor, inVisibility);
}

void TDWidget::SetSpriteVisibility(bool inVisibility)
{
	if (_Sprite)
		Fade(*_Sprite, mCachedSpriteColor, inVisibility);
}

void TDWidget::SetTextureVisibility(bool inVisibility)
{
	if (_Texture)
		_Texture->pEnabled(inVisibility);
}

void TDWidget::SetVisibility(bool inVisibility)
{
	mVisible = inVisibility;
	SetLabelVisibility(inVisibility);
	SetSpriteVisibility(inVisibility);
	SetTextureVisibility(inVisibility);
	if (const Ref<TDUI> parent = pParentUI(); mBoxCollider && parent)
		mBoxCollider->pEnabled(inVisibility && parent->pVisible());
}

bool TDWidget::isEnabled() const
{
	return mBoxCollider && mBoxCollider->pEnabled();
}

void TDWidget::PlayAnim(const std::string& inName)
{
	if (mAnim3D)
		mAnim3D->Play(inName);
}

void TDWidget::SetTexture(const std::string& inURL)					{ Load(inURL, true); }
void TDWidget::SetTextureFromBundle(const std::string& inPath)		{ Load(inPath, false); }

void TDWidget::Load(const std::string& inPath, bool inIsAddress)
{
	if (inPath.empty())
		return TDDebug::LogWarning("Trying to set texture from null/empty url.");
	if (!_Texture)
		return;
	const ResourceCallback show{*this, [this](ResourceEvent inEvent, const std::string& inLoaded, const Asset& inAsset) {
		if (inEvent == ResourceEvent::ERROR)
			TDDebug::LogError("Error loading Texture :" + inLoaded);
		else if (inEvent == ResourceEvent::COMPLETE && _Texture)
			_Texture->pTexture(inAsset);
	}};
	if (inIsAddress)
		ResourceManager::LoadURL(inPath, show);
	else
		ResourceManager::Load(inPath, show);
}

void TDWidget::Tint(Widget& ioWidget, Color inCached, bool inStatus) const
{
	Color color = inStatus ? _DisableColor : inCached;
	if (inStatus && !mVisible)
		color.a = 0.0f;
	ioWidget.pColor(color);
}

void TDWidget::SetDisabled(bool inStatus, bool inUpdateLabelColor)
{
	if (!mIsInitialized)
		InitDefaultValues();
	if (mBoxCollider)
		mBoxCollider->pEnabled(!inStatus);
	if (mUiButton)
		mUiButton->pEnabled(!inStatus);
	if (_Label && (inUpdateLabelColor || !inStatus))
		Tint(*_Label, mCachedLabelColor, inStatus);
	if (_Sprite)
		Tint(*_Sprite, mCachedSpriteColor, inStatus);
	if (_Texture)
		Tint(*_Texture, mCachedSpriteColor, inStatus);
}
