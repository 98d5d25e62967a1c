#include "screens/menu/PlayerLevelUpEffects.h"

#include "economy/bags/LevelUpRewardNotifier.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "platform/render/Particles.h"
#include "screens/menu/UiMainMenu.h"
#include "ui/messages/UserNotifyManager.h"

REGISTER(PlayerLevelUpEffects)

void PlayerLevelUpEffects::Started()
{
	TarrowFSM::AddOnCreateListener(CallbackTo<&PlayerLevelUpEffects::OnTarrowFSMAvailable>(*this));
	LevelUpRewardNotifier::OnNotifiedWithReward().Add(*this, &PlayerLevelUpEffects::OnLevelUp);
}

void PlayerLevelUpEffects::OnTarrowFSMAvailable(TarrowFSM& ioMachine)
{
	TarrowFSM::RemoveOnCreateListener(CallbackTo<&PlayerLevelUpEffects::OnTarrowFSMAvailable>(*this));
	ioMachine.OnStateChange.AddOnce(*this, &PlayerLevelUpEffects::OnStateChanged);
}

void PlayerLevelUpEffects::Frame()
{
	if (!mPlayerSpineCenter || !mEffects)
		return;
	const Vec3 spine = mPlayerSpineCenter->pTransform().pPosition();
	mEffects->pTransform().pPosition({spine.x, 0.0f, spine.z});
}

void PlayerLevelUpEffects::OnLevelUp(int)
{
	pEnabled(true);
	ShowEffects();
}

void PlayerLevelUpEffects::ShowEffects()
{
	if (!mEffects)
		return TDDebug::LogError("No effects to show after level up!", TDDebug::Mask::None, TDDebug::Priority::High);
	mEffects->pObject().pActive(true);
	if (const Ref<Particles> particles = mEffects->Below<Particles>(true))
		StartRoutine(WaitAndDisableEffects(particles));
	if (const Ref<UiMainMenu> menu = UiMainMenu::Instance())
		menu->OnScreenChanged.AddOnce(*this, &PlayerLevelUpEffects::OnChangingScreenType);
}

Routine PlayerLevelUpEffects::WaitAndDisableEffects(Ref<Particles> inParticles)
{
	while (inParticles && inParticles->pAlive())
		co_await NextFrame{};
	DisableEffects();
	UserNotifyManager::DisableShowiningPopup();
}

void PlayerLevelUpEffects::OnStateChanged()
{
	if (TarrowFSM::pCurrentStateName() == States::MainMenu)
		return;
	DisableEffects();
	pEnabled(false);
}

void PlayerLevelUpEffects::DisableEffects()
{
	if (mEffects)
		mEffects->pObject().pActive(false);
}

void PlayerLevelUpEffects::OnChangingScreenType(MainScreenType inScreenType)
{
	if (inScreenType == MainScreenType::MAINMENU)
		return;
	if (const Ref<UiMainMenu> menu = UiMainMenu::Instance())
		menu->OnScreenChanged.Remove(*this, &PlayerLevelUpEffects::OnChangingScreenType);
	DisableEffects();
}
