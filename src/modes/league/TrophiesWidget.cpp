#include "modes/league/TrophiesWidget.h"

#include "framework/assets/ResourceManager.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/render/Texture.h"
#include "platform/ui/Localization.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/UiPanel.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(TrophiesWidget)

void TrophiesWidget::Init(const std::string& inTournament, const OrderedMap<std::string, int>& inTournamentsWon)
{
	mTournamentName = inTournament;
	const auto won = inTournamentsWon.find(inTournament);
	WriteText(_TotalTrophiesWon, std::to_string(won == inTournamentsWon.end() ? 0 : won->second));
	ResourceManager::Load("tournamentsettings/" + inTournament, {*this, [this](ResourceEvent inEvent, const std::string& inPath, const Asset& inPicture) {
		if (inEvent == ResourceEvent::ERROR)
			Log::Error("Error loading Texture :" + inPath);
		else if (inPicture && inPicture.As<Texture>())
			_Trophies->pTexture(inPicture);
	}});
	if (const Ref<ScrollView> view = pScrollView())
	{
		view->OnDragStarted.AddOnce(*this, &TrophiesWidget::OnDragStarted);
		view->OnDragEnded.AddOnce(*this, &TrophiesWidget::OnDragEnded);
	}
}

void TrophiesWidget::OnPress(bool inDown)
{
	DragToScroll::OnPress(inDown);
	if (inDown)
		mPressBeginTime = Time::pReal();
	else if (!mIsDragging && Time::pReal() - mPressBeginTime < cTap)
		ShowToolTip();
}

void TrophiesWidget::ShowToolTip()
{
	if (!_ToolTipWidget)
		return;
	_ToolTipWidget->pObject().pActive(true);
	_ToolTipWidget->pTransform().pPosition(pTransform().pPosition());
	_ToolTipWidget->SetText(Localization::Text(ToLower(mTournamentName)));
	_ToolTipWidget->pTransform().pLocalScale({});
	_ToolTipWidget->PlayAnim("Show");
}
