#include "match/cards/Audible.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "platform/render/Particles.h"
#include "platform/render/Texture.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/UiListener.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

REGISTER(Audible)

/// In the order of `AudibleType`.
static constexpr const char* cDescriptions[]{"approach_audible_desc", "guard_audible_desc", "wall_audible_desc", "runner_Audible_desc", "goalie_audible_desc",
	"reversewind_audible_desc", "wind_audible_desc", "rain_audible_desc", "deflate_audible_desc"};

void Audible::Created()
{
	UiListener::Of(*this).OnClick.AddOnce(*this, &Audible::HandleOnSelect);
}

void Audible::Init(const std::string& inAudibleType)
{
	CacheAudibleType(inAudibleType);
	LoadTexture(inAudibleType);
	SetQuantity(inAudibleType);
	if (mName)
		mName->pText(Localization::Text(inAudibleType));
	if (mAudibleDescriptionParent)
		mAudibleDescriptionParent->pActive(false);
}

void Audible::CacheAudibleType(const std::string& inAudibleType)
{
	if (const auto type = EnumValue<AudibleType>(inAudibleType))
		mType = type;
	else
		TDDebug::LogError("Failed to parse " + inAudibleType + " to type of AudibleManager.AudibleType", TDDebug::Mask::None, TDDebug::Priority::High);
}

void Audible::LoadTexture(const std::string& inId)
{
	const auto& items = GSConfiguration::mCatalog().gameItems;
	const auto item = items.find(inId);
	if (item == items.end() || item->second.previewImgId.empty())
		return;
	ResourceManager::Load(item->second.previewImgId, {*this, [this](ResourceEvent inEvent, const std::string& inPath, const Asset& inPicture) {
		if (inEvent == ResourceEvent::ERROR)
			TDDebug::LogError("Failed to load texture for audile " + (mName ? mName->pText() : "") + " at path " + inPath, TDDebug::Mask::None, TDDebug::Priority::High);
		else if (inEvent == ResourceEvent::COMPLETE && mTexture)
			mTexture->pTexture(inPicture);
	}});
}

void Audible::SetQuantity(const std::string& inAudibleType)
{
	const auto& inventory = UserData::mPlayer().inventory;
	const auto entry = inventory.find(inAudibleType);
	if (entry == inventory.end())
		return;
	const int owned = entry->second.owned;
	if (mInfiniteQuantity)
		mInfiniteQuantity->pObject().pActive(owned == 0);
	if (mQuantityLeft)
	{
		mQuantityLeft->pObject().pActive(owned != 0);
		mQuantityLeft->pText("x" + std::to_string(owned));
	}
}

void Audible::RefreshQuantity()
{
	if (mType)
		SetQuantity(EnumName(*mType));
}

void Audible::HandleOnSelect(SceneObject&)
{
	if (!mType || !mOnPicked.pHasListeners())
		return;
	mOnPicked(*mType);
	ShowAudibleDescription();
	TriggerCardParticle();
}

void Audible::ShowAudibleDescription()
{
	if (!mType || !mAudibleDescription)
		return;
	mAudibleDescription->pText(Localization::Text(cDescriptions[static_cast<size_t>(*mType)]));
	if (mAudibleDescriptionParent)
		mAudibleDescriptionParent->pActive(true);
}

void Audible::TriggerCardParticle()
{
	if (!mAudibleParticleSystem || !mAudibleParticleParent)
		return;
	mAudibleParticleSystem->pObject().SetParent(mAudibleParticleParent, Placement::Zero);
	mAudibleParticleSystem->Play();
}

bool Audible::UpdateDescriptionShownCount()
{
	if (!mType)
		return false;
	Value& shown = UserData::mPlayer().publicData[EnumName(*mType) + "_UsedCount"];
	const int64_t count = shown.AsWhole();
	if (count >= mMaxDescriptionsToShow)
		return false;
	shown = count + 1;
	return true;
}
