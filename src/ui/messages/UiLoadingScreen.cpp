#include "ui/messages/UiLoadingScreen.h"

#include "framework/util/MobileUtilities.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/data/Preferences.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Label.h"
#include "platform/ui/ProgressBar.h"
#include "player/reports/TDAnalyticsManager.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/MenuStrip.h"

REGISTER(UiLoadingScreen)

namespace
{
	constexpr const char* cCurrentScreen = "currentLoadingScreen";

	struct ShownScreens
	{
		bool mIsValueIncreased = false;								// the first one of a run shows the next background
	};
}

void UiLoadingScreen::Created()
{
	BaseBehaviour::Created();
	TDAnalyticsManager::SendCustomEvent("Loading", {{"Loading", "Loading screen shown"}});
	if (!std::exchange(State<ShownScreens>().mIsValueIncreased, true))
	{
		const int64_t next = Preferences::Whole(cCurrentScreen) + 1;
		Preferences::SetWhole(cCurrentScreen, next < std::ssize(_LoadingOption) ? next : 0);
	}
	SetLoadingOption(MobileUtilities::IsIPhoneX());
}

void UiLoadingScreen::SetLoadingOption(bool inIsTall)
{
	const auto show = [](Ref<SceneObject> inObject, bool inShow) {
		if (inObject)
			inObject->pActive(inShow);
	};
	show(_IphoneXLoadingParent, inIsTall);
	show(_NormalLoadingParent, !inIsTall);
	const auto& backgrounds = inIsTall ? _LoadingOptionIphoneX : _LoadingOption;
	for (int64_t i = 0; i < std::ssize(backgrounds); ++i)
		show(backgrounds[static_cast<size_t>(i)], i == Preferences::Whole(cCurrentScreen));
}

void UiLoadingScreen::Started()
{
	MenuStrip::AddListener(CallbackTo<&UiLoadingScreen::OnMainSceneLoaded>(*this));
}

void UiLoadingScreen::Frame()
{
	if (mIsPaused || isloaded)
		return;
	mElapsedTime += Time::pStep();
	if (mElapsedTime >= _AutoProgressTime && mProgress < _MaxAutoProgress)
		SetProgress(mProgress + _AutoProgressStep);
	if (mProgress >= 1.0f && !_OnLoadingComplete.pHasListeners() && !std::exchange(mIsFadeAnimationCalled, true))
		OnMainSceneLoaded();
}

void UiLoadingScreen::Write(float inProgress)
{
	const float shown = Clamp01(inProgress);
	if (_LoadingValue)
		_LoadingValue->pText(Format("{0}%", static_cast<int>(RoundHalfEven(shown * 100.0f))));
	if (_ProgressBar)
		_ProgressBar->pValue(shown);
}

void UiLoadingScreen::SetProgress(float inProgress)
{
	Write(inProgress);
	if (inProgress < mProgress)
		return;
	mProgress = inProgress;
	mElapsedTime = 0.0f;
	if (mProgress >= 1.0f)
		_OnLoadingComplete.RaiseAndClear();
}

void UiLoadingScreen::Destroy()
{
	_AutoProgressTime /= 5.0f;
	_MaxAutoProgress = 1.0f;
	_AutoProgressStep *= 35.0f;
}

void UiLoadingScreen::OnMainSceneLoaded()
{
	if (!_Anim3D || std::exchange(isloaded, true))
		return;
	for (const Ref<Anim3D>& late : AllBelow<Anim3D>())				// a bar that hasn't come yet stays away
		late->Stop();
	Write(1.0f);
	_Anim3D->Play("FadeIn");
	for (const Ref<HitBox>& cover : AllBelow<HitBox>())				// who sees the pitch can shoot
		cover->pEnabled(false);
}

void UiLoadingScreen::OnAnimComplete()
{
	Ref<SceneObject> root = pObject();
	while (root->pParent())
		root = root->pParent();
	root->Destroy();
}

void UiLoadingScreen::Destroyed()
{
	TDAnalyticsManager::SendCustomEvent("Loading", {{"Loading", "Loading screen destroyed"}});
	_OnLoadingScreenDestroyed();
}
