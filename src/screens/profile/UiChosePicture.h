#pragma once

#include "framework/assets/ResourceTypes.h"
#include "platform/render/Texture.h"
#include "services/friends/UIProfilePictureBase.h"
#include "ui/panels/GuiPanel.h"

class Grid;
class ScrollView;

/// The player chooses his picture: that of the social network, or one of those that come with the game.
class UiChosePicture : public GuiPanel
{
public:
	static void		ShowUi();										// loads it the first time

	void			Hide(bool inAnimate) override;					// and sends what has changed
	void			OnProfilePicSelected();							// that of the button which is pressed
	void			HandleOnFacebookPicClicked()					{ ShowConfirmationPopup(false); }
	void			HandleOnAvatarPicClicked()						{ ShowConfirmationPopup(true); }
	void			ShowConfirmationPopup(bool inUseAvatarPic);
	void			OnImageLoaded(ResourceEvent inEvent, const std::string& inAddress, const Asset& inPicture);
	void			OnGridReposition();
	void			OnBack()										{ Hide(true); }

	Event<bool>		OnPlayerPictureChanged;							// whether to a picture of the game

	DESCRIBE(UiChosePicture, BASE(GuiPanel), _FacebookPic, _AvatarPic, AS_NAME(_FBPicType), _ScrollView_ProfilePic, _GridProfilePic, _PFProfilePic,
		METHOD(OnProfilePicSelected), METHOD(HandleOnFacebookPicClicked), METHOD(HandleOnAvatarPicClicked), METHOD(OnBack))

protected:
	void			Created() override;
	void			OnShown() override;

private:
	Routine			InitializeGrid();
	void			OnAvatarsLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inBundle);
	Ref<UIProfilePic> AddCell(const std::string& inName);
	void			MarkChosen();

	Ref<TextureWidget> _FacebookPic, _AvatarPic;
	UIProfilePictureBase::Facebook::PictureType _FBPicType = UIProfilePictureBase::Facebook::PictureType::large;
	Ref<ScrollView> _ScrollView_ProfilePic;
	Ref<Grid> _GridProfilePic;
	Ref<SceneObject> _PFProfilePic;									// each cell is a copy of it
	bool mIsAnyThingChangedForProfilePic = false;
	bool mUseFbPic = false;											// when it was opened
};
