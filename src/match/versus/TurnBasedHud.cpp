#include "match/versus/TurnBasedHud.h"

#include "framework/assets/ResourceManager.h"
#include "framework/util/Utilities.h"
#include "match/cards/Audible.h"
#include "match/hud/MultiplierPanel.h"
#include "match/quests/UiTargetObjective.h"
#include "match/versus/HudOpponentShotFeedback.h"
#include "match/versus/MultiplayerShotFeedback.h"
#include "match/versus/TurnBasedMatch.h"
#include "platform/animation/Tween.h"
#include "platform/core/Text.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Names.h"
#include "platform/ui/Sprite.h"
#include "player/profile/PlayerData.h"
#include "presentation/sound/AudioGameplayController.h"
#include "ui/messages/PlayerCardButton.h"
#include "ui/panels/GuiManager.h"

REGISTER(TurnBasedHud)

namespace
{
	constexpr float cOfferTime = 3.5f;								// seconds in which a card can be played
}

Ref<TurnBasedHud> TurnBasedHud::Open(const TurnBasedMatch& inMatch)
{
	const Ref<TurnBasedHud> hud = Utilities::Instantiate<TurnBasedHud>(ResourceManager::LoadAssetFromBundle("multiplayer/Panel - Versus"), "Panel - Versus", GuiManager::Instance()._StatePanels);
	if (!hud)
		return {};
	ShowOtherHud(false);
	hud->_Home._Name->pText(Names::AsWritten(inMatch.pLocalPlayer()->NickName));
	hud->_Away._Name->pText(Names::AsWritten(inMatch.pOpponent()->NickName));
	hud->_Card->SubscribeOnClickEvent({*hud, [hud](AudibleType inCard) { hud->OnCardPicked(inCard); }});
	hud->Show(true);
	return hud;
}

void TurnBasedHud::Destroyed()
{
	GuiPanel::Destroyed();
	ShowOtherHud(true);
}

void TurnBasedHud::ShowOtherHud(bool inShow)
{
	const auto set = [&](const Ref<GuiPanel>& inPanel) {
		if (inPanel)
			inShow ? inPanel->Show(false) : inPanel->Hide(false);
	};
	set(Scenes::First<UiTargetObjective>(true));
	set(Scenes::First<MultiplierPanel>(true));
	set(Scenes::First<ShotFeedbackPanel>(true));
}

void TurnBasedHud::OnTurnBegins(int, int inTurns)
{
	for (const Side* side : {&_Home, &_Away})
		for (size_t i = 0; i < side->_Kicks.size(); ++i)
			side->_Kicks[i]->pObject().pActive(static_cast<int>(i) < inTurns);
}

void TurnBasedHud::Introduce(int inWon, const PlayerData& inRival)
{
	for (const auto& [side, won] : {std::pair{&_Home, inWon}, {&_Away, inRival.totalMatchesWon}})
	{
		side->_Won->pText(Localization::Text("matches_won") + " " + std::to_string(won));
		side->_Won->pObject().pParent()->pActive(true);
	}
	for (const Ref<PlayerCardButton>& button : _Rival)
		button->SetPlayer(inRival.displayName);
}

void TurnBasedHud::EndIntroduction()
{
	for (const Ref<PlayerCardButton>& button : _Rival)
		button->SetPlayer("");
	for (const Side* side : {&_Home, &_Away})
		side->_Won->pObject().pParent()->pActive(false);
}

void TurnBasedHud::ShowTurn(bool inIsMine)
{
	_Home._Turn->pActive(inIsMine);
	_Away._Turn->pActive(!inIsMine);
	if (inIsMine)
		return ShowMessage("versus_your_turn");
	_Message->pText(Format(Localization::Text("versus_their_turn"), _Away._Name->pText()));
	ShotFeedbackPanel::Replay(Tween::On(_Message->pObject()));
}

void TurnBasedHud::ShowMessage(const std::string& inKey)
{
	_Message->pText(Localization::Text(inKey));
	ShotFeedbackPanel::Replay(Tween::On(_Message->pObject()));
}

void TurnBasedHud::ShowTimeLeft(std::optional<float> inSeconds)
{
	const bool shows = inSeconds && *inSeconds <= cLastSeconds;
	_TimeLeft->pObject().pActive(shows);
	if (shows)
		_TimeLeft->pText(std::to_string(static_cast<int>(std::ceil(*inSeconds))));
}

void TurnBasedHud::OnShot(bool inIsMine, const MultiplayerScoreCard& inCard, bool inIsLate)
{
	_Message->pText("");											// whose kick it was
	const Side& side = inIsMine ? _Home : _Away;
	const bool scored = inCard._CurrentShotScore > 0;
	if (const size_t kick = static_cast<size_t>(inCard._AttemptedShots - 1); kick < side._Kicks.size())
		side._Kicks[kick]->pName(scored ? "ball" : "ball_missed");
	if (const auto sound = AudioGameplayController::pInstance())
		sound->PlayPointCounterLight(scored);
	side._Score->pText(std::to_string(inCard._Score));
	if (!inIsMine)
		_OpponentFeedback->OnShotComplete(inCard._CurrentShotScore, inCard.mMultiplier, false, inCard._Score);
	else if (scored)
		_ShotFeedback->HandleOnGoal(inCard.mMultiplier, inCard._CurrentShotScore, true);
	else
		_ShotFeedback->HandleOnMiss(inIsLate ? "versus_time_up" : MultiplayerShotFeedback::GetMissText());
}

// Cards --------------------------------------------------------------------------------------------------------------

void TurnBasedHud::PutCard(AudibleType inCard, bool inOffers, const std::string& inHint)
{
	mOfferEnds.Stop();
	mOffersCard = inOffers;
	_Card->pObject().pActive(true);
	_Card->Init(EnumName(inCard));
	_Card->Get<HitBox>()->pEnabled(inOffers);
	_CardHint->pText(inHint);
	_CardTexts->LayOutLater();
	ShotFeedbackPanel::Replay(Tween::On(_Card->pObject()));
}

void TurnBasedHud::OfferCard(AudibleType inCard)
{
	PutCard(inCard, true, Localization::Text("versus_play_card"));
	if (_Card->UpdateDescriptionShownCount())						// until the player knows it
		_Card->ShowAudibleDescription();
	mOfferEnds = CallLater(cOfferTime, CallbackTo<&TurnBasedHud::HideCard>(*this));
}

void TurnBasedHud::ShowCard(AudibleType inCard, bool inIsMine)
{
	PutCard(inCard, false, inIsMine ? Localization::Text("versus_my_card") : Format(Localization::Text("versus_their_card"), _Away._Name->pText()));
	_Card->ShowAudibleDescription();
}

void TurnBasedHud::HideCard()
{
	mOfferEnds.Stop();
	mOffersCard = false;
	_Card->pObject().pActive(false);
}
