#pragma once

#include "framework/assets/ResourceTypes.h"
#include "ui/panels/GuiPanel.h"

class Button;
class Label;
class TextureWidget;

/// The flag of a country.
class UIFlagTexture2D : public BaseBehaviour
{
public:
	void	SetFlagTexture(const std::string& inCountryCode);		// "GB"
	void	SetLocalPlayerFlag();

	Ref<TextureWidget> flagTexture;									// none: that of the object

	DESCRIBE(UIFlagTexture2D, BASE(BaseBehaviour), flagTexture, METHOD(SetFlagTexture), METHOD(SetLocalPlayerFlag))

protected:
	void	Created() override;

private:
	void	OnFlagLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inFlag);
};

/// The terms of use, to read or to agree to.
class EulaPanel : public GuiPanel
{
public:
	void	ShowEula(bool inShowButtons, Callback<> inSuccessAction = {});		// run once, when the player agrees

	DESCRIBE(EulaPanel, BASE(GuiPanel), agreeButton, cancelButton, tosLink, competitionLink, privacyLink, _TosAddress, _CompetitionAddress, _PrivacyAddress)

protected:
	void	Started() override;

private:
	void	OnAgree(SceneObject&);
	void	OnCancel(SceneObject&);
	void	ShowButtons(bool inShow);

	Ref<SceneObject> agreeButton, cancelButton;
	Ref<Label> tosLink, competitionLink, privacyLink;
	std::string _TosAddress, _CompetitionAddress, _PrivacyAddress;	// the pages that the links open
	Callback<> _successAction;
};

/// Who made the game, from bottom to top, again and again.
class CreditsPanel : public GuiPanel
{
public:
	void	OnClickBack()											{ Hide(true); }

	DESCRIBE(CreditsPanel, BASE(GuiPanel), table, _ScrollSpeed, _MaxYPosition, METHOD(OnClickBack))

protected:
	void	Created() override;
	void	Enabled() override;
	void	Frame() override;

private:
	Ref<SceneObject> table;
	float _ScrollSpeed = 50.0f;										// units a second
	float _MaxYPosition = 1220.0f;									// from where it begins anew
	Vec3 mResetPosition;											// below the view
};

/// An item and its amount, won or offered.
class UiRewardInfo : public BaseBehaviour
{
public:
	Ref<class Sprite> _ItemSprite;
	Ref<Label> _ItemAmount;

	DESCRIBE(UiRewardInfo, BASE(BaseBehaviour), _ItemSprite, _ItemAmount)
};
