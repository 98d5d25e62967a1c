#include "ui/panels/MenuStrip.h"

#include "framework/assets/ResourceManager.h"
#include "platform/core/Service.h"

namespace
{
	struct Listeners
	{
		Event<> OnShownUI;
		bool mFollowsScenes = false;
	};
}

void MenuStrip::AddListener(const Callback<>& inCall)
{
	if (!inCall)
		return;
	if (const Ref<MenuStrip> menu = Instance(); menu && menu->isShown)
		return inCall();
	Listeners& listeners = State<Listeners>();
	listeners.OnShownUI.Add(inCall);
	if (!std::exchange(listeners.mFollowsScenes, true))
		ResourceManager::OnSceneLoadedEvent().Add(Callback<const std::string&>::Free([](const std::string&) { TellWaiting(); }));
}

void MenuStrip::RemoveListener(const Callback<>& inCall)			{ State<Listeners>().OnShownUI.Remove(inCall); }
void MenuStrip::TellWaiting()										{ State<Listeners>().OnShownUI.RaiseAndClear(); }
