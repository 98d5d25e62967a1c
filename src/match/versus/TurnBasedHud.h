#pragma once

#include "gameplay/scenario/AudibleType.h"
#include "match/versus/MultiplayerScoreCard.h"
#include "ui/panels/GuiPanel.h"

class Audible;
class HudOpponentShotFeedback;
class Label;
class MultiplayerShotFeedback;
class PlayerCardButton;
class Sprite;
class Table;
class TurnBasedMatch;
struct PlayerData;

/// Both sides of a match against another: names, scores and what each kick has brought; whose turn it is, and how long it lasts.
class TurnBasedHud : public GuiPanel
{
public:
	/// One side.
	struct Side
	{
		Ref<Label> _Name, _Score;
		Ref<Label> _Won;											// matches so far, while the players are introduced
		std::vector<Ref<Sprite>> _Kicks;							// one for each free kick, with those after ties
		Ref<SceneObject> _Turn;										// seen while it kicks

		DESCRIBE(Side, _Name, _Score, _Won, _Kicks, _Turn)
	};

	static Ref<TurnBasedHud> Open(const TurnBasedMatch& inMatch);	// in place of the HUD of the levels, as long as it is there

	void	Introduce(int inWon, const PlayerData& inRival);		// meanwhile a tap on him opens his card
	void	EndIntroduction();
	void	OnTurnBegins(int inTurn, int inTurns);
	void	ShowTurn(bool inIsMine);
	void	ShowMessage(const std::string& inKey);
	void	ShowTimeLeft(std::optional<float> inSeconds);			// seen towards the end only
	static constexpr float cLastSeconds = 5.0f;
	void	OnShot(bool inIsMine, const MultiplayerScoreCard& inCard, bool inIsLate = false /* time was up before he kicked */);

	// The card that may be played against the kick, or is
	void	OfferCard(AudibleType inCard);							// for a few seconds
	void	ShowCard(AudibleType inCard, bool inIsMine);
	void	HideCard();
	bool	pOffersCard() const										{ return mOffersCard; }
	Event<AudibleType> OnCardPicked;

	DESCRIBE(TurnBasedHud, BASE(GuiPanel), _Home, _Away, _Message, _TimeLeft, _ShotFeedback, _OpponentFeedback, _Card, _CardTexts, _CardHint, _Rival)

protected:
	void	Destroyed() override;

private:
	static void ShowOtherHud(bool inShow);
	void	PutCard(AudibleType inCard, bool inOffers, const std::string& inHint);

	Side _Home, _Away;
	Ref<Label> _Message, _TimeLeft;
	Ref<MultiplayerShotFeedback> _ShotFeedback;
	Ref<HudOpponentShotFeedback> _OpponentFeedback;
	Ref<Audible> _Card;
	Ref<Table> _CardTexts;
	Ref<Label> _CardHint;											// that it can be tapped, or who has played it
	std::vector<Ref<PlayerCardButton>> _Rival;						// his name and his victories
	bool mOffersCard = false;
	CallHandle mOfferEnds;
};
