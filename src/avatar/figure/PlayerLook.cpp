#include "avatar/figure/PlayerLook.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/CatalogueManager.h"
#include "avatar/figure/AvPhotoManager.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PlayerModelAligner.h"
#include "framework/log/TDDebug.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "services/friends/FacebookManager.h"

static constexpr const char* cPicturedLook = "PicturedLook";

void PlayerLook::DressNewPlayer()
{
	UserData& profile = UserData::CreateDefaultUserData();
	if (!ArticleCatalogue::pIsReady())								// there is nothing to wear yet
		return;
	const auto give = [&](const AbstractArticle& inArticle) {
		if (!profile.PlayerOwnedItems.contains(inArticle.ID))
			profile.PlayerOwnedItems[inArticle.ID] = "1";
		profile.SavePlayerCustomizationByType(inArticle.slot(), inArticle.ID);
	};
	for (const Ref<AbstractArticle>& article : CatalogueManager::GetRandomAvatarSet(UserData::pIsMale(), {"Event_Shirt_01"}))
		give(*article);
	if (const auto face = CatalogueManager::GetDefaultArticleByType(ArticleType::Face))
		profile.SavePlayerCustomizationByType(ArticleType::Face, face->ID);
	else
		TDDebug::LogError("userData::Could not find default facial style");
	if (const auto ball = CatalogueManager::GetDefaultArticleByType(ArticleType::Ball))
		give(*ball);
	else
		TDDebug::LogError("userData::Could not find default ball");
}

void PlayerLook::RefreshPickedGender()
{
	if (!AvatarManager::pCurrentPlayer())
		return;
	Mannequin::Instance().UnloadCurrentOutFit();
	AvatarManager::Instance().PickPlayerWithGender(UserData::pIsMale(), true);
	Mannequin::Instance().LoadOutfitDataFromDatabase();
}

/// What a picture of his head shows of him.
static std::string CurrentLook()
{
	std::string look = AvatarManager::GetCurrentGender();
	for (const ArticleType type : {ArticleType::Skin, ArticleType::Face, ArticleType::Hair, ArticleType::Eyewear, ArticleType::FacialHair, ArticleType::Shirt})
		look += " " + Mannequin::Instance().GetResolvedCustomizationID(type);
	return look;
}

static bool CanPose()
{
	const bool usesNetworkPicture = UserData::mPlayer().useFBAvatar.value_or(false) && FacebookManager::pIsLoggedIn();
	return !usesNetworkPicture && AvatarManager::pCurrentPlayer() && AvPhotoManager::HasInstance() && PlayerModelAligner::HasInstance();
}

bool PlayerLook::IsPicOutdated()
{
	if (!CanPose() || UserData::HasKey(UserData::PLAYER_PIC_KEY))
		return false;
	return UserData::GetData(cPicturedLook, {}).AsText() != CurrentLook() || !UserData::pPicture();		// the last run may have ended before it was stored
}

Routine PlayerLook::TakePlayerPic()
{
	if (!CanPose())
	{
		UserData::OnPlayerPicDone({});
		co_return;
	}
	UserData::AddData(cPicturedLook, CurrentLook());
	UserData::RemoveKey(UserData::PLAYER_PIC_KEY);					// it takes the place of a portrait that he had chosen
	AvPhotoManager::Instance().TakeAvatarPic(&PlayerModelAligner::Instance(), AvPhotoManager::PicCallback::Free([](AssetOf<Texture> inPicture) {
		if (!inPicture)
			UserData::RemoveKey(cPicturedLook);						// another time
		UserData::OnPlayerPicDone(std::move(inPicture));
	}));
}
