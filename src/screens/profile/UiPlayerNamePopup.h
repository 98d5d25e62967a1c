#pragma once

#include "framework/assets/ResourceTypes.h"
#include "ui/panels/GuiPanel.h"
#include "ui/panels/TDUIMenu.h"

class Button;
class ISetter;
class Label;
class Table;
class TDWidget;
class TextInput;

/// Asks the player for his name, and proposes some. There is one at a time.
class UiPlayerNamePopup : public GuiPanel
{
public:
	static void		ShowUi()										{ Load({}); }
	/// The one who asks is told the new name.
	template <class T> static void ShowUi(T& ioSetter)				{ Load({ioSetter, [&ioSetter](const std::string& inName) { ioSetter.Set(inName); }}); }
	static Event<const std::string&>& OnPlayerNameChanged();

	void			OnOKClicked();
	void			OnCancelClicked()								{ Hide(true); }
	void			OnRandomNamePickClicked();
	void			OnNameChange(const std::string& inText);
	void			OnNameChangedSuccessfully(bool inSuccess);
	void			OnBotNamesReceived(const std::vector<std::string>& inBotNames);

	/// As long as the catalogue asks for; spaces count.
	static bool		IsValid(const std::string& inName);

	DESCRIBE(UiPlayerNamePopup, BASE(GuiPanel), mName, mInvalidTextObject, mDescription, mCloseButton, mLblDescription, mLblDescriptionBig, mIllustration, mTblAligner,
		mBtnRandomNamePicker, METHOD(OnOKClicked), METHOD(OnCancelClicked), METHOD(OnRandomNamePickClicked), METHOD(OnNameChange))

protected:
	void			OnShown() override;

private:
	static void		Load(Callback<const std::string&> inSetter);
	void			ShowInvalid();

	Ref<TextInput> mName;
	Ref<TDWidget> mInvalidTextObject, mDescription;
	Ref<SceneObject> mCloseButton, mIllustration;
	Ref<Label> mLblDescription, mLblDescriptionBig;
	Ref<Table> mTblAligner;
	Ref<Button> mBtnRandomNamePicker;
	Callback<const std::string&> mSetter;
	std::string mLastBotNameSelected;
	std::vector<std::string> mRandomNameList;						// not proposed yet
};

/// A list of names.
class UiCustomNames : public TDUIMenu
{
	DESCRIBE(UiCustomNames, BASE(TDUIMenu))
};
