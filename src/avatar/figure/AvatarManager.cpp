#include "avatar/figure/AvatarManager.h"

#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PlayerModelAligner.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/core/Random.h"
#include "platform/scene/SceneFile.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"

REGISTER(AvatarManager)

namespace
{
	struct Avatars
	{
		Event<> mOnPlayerInitialized;
		Ref<PrototypePlayer> mCurrentPlayer;
	};

	const char* TagOf(bool inIsMale)								{ return inIsMale ? Gender::_Male : Gender::_Female; }
}

Event<>& AvatarManager::OnPlayerInitialized()						{ return State<Avatars>().mOnPlayerInitialized; }
Ref<PrototypePlayer> AvatarManager::pCurrentPlayer()				{ return State<Avatars>().mCurrentPlayer; }
std::string AvatarManager::GetCurrentGender()						{ return pCurrentPlayer() ? pCurrentPlayer()->pObject().pTag() : Gender::_Male; }

void AvatarManager::pCurrentPlayer(Ref<PrototypePlayer> inPlayer)
{
	State<Avatars>().mCurrentPlayer = inPlayer;
	Mannequin::Instance().Init();
	OnPlayerInitialized()();
}

void AvatarManager::Log(const std::string& inMessage)				{ TDDebug::Log("[AvatarManager] ~~> " + inMessage, TDDebug::Mask::Gameplay); }
void AvatarManager::LogError(const std::string& inMessage)			{ TDDebug::LogError("[AvatarManager] ~~> " + inMessage, TDDebug::Mask::Gameplay); }

void AvatarManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
}

// The player world ---------------------------------------------------------------------------------------------------

void AvatarManager::Init()
{
	if (!mPlayerWorld)
		return ResourceManager::Load(mBundlePath, CallbackTo<&AvatarManager::OnPlayerWorldLoaded>(*this), ResourceType::Object, {.mDontDestroyOnLoad = true});
	CollectPlayers();
	PickPlayerWithGender(UserData::pIsMale(), false);
}

void AvatarManager::OnPlayerWorldLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inWorld)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	const Template* world = inWorld ? inWorld.As<Template>() : nullptr;
	if (!world)
		return LogError("Failed to load player world at path " + inPath);
	Log("Player world loaded successfully at path : " + inPath);
	if (!mPlayerWorld)
	{
		mPlayerWorld = SceneObject::Copy(world->pRoot(), Scenes::Find("[CONTENT]"));
		mPlayerWorld->pName("PlayerWorld");
		CollectPlayers();
		ResourceManager::Unload(inPath);
	}
	PickPlayerWithGender(UserData::pIsMale(), false);
}

void AvatarManager::CollectPlayers()								{ mPlayers = mPlayerWorld->AllBelow<PrototypePlayer>(true); }

Ref<PrototypePlayer> AvatarManager::PlayerOf(bool inIsMale) const
{
	for (const Ref<PrototypePlayer>& player : mPlayers)
		if (player && player->pObject().pTag() == TagOf(inIsMale))
			return player;
	return {};
}

/// Each stands below a carrier of its own, with its shadow.
void AvatarManager::ShowOnly(PrototypePlayer& inPlayer)
{
	for (const Ref<PrototypePlayer>& player : mPlayers)
		if (player)
		{
			const bool isShown = player == &inPlayer;
			player->pObject().pActive(isShown);
			if (const Ref<SceneObject> carrier = player->pObject().pParent(); carrier && carrier != mPlayerWorld)
				carrier->pActive(isShown);
		}
}

// Whose turn it is ---------------------------------------------------------------------------------------------------

void AvatarManager::PickPlayerWithGender(bool inIsMale, bool inUsePreviousTransforms)
{
	const Ref<PrototypePlayer> before = pCurrentPlayer(), player = PlayerOf(inIsMale);
	if (!player || (before && before->pObject().pTag() == TagOf(inIsMale)))
		return;
	const bool takesOver = inUsePreviousTransforms && before;
	if (takesOver)
		player->pTransform().pPose(before->pTransform().pPose());
	ShowOnly(*player);
	PlayerIOManager::UserData().SaveGenderType(inIsMale);
	State<Avatars>().mCurrentPlayer = player;
	Log("Picked player " + player->pObject().pName() + " for gender " + GetCurrentGender());
	Mannequin::Instance().Init();
	PlayerModelAligner::Instance().Init();
	if (takesOver && player->pAnimation())
	{
		player->pAnimation()->Stop();
		player->pAnimation()->Play();
	}
	OnPlayerInitialized()();
}

void AvatarManager::PickRandomGender()
{
	if (mPlayers.empty())
		return;
	const Ref<PrototypePlayer> player = Random::AnyOf(mPlayers);
	State<Avatars>().mCurrentPlayer = player;
	ShowOnly(*player);
	PlayerIOManager::UserData().SaveGenderType(GetCurrentGender() == Gender::_Male);
}

void AvatarManager::SetPlayerPosition(bool inIsMale, Vec3 inPosition, const std::string& inAnimationName)
{
	const Ref<PrototypePlayer> player = PlayerOf(inIsMale);
	if (!player)
		return;
	player->pObject().pActive(true);
	player->pTransform().pPosition(inPosition);
	if (player->pAnimation())
		player->pAnimation()->Play(inAnimationName);
}
