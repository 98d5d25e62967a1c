#include "services/web/MoreGames.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/util/JsonExtensions.h"
#include "framework/util/MobileUtilities.h"
#include "platform/data/DataAsset.h"
#include "platform/data/Preferences.h"
#include "platform/device/Device.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/TDWidget.h"

#include <algorithm>

REGISTER(MoreGamesWidget)
REGISTER(MoreGamesItem)
REGISTER(MoreGamesPanel)

// The list -----------------------------------------------------------------------------------------------------------

void CmdInitMoreGames::Execute()
{
	ResourceManager::Load("more_games_Plumvane.json", {*this, [this](ResourceEvent inEvent, const std::string&, const Asset& inText) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		const auto* text = inText ? inText.As<TextAsset>() : nullptr;
		if (text)
			Take(text->mText);
		else
			mSigMoreGamesReady->Dispatch(false);
		Release();
	}}, ResourceType::Text);
}

void CmdInitMoreGames::Take(const std::string& inText)
{
	auto& games = mMoreGamesModel->GameData;
	games = FromJson<std::vector<MoreGamesData>>(inText);
	if (games)
	{
		std::erase_if(*games, [](const MoreGamesData& game) { return !game.enabled; });
		std::ranges::sort(*games, std::greater(), &MoreGamesData::priority);
	}
	mSigMoreGamesReady->Dispatch(games.has_value());
	if (games)
		for (const MoreGamesData& game : *games)
			for (const std::string& address : {game.picture, game.thumbnail1, game.thumbnail2})
				ResourceManager::LoadURL(address, {}, ResourceType::Texture, {.mDownloadOnly = true});
}

// The widget ---------------------------------------------------------------------------------------------------------

void MoreGamesWidget::Created()
{
	BaseBehaviour::Created();
	if (Preferences::Whole("disable_moregames") == 1)
		return pObject().pActive(false);
	if (mMoreGamesModel->IsReady())
		return OnMoreGamesReady(true);
	mSigMoreGamesReady->AddListener(*this, &MoreGamesWidget::OnMoreGamesReady);
	pObject().pActive(false);
}

void MoreGamesWidget::OnMoreGamesReady(bool)
{
	mSigMoreGamesReady->RemoveListener(*this, &MoreGamesWidget::OnMoreGamesReady);
	pObject().pActive(mMoreGamesModel->IsReady());
	if (!mMoreGamesModel->IsReady())
		return;
	const MoreGamesData& first = mMoreGamesModel->GameData->front();
	_Thumbnail1->SetTexture(first.thumbnail1);
	_Thumbnail2->SetTexture(first.thumbnail2);
}

void MoreGamesWidget::OnWidgetClicked()
{
	mSigLoadAssetFromBundle->Dispatch("moregames/Panel - MoreGames", GuiManager::Instance()._Root, true, {*this, [](Ref<SceneObject> inPanel) {
		if (const Ref<GuiPanel> panel = inPanel ? inPanel->Get<GuiPanel>() : Ref<GuiPanel>())
			panel->Show(true);
	}});
}

// The panel ----------------------------------------------------------------------------------------------------------

void MoreGamesPanel::OnShown()
{
	GuiPanel::OnShown();
	if (!_Template->pObject().pActive())							// listed already
		return;
	if (mMoreGamesModel->IsReady())
		for (const MoreGamesData& game : *mMoreGamesModel->GameData)
			Utilities::Instantiate<MoreGamesItem>(_Template->pObject(), game.name, _Table)->Init(game);
	_Template->pObject().pActive(false);
	if (const Ref<Layout> table = _Table->Get<Layout>())
		table->LayOutLater();
}

void MoreGamesItem::Init(const MoreGamesData& inGame)
{
	mGame = inGame;
	_Picture->SetTexture(mGame.picture);
	WriteButton();
}

void MoreGamesItem::WriteButton()
{
	_ButtonText->pText(Localization::Text(MobileUtilities::IsAppInstalled(mGame.bundle_id) ? "play_now" : "install_now"));
}

void MoreGamesItem::AppFocused(bool inFocused)
{
	if (inFocused)
		WriteButton();
}

void MoreGamesItem::OnButtonClicked()
{
	if (MobileUtilities::IsAppInstalled(mGame.bundle_id))
		MobileUtilities::LaunchApp(mGame.bundle_id);
	else
		Device::Get().OpenAddress(mGame.store_url);
}
