#include "platform/desktop/DesktopDevice.h"

#include "platform/core/Engine.h"
#include "platform/core/Time.h"
#include "platform/data/Files.h"
#include "platform/desktop/GraphicsCard.h"
#include "platform/device/Adverts.h"
#include "platform/device/RemoteSettings.h"
#include "platform/scene/Scenes.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <thread>

namespace
{
	class Listener : public Component
	{
	public:
		void ReceivedMemoryWarning(std::string inText)				{ mText = inText; }
		std::string mText;
		DESCRIBE(Listener, mText, METHOD(ReceivedMemoryWarning))
	};

	struct DesktopDeviceTest : testing::Test
	{
		DesktopDeviceTest()
		{
			Clock::UseVirtual({});
			Scenes::Install();
			std::filesystem::create_directories(mFolder);
			Files::SetFolder(Place::Shipped, mFolder);
		}
		~DesktopDeviceTest() override
		{
			Engine::Reset();
			std::filesystem::remove_all(mFolder);
		}

		/// Starts the services with this settings file and returns what the settings say under "MinMemory".
		int Start(const std::string& inSettings)
		{
			std::ofstream(mFolder + "/device.json") << inSettings;
			InstallDesktopServices();
			RemoteSettings::OnCompleted().Add(Callback<bool, bool, int>::Free([](bool, bool, int) { }));
			Engine::Advance();
			return RemoteSettings::Get("MinMemory", 0);
		}

		std::string mFolder = testing::TempDir() + "device" + std::to_string(getpid());
	};
}

TEST_F(DesktopDeviceTest, TheShippedFileChoosesServicesAndRemoteSettings)
{
	EXPECT_EQ(Start(R"({"services": {"Adverts": "placeholder"}, "remoteSettings": {"MinMemory": 1000}})"), 1000);
	EXPECT_TRUE(dynamic_cast<PlaceholderAdverts*>(&Adverts::Get()));
	EXPECT_GT(Device::Get().pFacts().mMemory, 0);
}

TEST_F(DesktopDeviceTest, ADamagedFileLeavesTheServicesAbsent)
{
	EXPECT_EQ(Start("{\"services\": "), 0);
	EXPECT_EQ(Log::pErrors(), 1);
	EXPECT_FALSE(Adverts::Get().IsReady(AdvertKind::Interstitial));
}

TEST_F(DesktopDeviceTest, ALowMemoryNoticeReachesItsObject)
{
	Start("{}");
	Device::Get().OnLowMemory("before anybody listens");
	const Listener& listener = SceneObject::Create("MemoryManager").Add<Listener>();
	Device::Get().OnLowMemory("low");
	EXPECT_EQ(listener.mText, "low");
}

TEST_F(DesktopDeviceTest, AnAddressIsHandedOverAsOneArgument)
{
	const std::string opener = mFolder + "/xdg-open", told = mFolder + "/told";
	std::ofstream(opener) << "#!/bin/sh\nprintf '%s %s' $# \"$1\" > " + told + ".new; mv " + told + ".new " + told + "\n";
	std::filesystem::permissions(opener, std::filesystem::perms::owner_all);
	const std::string path = getenv("PATH");
	setenv("PATH", (mFolder + ":" + path).c_str(), 1);

	const std::string address = "https://example.org/?a=$(id)&b=`id`;'\"|c";
	EXPECT_TRUE(Device::Use<DesktopDevice>().OpenAddress(address));
	for (int i = 0; i < 500 && !std::filesystem::exists(told); ++i)
		std::this_thread::sleep_for(std::chrono::milliseconds(10));
	std::string text;
	std::getline(std::ifstream(told), text);
	EXPECT_EQ(text, "1 " + address);
	setenv("PATH", path.c_str(), 1);
}

TEST_F(DesktopDeviceTest, TheGraphicsCardIsCalledByItsName)
{
	const std::string device = mFolder + "/card0/device";
	std::filesystem::create_directories(device);
	for (const auto& [file, text] : {std::pair{"vendor", "0x1af4"}, {"device", "0x1050"}, {"mem_info_vram_total", "536870912"}})
		std::ofstream(device + "/" + file) << text << "\n";
	std::ofstream(mFolder + "/names") << "# list\n1af3  Other\n\t1050  Wrong\n1af4  Maker Ltd.\n\t1041  Network\n\t1050  Quick 3D\n\t\t1af4 1100  Board\n";
	const GraphicsCard card = GraphicsCard::Find(mFolder, mFolder + "/names"), plain = GraphicsCard::Find(mFolder, "none");
	EXPECT_EQ(card.mVendor + ", " + card.mName, "Maker Ltd., Quick 3D");
	EXPECT_EQ(card.mMemory, 512);
	EXPECT_EQ(plain.mVendor + ", " + plain.mName, "0x1af4, 0x1050");
	EXPECT_EQ(GraphicsCard::Find("nowhere", mFolder + "/names").mName, "");
}
