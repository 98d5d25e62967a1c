#pragma once

#include "gameplay/scenario/BotKickData.h"
#include "match/room/Player.h"
#include "match/room/TDNetworkPlayer.h"
#include "match/versus/MultiplayerBot.h"

class ScenarioData;

/// A bot at its own end of a room: goes along with the others through the match, and kicks when it is its turn.
class BotOpponent : public Tracked
{
public:
	BotOpponent(const MultiplayerBotProfileData& inProfile, const std::vector<std::string>& inCountries, IntRange inCrowns, std::string inName);

	/// Enters the room. It takes the given free kicks, one in each turn. False when the room is full.
	bool	Enter(const std::string& inRoom, std::vector<AssetOf<ScenarioData>> inScenarios);
	void	Leave()													{ mPlace.LeaveRoom(); }
	void	OnShotSeen(int inScore);								// what its shot has brought, 0 for a miss

	FloatRange mRematchWait;										// seconds until it answers
	int mRematches = 0;												// that it still agrees to

	MultiplayerBot& pBot()											{ return mBot; }
	int		ID() const												{ return mPlace.ID(); }

	/// The zone of the goal's mouth that lies around a point, 1 to 3.
	static int ZoneAt(Vec3 inAim);
	/// One of the scenario's shots into a zone, or any that scores if there is none; for 0 one that misses.
	/// It prefers those that bend its way: to one side, to the other, or 0, straight.
	static BotKickData::ShotData ChooseShot(const BotKickData& inShots, int inZone, int inBend = 0);

private:
	void	HandleOnMemberProperties(int inMember, const Value::Map& inChanges);
	void	Kick();
	void	AnswerRematch();
	void	SetStatus(Player::Status inStatus);

	MultiplayerBot mBot;
	FloatRange mThinkingTime;
	const int mBend;												// how it likes to shoot
	TDRoomNetworkBotPlayer mPlace;
	std::vector<AssetOf<ScenarioData>> mScenarios;
};
