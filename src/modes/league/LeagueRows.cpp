// What is seen of the league: its name and aim, the rows, and the step into the next one.

#include "modes/league/UiLeaderboard.h"

#include "framework/assets/ResourceManager.h"
#include "framework/util/TextExtensions.h"
#include "framework/util/Utilities.h"
#include "match/versus/OtherPlayers.h"
#include "platform/render/Texture.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "player/configuration/ServerTime.h"
#include "player/levels/SwazzleManager.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/ScreenParts.h"

static constexpr int64_t cDay = 86400;								// seconds

static const SwazzleUserData& Profile()								{ return SwazzleManager::Instance().userData; }

static int64_t Today()												{ return ServerTime::pEpochTime() / cDay; }

/// The board may stay open overnight.
void UiLeaderboard::Frame()
{
	_BackButton = mCanMultiply ? continueButton : mCloseButton;
	GuiPanel::Frame();
	if (_IsMainMenu && isShown && mDay != Today())
		Populate();
}

void UiLeaderboard::Populate()
{
	mDay = Today();
	ShowLeague();
	if (_PlayerTemplate)
		_PlayerTemplate->ResetColor();
	leagueBots = LeagueBots::Stored(Profile().playerLeague);
	if (const LeaderBoardLeagueData* league = pLeagues().Find(Profile().playerLeagueId))
	{
		if (leagueBots.leagueBotsData.empty())
			leagueBots = LeagueBots::GenerateRandomBotData(*league, mAvailableDummyNames->DummyNames.arrayValues);
		for (LeagueBotData& bot : leagueBots.leagueBotsData)
			bot._BotFlagCode = OtherPlayers::CountryOf(bot._BotName, mAvailableFlagsModel->flagNameCodes.arrayValues);
		if (leagueBots.PlayUntil(mDay, *league))
		{
			leagueBots.Store(Profile().playerLeague);
			if (Profile().trophies > 0)
				CalculateNewPlayerRank(Profile().trophies);
		}
	}
	if (_IsMainMenu)
		FillBoard();
	else
	{
		FillPopup();
		ShowPromotion();
	}
}

void UiLeaderboard::ShowName()
{
	const LeaderBoardLeagueData* league = pLeagues().Find(Profile().playerLeagueId);
	_LeagueName->pText(Localization::Text(league ? league->leagueName : Profile().playerLeague));		// the profile keeps the name of its day
	if (_LeagueIcon && league)
		ResourceManager::Load(league->leagueIconPath, {*this, [this](ResourceEvent inEvent, const std::string&, const Asset& inIcon) {
			if (inEvent == ResourceEvent::COMPLETE)
				_LeagueIcon->pTexture(inIcon);
		}});
}

void UiLeaderboard::ShowLeague()
{
	ShowName();
	const LeaderBoardLeagueData* league = pLeagues().Find(Profile().playerLeagueId);
	_LeaguePromotionLabel->pText(Localization::Text("promotion"));
	_LeaguePromotionTrophiesLabel->pText(league ? Korvath::ToUSNumber(league->leagueTrophiesRequiredToPass) : "");
	const bool hasReward = league && !league->leagueRewardData.rewards.empty();
	rewardVal = hasReward ? league->leagueRewardData.rewards.front().GetRewardCount() : 0;
	if (rewardLabel)
		rewardLabel->pText(Korvath::ToUSNumber(rewardVal));
	const bool isLast = league && !pLeagues().Find(league->leagueId + 1);
	ShowPart(_LeaguePromotionLabel->pObject().pParent(), !isLast);
	ShowPart(_TopLeague, isLast);
}

void UiLeaderboard::SetUpPlayer(UiLeaderboardPlayerTemplate& ioRow) const
{
	ioRow.SetupTemplate(_PlayerBgSpriteColor, _PlayerFlagCode, std::to_string(Profile().playerLeagueRank), Korvath::ToUSNumber(Profile().trophies));
}

/// The best ones; or, for a player farther down, those just above.
void UiLeaderboard::FillBoard()
{
	for (const Ref<SceneObject>& bot : std::exchange(mainMenuBots, {}))
		if (bot)
			bot->DestroyNow();
	SetUpPlayer(*_StaticPlayerTemplateToUse);
	SetUpPlayer(*_PlayerTemplateToUse);
	_PlayerTemplate = _PlayerTemplateToUse;

	const int player = Profile().playerLeagueRank - 1, bots = static_cast<int>(leagueBots.leagueBotsData.size());
	const int first = player < _BotsCountToShow ? 0 : player - _BotsCountToShow;
	const bool isAmongThem = first == 0 && player < _BotsCountToShow;
	_PlayerTemplate->pObject().pActive(isAmongThem);
	ShowPart(_StaticPlayerTemplateToUse->pObject().pParent(), !isAmongThem);
	for (int i = first; i < std::min(first + _BotsCountToShow, bots); ++i)
	{
		if (i == player)
		{
			_PlayerTemplate->pObject().SetParent(_GridParent->pObject(), Placement::KeepLocal);
			_PlayerTemplate->pObject().pSiblingIndex(i - first);
			continue;
		}
		const Ref<UiLeaderboardPlayerTemplate> row = Utilities::Instantiate<UiLeaderboardPlayerTemplate>(_BotTemplateToUse->pObject(), std::to_string(i + 1), _GridParent->pObject());
		row->pObject().pSiblingIndex(i - first);
		row->pObject().pActive(true);
		row->SetupTemplate(leagueBots.leagueBotsData[static_cast<size_t>(i)]);
		mainMenuBots.push_back(row->pObject());
	}
	_GridParent->LayOutLater();
}

/// A player below the rows stands in the last one, and above are those who come next.
void UiLeaderboard::FillPopup()
{
	const int rows = static_cast<int>(_LeaderboardTemplates.size()), player = Profile().playerLeagueRank - 1;
	const int first = std::max(player - (rows - 1), 0);
	for (int i = 0; i < rows; ++i)
	{
		UiLeaderboardPlayerTemplate& row = *_LeaderboardTemplates[static_cast<size_t>(i)];
		const size_t place = static_cast<size_t>(first + i);
		row.pTransform().pLocalPosition(mRowPlaces[static_cast<size_t>(i)]);
		if (first + i == player)
		{
			SetUpPlayer(row);
			_PlayerTemplate = row;
		}
		else if (place < leagueBots.leagueBotsData.size())
			row.SetupTemplate(leagueBots.leagueBotsData[place]);
	}
}

void UiLeaderboard::ShowPromotion()
{
	const bool promoted = isPromoted;
	if (promoted)
		_LeaguePromotionLabel->pText(Localization::Text("promoted"));
	_LeaguePromotionSprite->pColor(promoted ? _PromotedColor : _PromotionNormalColor);
	_PromotedEffects->pActive(promoted);
	adButton->pObject().pActive(promoted);
	continueButton->pObject().pActive(promoted);
	mAutoHide.Stop();
	if (!promoted)
	{
		mAutoHide = CallLater(autoHideDelay, CallbackTo<&UiLeaderboard::AutoHide>(*this));
		return;
	}
	ShowAdvertTaken(false);
	rewardMultiplierLabel->pText("x" + std::to_string(adRewardMultiplier));
	Promote();
	ShowName();
	if (const Ref<Anim3D> pop = _LeagueIcon ? _LeagueIcon->Get<Anim3D>() : Ref<Anim3D>())
		pop->Play("Promoted");
}

void UiLeaderboard::ShowAdvertTaken(bool inTaken)
{
	adButton->pEnabled(!inTaken);
	for (const Ref<Sprite>& part : {_AdSpriteBg1, _AdSpriteBg2})
		if (part)
		{
			part->pGradientTop(inTaken ? Color::FromHex(0x9AA3B8) : Color());
			part->pGradientBottom(inTaken ? Color::FromHex(0x9AA3B8) : Color());
		}
}
