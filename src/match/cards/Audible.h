#pragma once

#include "framework/assets/ResourceTypes.h"
#include "gameplay/scenario/AudibleType.h"
#include "platform/scene/Component.h"

#include <optional>

class Label;
class Particles;
class Sprite;
class TextureWidget;

/// One card that the opponent may play: its picture, its name, and how many there are.
class Audible : public Component
{
public:
	void	Init(const std::string& inAudibleType);					// its name, which is also the id of its item
	void	CacheAudibleType(const std::string& inAudibleType);
	void	LoadTexture(const std::string& inId);
	void	SetQuantity(const std::string& inAudibleType);
	void	RefreshQuantity();
	const std::optional<AudibleType>& pType() const					{ return mType; }		// none before `Init`: it can't be picked

	void	SubscribeOnClickEvent(const Callback<AudibleType>& inOnSelectCallback)	{ mOnPicked.Add(inOnSelectCallback); }
	void	HandleOnSelect(SceneObject& inCard);
	void	ShowAudibleDescription();
	void	TriggerCardParticle();
	bool	UpdateDescriptionShownCount();							// false once the player has seen it often enough

	DESCRIBE(Audible, mName, mTexture, mQuantityLeft, mInfiniteQuantity, mAudibleDescription, mAudibleDescriptionParent, mAudibleParticleParent,
		mAudibleParticleSystem, mMaxDescriptionsToShow)

protected:
	void	Created() override;

private:
	Ref<Label> mName;
	Ref<TextureWidget> mTexture;
	Ref<Label> mQuantityLeft;
	Ref<Sprite> mInfiniteQuantity;
	Ref<Label> mAudibleDescription;
	Ref<SceneObject> mAudibleDescriptionParent, mAudibleParticleParent;
	Ref<Particles> mAudibleParticleSystem;
	int mMaxDescriptionsToShow = 2;
	std::optional<AudibleType> mType;
	Event<AudibleType> mOnPicked;
};
