#include "ui/panels/GuiPanel.h"

#include "framework/sound/AudioController.h"
#include "framework/util/MobileUtilities.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/UiPanel.h"
#include "ui/panels/GuiManager.h"

REGISTER(GuiPanel)
REGISTER(GenericGuiPanel)
REGISTER(GuiPanelControl)

namespace
{
	struct Panels
	{
		std::vector<Ref<GuiPanel>> mActive;							// on show, the latest last
		Ref<GuiPanel> mLast;
		int mExclusiveCount = 0;
		Event<GuiPanel&> mOnAnyPanelShow;
	};

	void Forget(const GuiPanel& inPanel)
	{
		std::erase_if(State<Panels>().mActive, [&](const Ref<GuiPanel>& p) { return !p || p.Get() == &inPanel; });
	}
}

int GuiPanel::_ExclusiveCount()										{ return State<Panels>().mExclusiveCount; }
void GuiPanel::_ExclusiveCount(int inCount)							{ State<Panels>().mExclusiveCount = inCount; }
const std::vector<Ref<GuiPanel>>& GuiPanel::activePanels()			{ return State<Panels>().mActive; }
Ref<GuiPanel> GuiPanel::lastPanel()									{ return State<Panels>().mLast; }
Event<GuiPanel&>& GuiPanel::OnAnyPanelShow()						{ return State<Panels>().mOnAnyPanelShow; }

void GuiPanel::Created()
{
	TDUI::Created();
	Init();
}

void GuiPanel::Frame()
{
	TDUI::Frame();
	_isInteractive = isInteractive;
}

void GuiPanel::Destroyed()
{
	CountAsExclusive(false);										// else the game would wait for a modal panel that is gone
	isShown = false;
	Forget(*this);
}

void GuiPanel::Init()
{
	CacheAnims();
	if (std::exchange(inited, true))
		return;
	currentState = PanelState::Idle;
	uipanel = Get<UiPanel>();
	const bool shown = std::exchange(isShown, false);
	pObject().pActive(true);
	if (shown)
		Show(false);
	else
		Hide(false);
}

/// Once, however often the panel is shown or hidden.
void GuiPanel::CountAsExclusive(bool inCounts)
{
	if (std::exchange(mIsCounted, inCounts) != inCounts)
		_ExclusiveCount(std::max(_ExclusiveCount() + (inCounts ? 1 : -1), 0));
}

void GuiPanel::CacheAnims()
{
	mAnims = AllBelow<UiAnim>();
	mTotalAnimInCount = mTotalAnimOutCount = 0;
	for (const Ref<UiAnim>& anim : mAnims)
	{
		anim->Init();												// it may take its categories from the library
		mTotalAnimInCount += anim->Count(NamedAnim::Category::In);
		mTotalAnimOutCount += anim->Count(NamedAnim::Category::Out);
	}
	if (mTotalAnimInCount == 0)
		mTotalAnimInCount = -1;
}

/// What a modal panel doesn't cover yet can't be opened as well.
bool GuiPanel::HearsTouches() const
{
	const Ref<TDUI> top = pCurrentExclusiveUI();
	const auto* modal = dynamic_cast<const GuiPanel*>(top.Get());
	return isInteractive && (!modal || modal == this || modal->currentState != PanelState::AnimateIn || !modal->pRuns());
}

void GuiPanel::PlaySound(const std::string& inName) const
{
	if (!mute && !inName.empty())
		AudioController::PlaySFX(inName);
}

void GuiPanel::Show(bool inAnimate)
{
	Init();
	PlaySound(_InSFX);
	if (currentState == PanelState::AnimateIn && pObject().pActive())		// not one that was switched off meanwhile
		return;

	pObject().pActive(true);
	isInteractive = true;
	if (_CanSetToExclusive)
	{
		CountAsExclusive(true);
		SetExclusive(*this);
	}
	if (inAnimate && mTotalAnimInCount > 0)
		AnimateIn();
	else
	{
		for (const Ref<UiAnim>& anim : mAnims)
			anim->ShowEnd(_InAnimName);								// it may have gone out by its animation
		DoShow();
	}

	Panels& panels = State<Panels>();
	panels.mLast = *this;
	Forget(*this);
	panels.mActive.push_back(*this);
	OnShown();
	OnShow();
	OnAnyPanelShow()(*this);
}

void GuiPanel::ListenTo(UiAnim& ioAnim)
{
	if (!ioAnim._OnAnimationDone.HasEventName("OnAnimDone"))
		ioAnim._OnAnimationDone.AddOnce(*this, &GuiPanel::OnAnimDone);
}

void GuiPanel::AnimateIn()
{
	currentState = PanelState::AnimateIn;
	for (const Ref<UiAnim>& anim : mAnims)
		ListenTo(*anim);
	mAnimInCompleteCount = 0;
	for (const Ref<UiAnim>& anim : std::vector(mAnims))
	{
		if (MobileUtilities::IsIPhoneX() && anim->Has("XIn"))
			_InAnimName = "XIn";
		anim->SilentPlay(_InAnimName);
	}
}

void GuiPanel::DoShow()
{
	currentState = PanelState::Idle;
	OnDidShow(*this);
}

void GuiPanel::OnAnimDone(UiAnim&, const std::string& inAnimName)
{
	if (EqualsIgnoringCase(inAnimName, _InAnimName))
	{
		if (++mAnimInCompleteCount != mTotalAnimInCount)
			return;
		DoShow();
		OnAnimInComplete();
	}
	else if (EqualsIgnoringCase(inAnimName, _OutAnimName))
	{
		if (++mAnimOutCompleteCount != mTotalAnimOutCount || currentState != PanelState::AnimateOut)
			return;
		DoHide();
		OnAnimOutComplete();
		OnTweenOutComplete();
	}
}

void GuiPanel::Hide(bool inAnimate)
{
	Init();
	if (inAnimate && isShown)
		PlaySound(_OutSFX);
	isInteractive = false;
	if (inAnimate && _UseAnimatorOut && _Animator)
	{
		_Animator->Trigger(_OutAnimName);
		if (pObject().pActiveInTree())
		{
			currentState = PanelState::AnimateOut;
			StartRoutine(WaitAndHide());
			return;
		}
	}

	if (_CanSetToExclusive)
	{
		CountAsExclusive(false);
		RemoveExclusive(*this);
	}
	if (inAnimate && mTotalAnimOutCount > 0 && pObject().pActiveInTree())
		AnimateOut();
	else
	{
		OnTweenOutComplete();
		currentState = PanelState::Idle;
		pObject().pActive(false);
		OnDidHide(*this);
		if (isShown && _DestroyOnHide)
			pObject().Destroy();
	}
	Forget(*this);
	OnHidden();
	if (_BackButton)
		RemoveExclusive(*this);
	OnHide();
	isShown = false;
}

void GuiPanel::AnimateOut()
{
	currentState = PanelState::AnimateOut;
	for (const Ref<UiAnim>& anim : mAnims)
		ListenTo(*anim);
	mAnimOutCompleteCount = 0;
	for (const Ref<UiAnim>& anim : std::vector(mAnims))
	{
		if (MobileUtilities::IsIPhoneX() && anim->Has("XOut"))
			_OutAnimName = "XOut";
		anim->SilentPlay(_OutAnimName);
	}
}

void GuiPanel::DoHide()
{
	currentState = PanelState::Idle;
	Forget(*this);
	pObject().pActive(false);
	OnDidHide(*this);
	if (_DestroyOnHide)
		pObject().Destroy();
}

Routine GuiPanel::WaitAndHide()
{
	co_await EndOfFrame{};
	co_await Seconds{_Animator ? _Animator->State().mLength : 0.0f};
	if (currentState == PanelState::AnimateOut)						// else it was shown again meanwhile
		Hide(false);
}

void GuiPanel::OnShown()
{
	isShown = true;
	const Ref<SceneObject> scaler = GuiManager::HasInstance() ? GuiManager::Instance()._iPhoneXScaler : Ref<SceneObject>();
	if (scaler && _AllowiPhoneXScaling && MobileUtilities::IsIPhoneX())
		pObject().SetParent(scaler, Placement::KeepLocal);
}

void GuiPanel::OnAnimDestroy(Ref<UiAnim> inAnim)
{
	std::erase(mAnims, inAnim);
}

void GuiPanel::UpdateColliders()
{
	for (const Ref<HitBox>& box : AllBelow<HitBox>(true))
		box->pEnabled(_isInteractive);
}

void GuiPanel::Fade(float inEndAlpha, float inDuration, float inDelay, Callback<> inCompleteCallback)
{
	Fade(uipanel ? uipanel->pAlpha() : 1.0f, inEndAlpha, inDuration, inDelay, std::move(inCompleteCallback));
}

void GuiPanel::Fade(float inStartAlpha, float inEndAlpha, float inDuration, float inDelay, Callback<> inCompleteCallback)
{
	StopRoutines();
	StartRoutine(FadeRoutine(inStartAlpha, inEndAlpha, inDuration, inDelay, std::move(inCompleteCallback)));
}

Routine GuiPanel::FadeRoutine(float inStartAlpha, float inEndAlpha, float inDuration, float inDelay, Callback<> inCompleteCallback)
{
	if (!uipanel)
		co_return;
	if (inDelay > 0.0f)
	{
		uipanel->pAlpha(inStartAlpha);
		co_await Seconds{inDelay};
	}
	const double start = Time::pReal();
	for (float part = 0.0f; part < 1.0f;)
	{
		part = inDuration > 0.0f ? static_cast<float>(Time::pReal() - start) / inDuration : 1.0f;
		uipanel->pAlpha(Blend(inStartAlpha, inEndAlpha, part));
		if (part < 1.0f)
			co_await NextFrame{};
	}
	if (inStartAlpha != inEndAlpha)
		inCompleteCallback();
}

void GuiPanel::HideAll(bool inAnimate)
{
	for (const Ref<GuiPanel>& panel : std::vector(activePanels()))
		if (panel)
			panel->Hide(inAnimate);
	State<Panels>().mActive.clear();
}

void GuiPanel::HideLastPanel(bool inAnimate)
{
	Panels& panels = State<Panels>();
	if (const Ref<GuiPanel> panel = panels.mLast)
	{
		panel->Hide(inAnimate);
		Forget(*panel);
	}
	panels.mLast = panels.mActive.empty() ? Ref<GuiPanel>() : panels.mActive.back();
}

void GuiPanel::DeactivateAllPanels()
{
	for (const Ref<GuiPanel>& panel : activePanels())
		if (panel)
			panel->isInteractive = false;
}

void GuiPanel::ActivateAllPanles()
{
	for (const Ref<GuiPanel>& panel : activePanels())
		if (panel)
			panel->isInteractive = true;
}

void GuiPanel::EditorHideAll()
{
	for (const Ref<GuiPanel>& panel : Scenes::All<GuiPanel>(true))
	{
		panel->Init();
		panel->Hide(false);
	}
}

void GuiPanel::EditorSolo()
{
	EditorHideAll();
	Show(false);
}
