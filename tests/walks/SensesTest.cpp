#include "walks/Walk.h"

#include "framework/sound/AudioController.h"
#include "platform/device/Device.h"
#include "ui/panels/GuiManager.h"

TEST_F(Walk, TheStadiumIsHeardAndButtonsClick)
{
	Shoot(cGoal);
	EXPECT_TRUE(AudioController::IsPlayingSound("Crowd_Bed") || AudioController::IsPlayingMusic("Crowd_Bed"));
	EXPECT_FALSE(AudioController::IsPlayingSound("Click_Small"));
	Tap("Hud/Pause");
	EXPECT_TRUE(AudioController::IsPlayingSound("Click_Small"));
	Engine::Advance(60);
	Press(Key::Escape);
	EXPECT_TRUE(AudioController::IsPlayingSound("Click_Small"));
}

TEST_F(Walk, TheNoticeAboutTheNetworkGoesByItselfOrByItsButton)
{
	struct Phone : Device
	{
		bool pOnline() override										{ return mOnline; }
		bool mOnline = false;
	};
	int calls = 0;
	Shoot(cGoal);
	Phone& phone = Device::Use<Phone>();
	Engine::Advance(2);
	const auto show = [&] {
		GuiManager::Instance().ShowNoInternetPopUp(Callback<>(GuiManager::Instance(), [&] { ++calls; }), true, true);
		Engine::Advance(60);
		EXPECT_TRUE(GuiManager::IsTransitionPanelActive());
	};
	show();
	EXPECT_EQ(calls, 0);
	Press(Key::Escape);
	EXPECT_EQ(calls, 1);
	show();
	Tap("NoInternet/Okay");
	EXPECT_EQ(calls, 2);
	show();
	phone.mOnline = true;
	Engine::Advance(600);
	EXPECT_EQ(calls, 3);
	EXPECT_FALSE(GuiManager::IsTransitionPanelActive());
	Tap("Hud/Pause");												// nothing covers the game
}
