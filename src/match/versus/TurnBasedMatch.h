#pragma once

#include "match/room/RoomTurnManager.h"
#include "match/room/TDMatch.h"
#include "match/cards/AudibleSystem.h"
#include "match/versus/ArenaStakes.h"
#include "match/versus/BotOpponent.h"
#include "match/versus/MultiplayerData.h"
#include "match/versus/RivalFigure.h"

class AudibleEffects;
class AudibleVisuals;
class BotKickSwipeRenderer;
class MatchLogic;
class ScenarioLogic;
class TurnBasedHud;

/// Who scores more wins. A tie goes on for another free kick, a few times at most; then nobody has won.
class ShootOut : public TDMatch
{
public:
	void	OnPlayersCountDownDone() override						{ StartMatch(); }
	void	IdentifyWinner(bool inIsMatchAborted) override;

private:
	int mTies = 0;
};

/// A match of free kicks against another player of a room, from its first kick to its result. Each free kick is taken by both,
/// one after the other. While nobody else comes, a bot is the opponent: its shots are played on the pitch, and count as they go.
class TurnBasedMatch : public BaseBehaviour, public ITurnBasedCallbacks
{
public:
	void	Init();													// finds an opponent and begins
	void	DeInit();
	void	OnRematch();											// against the same one
	void	OnLeave();												// to the menu or the map

	void	pArena(int inArena)										{ mArena = inArena; }	// of the next matches, counted from 0
	static Event<>& OnMatchEnded();									// there is a result, or the player has given up

	/// The player's wins less his losses, as far as opponents get stronger by it: whoever loses soon meets weaker ones.
	static int	pForm();
	static void	pForm(int inForm);

	Ref<TDMatch> pMatch() const										{ return mMatch ? Ref<TDMatch>(*mMatch) : Ref<TDMatch>(); }
	Ref<Player>	pLocalPlayer() const								{ return mHome; }
	Ref<Player>	pOpponent() const									{ return mAway; }
	const MultiplayerScoreCard& pScoreCard() const					{ return mCard; }		// of the local player
	const ITurnManager* pTurns() const								{ return mTurns.get(); }		// none before the match

	DESCRIBE(TurnBasedMatch, BASE(BaseBehaviour), mMatchLogic, mSwipe, mVisuals, mEffects, _ScenarioBundle, _RivalKits, METHOD(OnRematch), METHOD(OnLeave))

protected:
	void	Created() override;
	void	Frame() override;

	// Turns
	void	OnTurnBegins(int inTurn) override;
	void	OnTurnCompleted(int) override							{ }
	void	OnPlayerMove(Player& inPlayer, int inTurn, const Value& inMove) override;
	void	OnPlayerFinished(Player& inPlayer, int inTurn, const Value& inMove) override;
	void	OnTurnTimeEnds(int) override							{ }
	void	OnPlayerTurnTimeEnds(int inPlayerId) override;
	void	OnPlayerTurnBegins(int inPlayerId) override;
	void	OnPlayerTurnEnds(int) override							{ }

private:
	// The way to the first kick, and from the last one: TurnBasedMatch.cpp
	void	LoadSettings();
	Routine	Begin();
	void	MeetBot();
	void	BeginMatch();
	void	OnStageLoaded();
	void	HandleOnMatchStatusChanged(TDMatch& inMatch);
	Routine	CountDown();
	Routine	ShowResult();
	void	ShowPlayers(std::optional<int> inLead);					// side by side, as `CutsceneCast` says
	void	HidePlayers();
	ArenaStakes::Outcome Settle(MultiplayerMatchResult inResult);
	void	HandleOnOpponentStatus(Player& inOpponent);
	void	Listen(bool inListens);
	const MultiplayerBotProfileData& ChooseProfile() const;

	// Kicks: TurnBasedKicks.cpp
	Routine	PrepareKick(int inTurn);
	void	PlaceKick(int inTurn);
	Routine	PlayShot(BotKickData::ShotData inShot);
	void	HandleOnAcceptingSwipes(bool inAccepts);
	void	HandleOnKick();
	void	HandleOnGoal(ScenarioLogic& inScenario, float inMultiplier, Vec2 inPlace, int inZone);
	void	HandleOnMiss(ScenarioLogic& inScenario);
	Routine	EndKick(int inScore, bool inIsLate = false);

	// Cards: TurnBasedCards.cpp
	void	PlanCards(const MatchData& inData);
	void	OfferCard();
	void	HandleOnCardPicked(AudibleType inCard);
	void	DefendWith(int inPlayer, AudibleType inCard);
	void	HandleOnMemberProperties(int inPlayer, const Value::Map& inChanges);
	AssetOf<ScenarioData> FreeKickOf(int inTurn) const;
	void	LetCardWork();
	void	ClearCard();
	bool	IsKicked() const;										// the ball of this turn

	bool	IsMyTurn() const										{ return mTurns && mTurns->IsLocalPlayerTurn(); }
	int		pKick() const											{ return 2 * (mTurns->Turn() - 1) + !IsMyTurn(); }		// of both sides, from 0
	ScenarioLogic& pScenario() const;

	Ref<MatchLogic> mMatchLogic;
	Ref<BotKickSwipeRenderer> mSwipe;								// of the opponent
	Ref<AudibleVisuals> mVisuals;
	Ref<AudibleEffects> mEffects;
	std::string _ScenarioBundle = "multiplayer";					// with "MultiplayerScenarioData"
	std::vector<Kit> _RivalKits;

	AssetOf<MultiplayerData> mSettings;
	std::vector<AssetOf<ScenarioData>> mScenarios;
	std::unique_ptr<Room> mRoom;
	std::unique_ptr<TDRoomNetworkPlayer> mHomePlace, mAwayPlace;
	std::unique_ptr<BotOpponent> mBot;
	std::unique_ptr<ShootOut> mMatch;
	std::unique_ptr<RoomTurnManager> mTurns;
	Ref<Player> mHome, mAway;
	MultiplayerScoreCard mCard;
	std::unique_ptr<RivalFigure> mRival;
	std::unique_ptr<AudibleManager> mCards;							// for all matches
	AudibleSystem mCardsAgainstMe, mCardsAgainstRival;
	int mArena = 0;													// counted from 0
	Ref<TurnBasedHud> mHud;
	bool mKickEnds = false;											// the kick in play has its verdict
	bool mKickStands = false;										// the free kick of the turn is placed; the first one before its turn
	bool mIsAtStake = false;										// the stake is paid, and the match isn't settled
	bool mShowsPlayers = false;
};
