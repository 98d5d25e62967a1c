#include "ui/messages/UiFadeInOutTransition.h"

#include "ui/motion/Anim3D.h"

REGISTER(UiFadeInOutTransition)

void UiFadeInOutTransition::AnimateBackground(bool inAnimateIn, Callback<> inCallback)
{
	const std::string clip = inAnimateIn ? "FadeIn" : "FadeOut";
	Show(false);
	_FadeInOutBG->StopAndResetToBeginningSilent(clip);
	_FadeInOutBG->_OnAnimationDone.mListeners.Clear();				// of a fade that this one takes over
	_FadeInOutBG->_OnAnimationDone.Add(*this, [this, clip, inAnimateIn, call = std::move(inCallback)](Anim3D& ioAnim, const std::string& inDone) {
		ioAnim._OnAnimationDone.mListeners.Clear();
		if (inDone == clip)
			call();
		if (!inAnimateIn)
			Hide(true);
	});
	_FadeInOutBG->Play(clip);
}
