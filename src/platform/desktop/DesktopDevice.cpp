#include "platform/desktop/DesktopDevice.h"

#include "platform/core/Log.h"
#include "platform/core/Time.h"
#include "platform/data/Files.h"
#include "platform/data/Json.h"
#include "platform/desktop/AdvertCard.h"
#include "platform/desktop/GraphicsCard.h"
#include "platform/device/OutsideServices.h"
#include "platform/device/RemoteSettings.h"
#include "platform/scene/Scenes.h"

#include <SDL.h>

#include <fstream>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>

static std::string FirstLine(const char* inFile)
{
	std::string line;
	std::getline(std::ifstream(inFile), line);
	return line;
}

static std::string Locale()
{
	SDL_Locale* locales = SDL_GetPreferredLocales();				// ends with an empty one
	std::string locale;
	if (locales && locales[0].language)
		locale = std::string(locales[0].language) + (locales[0].country ? std::string("-") + locales[0].country : "");
	SDL_free(locales);
	return locale;
}

DeviceFacts DesktopDevice::pFacts()
{
	DeviceFacts facts;
	facts.mModel = FirstLine("/sys/class/dmi/id/product_name");
	utsname system{};
	if (uname(&system) == 0)
		facts.mSystem = std::string(system.sysname) + " " + system.release;
	facts.mMemory = SDL_GetSystemRAM();
	facts.mLocale = Locale();
	static const GraphicsCard card = GraphicsCard::Find("/sys/class/drm", "/usr/share/misc/pci.ids");
	facts.mGraphicsCard = card.mName;
	facts.mGraphicsVendor = card.mVendor;
	facts.mGraphicsMemory = card.mMemory;
	return facts;
}

bool DesktopDevice::pOnline()
{
	if (Clock::pSinceStart() < mNextLook)							// asked in each frame
		return mOnline;
	mNextLook = Clock::pSinceStart() + 1.0;
	return mOnline = HasNetwork();
}

bool DesktopDevice::HasNetwork()
{
	ifaddrs* interfaces = nullptr;
	if (getifaddrs(&interfaces) != 0)
		return true;												// can't tell: whoever tries will see
	bool online = false;
	for (const ifaddrs* i = interfaces; i; i = i->ifa_next)
		online |= i->ifa_addr && (i->ifa_flags & IFF_RUNNING) && !(i->ifa_flags & IFF_LOOPBACK) &&
			(i->ifa_addr->sa_family == AF_INET || i->ifa_addr->sa_family == AF_INET6);
	freeifaddrs(interfaces);
	return online;
}

void DesktopDevice::NeverSleep(bool inNever)
{
	inNever ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

bool DesktopDevice::Open(const std::string& inAddress)
{
	return SDL_OpenURL(inAddress.c_str()) == 0;						// hands the address over as one argument, without a shell
}

void InstallDesktopServices()
{
	Value settings;
	Guarded("Device settings", [&] {
		const FilePath file(Place::Shipped, "device.json");
		if (Files::Exists(file))
			settings = Json::Parse(Files::ReadText(file), file.pName());
	});

	const auto map = [&](std::string_view inName) { return settings[inName].pKind() == ValueKind::Map ? settings[inName].GetMap() : Value::Map(); };
	RemoteSettings::UseLocal(map("remoteSettings"));
	InstallOutsideServices(map("services"));
	if (auto* adverts = dynamic_cast<PlaceholderAdverts*>(&Adverts::Get()))
		ShowAdvertCards(*adverts);

	Device& device = Device::Use<DesktopDevice>();
	device.OnLowMemory.Add(Callback<const std::string&>::Free([](const std::string& inText) {
		if (const Ref<SceneObject> manager = Scenes::Find("MemoryManager"))
			manager->Call("ReceivedMemoryWarning", Argument(inText));
	}));
}
