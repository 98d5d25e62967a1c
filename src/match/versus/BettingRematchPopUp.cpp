#include "match/versus/BettingRematchPopUp.h"

#include "framework/assets/ResourceManager.h"
#include "framework/core/TarrowFSM.h"
#include "framework/util/Utilities.h"
#include "platform/core/Service.h"
#include "platform/ui/Button.h"
#include "ui/panels/GuiManager.h"

REGISTER(BettingRematchPopUp)

namespace
{
	constexpr const char* cPath = "multiplayer/Panel - Rematch";
	constexpr float cTimeOut = 15.0f;								// seconds

	struct Popups
	{
		Ref<BettingRematchPopUp> mInstance;
		Token mStateChange{};
	};
}

void BettingRematchPopUp::Load(Callback<> inOnAccept, Callback<> inOnDecline)
{
	ResourceManager::Load(cPath, ResourceCallback::Free([inOnAccept, inOnDecline](ResourceEvent inEvent, const std::string& inName, const Asset& inObject) {
		OnRematchLoaded(inEvent, inName, inObject, inOnAccept, inOnDecline);
	}));
}

void BettingRematchPopUp::OnRematchLoaded(ResourceEvent inEvent, const std::string&, const Asset& inObject, Callback<> inOnAccept, Callback<> inOnDecline)
{
	if (inEvent != ResourceEvent::COMPLETE || !inObject)
		return;
	Popups& popups = State<Popups>();
	if (popups.mInstance)											// only one is ever asked
		popups.mInstance->pObject().Destroy();
	const Ref<BettingRematchPopUp> popup = Utilities::Instantiate<BettingRematchPopUp>(inObject, "Panel - Rematch", GuiManager::Instance()._Root);
	popups.mInstance = popup;
	if (!popup)
		return;
	if (popup->mOkayButton)
		popup->mOkayButton->mClicks.Add(*popup, [inOnAccept] { inOnAccept(); });
	if (popup->mCancelButton)
		popup->mCancelButton->mClicks.Add(*popup, [inOnDecline] { inOnDecline(); });
	popup->Show(true);
	if (const Ref<TarrowFSM> states = TarrowFSM::pInstance())
	{
		states->OnStateChange.Remove(popups.mStateChange);
		popups.mStateChange = states->OnStateChange.Add(Callback<>::Free(&HandleStateChange));
	}
}

void BettingRematchPopUp::OnShown()
{
	GuiPanel::OnShown();
	timeOut.Stop();
	timeOut = CallLater(cTimeOut, {*this, [this] { Hide(true); }});
}

void BettingRematchPopUp::OnHidden()
{
	timeOut.Stop();
}

void BettingRematchPopUp::HidePopUp()
{
	if (const Ref<BettingRematchPopUp> popup = State<Popups>().mInstance)
		popup->Hide(true);
}

void BettingRematchPopUp::DisableOkayButton()
{
	const Ref<BettingRematchPopUp> popup = State<Popups>().mInstance;
	if (popup && popup->mOkayButton)
		popup->mOkayButton->pEnabled(false);
}

void BettingRematchPopUp::HandleStateChange()
{
	const Ref<TarrowFSM> states = TarrowFSM::pInstance();
	states->OnStateChange.Remove(State<Popups>().mStateChange);
	if (TarrowFSM::pCurrentStateName() == States::MainMenu)
		HidePopUp();
}
