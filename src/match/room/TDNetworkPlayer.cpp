#include "match/room/TDNetworkPlayer.h"

const Value::Map& TDNetworkPlayer::CustomProperties() const
{
	static const Value::Map none;
	return none;
}

void TDRoomNetworkPlayer::Init()
{
	if (mRoom)
		mRoom->OnMemberProperties.AddOnce(*this, &TDRoomNetworkPlayer::HandleOnMemberProperties);
}

std::string TDRoomNetworkPlayer::Name() const						{ return pMember() ? pMember()->mName : "Test"; }
const Value::Map& TDRoomNetworkPlayer::CustomProperties() const		{ return pMember() ? pMember()->mProperties : TDNetworkPlayer::CustomProperties(); }

void TDRoomNetworkPlayer::SetCustomProperties(Value::Map inChanges)
{
	if (mRoom)
		mRoom->SetMemberProperties(mMember, std::move(inChanges));
}

bool TDRoomNetworkBotPlayer::CreateRoomPlayer(const std::string& inRoom, const std::string& inName)
{
	mOwnEnd = Rooms::Join(inRoom, inName);
	if (!mOwnEnd)
		return false;
	mRoom = *mOwnEnd;
	mMember = mOwnEnd->pOwnId();
	Init();
	return true;
}
