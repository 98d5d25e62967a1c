#pragma once

#include "platform/scene/Scenes.h"
#include "ui/motion/UiAnim.h"
#include "ui/panels/TDUI.h"

class AnimationController;
class UiPanel;

/// The base of every screen, popup and part of the HUD: shows and hides itself by the animations "In" and "Out" of its
/// `UiAnim` components.
///
/// Each of these has exactly one clip of category `In` and one of category `Out`, or the panel never ends its way.
class GuiPanel : public TDUI
{
public:
	enum class PanelState { Idle, AnimateIn, AnimateOut };
	enum class BannerAffiliation { None, CanShow, DontShow };		// whether an advert banner may stand beside it

	virtual void	Show(bool inAnimate);
	virtual void	Hide(bool inAnimate);
	virtual void	HideAndAnimate()								{ Hide(true); }
	void			PlayInAnim()									{ Show(true); }
	void			PlayOutAnim()									{ Hide(true); }
	virtual void	Init();											// looks for its animations; the first time it also takes its first state

	/// Real seconds. A delay counts game seconds.
	void			Fade(float inStartAlpha, float inEndAlpha, float inDuration, float inDelay = 0.0f, Callback<> inCompleteCallback = {});
	void			Fade(float inEndAlpha, float inDuration, float inDelay = 0.0f, Callback<> inCompleteCallback = {});

	static void		HideAll(bool inAnimate);
	static void		HideLastPanel(bool inAnimate);
	static void		DeactivateAllPanels();							// they take no touches
	static void		ActivateAllPanles();
	static void		EditorHideAll();
	void			EditorSolo();

	static int		_ExclusiveCount();								// modal panels on show; 0: the pitch may be touched
	static void		_ExclusiveCount(int inCount);
	static const std::vector<Ref<GuiPanel>>& activePanels();
	static Ref<GuiPanel> lastPanel();
	static Event<GuiPanel&>& OnAnyPanelShow();

	Event<>			OnTweenOutComplete;
	Event<>			OnShow, OnHide;									// asked for
	Event<GuiPanel&> OnDidShow, OnDidHide;							// the animation is over

	bool mute = false;
	std::string _InSFX, _OutSFX;
	float _Volume = 1.0f;
	bool isShown = false;											// its value in the scene file is the first state
	bool _DestroyOnHide = false;
	bool _CanSetToExclusive = false;								// modal
	bool _AllowiPhoneXScaling = true;
	bool _UseAnimatorOut = false;									// hides by a trigger of `_Animator`
	Ref<AnimationController> _Animator;
	bool isInteractive = true;										// its buttons hear touches: until it leaves, and not while a modal one comes
	int outTweenGroup = 2;
	std::string _InAnimName = "In", _OutAnimName = "Out";
	BannerAffiliation bannerAffiliation = BannerAffiliation::None;
	PanelState currentState = PanelState::Idle;
	Ref<UiPanel> uipanel;

	void			OnAnimDestroy(Ref<UiAnim> inAnim);

	DESCRIBE(GuiPanel, BASE(TDUI), mute, _InSFX, _OutSFX, _Volume, isShown, _DestroyOnHide, _CanSetToExclusive, _AllowiPhoneXScaling, _UseAnimatorOut,
		_Animator, isInteractive, outTweenGroup, _InAnimName, _OutAnimName, AS_NAME(bannerAffiliation), METHOD(Show), METHOD(Hide), METHOD(HideAndAnimate),
		METHOD(PlayInAnim), METHOD(PlayOutAnim), METHOD(OnAnimDestroy))

protected:
	void			Created() override;
	void			Frame() override;
	void			Destroyed() override;
	bool			HearsTouches() const override;
	virtual void	CacheAnims();
	virtual void	OnShown();
	virtual void	OnHidden()										{ }
	virtual void	OnAnimInComplete()								{ }
	virtual void	OnAnimOutComplete()								{ }
	virtual void	OnAnimDone(UiAnim& inAnim, const std::string& inAnimName);
	void			UpdateColliders();								// all hit boxes take touches as the panel does

	std::vector<Ref<UiAnim>> mAnims;
	bool inited = false;

private:
	void			AnimateIn();
	void			AnimateOut();
	void			ListenTo(UiAnim& ioAnim);
	void			DoShow();
	void			DoHide();
	void			CountAsExclusive(bool inCounts);
	void			PlaySound(const std::string& inName) const;
	Routine			WaitAndHide();
	Routine			FadeRoutine(float inStartAlpha, float inEndAlpha, float inDuration, float inDelay, Callback<> inCompleteCallback);

	int mAnimInCompleteCount = 0, mAnimOutCompleteCount = 0, mTotalAnimInCount = -1, mTotalAnimOutCount = 0;
	bool _isInteractive = true;
	bool mIsCounted = false;										// in `_ExclusiveCount`
};

/// A screen that exists once: `UiLeaderboard::Instance()`. T is the class itself.
template <class T>
class GuiSingleton : public GuiPanel
{
public:
	/// Looks for it in the scene, hidden or not. None when there is none.
	static Ref<T>	Instance()
	{
		if (!_instance)
			_instance = Scenes::First<T>(true);
		return _instance;
	}
	static bool		HasInstance()									{ return static_cast<bool>(_instance); }
	static void		Clear()											{ _instance = nullptr; }

	void			Init() override
	{
		if (!_instance)
			_instance = static_cast<T&>(*this);
		GuiPanel::Init();
	}

private:
	static inline Ref<T> _instance;
};

/// A panel without behaviour of its own.
class GenericGuiPanel : public GuiPanel
{
	void OnShown() override											{ }
	DESCRIBE(GenericGuiPanel, BASE(GuiPanel))
};

class GuiPanelControl : public Component
{
	DESCRIBE(GuiPanelControl)
};
