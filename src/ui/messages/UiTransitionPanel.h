#pragma once

#include "ui/panels/GuiPanel.h"

class Label;
class TDWidget;

/// Covers the screen while something loads or the network is away.
class UiTransitionPanel : public GuiPanel
{
public:
	enum class TextPriority { Overridable, NonOverridable };		// the latter stays until the panel hides

	void			ShowTransition(const std::string& inTextKey, TextPriority inPriority, const std::string& inTitleKey = {}, const std::string& inDescriptionKey = {});
	void			ShowTransperentTransitionScreen();				// only keeps touches away
	void			SetText(const std::string& inTextKey);
	void			OnRead();										// the player leaves the notice about the network
	bool			pTellsMore() const;								// it is up
	void			Hide(bool inAnimate) override;

	Ref<Label> _TransitionMsgTitle, _TransitionMsgDescp;
	Ref<SceneObject> _NoInternetObject;								// holds both
	Ref<TDWidget> _TransitionText;
	Ref<SceneObject> mLoadingGear, mBlackOverlay;

	DESCRIBE(UiTransitionPanel, BASE(GuiPanel), _TransitionMsgTitle, _TransitionMsgDescp, _NoInternetObject, _TransitionText, mLoadingGear, mBlackOverlay,
		METHOD(OnRead))

private:
	TextPriority mDisplayingTextPriority = TextPriority::Overridable;
};

/// A full-screen transition by an animation controller with the triggers "In" and "Out". Hides when it has been hidden as
/// often as shown.
class UiTransitionScreen : public GuiSingleton<UiTransitionScreen>
{
public:
	/// It stays until all who have asked for it no longer need it.
	static void		Cover(bool inCover)								{ if (const Ref<UiTransitionScreen> screen = Instance()) screen->ShowTransition(inCover); }
	void			ShowTransition(bool inShow);
	void			Clear();										// nobody will

	DESCRIBE(UiTransitionScreen, BASE(GuiPanel), METHOD(ShowTransition))

private:
	int count = 0;
};
