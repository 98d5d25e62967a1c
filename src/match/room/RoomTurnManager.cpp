#include "match/room/RoomTurnManager.h"

#include "match/room/Player.h"

#include <algorithm>

RoomTurnManager::RoomTurnManager(Room& inRoom, std::vector<Ref<Player>> inPlayers, ITurnBasedCallbacks& inListener)
	: mRoom(inRoom), mPlayers(std::move(inPlayers)), mListener(inListener), mPlayerInTurn(mPlayers.size())
{
	mRoom.OnMessage.Add(*this, &RoomTurnManager::HandleOnMessage);
}

size_t RoomTurnManager::PlaceOf(bool inLocal) const
{
	return static_cast<size_t>(std::ranges::find_if(mPlayers, [&](const Ref<Player>& p) { return p->IsLocal == inLocal; }) - mPlayers.begin());
}

bool RoomTurnManager::IsFinishedByMe() const						{ return mPlayerInTurn > PlaceOf(true); }
bool RoomTurnManager::IsLocalPlayerTurn() const						{ return mPlayerInTurn == PlaceOf(true); }

bool RoomTurnManager::IsMasterClient() const
{
	const RoomMember* own = mRoom.Find(mRoom.pOwnId());
	return own && own->mIsMaster;
}

void RoomTurnManager::CurrentPlayerInTurn(Ref<Player> inPlayer)
{
	mPlayerInTurn = static_cast<size_t>(std::ranges::find(mPlayers, inPlayer) - mPlayers.begin());
	BeginPlayerTurn();
}

void RoomTurnManager::IsLocalPlayerTurn(bool inIs)
{
	mPlayerInTurn = PlaceOf(inIs);
	BeginPlayerTurn();
}

void RoomTurnManager::StartTurn()
{
	++mTurn;
	mPlayerInTurn = 0;
	mTimeInRound = 0.0f;
	if (IsMasterClient())
		mRoom.SetProperties({{"turn", mTurn}});
	mListener.OnTurnBegins(mTurn);
	BeginPlayerTurn();
}

void RoomTurnManager::BeginPlayerTurn()
{
	mTimeInPlayerTurn = 0.0f;
	const Ref<Player> current = CurrentPlayerInTurn();
	if (IsMasterClient())
		for (const Ref<Player>& player : mPlayers)
			player->pIsCurrentTurn(player == current);
	if (current)
		mListener.OnPlayerTurnBegins(current->ID());
}

void RoomTurnManager::Update(float inSeconds)
{
	const auto passes = [&](float& ioTime, float inEnd) {
		const bool wasBefore = ioTime < inEnd;
		ioTime += inSeconds;
		return wasBefore && ioTime >= inEnd;
	};
	if (passes(mTimeInRound, mRoundDuration))
		mListener.OnTurnTimeEnds(mTurn);
	if (passes(mTimeInPlayerTurn, mEachTurnDuration))
		if (const Ref<Player> current = CurrentPlayerInTurn())
			mListener.OnPlayerTurnTimeEnds(current->ID());
}

void RoomTurnManager::SendMove(Value inMove, bool inFinished)
{
	mRoom.Send(inFinished ? cFinished : cMove, Value::List{mTurn, inMove});
	OnMove(mRoom.pOwnId(), inFinished, inMove);
}

void RoomTurnManager::HandleOnMessage(int inSender, int inCode, const Value& inContent)
{
	if ((inCode == cMove || inCode == cFinished) && inContent[size_t{0}].AsWhole() == mTurn)		// a late one counts no more
		OnMove(inSender, inCode == cFinished, inContent[size_t{1}]);
}

void RoomTurnManager::OnMove(int inPlayerId, bool inFinished, const Value& inMove)
{
	const Ref<Player> player = CurrentPlayerInTurn();
	if (!player || player->ID() != inPlayerId)
		return;
	if (!inFinished)
		return mListener.OnPlayerMove(*player, mTurn, inMove);
	mListener.OnPlayerFinished(*player, mTurn, inMove);
	mListener.OnPlayerTurnEnds(inPlayerId);
	++mPlayerInTurn;
	if (!IsCompletedByAll())
		return BeginPlayerTurn();
	mListener.OnTurnCompleted(mTurn);
	if (mTurn >= mMaxTurns)
		OnAllPlayersCompletedMaxTurns();
	else
		StartTurn();
}

void RoomTurnManager::OnAllPlayersCompletedMaxTurns()
{
	for (const Ref<Player>& player : mPlayers)
		if (player->IsLocal)
			player->pStatus(Player::Status::Ended);
}
