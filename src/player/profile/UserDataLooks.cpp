#include "player/profile/UserData.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Service.h"
#include "platform/data/Files.h"
#include "platform/render/Texture.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/PlayerRecord.h"

namespace
{
	struct Looks
	{
		Event<ArticleType, const std::string&> OnPlayerCustomizationUpdate;
		Event<const AssetOf<Texture>&> OnPlayerPicIsUpdated;
	};

	/// Empty for costumes.
	std::string KeyOf(ArticleType inType)
	{
		switch (inType)
		{
		case ArticleType::Skin:			return UserData::SKIN_KEY;
		case ArticleType::Hair:			return UserData::HAIR_KEY;
		case ArticleType::Shirt:		return UserData::SHIRT_KEY;
		case ArticleType::Shorts:		return UserData::SHORTS_KEY;
		case ArticleType::Socks:		return UserData::SOCKS_KEY;
		case ArticleType::Shoes:		return UserData::SHOES_KEY;
		case ArticleType::Ball:			return UserData::BALL_KEY;
		case ArticleType::Face:			return UserData::FACESTYLE_KEY;
		case ArticleType::Eyewear:		return UserData::EYEWEAR_KEY;
		case ArticleType::FacialHair:	return UserData::FACIAL_HAIR_KEY;
		default:						return {};
		}
	}

	Value Stored(const std::optional<OrderedMap<std::string, Value>>& inValues, const std::string& inKey)
	{
		if (!inValues || !inValues->contains(inKey))
			return {};
		return inValues->at(inKey);
	}
}

Event<ArticleType, const std::string&>&	UserData::OnPlayerCustomizationUpdate()	{ return State<Looks>().OnPlayerCustomizationUpdate; }
Event<const AssetOf<Texture>&>&			UserData::OnPlayerPicIsUpdated()		{ return State<Looks>().OnPlayerPicIsUpdated; }

Value UserData::GetJersyDataByKey(const std::string& inKey) const		{ return Stored(JersyData, inKey); }

/// The ball has one record, the level mode's.
static std::string* Ball()
{
	return SwazzleManager::HasInstance() ? &SwazzleManager::Instance().userData.EquippedBall : nullptr;
}

Value UserData::GetCustomizationName(const std::string& inKey) const
{
	const std::string* ball = inKey == BALL_KEY ? Ball() : nullptr;
	return ball ? Value(*ball) : Stored(CustomizationData, inKey);
}

void UserData::SavePlayerCustomizationByType(ArticleType inType, const std::string& inId)
{
	if (std::string* ball = inType == ArticleType::Ball ? Ball() : nullptr)
		PlayerRecord::TakeAlong(inId, std::exchange(*ball, inId));
	else
	{
		if (!CustomizationData)
			CustomizationData.emplace();
		(*CustomizationData)[KeyOf(inType)] = inId;
	}
	OnPlayerCustomizationUpdate()(inType, inId);
}

void UserData::SetJersyInfo(const std::string& inName, const std::string& inNumber, CustomJerseyColor inColor, const Callback<bool>&)
{
	JersyData = {{JERSY_NAME, inName}, {JERSY_NUMBER, inNumber}, {JERSY_COLOR, static_cast<int>(inColor)}};
}

bool UserData::pIsMale()											{ return mPlayer().isMale; }

void UserData::SaveGenderType(bool inIsMale)
{
	mPlayer().isMale = inIsMale;
}

// Picture ------------------------------------------------------------------------------------------------------------

static FilePath PictureFile()										{ return {Place::Persistent, "picture.png"}; }

void UserData::OnPlayerPicDone(AssetOf<Texture> inPicture)
{
	if (UserData* profile = inPicture ? pInstance() : nullptr)
	{
		profile->mAvatarPicture = inPicture;
		Guarded("The player's picture", [&] { Files::Write(PictureFile(), inPicture->ToPng()); });
	}
	OnPlayerPicIsUpdated()(inPicture ? inPicture : Texture::Black());
}

AssetOf<Texture> UserData::pPicture()
{
	UserData* profile = pInstance();
	if (profile && !profile->mAvatarPicture && Files::Exists(PictureFile()))		// of an earlier run
		profile->mAvatarPicture = Texture::FromBytes("Avatar", Files::Read(PictureFile()));
	return profile ? profile->pAvatarPicture() : AssetOf<Texture>();
}

AssetOf<Texture> UserData::GetCountryFlag(const std::string& inCountry)
{
	return ResourceManager::LoadAssetFromBundle<Texture>("flagicons/" + (inCountry.empty() ? "NoCountry" : inCountry));
}
