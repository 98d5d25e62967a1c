#include "match/versus/BettingRematchPopUp.h"

#include "framework/core/TarrowFSM.h"
#include "match/versus/TurnBasedResult.h"
#include "platform/core/Service.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/ScreenParts.h"

REGISTER(BettingRematchPopUp)

namespace
{
	constexpr float cTimeOut = 15.0f;								// seconds

	struct Popups
	{
		Ref<BettingRematchPopUp> mInstance;
		Token mStateChange{};
	};
}

void BettingRematchPopUp::Load(int inStake, Callback<> inOnAccept, Callback<> inOnDecline)
{
	OpenScreen<BettingRematchPopUp>("multiplayer/Panel - Rematch", GuiManager::Instance()._Root, [inStake, inOnAccept, inOnDecline](BettingRematchPopUp& inPopup) {
		Popups& popups = State<Popups>();
		if (popups.mInstance)										// only one is ever asked
			popups.mInstance->pObject().Destroy();
		popups.mInstance = inPopup;
		if (inPopup.mOkayButton)
			inPopup.mOkayButton->mClicks.Add(inOnAccept);
		if (inPopup.mCancelButton)
			inPopup.mCancelButton->mClicks.Add(inOnDecline);
		WriteText(inPopup._Label, Localization::Text("rematch") + (inStake > 0 ? " " + std::to_string(inStake) : ""));
		ShowPart(inPopup._Cash, inStake > 0);
		inPopup.Show(true);
		if (const Ref<TarrowFSM> states = TarrowFSM::pInstance())
		{
			states->OnStateChange.Remove(popups.mStateChange);
			popups.mStateChange = states->OnStateChange.Add(Callback<>::Free(&HandleStateChange));
		}
	});
}

void BettingRematchPopUp::OnShown()
{
	GuiPanel::OnShown();
	timeOut.Stop();
	timeOut = CallLater(cTimeOut, {*this, [this] {
		Hide(true);
		if (mOkayButton && mOkayButton->pEnabled())					// else he has been asked, and answers himself
			TurnBasedResult::ShowMessage("versus_no_rematch");
	}});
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
