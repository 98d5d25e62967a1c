#include "avatar/AvatarManager.h"

#include "avatar/Mannequin.h"
#include "avatar/PrototypePlayer.h"
#include "platform/core/Service.h"

namespace
{
	struct Avatars
	{
		Event<> mOnPlayerInitialized;
		Ref<PrototypePlayer> mCurrent;
	};
}

AvatarManager& AvatarManager::Instance()						{ return State<AvatarManager>(); }
Event<>& AvatarManager::OnPlayerInitialized()					{ return State<Avatars>().mOnPlayerInitialized; }
Ref<PrototypePlayer> AvatarManager::pCurrentPlayer()			{ return State<Avatars>().mCurrent; }

void AvatarManager::pCurrentPlayer(Ref<PrototypePlayer> inPlayer)
{
	State<Avatars>().mCurrent = inPlayer;
	Mannequin::Instance().Init();
	OnPlayerInitialized()();
}
