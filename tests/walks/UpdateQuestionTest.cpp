#include "walks/Walk.h"

#include "app/start/HandleNoInternetOnStartUp.h"
#include "framework/assets/RemoteKeys.h"
#include "platform/device/Device.h"
#include "platform/device/RemoteSettings.h"

namespace
{
	struct Phone : Device
	{
		bool pOnline() override										{ return mOnline; }
		bool Open(const std::string&) override						{ return ++mStoreVisits > 0; }

		bool mOnline = true;
		int mStoreVisits = 0;
	};

	/// The start asks whether the player wants the new version.
	struct UpdateQuestion : Walk
	{
		Phone& StartWith(const std::string& inType)
		{
			Start();
			Phone& phone = Device::Use<Phone>();
			RemoteSettings::UseLocal({{RemoteKeys::AppUpdateInfoKey(), R"({"storeUrl": "https://store.example.com", "data": {"1.0": ")" + inType + "\"}}"}});
			return phone;
		}
	};
}

TEST_F(UpdateQuestion, IsAnsweredAfterOtherWindowsAndALostNetworkInAnyOrder)
{
	for (const bool isSlow : {false, true})							// the notice about the network comes before the question
	{
		std::string order = "-fw";									// the network goes, is found; another window
		std::ranges::sort(order);
		do
		{
			SCOPED_TRACE(order + (isSlow ? ", slow" : ""));
			Phone& phone = StartWith("Optional");
			if (isSlow)
			{
				phone.mOnline = false;
				Engine::Advance(1);
				Scenes::First<HandleNoInternetOnStartUp>()->_NoInternetTime = 0;
			}
			for (const char step : order)
			{
				if (step == 'w')
					for (const bool focused : {false, true})
					{
						Scenes::TellFocused(focused);
						Engine::Advance(30);
					}
				else
					phone.mOnline = step == 'f';
				Engine::Advance(600);
			}
			Tap("OK");
			EXPECT_EQ(phone.mStoreVisits, 1);
			Need(WaitForSwipes(), "no game");
		}
		while (std::ranges::next_permutation(order).found);
	}
}

TEST_F(UpdateQuestion, ComesBackUntilThePlayerHasTheVersionThatHeNeeds)
{
	const Phone& phone = StartWith("Forced");
	for (int visits = 1; visits < 4; ++visits)
	{
		Tap("OK");
		EXPECT_EQ(phone.mStoreVisits, visits);
	}
	Engine::Advance(300);
	EXPECT_EQ(Scenes::pCurrent(), "Startup");
	const Ref<SceneObject> logo = Scenes::Find("Gui/Splash/Logo");
	EXPECT_TRUE(logo && logo->Get<Widget>()->pAlpha() == 1.0f) << "until the game loads";
}
