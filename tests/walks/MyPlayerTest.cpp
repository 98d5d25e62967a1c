#include "walks/Walk.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PrototypePlayer.h"
#include "platform/animation/ClipPlayer.h"

struct MyPlayer : Walk
{
	static void EnterLockerRoom()
	{
		Shoot(cOver);
		Tap("Hud/Pause");
		Tap("Give up");
		Tap("Menu");
		Await("MainMenu");
		Tap("MainMenu/Locker");
		Await("Locker Room");
	}
	/// The figure, if it stands on the platform, dressed and moving.
	static std::string OnPlatform()
	{
		const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
		const Ref<SceneObject> place = Scenes::Find("PlayerPlace");
		const bool stands = place && player && Distance(player->pTransform().pPosition(), place->pTransform().pPosition()) < 0.1f;
		const ClipState* idle = stands ? (*player->pAnimation())["Idle1"] : nullptr;
		return idle && idle->pEnabled() && player->pObject().pActiveInTree() && Mannequin::Instance().shirt() ? player->pObject().pTag() : "nobody";
	}
	static std::string Worn(ArticleType inType)						{ return Mannequin::Instance()[inType] ? Mannequin::Instance()[inType]->ID : ""; }
};

TEST_F(MyPlayer, TheFigureIsAManOrAWomanAsOftenAsThePlayerLikesAndStaysSo)
{
	EnterLockerRoom();
	for (const std::string gender : {"Female", "Male", "Female"})
	{
		Tap(gender + "/Button");
		Need(Wait([&] { return OnPlatform() == gender; }, 8), "no " + gender + " on the platform");
	}
	Tap("Back/Button");
	Await("MainMenu");
	Engine::Advance(30);

	Start();
	EnterLockerRoom();
	Need(Wait([] { return OnPlatform() == "Female"; }, 8), "she is gone");
}
