#include "ui/panels/SmallPanels.h"

#include "framework/assets/ResourceManager.h"
#include "platform/core/Time.h"
#include "platform/device/Device.h"
#include "platform/ui/Label.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/UiListener.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

REGISTER(UIFlagTexture2D)
REGISTER(EulaPanel)
REGISTER(CreditsPanel)
REGISTER(UiRewardInfo)

void UIFlagTexture2D::Created()
{
	BaseBehaviour::Created();
	if (!flagTexture)
		flagTexture = Get<TextureWidget>();
}

void UIFlagTexture2D::SetFlagTexture(const std::string& inCountryCode)
{
	ResourceManager::Load("flagicons/" + inCountryCode, CallbackTo<&UIFlagTexture2D::OnFlagLoaded>(*this));
}

void UIFlagTexture2D::SetLocalPlayerFlag()							{ SetFlagTexture(UserData::mPlayer().countryCode); }

void UIFlagTexture2D::OnFlagLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inFlag)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	if (inEvent == ResourceEvent::COMPLETE && inFlag && flagTexture)
		flagTexture->pTexture(inFlag);
	ResourceManager::Unload(inPath, false, false);
}

void EulaPanel::Started()
{
	if (agreeButton)
		UiListener::Of(*agreeButton).OnClick.AddOnce(*this, &EulaPanel::OnAgree);
	if (cancelButton)
		UiListener::Of(*cancelButton).OnClick.AddOnce(*this, &EulaPanel::OnCancel);
	const auto link = [&](const Ref<Label>& inLabel, const std::string& inAddress) {
		if (inLabel && !inAddress.empty())
			UiListener::Of(*inLabel).OnClick.Add(*this, [inAddress](SceneObject&) { Device::Get().OpenAddress(inAddress); });
	};
	link(tosLink, _TosAddress);
	link(competitionLink, _CompetitionAddress);
	link(privacyLink, _PrivacyAddress);
}

void EulaPanel::ShowButtons(bool inShow)
{
	for (const Ref<SceneObject>& button : {agreeButton, cancelButton})
		if (button)
			button->pActive(inShow);
}

void EulaPanel::ShowEula(bool inShowButtons, Callback<> inSuccessAction)
{
	ShowButtons(inShowButtons);
	_successAction = std::move(inSuccessAction);
	Show(true);
}

void EulaPanel::OnAgree(SceneObject&)
{
	Hide(true);
	std::exchange(_successAction, {})();
	ShowButtons(false);
}

void EulaPanel::OnCancel(SceneObject&)
{
	Hide(true);
	ShowButtons(false);
}

void CreditsPanel::Created()
{
	if (table)
		mResetPosition = table->pTransform().pLocalPosition();
	GuiPanel::Created();
}

void CreditsPanel::Enabled()
{
	if (table)
		table->pTransform().pLocalPosition({});						// at first there is something to read at once
}

void CreditsPanel::Frame()
{
	GuiPanel::Frame();
	if (!table)
		return;
	const Vec3 place = table->pTransform().pLocalPosition();
	table->pTransform().pLocalPosition(place.y > _MaxYPosition ? mResetPosition : place + Vec3{0.0f, _ScrollSpeed * Time::pStep(), 0.0f});
}
