#include "match/versus/BotOpponent.h"

#include "gameplay/scenario/ScenarioData.h"
#include "gameplay/scenario/ScenarioScoreRecord.h"
#include "match/room/RoomTurnManager.h"
#include "platform/core/Random.h"
#include "platform/core/Routine.h"

#include <algorithm>

namespace
{
	constexpr float cMiddleHalfWidth = 2.34f, cMiddleHeight = 1.19f;	// metres: beyond them a ball counts more
	constexpr Vec3 cFarWide{5.5f, 2.0f, 0.0f};						// of a bot that knows no shot
}

BotOpponent::BotOpponent(const MultiplayerBotProfileData& inProfile, const std::vector<std::string>& inCountries, IntRange inCrowns, std::string inName)
	: mBot(inProfile, inCountries, inCrowns), mThinkingTime(inProfile._KickTimeRange), mBend(Random::Whole(-1, 2))
{
	if (!inName.empty())
		mBot.pBotProfile()._PlayerName = std::move(inName);
}

bool BotOpponent::Enter(const std::string& inRoom, std::vector<AssetOf<ScenarioData>> inScenarios)
{
	const std::string& name = mBot.pBotProfile()._PlayerName;
	if (!mPlace.CreateRoomPlayer(inRoom, name))
		return false;
	mScenarios = std::move(inScenarios);
	mBot.Init();
	mBot.StartMatch(0);
	mPlace.pRoom().OnMemberProperties.Add(*this, &BotOpponent::HandleOnMemberProperties);
	mPlace.SetCustomProperties({{Player::NameKey, name}, {Player::GMPY_PROPKEY_Score, 0}});
	return true;
}

void BotOpponent::HandleOnMemberProperties(int inMember, const Value::Map& inChanges)
{
	const auto changed = inChanges.find(Player::PROPKEY_PlayerStatus), turn = inChanges.find(Player::CURRENT_TURN_KEY);
	if (inMember != ID() && changed != inChanges.end())
	{
		const auto status = static_cast<Player::Status>(changed->second.AsWhole());
		if (status == Player::Status::RematchAccepted)
			Routines::CallLater(*this, mRematchWait.GetRandomValue(), CallbackTo<&BotOpponent::AnswerRematch>(*this));
		else if (status != Player::Status::Exited)
			SetStatus(status);
	}
	if (inMember == ID() && turn != inChanges.end() && turn->second.AsBool())
		Routines::CallLater(*this, mThinkingTime.GetRandomValue(), CallbackTo<&BotOpponent::Kick>(*this));
}

void BotOpponent::SetStatus(Player::Status inStatus)
{
	mPlace.SetCustomProperties({{Player::PROPKEY_PlayerStatus, static_cast<int>(inStatus)}});
}

void BotOpponent::AnswerRematch()
{
	SetStatus(mRematches-- > 0 ? Player::Status::RematchAccepted : Player::Status::RematchRejected);
}

void BotOpponent::Kick()
{
	const Value::Map& room = mPlace.pRoom().pProperties();
	const auto turn = room.find("turn");
	const int64_t number = turn == room.end() ? 1 : turn->second.AsWhole();
	const ScenarioData& scenario = *mScenarios.at(static_cast<size_t>(number - 1) % mScenarios.size()).Get();

	int zone = 0;
	while (zone < 3 && mBot.pIntendedScore() >= ScenarioScoreRecord::ZoneValue(zone + 1).mPoints)
		++zone;
	const BotKickData::ShotData shot = ChooseShot(scenario._BotKickData, zone, mBend);
	const auto numbers = [](Vec3 inPoint) { return Value::List{inPoint.x, inPoint.y, inPoint.z}; };
	mPlace.pRoom().Send(RoomTurnManager::cMove, Value::List{number, Value::List{numbers(shot._IdleShotPosition), numbers(shot.mCurlData)}});
}

void BotOpponent::OnShotSeen(int inScore)
{
	mBot.OnShotSeen(inScore);
	mPlace.SetCustomProperties({{Player::GMPY_PROPKEY_Score, mBot.pScoreCard()._Score}});
	const Value::Map& room = mPlace.pRoom().pProperties();
	const auto turn = room.find("turn");
	mPlace.pRoom().Send(RoomTurnManager::cFinished, Value::List{turn == room.end() ? Value(1) : turn->second, inScore});
}

int BotOpponent::ZoneAt(Vec3 inAim)
{
	return 1 + (std::abs(inAim.x) > cMiddleHalfWidth) + (inAim.y > cMiddleHeight);
}

BotKickData::ShotData BotOpponent::ChooseShot(const BotKickData& inShots, int inZone, int inBend)
{
	const auto& known = inZone > 0 ? inShots._SuccessfullShotsData : inShots._FailureShotsData;
	std::vector<BotKickData::ShotData> fitting;
	for (const BotKickData::ShotData& shot : known)
		if (inZone == 0 || ZoneAt(shot._IdleShotPosition) == inZone)
			fitting.push_back(shot);
	if (fitting.empty())
		fitting = known;
	const auto isOtherWay = [&](const BotKickData::ShotData& s) { return (s.mCurlData.x > 0.0f) - (s.mCurlData.x < 0.0f) != inBend; };
	if (!std::ranges::all_of(fitting, isOtherWay))
		std::erase_if(fitting, isOtherWay);
	return fitting.empty() ? BotKickData::ShotData{cFarWide, {}} : Random::AnyOf(fitting);
}
