#include "ui/messages/UiTransitionPanel.h"

#include "platform/animation/AnimationController.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "ui/messages/UiLoadingScreen.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/TDWidget.h"

REGISTER(UiTransitionPanel)
REGISTER(UiTransitionScreen)

void UiTransitionPanel::ShowTransition(const std::string& inTextKey, TextPriority inPriority, const std::string& inTitleKey, const std::string& inDescriptionKey)
{
	for (const Ref<SceneObject>& object : {mLoadingGear, mBlackOverlay})
		if (object)
			object->pActive(true);
	if (mDisplayingTextPriority == TextPriority::Overridable)
	{
		SetText(inTextKey);
		mDisplayingTextPriority = inPriority;
	}

	const bool tellsMore = !inTitleKey.empty() || !inDescriptionKey.empty();
	if (_NoInternetObject)
		_NoInternetObject->pActive(tellsMore);
	if (tellsMore && _TransitionMsgTitle)
		_TransitionMsgTitle->pText(Localization::Text(inTitleKey));
	if (tellsMore && _TransitionMsgDescp)
		_TransitionMsgDescp->pText(Localization::Text(inDescriptionKey));
	if (!isShown)
		Show(true);
}

void UiTransitionPanel::ShowTransperentTransitionScreen()
{
	for (const Ref<SceneObject>& object : {mLoadingGear, mBlackOverlay})
		if (object)
			object->pActive(false);
	if (_TransitionText)
		_TransitionText->SetLabelVisibility(false);
	if (!isShown)
		Show(true);
}

void UiTransitionPanel::SetText(const std::string& inTextKey)
{
	if (_TransitionText)
		_TransitionText->SetText(Localization::Text(inTextKey));
}

void UiTransitionPanel::OnRead()
{
	GuiManager::Instance().HideNoInternetPopup();
}

bool UiTransitionPanel::pTellsMore() const
{
	return _NoInternetObject && _NoInternetObject->pActiveInTree();
}

void UiTransitionPanel::Hide(bool inAnimate)
{
	GuiPanel::Hide(inAnimate);
	mDisplayingTextPriority = TextPriority::Overridable;
}

void UiTransitionScreen::ShowTransition(bool inShow)
{
	if (!_Animator)
		_Animator = Get<AnimationController>();
	if (inShow)
	{
		if (!isShown)
		{
			count = 0;												// a room that was left may have hidden it, for all
			Show(false);
			if (_Animator)
				_Animator->Trigger("In");
		}
		++count;
	}
	else if (--count <= 0)
		Clear();
}

void UiTransitionScreen::Clear()
{
	count = 0;
	const Ref<UiLoadingScreen> loading = Scenes::First<UiLoadingScreen>();
	if (isShown)
		Hide(!loading || !loading->pCovers());						// behind that one it would only shine through as both fade
}
