#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/core/BaseBehaviour.h"
#include "platform/render/Material.h"

class Label;
class Sprite;
class TextureWidget;

/// Shows the face of a player. It is given his id or the address of a picture, and finds the rest itself; without a picture it
/// shows the one of its layout.
class UIProfilePictureBase : public BaseBehaviour
{
public:
	struct Facebook
	{
		enum class PictureType { small, album, square, normal, large };
		static std::string GetQuery(const std::string& inId, PictureType inType);	// address of a user's picture at the social network
	};

	const std::string& UserID() const								{ return mUserID; }
	void			UserID(const std::string& inId);				// another one's picture is fetched
	void			UpdatePicture();								// fetched anew
	void			ShowLocalPlayer();
	void			LoadPictureFor(const std::string& inUserId);
	const std::string& PictureURL() const							{ return mPictureURL; }
	void			PictureURL(const std::string& inAddress);		// or the path of an asset

	virtual void	SetTexture(const AssetOf<Texture>& inTexture);	// none: the default one
	void			OnFriendPicLoaded(const std::string& inUserId, const AssetOf<Texture>& inTexture);
	virtual void	Unload();										// forgets the picture, unless it is the player's own

	Event<>			OnPicLoaded;									// once

	DESCRIBE(UIProfilePictureBase, BASE(BaseBehaviour), AS_NAME(_FBPictureType), _UnloadOnDone)

protected:
	void			Destroyed() override;
	void			ShowDefault();

	Facebook::PictureType _FBPictureType = Facebook::PictureType::large;
	std::string mUserID;
	bool _UnloadOnDone = true;
	std::string mPictureURL;
	AssetOf<Texture> mTex, mDefault;
	bool mIsLoading = false;

private:
	void			OnImageLoaded(ResourceEvent inEvent, const std::string& inAddress, const Asset& inPicture);
	void			SendPicLoadedEvent();
};

/// On the texture widget of its object.
class UIProfilePicture2D : public UIProfilePictureBase
{
public:
	void			SetTexture(const AssetOf<Texture>& inTexture) override;

	DESCRIBE(UIProfilePicture2D, BASE(UIProfilePictureBase), _MakePixelPerfect)

protected:
	void			Created() override;

	bool _MakePixelPerfect = false;
	Ref<TextureWidget> _pUITexture;
};

/// On a mesh below its object.
class UIProfilePicture3D : public UIProfilePictureBase
{
public:
	void			SetTexture(const AssetOf<Texture>& inTexture) override;

	DESCRIBE(UIProfilePicture3D, BASE(UIProfilePictureBase), _MatIndexInRenderer)

protected:
	void			Created() override;

private:
	int _MatIndexInRenderer = 0;
	AssetOf<Material> mMaterial;
};

/// The player's own name and picture.
class UserFBData : public UIProfilePicture2D
{
public:
	DESCRIBE(UserFBData, BASE(UIProfilePicture2D), _Name)

protected:
	void			Created() override;

private:
	void			ShowPlayer();
	void			OnUserPictureLoaded(const AssetOf<Texture>& inPicture)		{ SetTexture(inPicture); }

	Ref<Label> _Name;
};

/// One picture to choose.
class UIProfilePic : public BaseBehaviour
{
public:
	Ref<TextureWidget> _Texture;
	Ref<Sprite> _Sprite;											// its frame

	DESCRIBE(UIProfilePic, BASE(BaseBehaviour), _Texture, _Sprite)
};

/// Shows the picture at an address, or of a bundle, on the texture widget of its object.
class UITextureDownloader : public BaseBehaviour
{
public:
	void			pUrl(const std::string& inAddress);

	DESCRIBE(UITextureDownloader, BASE(BaseBehaviour))

private:
	std::string mURL;												// of what is shown
};
