#include "ui/panels/TDUI.h"

#include "framework/log/TDDebug.h"
#include "platform/core/Time.h"
#include "platform/device/Adverts.h"
#include "platform/input/Input.h"
#include "platform/ui/Button.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Ui.h"
#include "platform/ui/UiScreen.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/TDWidget.h"

REGISTER(TDUI)

namespace
{
	struct Exclusive
	{
		std::vector<Ref<TDUI>> mExclusiveUIList;					// the last one is on top
		int64_t mLastExecutedFrameNumber = 0;						// in which a back button was pressed: one a frame
	};

	/// Whether a finger could press it, once screens that are leaving are gone. One without a place on the screen is there for the key alone.
	bool IsWithinReach(const SceneObject& inButton)
	{
		const Ref<HitBox> box = inButton.Get<HitBox>();
		if (!box)
			return true;
		const Vec3 place = inButton.pTransform().ToWorld({box->pCentre().x, box->pCentre().y, 0.0f});
		const auto isLeaving = [&](const SceneObject& inObject) {
			const Ref<GuiPanel> screen = &inObject == &inButton ? Ref<GuiPanel>() : inObject.Above<GuiPanel>();
			return screen && !screen->isShown;
		};
		return inButton.pActiveInTree() && Ui::Under(UiScreen::ToPixels({place.x, place.y}), isLeaving).Get() == &inButton;
	}
}

Ref<TDUI> TDUI::pCurrentExclusiveUI()
{
	const auto& list = State<Exclusive>().mExclusiveUIList;
	return list.empty() ? Ref<TDUI>() : list.back();
}

void TDUI::SetExclusive(Ref<TDUI> inUI)
{
	auto& list = State<Exclusive>().mExclusiveUIList;
	if (!inUI)
		TDDebug::LogWarning("Trying to set a null UI as exclusive.", TDDebug::Mask::UI);
	else if (std::ranges::find(list, inUI) == list.end())
		list.push_back(inUI);
	TDDebug::Log("SetExclusive, Exclusive Count: " + std::to_string(list.size()), TDDebug::Mask::UI);
}

void TDUI::RemoveExclusive(Ref<TDUI> inUI)
{
	auto& list = State<Exclusive>().mExclusiveUIList;
	TDDebug::Log("RemoveExclusive, Exclusive Count: " + std::to_string(list.size()), TDDebug::Mask::UI);
	if (!inUI)
		return TDDebug::LogError("RemoveExclusive:Interface reference is not valid");
	std::erase_if(list, [](const Ref<TDUI>& ui) { return !ui; });
	const auto found = std::ranges::find(list, inUI);
	if (found == list.end())
		return;
	list.erase(found);
	TDDebug::Log("item found and removed", TDDebug::Mask::UI);
}

void TDUI::Created()
{
	BaseBehaviour::Created();
	if (_Visible != mVisible)
		SetVisibility(_Visible);
	if (mSetLanguage)
		return;
	Localization::OnChanged().Add(*this, &TDUI::OnLanguageChange);
	SetLanguage();
}

void TDUI::Frame()
{
	if (_Visible != mVisible)
		SetVisibility(_Visible);
	if (Time::pFrame() != State<Exclusive>().mLastExecutedFrameNumber && ProcessBackButton())
		ExecuteBackButton();
	if (mChangeLanguage && pObject().pActiveInTree())
	{
		mChangeLanguage = false;
		SetLanguage();
	}
}

bool TDUI::ProcessBackButton()
{
	if (!_BackButton || !_BackButton->pObject().pActive() || !_BackButton->pEnabled() || !Input::KeyDown(Key::Escape))
		return false;
	const auto* panel = dynamic_cast<const GuiPanel*>(this);
	if (panel && panel->currentState == GuiPanel::PanelState::AnimateOut)		// it has heard one
		return false;
	const Ref<TDUI> top = pCurrentExclusiveUI();
	if ((top ? top != Ref<TDUI>(*this) : !IsWithinReach(_BackButton->pObject())) || GuiManager::pProcessing())
		return false;
	if (Adverts::Get().pOnScreen())									// the screen below waits for what the video brings
		return false;
	if (top && !_ShowRecursive && !panel)							// a panel stays there until it hides: its button may have asked or shown more
		RemoveExclusive(top);
	return true;
}

void TDUI::ExecuteBackButton()
{
	State<Exclusive>().mLastExecutedFrameNumber = Time::pFrame();
	Ui::Click(_BackButton->pObject());
}

void TDUI::SetVisibility(bool inVisibility)
{
	mVisible = _Visible = inVisibility;
	for (const Ref<TDWidget>& widget : mChildWidgets)
		if (widget)
			widget->SetVisibility(mVisible);
}

void TDUI::RegisterWidget(TDWidget& inWidget)
{
	if (std::ranges::find(mChildWidgets, Ref<TDWidget>(inWidget)) == mChildWidgets.end())
		mChildWidgets.push_back(inWidget);
}

Ref<TDWidget> TDUI::FindWidget(std::string_view inName) const
{
	const auto found = std::ranges::find_if(mChildWidgets, [&](const Ref<TDWidget>& w) { return w && w->pObject().pName() == inName; });
	return found == mChildWidgets.end() ? Ref<TDWidget>() : *found;
}

Ref<TDWidget> TDUI::FindWidgetByIndex(int inIdx) const
{
	const auto found = std::ranges::find_if(mChildWidgets, [&](const Ref<TDWidget>& w) { return w && w->GetIndex() == inIdx; });
	return found == mChildWidgets.end() ? Ref<TDWidget>() : *found;
}

void TDUI::RemoveChild(Ref<SceneObject> inObj, bool inDestroy)
{
	std::erase_if(mChildWidgets, [&](const Ref<TDWidget>& w) { return !w || &w->pObject() == inObj.Get(); });
	if (inDestroy && inObj)
		inObj->Destroy();
}
