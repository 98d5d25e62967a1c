#include "services/friends/UIProfilePictureBase.h"

#include "framework/assets/ResourceManager.h"
#include "framework/device/ConnectivityMonitor.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "platform/core/Text.h"
#include "platform/render/Renderer.h"
#include "platform/ui/Label.h"
#include "platform/ui/Names.h"
#include "platform/ui/TextureWidget.h"
#include "player/profile/PlayerUtilities.h"
#include "player/profile/UserData.h"
#include "services/friends/FacebookManager.h"

REGISTER(UIProfilePictureBase)
REGISTER(UIProfilePicture2D)
REGISTER(UIProfilePicture3D)
REGISTER(UserFBData)
REGISTER(UIProfilePic)
REGISTER(UITextureDownloader)

static constexpr const char* cGraphAddress = "https://graph.example.com";

std::string UIProfilePictureBase::Facebook::GetQuery(const std::string& inId, PictureType inType)
{
	return cGraphAddress + Format("/{0}/picture?type={1}", inId, EnumName(inType));
}

/// "pictures/me.png" and "https://..." are addresses, "avatars/lion" is an asset.
static bool IsAddress(const std::string& inText)					{ return inText.starts_with("http") || inText.starts_with("file:"); }

/// The player's: the social network's, if there is one.
static AssetOf<Texture> OwnPicture()
{
	const auto user = FacebookManager::pIsLoggedIn() ? FacebookManager::pCurrentUser() : std::nullopt;
	return user && user->Picture ? user->Picture : UserData::pPicture();
}

// Where it comes from ------------------------------------------------------------------------------------------------

void UIProfilePictureBase::UserID(const std::string& inId)
{
	if (inId == mUserID)
		return;
	mUserID = inId;
	LoadPictureFor(inId);
}

void UIProfilePictureBase::UpdatePicture()
{
	if (!mUserID.empty())
		LoadPictureFor(mUserID);
}

void UIProfilePictureBase::ShowLocalPlayer()
{
	mUserID = UserData::GetPlayerID();
	if (const AssetOf<Texture> own = OwnPicture(); own || !FacebookManager::pIsLoggedIn())
		SetTexture(own);											// also while he has no id
	else
		UpdatePicture();
}

void UIProfilePictureBase::LoadPictureFor(const std::string& inUserId)
{
	if (inUserId.empty() || mIsLoading)
		return;
	if (Utilities::IsLocalPlayerID(inUserId) && !FacebookManager::pIsLoggedIn())
		return SetTexture(OwnPicture());
	if (!ConnectivityMonitor::pIsInternetAvailable())
		return;
	mIsLoading = true;
	if (!Utilities::IsGuestUser(inUserId))							// a guest's comes by its address
		ResourceManager::LoadURL(Facebook::GetQuery(inUserId, _FBPictureType), CallbackTo<&UIProfilePictureBase::OnImageLoaded>(*this));
}

void UIProfilePictureBase::PictureURL(const std::string& inAddress)
{
	mPictureURL = inAddress;
	if (inAddress.empty() || !ConnectivityMonitor::pIsInternetAvailable())
		return;
	if (IsAddress(inAddress))
		ResourceManager::LoadURL(inAddress, CallbackTo<&UIProfilePictureBase::OnImageLoaded>(*this));
	else
		ResourceManager::Load(inAddress, CallbackTo<&UIProfilePictureBase::OnImageLoaded>(*this), ResourceType::Texture);
}

void UIProfilePictureBase::OnImageLoaded(ResourceEvent inEvent, const std::string& inAddress, const Asset& inPicture)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	if (inEvent == ResourceEvent::ERROR)
	{
		TDDebug::LogError("UIProfilePictureBase: Profile Picture, " + inAddress + " not loaded", TDDebug::Mask::None, TDDebug::Priority::High);
		mIsLoading = false;											// the next one may be there
	}
	SetTexture(inPicture && inPicture.As<Texture>() ? AssetOf<Texture>(inPicture) : AssetOf<Texture>());
}

void UIProfilePictureBase::OnFriendPicLoaded(const std::string&, const AssetOf<Texture>& inTexture)
{
	SetTexture(inTexture);
	SendPicLoadedEvent();
}

// What is shown ------------------------------------------------------------------------------------------------------

void UIProfilePictureBase::ShowDefault()
{
	if (const Ref<TextureWidget> widget = mDefault ? Get<TextureWidget>() : Ref<TextureWidget>())
		widget->pTexture(mDefault);									// before the creation it is shown anyway
}

void UIProfilePictureBase::SetTexture(const AssetOf<Texture>& inTexture)
{
	if (!inTexture)
	{
		TDDebug::LogWarning("Texture null, setting default.");
		return ShowDefault();
	}
	if (inTexture == mTex)
		return;
	if (!mIsLoading)
	{
		const std::string user = mUserID;							// the picture is his
		Unload();
		mUserID = user;
	}
	mTex = inTexture;
	SendPicLoadedEvent();
}

void UIProfilePictureBase::SendPicLoadedEvent()
{
	mIsLoading = false;
	OnPicLoaded.RaiseAndClear();
}

void UIProfilePictureBase::Unload()
{
	if (!_UnloadOnDone || Utilities::IsLocalPlayerID(mUserID))
		return;
	if (const Ref<TextureWidget> widget = Get<TextureWidget>())
		widget->pTexture({});
	mTex = {};
	mUserID.clear();
}

void UIProfilePictureBase::Destroyed()
{
	if (!mIsLoading)
		return Unload();
	ResourceManager::Kill(Utilities::IsGuestUser(mUserID) ? mPictureURL : Facebook::GetQuery(mUserID, _FBPictureType));
}

void UIProfilePicture2D::Created()
{
	BaseBehaviour::Created();
	_pUITexture = Get<TextureWidget>();
	if (_pUITexture)
		mDefault = _pUITexture->pTexture();
}

void UIProfilePicture2D::SetTexture(const AssetOf<Texture>& inTexture)
{
	UIProfilePictureBase::SetTexture(inTexture);
	if (!inTexture || !_pUITexture)
		return;
	_pUITexture->pTexture(mTex);
	if (_MakePixelPerfect)
		_pUITexture->FitPicture();
}

void UIProfilePicture3D::Created()
{
	BaseBehaviour::Created();
	const Ref<MeshRenderer> mesh = Below<MeshRenderer>();
	if (mesh && _MatIndexInRenderer < std::ssize(mesh->Materials()))
		mMaterial = mesh->Materials()[static_cast<size_t>(_MatIndexInRenderer)];
	if (mMaterial)
		mDefault = mMaterial->pMainTexture();
}

void UIProfilePicture3D::SetTexture(const AssetOf<Texture>& inTexture)
{
	UIProfilePictureBase::SetTexture(inTexture);
	if (mMaterial)
		mMaterial->pMainTexture(inTexture ? inTexture : mDefault);
}

// The player himself -------------------------------------------------------------------------------------------------

void UserFBData::Created()
{
	UIProfilePicture2D::Created();
	ShowPlayer();
	if (FacebookManager::pIsLoggedIn())
		return SetTexture(FacebookManager::Instance().GetProfilePicture());
	FacebookManager::Instance().OnGetUserData.Add(*this, [this](const std::optional<FacebookManager::User>& inUser) {
		if (inUser)
			ShowPlayer();
	});
	FacebookManager::Instance().OnUserPictureLoaded.Add(*this, &UserFBData::OnUserPictureLoaded);
}

void UserFBData::ShowPlayer()
{
	if (_Name)
		_Name->pText(Names::AsWritten(UserData::GetName()));
	ShowLocalPlayer();
}

// Others -------------------------------------------------------------------------------------------------------------

void UITextureDownloader::pUrl(const std::string& inAddress)
{
	if (inAddress.empty() || inAddress == mURL)
		return;
	const ResourceCallback show{*this, [this](ResourceEvent inEvent, const std::string& inUrl, const Asset& inPicture) {
		if (inEvent == ResourceEvent::ERROR)
			return Log::Error("Error loading Texture :" + inUrl);
		if (inEvent != ResourceEvent::COMPLETE)
			return;
		mURL = inUrl;
		if (const Ref<TextureWidget> widget = Get<TextureWidget>(); widget && inPicture && inPicture.As<Texture>())
			widget->pTexture(inPicture);
	}};
	if (inAddress.starts_with("http"))
		ResourceManager::LoadURL(inAddress, show);
	else
		ResourceManager::Load(inAddress, show);
}
