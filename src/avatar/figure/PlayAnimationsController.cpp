#include "avatar/figure/PlayAnimationsController.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PlayerAnimations.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/core/TarrowFSM.h"
#include "platform/physics/Body.h"
#include "ui/panels/MenuStrip.h"

REGISTER(PlayAnimationsController)

void PlayAnimationsController::Created()
{
	BaseBehaviour::Created();
	MenuStrip::AddListener(CallbackTo<&PlayAnimationsController::OnMainMenuLoaded>(*this));
	TarrowFSM::AddOnCreateListener(CallbackTo<&PlayAnimationsController::OnFsmLoaded>(*this));
	if (animationsPlayer)
		animationsPlayer->AddAnimationStartListener(CallbackTo<&PlayAnimationsController::OnNewAnimationStart>(*this));
}

void PlayAnimationsController::OnMainMenuLoaded()
{
	const Ref<MenuStrip> menu = Scenes::First<MenuStrip>();
	if (!menu)
		return;
	menu->OnScreenChanged.AddOnce(*this, &PlayAnimationsController::OnScreenChanged);
	menu->OnScreenLoaded.AddOnce(*this, &PlayAnimationsController::OnScreenLoaded);
	OnScreenLoaded(menu->pEndScreenType());
}

void PlayAnimationsController::OnScreenLoaded(MainScreenType inScreen)
{
	if (inScreen == MainScreenType::MAINMENU)
		PlayRandomAnimations();
}

void PlayAnimationsController::OnFsmLoaded(TarrowFSM& inMachine)
{
	inMachine.OnStateChange.AddOnce(*this, &PlayAnimationsController::OnStateChanged);
}

void PlayAnimationsController::OnStateChanged()
{
	TarrowFSM::pCurrentStateName() == States::MainMenu ? PlayRandomAnimations() : PlayIdle();
}

void PlayAnimationsController::PlayRandomAnimations()
{
	if (animationsPlayer && TarrowFSM::pCurrentStateName() == States::MainMenu)		// on the pitch the same figure waits for its kick
		animationsPlayer->PlayRandom();
}

void PlayAnimationsController::PlayIdle()
{
	if (animationsPlayer)
		animationsPlayer->PlayIdle();
	SetBallBehaviourState(false);
}

void PlayAnimationsController::OnNewAnimationStart(const std::string& inName)
{
	if (!inName.empty())
		SetBallBehaviourState(std::ranges::find(animationsIgnoreListForBallState, inName) == animationsIgnoreListForBallState.end());
}

void PlayAnimationsController::SetBallBehaviourState(bool inEnable)
{
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	if (!player)
		return;
	if (player->ballRigidbody)
	{
		player->ballRigidbody->pKinematic(true);
		player->ballRigidbody->pObject().pActive(true);
	}
	player->SetBallRendererState(inEnable);
}
